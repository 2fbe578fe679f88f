using MessageStruct;

namespace Game.Tests;

/// <summary>A line whose other end is the test. Its events come with the next frame, as those of a real one.</summary>
public sealed class ScriptedSocket(string address, MainLoopQueue mainLoop) : IWebSocket
{
    public event Action? Opened;

    public event Action<byte[]>? MessageReceived;

    public event Action<int>? BytesReceived;

    public event Action<string>? Failed;

    public event Action<CloseCode>? Closed;

    public string Address => address;

    public SocketState State { get; private set; } = SocketState.Connecting;

    /// <summary>The ids and bodies that went out.</summary>
    public List<(MessageHead Head, string Body)> Sent { get; } = [];

    public CloseCode? Goodbye { get; private set; }

    /// <summary>What the server does when the line is asked for.</summary>
    public Action OnConnect { get; set; } = static () => { };

    /// <summary>Opens the game's line, with the test at its other end.</summary>
    public static ScriptedSocket Connect()
    {
        ScriptedSocket socket = new("", World.Current.MainLoop);
        SocketManager.CreateSocket = _ => socket;
        SocketManager.Instance.TryConnect();
        socket.Open();
        World.Current.Frame(null);
        return socket;
    }

    void IWebSocket.Connect() => OnConnect();

    public void Send(byte[] message)
    {
        var head = Helper.BytesToStruct<MessageHead>(message);
        var body = message[MessageHead.Size..];
        Sent.Add((head, head.func_id == 1000 ? System.Text.Encoding.UTF8.GetString(body) : BrixLib.DecryptToString(body)));
    }

    public void Cancel() => State = SocketState.Closed;

    public void Close(CloseCode code, TimeSpan wait = default)
    {
        Goodbye = code;
        State = SocketState.Closed;
    }

    public void Open() => mainLoop.Post(() =>
    {
        State = SocketState.Open;
        Opened?.Invoke();
    });

    public void Break(CloseCode code = CloseCode.Lost) => mainLoop.Post(() =>
    {
        State = SocketState.Closed;
        Failed?.Invoke("broken");
        Closed?.Invoke(code);
    });

    public void Trickle(int count) => mainLoop.Post(() => BytesReceived?.Invoke(count));

    public void Answer<T>(int id, T record) => Answer(id, MessageJson.Write(record));

    public void Answer(int id, string body) =>
        mainLoop.Post(() => MessageReceived?.Invoke(MessageFrame.Write(new MessageHead(id), BrixLib.EncryptString(body))));
}
