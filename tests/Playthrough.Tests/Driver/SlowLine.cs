using Engine;
using MessageStruct;

namespace Playthrough.Tests;

/// <summary>A real line to the server on which the answers take their time, in seconds of the game. None overtakes another.</summary>
public sealed class SlowLine : IWebSocket
{
    /// <summary>Below are answers, from here on what the server sends unasked.</summary>
    private const int FirstPush = 2001;

    private readonly WebSocketClient _line;
    private readonly World _world;
    private readonly Queue<(double At, byte[] Message)> _underWay = [];
    private double _lastAt;
    private int _unanswered;
    private bool _hasEnded;

    /// <param name="delay">Seconds for the next message.</param>
    public SlowLine(string address, World world, Func<double> delay)
    {
        (_line, _world) = (new WebSocketClient(address, world.MainLoop), world);
        _line.MessageReceived += message =>
        {
            _unanswered -= IdOf(message) < FirstPush ? 1 : 0;
            _lastAt = Math.Max(_lastAt, _world.Clock.RealTime + delay());
            _underWay.Enqueue((_lastAt, message));
        };
        Deliver();
    }

    public event Action? Opened { add => _line.Opened += value; remove => _line.Opened -= value; }

    public event Action<byte[]>? MessageReceived;

    // Those that the message has brought are told with it.
    public event Action<int>? BytesReceived { add { } remove { } }

    public event Action<string>? Failed { add => _line.Failed += value; remove => _line.Failed -= value; }

    public event Action<CloseCode>? Closed { add => _line.Closed += value; remove => _line.Closed -= value; }

    /// <summary>The server is at work, which lives in real time. Meanwhile none should go by in the game.</summary>
    public bool IsServerBusy => !_hasEnded && (State == SocketState.Connecting || (State == SocketState.Open && _unanswered > 0));

    public SocketState State => _line.State;

    public void Connect() => _line.Connect();

    public void Send(byte[] message)
    {
        _unanswered++;
        _line.Send(message);
    }

    public void Cancel()
    {
        _hasEnded = true;
        _line.Cancel();
    }

    public void Close(CloseCode code, TimeSpan wait = default)
    {
        _hasEnded = true;
        _line.Close(code, wait);
    }

    private static int IdOf(byte[] message) => Helper.BytesToStruct<MessageHead>(message).func_id;

    private void Deliver()
    {
        while (_underWay.TryPeek(out var next) && next.At <= _world.Clock.RealTime)
        {
            _underWay.Dequeue();
            MessageReceived?.Invoke(next.Message);
        }
        if (!_hasEnded)
        {
            _world.MainLoop.Post(Deliver);
        }
    }
}
