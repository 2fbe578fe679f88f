using Engine;
using Game;
using MessageStruct;

namespace Playthrough.Tests;

/// <summary>A real line to the server on which messages of some kinds get lost, or get an answer of the test's.</summary>
public sealed class DeafLine : IWebSocket
{
    private readonly WebSocketClient _line;
    private readonly MainLoopQueue _mainLoop;

    public DeafLine(string address, MainLoopQueue mainLoop, Func<int, bool> isDeafFor)
    {
        (_line, _mainLoop, IsDeafFor) = (new WebSocketClient(address, mainLoop), mainLoop, isDeafFor);
        _line.MessageReceived += message =>
        {
            if (!LosesAnswer(IdOf(message)))
            {
                MessageReceived?.Invoke(message);
            }
        };
    }

    public event Action? Opened { add => _line.Opened += value; remove => _line.Opened -= value; }

    public event Action<byte[]>? MessageReceived;

    public event Action<int>? BytesReceived { add => _line.BytesReceived += value; remove => _line.BytesReceived -= value; }

    public event Action<string>? Failed { add => _line.Failed += value; remove => _line.Failed -= value; }

    public event Action<CloseCode>? Closed { add => _line.Closed += value; remove => _line.Closed -= value; }

    /// <summary>Whether messages with this id get lost.</summary>
    public Func<int, bool> IsDeafFor { get; set; }

    /// <summary>Whether messages with this id get lost on their way back.</summary>
    public Func<int, bool> LosesAnswer { get; set; } = static _ => false;

    /// <summary>What the lost messages are answered with, if anything.</summary>
    public string? Answer { get; init; }

    /// <summary>How many messages were lost.</summary>
    public int Missed { get; private set; }

    public SocketState State => _line.State;

    public void Connect() => _line.Connect();

    public void Send(byte[] message)
    {
        var id = IdOf(message);
        if (id == (int)EventName.Msg_PingPong)
        {
            // A test that skips time must not find the line dead because the server could not answer so fast.
            Reply(id, "{}");
        }
        else if (IsDeafFor(id))
        {
            Missed++;
            if (Answer is not null)
            {
                Reply(id, Answer);
            }
        }
        else
        {
            _line.Send(message);
        }
    }

    public void Cancel() => _line.Cancel();

    public void Close(CloseCode code, TimeSpan wait = default) => _line.Close(code, wait);

    private static int IdOf(byte[] message) => Helper.BytesToStruct<MessageHead>(message).func_id;

    private void Reply(int id, string text)
    {
        var reply = MessageFrame.Write(new MessageHead(id), BrixLib.EncryptString(text));
        _mainLoop.Post(() => MessageReceived?.Invoke(reply));
    }
}
