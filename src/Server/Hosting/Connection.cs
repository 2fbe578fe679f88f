using System.Net.WebSockets;
using Tables;

namespace Server;

/// <summary>One client's line: answers its messages one after another, in the order in which they came.</summary>
/// <param name="budget">Nothing where a client may send as much as he likes.</param>
internal sealed class Connection(WebSocket socket, string address, MessageTable messages, Budget? budget)
{
    private const int UsualMessage = 1 << 12;
    private const int LongestMessage = 1 << 16;
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);

    private readonly SemaphoreSlim _sending = new(1);

    /// <summary>Held while a message is answered or news are brought, so that what the client hears last is what holds.</summary>
    private readonly SemaphoreSlim _turn = new(1);
    private byte[] _buffer = new byte[UsualMessage];
    private volatile bool _isDismissed;

    /// <summary>The computer at the other end.</summary>
    public string Address => address;

    /// <summary>The player who speaks here; 0 before the login.</summary>
    public int UserId { get; set; }

    public int Token { get; set; }

    /// <summary>In which the player is answered. English for clients that do not say.</summary>
    public LanguageType Language { get; set; } = LanguageType.EN_US;

    /// <summary>
    /// The client asked for its configuration here, which it does when its program begins: whatever it was playing before is gone. Counts
    /// for clients that do not say what they play.
    /// </summary>
    public bool HasJustStarted { get; set; }

    /// <summary>The client has settled a battle here, so it will fetch the reward and show it.</summary>
    public bool HasSettled { get; set; }

    /// <summary>Unix seconds at which something comes back to the player by itself, and he should hear of it.</summary>
    public long NewsAt { get; set; } = long.MaxValue;

    /// <summary>Unix seconds at which the player should rest his eyes.</summary>
    public long RestAt { get; set; } = long.MaxValue;

    /// <summary>Unix seconds at which he has played for another minute.</summary>
    public long MinuteAt { get; set; } = long.MaxValue;

    /// <summary>Serves the client until it leaves or the server stops.</summary>
    public async Task Serve(CancellationToken stop)
    {
        while (true)
        {
            var length = await Receive(stop);
            if (length < 0 || _isDismissed)
            {
                return;
            }
            if (budget is not null)
            {
                await budget.Take(stop);
            }
            await Tell(() => messages.Answer(this, _buffer.AsSpan(0, length)), stop);
        }
    }

    /// <summary>Lets something happen between two answers, and sends what the client has to know of it.</summary>
    public async Task Tell(Func<List<byte[]>> happen, CancellationToken stop)
    {
        await _turn.WaitAsync(stop);
        try
        {
            foreach (var frame in happen())
            {
                await Send(frame, stop);
            }
        }
        finally
        {
            _turn.Release();
        }
    }

    /// <summary>Tells the player of what has come back to him by itself. While he is answered he hears of it anyway, or a second later.</summary>
    public async Task BringNews(CancellationToken stop)
    {
        if (!await _turn.WaitAsync(0, stop))
        {
            return;
        }
        try
        {
            foreach (var frame in messages.News(this))
            {
                await Send(frame, stop);
            }
        }
        finally
        {
            _turn.Release();
        }
    }

    public async Task Send(byte[] frame, CancellationToken stop)
    {
        await _sending.WaitAsync(stop);
        try
        {
            await socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, stop);
        }
        finally
        {
            _sending.Release();
        }
    }

    /// <summary>Says why, hangs up, and does nothing more that comes from there.</summary>
    public async Task Dismiss<T>(T push)
    {
        _isDismissed = true;
        using var patience = new CancellationTokenSource(_patience);
        try
        {
            await Send(MessageTable.Frame(push), patience.Token);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, patience.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            socket.Abort();
        }
    }

    /// <summary>Reads one message into the buffer and returns its length; -1 when there will be no more.</summary>
    private async Task<int> Receive(CancellationToken stop)
    {
        var length = 0;
        if (_buffer.Length > UsualMessage)
        {
            // A line that waits keeps nothing of the long message before.
            _buffer = new byte[UsualMessage];
        }
        while (true)
        {
            var part = await socket.ReceiveAsync(_buffer.AsMemory(length), stop);
            if (part.MessageType == WebSocketMessageType.Close)
            {
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, stop);
                return -1;
            }
            length += part.Count;
            if (part.EndOfMessage)
            {
                return length;
            }
            if (length == LongestMessage)
            {
                await socket.CloseOutputAsync(WebSocketCloseStatus.MessageTooBig, null, stop);
                return -1;
            }
            if (length == _buffer.Length)
            {
                Array.Resize(ref _buffer, Math.Min(length * 2, LongestMessage));
            }
        }
    }
}
