/*
 * Shows the towers in use as cells and puts a new tower in the place of the one that is tapped.
 * SetID has to name the new tower before a tap, since OnClickTower passes on whatever m_index
 * holds. OnShow fills the cells from the inventory each time, and a successful tap stores the
 * change and hides the page.
 */
namespace Game;

/// <summary>Asks which of the five towers in use makes room for another one.</summary>
public sealed class UiInventoryTowerSelect : UiBase
{
    /// <summary>In the order of their places.</summary>
    [Authored] private ComItem[] m_items = [];

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeBtn;

    /// <summary>The tower that comes in.</summary>
    private int m_index;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
        foreach (var cell in m_items)
        {
            cell.SetClickCallback(OnClickTower);
        }
    }

    public void SetID(int id) => m_index = id;

    public void OnClickTower(int itemId)
    {
        // The cell gives back an item id, so its place is looked up at the tap. A negative place
        // means that tower is not in use: nothing changes and the page stays open.
        var place = InventoryManager.Instance.GetTowerInUseIndex(itemId);
        if (place < 0)
        {
            ZyLog.LogError(LogModule.Tower, $"not find itemid in use tower {itemId}");
            return;
        }
        ZyLog.Log(LogModule.Tower, $"m_index:{m_index}");
        GuideManager.Instance.TryTrackTowerEquipComplete();
        InventoryManager.Instance.SetTowerInUse(place, m_index);
        AudioManager.Instance?.PlaySound("btn_hero_tower_confirm");
        Hide();
    }

    /// <summary>
    /// With five cells 5 / 2 gives index 2, the middle one. Without cells the result is null.
    /// </summary>
    public Box? GetGuideMiddleTowerTarget() => m_items.ElementAtOrDefault(m_items.Length / 2)?.GetGuideTargetRectTransform();

    public Box? GetGuideLeftTowerTarget() => m_items.FirstOrDefault()?.GetGuideTargetRectTransform();

    protected override void OnShow()
    {
        base.OnShow();
        var towers = InventoryManager.Instance.GetUseTowers();
        // The shorter length sets the limit: with five cells and three towers only cells 0 to 2
        // are filled here.
        for (var i = 0; i < Math.Min(towers.Length, m_items.Length); i++)
        {
            m_items[i].Init(towers[i].ItemID);
            m_items[i].SetText(ComItem.GetLevelText(towers[i].level));
            m_items[i].SetRarityType(AssetBundleManager.Instance.GetItemTowerRaritySprite(towers[i].rarity));
        }
    }
}
