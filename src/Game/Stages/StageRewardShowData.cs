namespace Game;

/// <summary>What a wave of a stage pays, and how far the player is with it.</summary>
public sealed class StageRewardShowData
{
    public required int Stage { get; init; }

    public required int Wave { get; init; }

    public required CsvReward? Reward { get; init; }

    /// <summary>It was claimed.</summary>
    public bool IsLocked { get; init; }

    /// <summary>It waits for the player.</summary>
    public bool ShowRedPoint { get; init; }

    /// <summary>Only there while the reward can be claimed.</summary>
    public Action<StageRewardShowData>? ClickCallback { get; init; }
}
