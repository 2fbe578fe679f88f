/*
 * Picks the cost by rarity from the level's CsvExp row; a level without a row costs int.MaxValue.
 */
using Tables;

namespace Server;

/// <summary>How many fragments the step to a level takes.</summary>
internal static class UpgradeCosts
{
    /// <summary>
    /// A tid without an item row is priced as rarity 0.
    /// </summary>
    public static int OfTower(this TableStore tables, int tid, int level) =>
        tables.Find<CsvExp>(level)?.TowerCost(tables.Find<CsvItem>(tid)?.RarityType ?? 0) ?? int.MaxValue;

    public static int OfHero(this TableStore tables, int id, int level) =>
        tables.Find<CsvExp>(level)?.HeroCost(tables.Find<CsvHero>(id)?.Rarity ?? 0) ?? int.MaxValue;
}
