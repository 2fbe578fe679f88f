namespace Tables;

/// <summary>Gift of one day after the first purchase. The id is the day.</summary>
public sealed class CsvFirstRecharge : CsvDataBase
{
    [RowOf(typeof(CsvReward))]
    public int RewardID { get; set; }
}
