/*
 * Shows the towers on a page that InventoryPage builds, and refreshes and reorders them in
 * SetData. A tower is usable from level 1 on; one at level 0 is shown locked, yet with the
 * experience collected for it. RefreshCell also fixes which kind of click a cell reports, so it
 * has to run again when that state changes.
 */
namespace Game;

/// <summary>The page of towers, those that the player can use first.</summary>
public sealed class UiInventoryTower : InventoryPage
{
    [Authored] private SceneObject m_scrollViewRoot;

    protected override IEnumerable<CsvItem> SortedRows => CsvConfigManager.GetConfig<CsvItem>()
        .Where(static row => row.Type == (int)ItemType.Tower)
        .OrderBy(static row => Usable(row) == null)
        .ThenBy(static row => row.Sort)
        .ThenBy(static row => row.ID);

    public override void SetData()
    {
        var place = 0;
        // The order is worked out anew on each call, so a tower that has become usable moves up.
        foreach (var row in SortedRows)
        {
            if (m_dicItem.TryGetValue(row.ID, out var cell))
            {
                RefreshCell(cell);
                cell.Object.SiblingIndex = place++;
            }
        }
    }

    public void ForceRefreshLayout() => World.Layout.Rebuild(m_scrollViewRoot);

    public Box? GetGuideTowerTargetByItemId(int itemId)
    {
        // No cell is made early for the guide here: it gets null until the page is complete.
        if (!IsInitialized || !m_dicItem.TryGetValue(itemId, out var cell))
        {
            return null;
        }
        ForceRefreshLayout();
        return cell.GetGuideTargetRectTransform();
    }

    protected override SceneObject ParentOf(CsvItem row) => m_scrollViewRoot;

    protected override void OnOpened()
    {
        ForceRefreshLayout();
        GuideManager.Instance.NotifyGameEvent("guide_inventory_tower_tab_opened");
    }

    protected override void RefreshCell(ComItem cell)
    {
        var row = cell.GetCsvItem()!;
        var usable = Usable(row);
        cell.SetRarityType(AssetBundleManager.Instance.GetItemTowerRaritySprite(row.RarityType));
        cell.SetLocked(usable == null);
        cell.SetUseFlag(usable is { IsTowerUse: true });
        cell.SetText(usable is { } owned ? ComItem.GetLevelText(owned.level) : "");
        // For a locked tower the level is null and the comparison false, so it takes the branch
        // with the progress.
        if (usable?.level >= CsvConfigManager.GetHighestTowerLevel(row.ID))
        {
            cell.SetProgressMaxLevel();
        }
        else
        {
            // Experience is read from the inventory entry and not from usable, which is null at
            // level 0 even if some has been collected.
            cell.SetProgress(
                InventoryManager.Instance.GetInventory(row.ID)?.exp ?? 0, InventoryManager.Instance.GetTowerExp(usable?.level ?? 0, row.RarityType));
        }
        cell.SetRedPoint(RedPointType.Inventory_Tower_CanLevelUp, [row.ID]);
        var click = usable == null ? InventoryClick.LockedTower : InventoryClick.Tower;
        cell.SetClickCallback(id => EventManager.sendEvent(EventName.Inventory_Ui_Click, click, id));
    }

    private static InventoryItem? Usable(CsvItem row) => InventoryManager.Instance.GetInventory(row.ID) is { level: > 0 } tower ? tower : null;
}
