namespace Game;

/// <summary>How far the player is with a talent.</summary>
public enum AbilityState
{
    /// <summary>Learned; so is the root of the tree, always.</summary>
    UNLOCKED = 0,

    /// <summary>The next one on its branch: it can be learned now.</summary>
    LOCK = 1,

    /// <summary>Others come before it.</summary>
    UNKNOW = 2,
}
