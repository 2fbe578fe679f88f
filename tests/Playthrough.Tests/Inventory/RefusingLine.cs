/*
 * Wraps an IWebSocket and passes everything through, except that Send answers a refused message
 * itself with a made-up reply of the same id.
 */
using Engine;
using MessageStruct;

namespace Playthrough.Tests;

/// <summary>A real line on which some requests never reach the server: they come back refused.</summary>
public sealed class RefusingLine(IWebSocket line, MainLoopQueue mainLoop, Func<int, bool> refuses) : IWebSocket
{
    /// <summary>
    /// The same handlers as on the inner line, kept here as well because an event of another object
    /// cannot be raised from outside. Add and remove must change both, or a handler would miss the
    /// refusals or go on getting them.
    /// </summary>
    private Action<byte[]>? _received;

    public event Action? Opened
    {
        add => line.Opened += value;
        remove => line.Opened -= value;
    }

    public event Action<byte[]>? MessageReceived
    {
        add
        {
            line.MessageReceived += value;
            _received += value;
        }
        remove
        {
            line.MessageReceived -= value;
            _received -= value;
        }
    }

    public event Action<int>? BytesReceived
    {
        add => line.BytesReceived += value;
        remove => line.BytesReceived -= value;
    }

    public event Action<string>? Failed
    {
        add => line.Failed += value;
        remove => line.Failed -= value;
    }

    public event Action<CloseCode>? Closed
    {
        add => line.Closed += value;
        remove => line.Closed -= value;
    }

    public SocketState State => line.State;

    public void Connect() => line.Connect();

    public void Send(byte[] message)
    {
        // The rule is asked exactly once for each message, which matters when it draws random
        // numbers.
        var id = MessageFrame.ReadHead(message).func_id;
        if (refuses(id))
        {
            // Posted to the main loop instead of raised here, so that the sender does not get its
            // answer inside its own call to Send. The handlers are looked up when the queue runs.
            mainLoop.Post(() => _received?.Invoke(MessageFrame.Write(new MessageHead(id), BrixLib.EncryptString("{\"ret\":0}"))));
        }
        else
        {
            line.Send(message);
        }
    }

    public void Cancel() => line.Cancel();

    public void Close(CloseCode code, TimeSpan wait = default) => line.Close(code, wait);
}
