namespace Engine;

/// <summary>Why a WebSocket ended. Other numbers are possible.</summary>
public enum CloseCode
{
    Normal = 1000,
    GoingAway = 1001,
    ProtocolError = 1002,

    /// <summary>Nobody said goodbye: no connection, or a lost one.</summary>
    Lost = 1006,
    PolicyViolation = 1008,
    MessageTooBig = 1009,
    ServerError = 1011,
}
