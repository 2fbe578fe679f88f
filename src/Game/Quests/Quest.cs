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

    /// <summary>The words of the step, with {0} in the place of its value.</summary>
    public string info => CsvConfigManager.GetConfig<CsvQuestTemplate>(quest_template_id)?.Info_L ?? "";

    public bool IsClaimable => progress >= value;
}
