/*
 * Runs one binary WebSocket connection in background tasks and posts every event to the main loop.
 * Connect starts Run, which opens the socket, starts SendAll to empty the outgoing channel, and
 * stays in Receive until the peer closes, a message grows too long or something fails. Run posts
 * Closed last, after disposing the socket. Socket, channel and cancellation source are made once,
 * so an instance serves a single connection.
 */
using System.Net.WebSockets;
using System.Threading.Channels;

namespace Engine;

/// <summary>The real line. Its work is done by tasks that hand every event to the main loop.</summary>
public sealed class WebSocketClient(string address, MainLoopQueue mainLoop) : IWebSocket
{
    // For peers that neither take nor answer a goodbye.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    private readonly ClientWebSocket _socket = new();
    private readonly CancellationTokenSource _cancelled = new();
    private readonly Channel<byte[]> _outgoing = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    private CloseCode _closeCode = CloseCode.Normal;
    private Task _sending = Task.CompletedTask;

    public event Action? Opened;

    public event Action<byte[]>? MessageReceived;

    public event Action<int>? BytesReceived;

    public event Action<string>? Failed;

    public event Action<CloseCode>? Closed;

    public SocketState State { get; private set; } = SocketState.Closed;

    public void Connect()
    {
        State = SocketState.Connecting;
        _ = Task.Run(Run);
    }

    /// <summary>
    /// Only queues: messages written before the connection stands wait for SendAll, and once the
    /// channel is completed they are dropped.
    /// </summary>
    public void Send(byte[] message) => _outgoing.Writer.TryWrite(message);

    public void Cancel()
    {
        State = SocketState.Closing;
        _cancelled.Cancel();
    }

    public void Close(CloseCode code, TimeSpan wait = default)
    {
        if (State != SocketState.Open)
        {
            Cancel();
            return;
        }
        State = SocketState.Closing;
        // Must be set before the channel is completed, because SendAll reads it as soon as the
        // queue is empty.
        _closeCode = code;
        _outgoing.Writer.TryComplete();
        _cancelled.CancelAfter(Patience);
        // Queued messages and the goodbye go out first; the default wait of zero returns at once.
        // SendAll catches its own exceptions, so none surface here.
        _sending.Wait(wait);
    }

    private async Task Run()
    {
        var code = CloseCode.Lost;
        try
        {
            _socket.Options.Proxy = new OutsideProxy();
            await _socket.ConnectAsync(WebAddress.Check(address), _cancelled.Token);
            // Assigned before Open is posted, so Close, which waits on it only in the Open state,
            // finds the running task.
            _sending = SendAll();
            mainLoop.Post(Open);
            code = await Receive();
            _outgoing.Writer.TryComplete();
            await _sending.WaitAsync(Patience);
        }
        catch (Exception error)
        {
            // Cancelling makes the pending calls throw, which is no failure to report; Closed
            // still follows, with Lost if Receive had not returned.
            if (!_cancelled.IsCancellationRequested)
            {
                mainLoop.Post(() => Failed?.Invoke(error.Message));
            }
        }
        _socket.Dispose();
        mainLoop.Post(() =>
        {
            State = SocketState.Closed;
            Closed?.Invoke(code);
        });
    }

    private void Open()
    {
        // Not when it was cancelled meanwhile.
        if (State == SocketState.Connecting)
        {
            State = SocketState.Open;
            Opened?.Invoke();
        }
    }

    private async Task<CloseCode> Receive()
    {
        var piece = new byte[16 * 1024];
        var message = new MemoryStream();
        while (true)
        {
            var received = await _socket.ReceiveAsync(piece.AsMemory(), _cancelled.Token);
            if (received.MessageType == WebSocketMessageType.Close)
            {
                // A goodbye without a status becomes 1005, which CloseCode does not name.
                return (CloseCode)(_socket.CloseStatus ?? WebSocketCloseStatus.Empty);
            }
            var count = received.Count;
            mainLoop.Post(() => BytesReceived?.Invoke(count));
            // The limit is 16 << 20 = 16777216 bytes; a message of exactly that length still
            // passes.
            if (message.Length + count > Http.LongestMessage)
            {
                return CloseCode.MessageTooBig;
            }
            message.Write(piece, 0, count);
            if (received.EndOfMessage)
            {
                // Copied because the stream is reused for the next message, perhaps before the
                // main loop runs the handler.
                var whole = message.ToArray();
                message.SetLength(0);
                mainLoop.Post(() => MessageReceived?.Invoke(whole));
            }
        }
    }

    private async Task SendAll()
    {
        try
        {
            await foreach (var message in _outgoing.Reader.ReadAllAsync(_cancelled.Token))
            {
                await _socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, _cancelled.Token);
            }
            await _socket.CloseOutputAsync((WebSocketCloseStatus)_closeCode, null, _cancelled.Token);
        }
        catch (Exception)
        {
            // The receiving side of a broken line notices too, and reports it once.
            _socket.Abort();
        }
    }
}
