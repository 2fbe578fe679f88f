/*
 * Names the stages of a line; WebSocketClient begins and ends Closed.
 */
namespace Engine;

public enum SocketState { Connecting, Open, Closing, Closed }
