namespace Tables;

/// <summary>What kind of offer a row of <see cref="CsvShop"/> is.</summary>
public enum ProductType
{
    /// <summary>Comes up among the goods of the day and is sold only there.</summary>
    DailyStore = 1,
    ChoosePack = 2,

    /// <summary>The travelling merchant's goods of the day; those of the week and the month follow.</summary>
    Opera = 3,
    OperaWeekly = 4,
    OperaMonthly = 5,
    Equity = 6,
    Recharge = 7,
    SeasonPassAdvanced = 8,
    Power = 9,
    GrowthPack = 10,
}
