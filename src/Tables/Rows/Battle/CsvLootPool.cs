namespace Tables;

/// <summary>What a box on the board can hold, and how often.</summary>
public sealed class CsvLootPool : CsvDataBase
{
    [RowOf(typeof(CsvReward))]
    public int[]? Rewards { get; set; }
    public int[]? Probability { get; set; }
}
