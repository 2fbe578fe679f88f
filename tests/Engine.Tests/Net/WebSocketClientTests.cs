/*
 * Checks the life of a WebSocketClient, from connecting to its last event, against a
 * LoopbackServer. The client works in the background but raises its events through the main loop
 * of _world, so nothing is heard until a test runs frames, which RunUntil does. Connect writes
 * every event into _lines, whose sequence the tests compare. What the server does has to be set in
 * OnLine before the client connects.
 */
using System.Diagnostics;
using System.Net.WebSockets;

namespace Engine.Tests;

public sealed class WebSocketClientTests : IDisposable
{
    private readonly World _world = new();
    private readonly LoopbackServer _server = new();
    private readonly List<string> _lines = [];

    public void Dispose() => _server.Dispose();

    private WebSocketClient Connect(string? address = null)
    {
        var socket = new WebSocketClient(address ?? $"ws://127.0.0.1:{_server.Port}/ws", _world.MainLoop);
        // The handlers are attached before Connect, so that not even an early failure is missed.
        socket.Opened += () => _lines.Add("opened");
        socket.BytesReceived += count => _lines.Add($"bytes {count}");
        socket.MessageReceived += message => _lines.Add($"message {message.Length}");
        socket.Failed += text => _lines.Add("failed");
        socket.Closed += code => _lines.Add($"closed {code}");
        socket.Connect();
        return socket;
    }

    private void RunUntil(Func<bool> done)
    {
        var patience = Stopwatch.StartNew();
        while (!done())
        {
            // A test that waits in vain ends after ten seconds and tells which events it did hear.
            Assert.True(patience.Elapsed.TotalSeconds < 10, $"Still waiting after: {string.Join(", ", _lines)}");
            // Each frame hands over the events that have gathered; the short sleep leaves the
            // background work time to bring more.
            _world.Frame(null);
            Thread.Sleep(1);
        }
    }

    [Fact]
    public void Tells_every_piece_before_the_message_and_ends_with_the_code_of_the_server()
    {
        _server.OnLine = async line =>
        {
            var request = new byte[3];
            await line.ReceiveAsync(request, default);
            // One message in two pieces: 5 bytes, then the 3 bytes of the request. Each piece is
            // told when it comes, and the message only once it is whole, with 5 + 3 = 8 bytes.
            await line.SendAsync(new byte[5], WebSocketMessageType.Binary, endOfMessage: false, default);
            await line.SendAsync(request, WebSocketMessageType.Binary, endOfMessage: true, default);
            await line.CloseAsync(WebSocketCloseStatus.PolicyViolation, "", default);
        };
        var socket = Connect();
        Thread.Sleep(100);
        // The line has had time to open by now, but without a frame neither the events nor the
        // state may show it.
        Assert.Empty(_lines);
        Assert.Equal(SocketState.Connecting, socket.State);
        RunUntil(() => socket.State == SocketState.Open);
        socket.Send([1, 2, 3]);
        RunUntil(() => socket.State == SocketState.Closed);
        Assert.Equal(["opened", "bytes 5", "bytes 3", "message 8", "closed PolicyViolation"], _lines);
    }

    [Theory]
    [InlineData("ws://127.0.0.1:1/")]
    [InlineData("ws://example.org/")]
    [InlineData("nonsense")]
    public void A_failed_connection_ends_closed(string address)
    {
        var socket = Connect(address);
        RunUntil(() => socket.State == SocketState.Closed);
        // A failure is followed by a close, so code that waits for Closed alone also learns of it.
        // Opened is not raised.
        Assert.Equal(["failed", "closed Lost"], _lines);
    }

    [Fact]
    public void A_handler_taken_off_hears_nothing_that_was_already_under_way()
    {
        // Sent as soon as the line stands, so that the message can arrive while the client's
        // Opened handler is still running.
        _server.OnLine = line => line.SendAsync(new byte[5], WebSocketMessageType.Binary, true, default);
        var socket = new WebSocketClient($"ws://127.0.0.1:{_server.Port}/ws", _world.MainLoop);
        void Opened()
        {
            _lines.Add("opened");
            // The message arrives meanwhile and waits for the next frame.
            Thread.Sleep(100);
            // The message is waiting by now. It must be the handlers at the time of delivery that
            // count, not those at the time of arrival.
            socket.MessageReceived -= Received;
        }
        void Received(byte[] message) => _lines.Add("message");
        socket.Opened += Opened;
        socket.MessageReceived += Received;
        socket.Connect();
        RunUntil(() => _lines.Count > 0);
        RunUntil(() => true);
        // One more frame, in which the waiting message would be delivered if the handler were
        // still asked.
        _world.Frame(null);
        Assert.Equal(["opened"], _lines);
        socket.Cancel();
    }

    [Fact]
    public void An_endless_message_ends_the_line()
    {
        _server.OnLine = async line =>
        {
            while (true)
            {
                // No piece is ever marked as the last, so the message grows until the client gives
                // up and the sending fails.
                await line.SendAsync(new byte[1 << 16], WebSocketMessageType.Binary, endOfMessage: false, default);
            }
        };
        var socket = Connect();
        RunUntil(() => socket.State == SocketState.Closed);
        Assert.Equal("closed MessageTooBig", _lines[^1]);
        // The pieces may have been told, but an unfinished message must not be.
        Assert.DoesNotContain(_lines, line => line.StartsWith("message"));
    }

    [Fact]
    public void Goodbye_goes_out_before_the_program_ends()
    {
        WebSocketCloseStatus? heard = null;
        _server.OnLine = async line =>
        {
            // Returns when the client's goodbye arrives, and only then does the line know its
            // close status.
            await line.ReceiveAsync(new byte[10], default);
            heard = line.CloseStatus;
        };
        var socket = Connect();
        RunUntil(() => socket.State == SocketState.Open);
        // No frame runs after this call, as in a program that is ending, so the goodbye must go
        // out without the main loop.
        socket.Close(CloseCode.Normal, TimeSpan.FromSeconds(5));
        SpinWait.SpinUntil(() => heard is not null, 2000);
        Assert.Equal(WebSocketCloseStatus.NormalClosure, heard);
    }

    [Fact]
    public void A_cancelled_line_ends_at_once_even_when_the_server_is_silent()
    {
        // The server neither reads nor answers, so a close that waited for its reply would hang.
        _server.OnLine = _ => Task.Delay(Timeout.Infinite);
        var socket = Connect();
        RunUntil(() => socket.State == SocketState.Open);
        socket.Cancel();
        RunUntil(() => socket.State == SocketState.Closed);
        Assert.Equal(["opened", "closed Lost"], _lines);
    }
}
