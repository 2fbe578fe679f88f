namespace Game;

/// <summary>The step of a quest that the player is at, as a row shows it.</summary>
public readonly record struct Quest
{
    public int quest_id { get; init; }

    public int quest_type { get; init; }

    public int quest_template_id { get; init; }

    public int reward_id { get; init; }

    /// <summary>What the step asks for.</summary>
    public int value { get; init; }

    public int progress { get; init; }

    public bool IsClaimable => progress >= value;
}
