namespace Tables;

/// <summary>One level of the season pass.</summary>
public sealed class CsvSeasonPassReward : CsvDataBase
{
    public int Level { get; set; }

    [RowOf(typeof(CsvItem), Entries = true)]
    public int[]? NormalReward { get; set; }

    [RowOf(typeof(CsvItem), Entries = true)]
    public int[]? AdvencedReward { get; set; }

    public int Point { get; set; }

    /// <summary>Item and price of each point that is still missing.</summary>
    [RowOf(typeof(CsvItem), Entries = true)]
    public int[]? UnlockCost { get; set; }

    /// <summary>1: a level of the track. 2: a special reward.</summary>
    public int RewardType { get; set; }

    /// <summary>How many levels so many badges complete, and those that are left for the next one.</summary>
    public static (int Level, int Point) Reached(IReadOnlyList<CsvSeasonPassReward> levels, long badges)
    {
        var level = 0;
        while (level < levels.Count && badges > 0 && badges >= levels[level].Point)
        {
            badges -= levels[level].Point;
            level++;
        }
        return (level, (int)badges);
    }
}
