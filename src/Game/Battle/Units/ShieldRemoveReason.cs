namespace Game;

public enum ShieldRemoveReason
{
    Consumed = 0,
    Expired = 1,
    Removed = 2,

    /// <summary>Its source has given a new one.</summary>
    Replaced = 3,

    Cleared = 4,
}
