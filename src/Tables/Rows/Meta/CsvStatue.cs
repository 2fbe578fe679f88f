namespace Tables;

/// <summary>Prices of a statue, one entry for each rarity.</summary>
[RowOf(typeof(CsvItem))]
public sealed class CsvStatue : CsvDataBase
{
    public int[]? SellingPrice { get; set; }
    public int[]? UpgradeCoins { get; set; }

    /// <summary>Highest level.</summary>
    public int[]? Level { get; set; }
}
