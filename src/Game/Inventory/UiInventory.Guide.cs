namespace Game;

// What the guide points at. Its table names these methods.
public sealed partial class UiInventory
{
    public Box? GetGuideNewEquipTarget() => m_uiInventoryList.GetGuideNewEquipTarget();

    public Box? GetGuideReforgeWeaponTarget()
    {
        OnPageButtonClick(EquipmentPage);
        return m_uiInventoryList.GetGuideReforgeWeaponTarget();
    }

    public Box? GetGuideItem2101Target() => GetGuideEquipTargetStabilized(2101);

    public Box? GetGuideItem2201Target() => GetGuideEquipTargetStabilized(2201);

    public Box? GetGuideTowerPageTarget() => m_pageButtons.ElementAtOrDefault(TowerPage)?.Box;

    public Box? GetGuideTower6040Target() => m_uiInventoryTower.GetGuideTowerTargetByItemId(6040);

    public Box? GetGuideTower6050Target() => m_uiInventoryTower.GetGuideTowerTargetByItemId(6050);

    public Box? GetGuideTower6090Target() => m_uiInventoryTower.GetGuideTowerTargetByItemId(6090);

    /// <summary>On its page and at the top of the list, where it stays.</summary>
    private Box? GetGuideEquipTargetStabilized(int itemId)
    {
        OnPageButtonClick(EquipmentPage);
        return m_uiInventoryList.GetGuideEquipTargetByItemIdScrolled(itemId);
    }
}
