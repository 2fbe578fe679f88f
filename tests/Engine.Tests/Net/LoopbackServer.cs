using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;

namespace Engine.Tests;

/// <summary>A web server for one test, which says what happens to each request or line.</summary>
internal sealed class LoopbackServer : IDisposable
{
    private readonly HttpListener _listener = new();

    // A line that only waits is held by nobody else, and would end with the next collection of garbage.
    private readonly ConcurrentBag<WebSocket> _lines = [];

    public LoopbackServer()
    {
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Port = ((IPEndPoint)probe.LocalEndpoint).Port;
        }
        _listener.Prefixes.Add($"http://127.0.0.1:{Port}/");
        _listener.Start();
        _ = Task.Run(Listen);
    }

    public int Port { get; }

    public Func<WebSocket, Task> OnLine { get; set; } = static _ => Task.CompletedTask;

    public Func<HttpListenerContext, Task> OnRequest { get; set; } = static _ => Task.CompletedTask;

    public void Dispose() => _listener.Close();

    private async Task Listen()
    {
        while (true)
        {
            var context = await _listener.GetContextAsync();
            _ = Task.Run(async () =>
            {
                if (context.Request.IsWebSocketRequest)
                {
                    var line = (await context.AcceptWebSocketAsync(null)).WebSocket;
                    _lines.Add(line);
                    await OnLine(line);
                    return;
                }
                await OnRequest(context);
                context.Response.Close();
            });
        }
    }
}
