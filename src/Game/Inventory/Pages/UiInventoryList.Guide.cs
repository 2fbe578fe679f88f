namespace Game;

// What the guide points at. A wanted cell is made at once when the list is still being built.
public sealed partial class UiInventoryList
{
    /// <summary>The lowest rarity whose affixes are worth reforging.</summary>
    private const int ReforgeRarity = 3;

    /// <summary>The first piece that the player has not looked at yet.</summary>
    public Box? GetGuideNewEquipTarget() =>
        FindOwned(static (_, item) => item.isnew) is { } row ? GetGuideEquipTargetByItemId(row.ID) : null;

    public Box? GetGuideReforgeWeaponTarget() =>
        IsInitialized && FindWeaponToReforge() is { } weapon ? GetGuideEquipTargetByItemIdScrolled(weapon.ID) : null;

    /// <summary>The first weapon of the player that has something to reforge.</summary>
    public static CsvItem? FindWeaponToReforge() => FindOwned(static (row, item) =>
        (ItemType)row.Type is ItemType.PrimaryWeapon or ItemType.SecondaryWeapon && item.rarity >= ReforgeRarity);

    /// <summary>Null for what the player does not own or cannot see.</summary>
    public Box? GetGuideEquipTargetByItemId(int itemId)
    {
        if (CsvConfigManager.GetConfig<CsvItem>(itemId) is not { } row || Owned(row) == null || !m_pageSort.Contains((ItemType)row.Type))
        {
            return null;
        }
        if (!m_dicItem.TryGetValue(itemId, out var cell))
        {
            cell = CreateCell(row);
            SortCells();
            ShowGroups();
            World.Layout.Rebuild(m_scrollRect.Content!.Object);
        }
        return cell.Object.IsActive ? cell.GetGuideTargetRectTransform() : null;
    }

    public Box? GetGuideEquipTargetByItemIdScrolled(int itemId)
    {
        var target = GetGuideEquipTargetByItemId(itemId);
        if (target != null)
        {
            ScrollToTargetTop(target.Object);
        }
        return target;
    }

    private static CsvItem? FindOwned(Func<CsvItem, InventoryItem, bool> fits) =>
        CsvConfigManager.GetConfig<CsvItem>().Find(row => Owned(row) is { } item && fits(row, item));
}
