using System.Text;
using MessageStruct;

namespace Game;

/// <summary>A line with nobody at its other end: it agrees to every battle and takes every result.</summary>
internal sealed class BattleLine(MainLoopQueue mainLoop) : IWebSocket
{
    private const string Agreed = """{"ret":1}""";

    public event Action? Opened;

    public event Action<byte[]>? MessageReceived;

    public event Action<int>? BytesReceived;

    public event Action<string>? Failed;

    public event Action<CloseCode>? Closed;

    public SocketState State { get; private set; } = SocketState.Connecting;

    public void Connect() => mainLoop.Post(() =>
    {
        State = SocketState.Open;
        Opened?.Invoke();
    });

    public void Send(byte[] message)
    {
        var head = Helper.BytesToStruct<MessageHead>(message);
        var isPing = head.func_id == (int)EventName.Msg_PingPong;
        var body = isPing ? message[MessageHead.Size..] : BrixLib.EncryptString(Agreed);
        mainLoop.Post(() =>
        {
            BytesReceived?.Invoke(body.Length);
            MessageReceived?.Invoke(MessageFrame.Write(new MessageHead(head.func_id), body));
        });
    }

    public void Cancel() => State = SocketState.Closed;

    public void Close(CloseCode code, TimeSpan wait = default)
    {
        State = SocketState.Closed;
        mainLoop.Post(() => Closed?.Invoke(code));
    }

    /// <summary>For tests of what a battle does without its server.</summary>
    public void Break() => mainLoop.Post(() =>
    {
        State = SocketState.Closed;
        Failed?.Invoke("broken");
        Closed?.Invoke(CloseCode.Lost);
    });
}
