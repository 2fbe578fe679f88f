/*
 * Names row ids of a settings table, so that rules need no bare numbers. A value here and the ID
 * of its row must change together. No member is 0, so an unset value names no setting.
 */
namespace Tables;

/// <summary>The rows of <see cref="CsvFunc"/> that rules know by name.</summary>
public enum GameFuncId
{
    MaxReviveCount = 100,
    FirstReviveCost = 101,
    SecondReviveCost = 102,
    ThirdReviveCost = 103,
    MaxAdReviveCount = 104,
    ReviveCurrencyType = 105,
    BossNextWaveCountdownSkipSeconds = 110,

    /// <summary>Those of the next ones follow.</summary>
    FirstPickaxeCost = 120,

    /// <summary>
    /// The ids right after 120 belong to the further pickaxe costs; a new member there would name
    /// one of those rows.
    /// </summary>
    LunchboxStage = 130,
    LunchboxWave = 131,
    HamperStage = 132,
    HamperWave = 133,
    HealthAfterDefeat = 140,
    LeastHealth = 141,
    HealthAfterFirstTry = 142,
    MostStamina = 200,
    StaminaSeconds = 201,
    MostSweepPoints = 202,
    SweepPointSeconds = 203,
    ChestBestRarityEvery = 210,
    ChestSecondRarityEvery = 211,
    ChestFreeOpenings = 212,
    DailyGoods = 220,
    DailyGoodsRefreshes = 221,
    DailyGoodsDiscount = 222,
    HenSeconds = 230,
    HenGiftsADay = 231,
    GrowthPackHours = 240,
    GrowthPacksFromStage = 241,
}
