namespace Tables;

/// <summary>A list of things that are given together.</summary>
public sealed class CsvReward : CsvDataBase
{
    /// <summary>Entries of item, count and rarity.</summary>
    [RowOf(typeof(CsvItem), Entries = true)]
    public int[][]? ItemList { get; set; }
}
