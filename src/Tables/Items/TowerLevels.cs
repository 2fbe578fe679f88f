namespace Tables;

/// <summary>How far players can raise their towers.</summary>
public static class TowerLevels
{
    /// <summary>
    /// A tower without attack of its own gains nothing from a level but the boosts that it opens: nobody shall pay for more than the last.
    /// </summary>
    public static int HighestTowerLevel(this TableStore tables, int itemId) =>
        tables.Find<CsvTower>((int)ItemIds.TowerOf(itemId) + 1) is { Attack: 0 } && tables.Find<CsvItem>(itemId)?.ExtraBuffs is { Length: > 0 } boosts
            ? boosts.Max(boost => tables.Find<CsvBuff>(boost)?.TowerLevel ?? 1)
            : CsvExp.LastTowerLevel;
}
