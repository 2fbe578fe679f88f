namespace Game;

/// <summary>The state of the connection to the game server.</summary>
public enum NetState
{
    Idle = 0,
    Connecting = 1,
    Connected = 2,
    Reconnecting = 3,

    /// <summary>Left only by a recovery or by a new login.</summary>
    Failed = 4,
}
