namespace Game;

/// <summary>How the player came to enter a stage.</summary>
public enum StageEnterState
{
    Normal = 0,

    /// <summary>A stage that takes a ticket.</summary>
    NotWatchedAd = 1,

    /// <summary>The same, after the advertisement that the last ticket asks for.</summary>
    WatchedAd = 2,
}
