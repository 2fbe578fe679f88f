namespace Game;

/// <summary>What a watched advertisement has earned.</summary>
/// <param name="Placement">What the player has watched, to be made good when nothing comes of it.</param>
/// <param name="Context">Its name in the log.</param>
public readonly record struct AdReward(string Placement, string Context);
