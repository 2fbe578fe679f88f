namespace Engine;

/// <summary>
/// A line for binary messages, used on the main loop only. Events come there too, in the order in which things happened and never
/// inside the call that caused them. A handler that was taken off hears nothing more. Every line ends with <see cref="Closed"/>,
/// also one that never opened.
/// </summary>
public interface IWebSocket
{
    event Action? Opened;

    event Action<byte[]>? MessageReceived;

    /// <summary>For every piece that arrives, with its length, before the message is whole.</summary>
    event Action<int>? BytesReceived;

    event Action<string>? Failed;

    event Action<CloseCode>? Closed;

    SocketState State { get; }

    void Connect();

    void Send(byte[] message);

    /// <summary>Drops the line at once.</summary>
    void Cancel();

    /// <summary>Says goodbye; a program that ends can wait a moment for it to go out.</summary>
    void Close(CloseCode code, TimeSpan wait = default);
}
