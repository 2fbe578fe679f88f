/*
 * Sends real HTTP requests through PostManager to a server on the local machine and collects the
 * outcomes as lines of text. The path of a request tells the server how to answer, so a test picks
 * its case by name. Success and failure callbacks write into the same list, and RunUntil keeps the
 * game going until enough lines have come in.
 */
using Engine.Tests;
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class PostManagerTests : IDisposable
{
    private readonly LoopbackServer _server = new();
    private readonly List<string> _lines = [];
    /// <summary>
    /// Holds back the answers to "slow" until a test releases them, so that the order of replies
    /// does not depend on timing.
    /// </summary>
    private readonly TaskCompletionSource _gate = new();
    private string? _received;

    public PostManagerTests()
    {
        StaticServices.Reset();
        GlobalData.Instance.baseUrlDot = $"http://127.0.0.1:{_server.Port}";
        // A path that is a number becomes the status code, "nonsense" gets broken JSON with status
        // 200, and anything else succeeds with ret 5.
        _server.OnRequest = async context =>
        {
            var path = context.Request.RawUrl![1..];
            MemoryStream body = new();
            await context.Request.InputStream.CopyToAsync(body);
            var secret = context.Request.ContentType == "application/octet-stream";
            // Written before the answer goes out, so it is set by the time a callback has
            // reported.
            _received = $"{context.Request.Headers["func"]} {context.Request.Headers["X-Extra"]} {BrixLib.DecryptToString(body.ToArray())}";
            if (path == "slow")
            {
                await _gate.Task;
            }
            context.Response.StatusCode = int.TryParse(path, out var code) ? code : 200;
            var reply = path == "nonsense" ? "{" : "{\"ret\":5}";
            await context.Response.OutputStream.WriteAsync(secret ? BrixLib.EncryptString(reply) : System.Text.Encoding.UTF8.GetBytes(reply));
        };
    }

    public void Dispose() => _server.Dispose();

    /// <summary>
    /// The header without a name is there on purpose: it must not keep the request from being sent.
    /// </summary>
    private void Send(string path, string? key = null, bool secret = false, Action<S_To_C_1000>? onSuccess = null) =>
        PostManager.Instance.SendWebRequest(
            new RequestHeader(3, "/" + path),
            new S_To_C_1000 { ret = 1 },
            onSuccess ?? (reply => _lines.Add($"{path} {reply.ret}")),
            _lines.Add,
            key,
            new Dictionary<string, string> { ["X-Extra"] = "e", [""] = "unnamed" },
            secret);

    private void RunUntil(int lines) => StaticServices.RunUntil(() => _lines.Count >= lines, $"line {lines} after {string.Join(", ", _lines)}");

    /// <summary>
    /// Three codes have their own message and 503 falls to the general one, which includes the
    /// code. Only the beginning is compared, because the parser adds its own words after
    /// "nonsense".
    /// </summary>
    [Theory]
    [InlineData("good", "good 5")]
    [InlineData("nonsense", "响应解析失败: ")]
    [InlineData("401", "身份验证失败")]
    [InlineData("400", "请求参数无效或缺失")]
    [InlineData("500", "服务器内部错误")]
    [InlineData("503", "HTTP请求失败: 503 ")]
    public void Every_end_reaches_its_caller(string path, string expected)
    {
        Send(path);
        RunUntil(1);
        Assert.StartsWith(expected, Assert.Single(_lines));
    }

    [Fact]
    public void Times_are_those_of_the_players_clock()
    {
        // The local kind makes the expected text hold in whatever time zone the test runs.
        var noon = new DateTime(2026, 3, 1, 12, 5, 9, DateTimeKind.Local);
        Assert.Equal("2026-03-01 12:05:09", PostManager.FormatTimestamp(new DateTimeOffset(noon).ToUnixTimeMilliseconds()));
    }

    [Fact]
    public void A_secret_body_is_enciphered_both_ways()
    {
        Send("good", secret: true);
        RunUntil(1);
        Assert.Equal(["good 5"], _lines);
        Assert.Equal("3 e {\"ret\":1,\"info\":null}", _received);
    }

    [Fact]
    public void A_failing_callback_is_reported_to_the_other_one()
    {
        // The request itself succeeds, yet the exception arrives with the same prefix as an
        // unreadable reply.
        Send("good", onSuccess: _ => throw new InvalidOperationException("broken"));
        RunUntil(1);
        Assert.Equal(["响应解析失败: broken"], _lines);
    }

    [Fact]
    public void Only_the_latest_request_of_a_key_reports()
    {
        Send("slow", "same");
        Send("slow", "other");
        // Replaces the first request, which has the same key; "other" has its own and must still
        // report.
        Send("good", "same");
        RunUntil(1);
        _gate.SetResult();
        RunUntil(2);
        // Gives the replaced request time to deliver its late answer, and a frame to report it,
        // before the list is compared.
        Thread.Sleep(50);
        World.Current.Frame(null);
        Assert.Equal(["good 5", "slow 5"], _lines);
    }
}
