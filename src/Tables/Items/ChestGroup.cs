namespace Tables;

/// <summary>
/// Things that a chest can hold. An opening chooses a group by its weight, then one of its things, all of them alike. The shop shows the
/// chances that follow from this, and the server draws by it.
/// </summary>
/// <param name="Items">Empty when the tables name things that do not exist.</param>
/// <param name="GivesRarity">The things come in the group's rarity, not in their own.</param>
public sealed record ChestGroup(int Rarity, int Weight, IReadOnlyList<CsvItem> Items, bool GivesRarity)
{
    /// <summary>Stands for pieces of all rarities, raised above them all.</summary>
    public const int AnyGear = 8;

    /// <summary>What a chest of this type holds at a level, in the order of the table.</summary>
    public static List<ChestGroup> Of(int chestType, CsvExp level, IEnumerable<CsvItem> items) => chestType switch
    {
        CsvTreasureChest.Gear => [.. (level.WeaponRarityList ?? []).Select(row =>
            Make(row[0], row[1], items, row[0] == AnyGear, item => IsGear(item) && (row[0] == AnyGear || item.RarityType == row[0])))],
        CsvTreasureChest.Toys => [.. (level.TowerRarityList ?? []).Select(row =>
            Make(row[1], row[2], items, false, item => IsOfClass(item, row[0]) && item.RarityType == row[1]))],
        CsvTreasureChest.Statues => [.. (level.StatueRarityList ?? []).Where(static row => row[0] == 1).Select(row =>
            Make(row[1], row[2], items, true, static item => ItemKind.Of(item.ID) == ItemType.Statue))],
        _ => [],
    };

    private static ChestGroup Make(int rarity, int weight, IEnumerable<CsvItem> items, bool givesRarity, Func<CsvItem, bool> belongs) =>
        new(rarity, weight, [.. items.Where(belongs)], givesRarity);

    private static bool IsGear(CsvItem item) => ItemKind.Of(item.ID) is >= ItemType.PrimaryWeapon and <= ItemType.Special;

    private static bool IsOfClass(CsvItem item, int itemClass) => (itemClass, ItemKind.Of(item.ID)) is (1, ItemType.Tower) or (2, ItemKind.Hero);
}
