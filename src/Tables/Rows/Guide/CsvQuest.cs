namespace Tables;

/// <summary>A quest. Its three lists run side by side, one entry for each step.</summary>
public sealed class CsvQuest : CsvDataBase
{
    [OneOf(typeof(QuestType))]
    public int QuestType { get; set; }

    [RowOf(typeof(CsvReward))]
    public int[]? RewardId { get; set; }

    [RowOf(typeof(CsvQuestTemplate))]
    public int[]? QuestTemplate { get; set; }

    /// <summary>What each step asks for.</summary>
    public int[]? Value1 { get; set; }

    public string ValueExtra { get; set; } = "";
}
