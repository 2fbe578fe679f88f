namespace Tables;

/// <summary>Weighted loot. No rule uses it yet.</summary>
public sealed class CsvLootPool : CsvDataBase
{
    public int[]? Rewards { get; set; }
    public int[]? Probability { get; set; }
}
