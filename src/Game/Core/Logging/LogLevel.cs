namespace Game;

/// <summary>A level lets through its own lines and those of the lower ones; None silences errors too.</summary>
public enum LogLevel
{
    None = 0,
    Error = 1,
    Warn = 2,
    Debug = 3,
}
