/*
 * Turns a tap in the bag into a page change, a dialog and the clearing of a badge.
 * OnInventoryClick works in two steps: the first switch moves to the page of a tapped slot, the
 * second opens what belongs to the item id. Goto and ScrollToSection share m_scrolling, which
 * holds the scroll started last.
 */
using MessageStruct;

namespace Game;

// What a tap on anything in the bag leads to.
public sealed partial class UiInventory
{
    /// <param name="uiType">One of <see cref="InventoryClick"/>.</param>
    public void OnInventoryClick(int uiType, int itemId)
    {
        switch (uiType)
        {
            case InventoryClick.WornEquipment:
                Goto(EquipmentPage, 0);
                // Comes after Goto, which stops whatever m_scrolling holds; started earlier, this
                // scroll would be stopped at once.
                m_scrolling = StartRoutine(ScrollToSection(itemId));
                break;
            case InventoryClick.TowerInUse:
                Goto(TowerPage, 0);
                break;
            case InventoryClick.PlacedStatue:
                Goto(StatuePage, 0);
                // ShowStatue tests tid itself, so the return skips both the check of itemId and
                // the second switch.
                ShowStatue(InventoryManager.Instance.GetEquipmentStatue());
                return;
        }
        if (itemId == 0)
        {
            // An empty place: the page with what fits in is all there is to show.
            return;
        }
        switch (uiType)
        {
            case InventoryClick.Equipment:
                ShowEquipment(itemId, () => InventoryManager.Instance.SetInventoryInUse(itemId));
                ClearMark(itemId, RedPointType.Inventory_Item_NewOrRarityUp);
                break;
            case InventoryClick.WornEquipment or InventoryClick.MissingEquipment:
                ShowEquipment(itemId, null);
                break;
            case InventoryClick.Tower or InventoryClick.TowerInUse or InventoryClick.LockedTower:
                UiManager.Instance.Show<UiTowerTips>(UiConfig.UiTowerTips, tips => tips.showTowerTips(itemId));
                // A tower in use or a locked one opens the same tips but keeps its mark.
                if (uiType == InventoryClick.Tower)
                {
                    ClearMark(itemId, RedPointType.Inventory_Tower_CanLevelUp);
                }
                break;
        }
    }

    public void Goto(int page, int func)
    {
        m_scrolling?.Stop();
        OnPageButtonClick(page);
    }

    private static void ShowEquipment(int itemId, Action? equip) =>
        UiManager.Instance.Show<UiInventoryTips>(UiConfig.UiInventoryTips, tips =>
        {
            tips.ShowInventoryTips(itemId);
            tips.SetConfirmText(LocalizedUtil.Instance.StringHelper(CommonTextKeys.Equip));
            tips.SetButtonClick(equip, static () => { });
        });

    private static void ShowStatue(Statue statue)
    {
        if (statue.tid != 0)
        {
            InventoryManager.Instance.CheckNewStatueRedpoint(statue.tid, statue.id, null);
            UiManager.Instance.Show<UiInventoryStatueTips>(UiConfig.UiInventoryStatueTips, tips => tips.ShowStatueTips(statue));
        }
    }

    private static void ClearMark(int itemId, RedPointType badge) => InventoryManager.Instance.CheckNewItemRedpoint(itemId, reply =>
    {
        // The badge is checked again only once the reply reports 1, and for the id in the reply.
        if (reply.ret == 1)
        {
            RedPointManager.Instance.CheckRedPoint(badge, reply.item_id);
        }
    });

    /// <summary>Shows the group that an item belongs to, as soon as the list is there.</summary>
    private IEnumerator<Wait> ScrollToSection(int itemId)
    {
        if (CsvConfigManager.GetConfig<CsvItem>(itemId) is not { } row)
        {
            yield break;
        }
        // The page may have opened just now. The list is waited for frame by frame, and one more
        // frame passes even if it was ready at the start.
        while (m_uiInventoryList.IsInitializing)
        {
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
        // The wait also ends for a list that stopped without being initialized; that one is not
        // scrolled.
        if (m_uiInventoryList.IsInitialized)
        {
            m_uiInventoryList.ScrollToTypeTitle((ItemType)row.Type);
        }
    }
}
