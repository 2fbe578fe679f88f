/*
 * Holds rarities and their weights in two lists, either possibly null.
 */
namespace Tables;

/// <summary>Weighted rarities.</summary>
public sealed class CsvRewardRarity : CsvDataBase
{
    public int[]? Rarity { get; set; }
    public int[]? RarityWeight { get; set; }
}
