/*
 * Plays the server's side of a socket within the process, so that a BattleRun can go through the
 * usual network code. Send takes the request's number from its head, gets a body from Answer and
 * returns it under the same number. Events are raised through the main loop's queue, not inside
 * the call that causes them.
 */
using MessageStruct;

namespace Game;

/// <summary>A line with nobody at its other end: it agrees to every battle and takes every result, unless a test wants it otherwise.</summary>
internal sealed class BattleLine(MainLoopQueue mainLoop) : IWebSocket
{
    private const string Agreed = """{"ret":1}""";

    public event Action? Opened;

    public event Action<byte[]>? MessageReceived;

    public event Action<int>? BytesReceived;

    public event Action<string>? Failed;

    public event Action<CloseCode>? Closed;

    public SocketState State { get; private set; } = SocketState.Connecting;

    /// <summary>Null for a request that is lost on its way.</summary>
    public Func<EventName, string?> Answer { get; set; } = static _ => Agreed;

    public void Connect() => mainLoop.Post(() =>
    {
        // Set first, so that handlers of Opened already find the line open.
        State = SocketState.Open;
        Opened?.Invoke();
    });

    public void Send(byte[] message)
    {
        var head = Helper.BytesToStruct<MessageHead>(message);
        // A ping gets its own body back as it came; other answers are encrypted.
        var body = head.func_id == (int)EventName.Msg_PingPong ? message[MessageHead.Size..]
            : Answer((EventName)head.func_id) is { } answer ? BrixLib.EncryptString(answer)
            : null;
        // A lost request raises no event at all, so the sender just hears nothing.
        if (body == null)
        {
            return;
        }
        mainLoop.Post(() =>
        {
            BytesReceived?.Invoke(body.Length);
            MessageReceived?.Invoke(MessageFrame.Write(new MessageHead(head.func_id), body));
        });
    }

    /// <summary>
    /// Unlike Close, this does not raise Closed.
    /// </summary>
    public void Cancel() => State = SocketState.Closed;

    public void Close(CloseCode code, TimeSpan wait = default)
    {
        State = SocketState.Closed;
        mainLoop.Post(() => Closed?.Invoke(code));
    }

    /// <summary>
    /// The state changes only when the queue gets there, and Failed comes before Closed.
    /// </summary>
    public void Break() => mainLoop.Post(() =>
    {
        State = SocketState.Closed;
        Failed?.Invoke("broken");
        Closed?.Invoke(CloseCode.Lost);
    });
}
