namespace Tables;

/// <summary>Weighted rarities. No rule uses them yet.</summary>
public sealed class CsvRewardRarity : CsvDataBase
{
    public int[]? Rarity { get; set; }
    public int[]? RarityWeight { get; set; }
}
