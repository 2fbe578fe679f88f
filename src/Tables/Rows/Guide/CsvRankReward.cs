namespace Tables;

/// <summary>Rewards of a ranking. Its two lists run side by side.</summary>
public sealed class CsvRankReward : CsvDataBase
{
    /// <summary>Last rank that gets the reward.</summary>
    public int[]? RankRange { get; set; }

    [RowOf(typeof(CsvReward))]
    public int[]? RewardId { get; set; }

    public string RankTitle_L { get => Localized(field); set; } = "";
}
