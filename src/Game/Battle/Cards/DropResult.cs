namespace Game;

/// <summary>What would become of a tower card that is let go now.</summary>
public enum DropResult
{
    /// <summary>The card is not over the field.</summary>
    Outside,

    /// <summary>Something is in the way.</summary>
    Occupied,

    Build,
    Upgrade,

    /// <summary>Monsters would find no way to the Dewstone any more.</summary>
    BlocksWay,

    /// <summary>There is room, but a lesson asks for a tower on other cells.</summary>
    Unasked,

    /// <summary>The tower there cannot become any stronger.</summary>
    Highest,
}
