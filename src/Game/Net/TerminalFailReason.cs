namespace Game;

/// <summary>Why the connection gave up.</summary>
public enum TerminalFailReason
{
    None = 0,
    MaxRetryExceeded = 1,
    KickedByOtherLogin = 2,

    /// <summary>The playing time allowed to minors is over.</summary>
    Addiction = 3,
}
