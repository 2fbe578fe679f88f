namespace Game;

/// <summary>What a player has seen of the guide and of the parts of the game that open one by one, as it is stored.</summary>
public sealed class GuideFeatureProgressData
{
    public int Version { get; set; } = 1;

    public int UserId { get; set; }

    public List<GuideTaskProgressData> GuideTasks { get; set; } = [];

    public List<FeatureUnlockProgressData> FeatureUnlocks { get; set; } = [];

    public string SavedAtUtc { get; set; } = "";
}

public sealed record GuideTaskProgressData(string? GuideKey, bool HasStarted);

public sealed record FeatureUnlockProgressData(string? FeatureKey, bool IsUnlocked, bool HasPlayedPopup);
