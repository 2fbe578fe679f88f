/*
 * Checks Http.Get, Http.Post and the connecting of WebSocketClient against a LoopbackServer on
 * this computer. Each test first tells the server how to answer, then sends and looks at the code,
 * the success and the body that come back. An answer that never came whole is expected as code 0
 * and not as an exception.
 */
using System.Net;
using System.Text;

namespace Engine.Tests;

public sealed class HttpTests
{
    [Fact]
    public async Task The_players_proxy_never_stands_before_this_computer()
    {
        using var server = new LoopbackServer();
        var line = new TaskCompletionSource();
        server.OnLine = _ =>
        {
            line.SetResult();
            return Task.CompletedTask;
        };
        var usual = HttpClient.DefaultProxy;
        // Nothing is expected to listen on port 1, so whatever goes through this proxy fails. The
        // call to this computer has to succeed all the same, and the one to example.org has to
        // fail.
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:1");
        try
        {
            Assert.True((await Http.Get($"http://127.0.0.1:{server.Port}/")).Succeeded);
            Assert.False((await Http.Get("https://example.org/")).Succeeded);
            new WebSocketClient($"ws://127.0.0.1:{server.Port}/ws", new World().MainLoop).Connect();
            // The line is opened in the background, so the proxy must stay in place until the
            // server has seen it.
            await line.Task.WaitAsync(TimeSpan.FromSeconds(10));
        }
        finally
        {
            // The proxy is a setting of the whole process and would otherwise reach other tests.
            HttpClient.DefaultProxy = usual;
        }
    }

    [Fact]
    public async Task Posts_the_body_with_its_headers_and_tells_how_it_ended()
    {
        using var server = new LoopbackServer();
        server.OnRequest = async context =>
        {
            context.Response.StatusCode = context.Request.RawUrl == "/bad" ? 503 : 200;
            using var reader = new StreamReader(context.Request.InputStream);
            // Sends back what arrived, so that the client's answer shows the method, both headers
            // and the body at once.
            var text = $"{context.Request.HttpMethod} {context.Request.ContentType} {context.Request.Headers["func"]} {await reader.ReadToEndAsync()}";
            await context.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(text));
        };
        var headers = new Dictionary<string, string> { ["Content-Type"] = "application/json", ["func"] = "7" };

        var good = await Http.Post($"http://127.0.0.1:{server.Port}/good", "{}"u8.ToArray(), headers);
        Assert.Equal((200, true, "POST application/json 7 {}"), (good.Code, good.Succeeded, Encoding.UTF8.GetString(good.Body)));

        var bad = await Http.Post($"http://127.0.0.1:{server.Port}/bad", [], headers);
        Assert.Equal((503, false), (bad.Code, bad.Succeeded));

        var refused = await Http.Post("http://127.0.0.1:1/", [], headers);
        var insecure = await Http.Post("http://example.org/", [], headers);
        // No server answered either call, hence code 0, unlike the 503 above, which is a real
        // answer without success.
        Assert.All([refused, insecure], answer => Assert.Equal((0, false), (answer.Code, answer.Succeeded)));
        Assert.Contains("secure", insecure.Error);
    }

    [Fact]
    public async Task An_endless_answer_is_cut_off()
    {
        using var server = new LoopbackServer();
        server.OnRequest = async context =>
        {
            // Without a length announced beforehand the client can only notice the size while
            // reading.
            context.Response.SendChunked = true;
            while (true)
            {
                await context.Response.OutputStream.WriteAsync(new byte[1 << 16]);
            }
        };
        var address = $"http://127.0.0.1:{server.Port}/";
        HttpAnswer[] answers = [await Http.Post(address, [], []), await Http.Get(address)];
        // What was read before the cut is not handed over: the body is empty.
        Assert.All(answers, answer => Assert.Equal((0, false, 0), (answer.Code, answer.Succeeded, answer.Body.Length)));
    }
}
