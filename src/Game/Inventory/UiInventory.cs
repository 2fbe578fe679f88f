/*
 * Keeps the worn equipment and the three pages of the bag in step with the player's data. Init
 * binds the buttons, subscribes to the changes and opens the equipment page; OnShow fills the
 * upper part from the managers. The event handlers refill what changed, while page buttons, guide
 * and taps go through OnPageButtonClick to OpenPage. OpenPage records the index and switches pages
 * and buttons together, so a page must not be shown past it.
 */
namespace Game;

/// <summary>The bag: the hero with what he wears above, and below three pages with what the player owns.</summary>
public sealed partial class UiInventory : UiBase, IPageJumpTarget
{
    /// <summary>
    /// These numbers are also positions in m_pageButtons, since Init binds each button to its place
    /// in the array; a change here needs the same order there.
    /// </summary>
    private const int EquipmentPage = 0;
    private const int TowerPage = 1;
    private const int StatuePage = 2;

    private const string CombineHintKey = "b2b93ab7-ff99-46ff-9eb9-0c4dcaeb4b41";

    [Authored] private UiEquipment m_uiEquipment;
    [Authored] private UiInventoryList m_uiInventoryList;
    [Authored] private UiInventoryTower m_uiInventoryTower;
    [Authored] private UiInventoryStatue m_uiInventoryStatue;

    /// <summary>In the order of the pages. The child "look" shows on those that are closed.</summary>
    [Authored] private SceneObject[] m_pageButtons = [];

    [Authored] private ComTop m_comtop;
    [Authored] private SceneObject m_ccyBtn;
    [Authored] private SceneObject m_filBtn;
    [Authored] private SceneObject m_sortBtn;
    [Authored] private SceneObject m_sellAllBtn;
    [Authored] private SceneObject m_craftBtn;

    private int m_currentPageIndex;
    /// <summary>
    /// Null until a worn piece is tapped for the first time; Goto stops it before the page changes.
    /// </summary>
    private Routine? m_scrolling;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_uiEquipment.Init();
        ButtonEvent.Get(m_ccyBtn).OnClick(static () => UiManager.Instance.Show<UiCurrency>(UiConfig.UiCurrency));
        ButtonEvent.Get(m_filBtn).OnClick(static () => UiManager.Instance.Show<UiInventoryFilter>(UiConfig.UiInventoryFilter));
        ButtonEvent.Get(m_sortBtn).OnClick(m_uiInventoryStatue.SwitchToNextSortRule);
        ButtonEvent.Get(m_sellAllBtn).OnClick(static () =>
            UiManager.Instance.Show<UiCaptureDiscard>(UiConfig.UiCaptureDiscard, dialog => dialog.SetStatueSellMode(true)));
        ButtonEvent.Get(m_craftBtn).OnClick(static () => UiToast.ShowText(CombineHintKey));
        for (var i = 0; i < m_pageButtons.Length; i++)
        {
            // Each handler needs its own copy. A lambda over i would see its final value: with
            // three buttons each would send 3 and end in the error of OnPageButtonClick.
            var page = i;
            ButtonEvent.Get(m_pageButtons[i]).OnClick(() => OnPageButtonClick(page));
        }
        EventManager.addEvent<int, int>(EventName.Inventory_Ui_Click, OnInventoryClick, m_eventList);
        EventManager.addEvent<InventoryItem[]>(EventName.Inventory_Equipment_Change, OnEquipmentChange, m_eventList);
        EventManager.addEvent<InventoryItem[]>(EventName.Inventory_Tower_Change, OnTowerChange, m_eventList);
        EventManager.addEvent(EventName.Inventory_Loadout_Change, ShowLoadout, m_eventList);
        EventManager.addEvent(EventName.Inventory_StatueList_change, OnStatueChange, m_eventList);
        // Not through OnPageButtonClick, which would track a page view and do nothing if the
        // template had the first "look" switched off.
        OpenPage(EquipmentPage);
    }

    /// <summary>The page that is open already does not open again.</summary>
    public void OnPageButtonClick(int index)
    {
        if (index < 0 || index >= m_pageButtons.Length)
        {
            ZyLog.LogError(LogModule.Sys, "not find index in the pagebutton");
            return;
        }
        // An active "look" means that the page is closed. Without such a child nothing opens. Page
        // 0 is tracked as "page1".
        if (m_pageButtons[index].Find("look") is { ActiveSelf: true })
        {
            DotSystem.Track("page_view", GetUiName(), $"page{index + 1}", "", "", "");
            // Statues are picked on the page that the player leaves.
            OpenCraft()?.Hide();
            OpenPage(index);
        }
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_comtop.ShowInfo(ComTop.TopBarType.RedDiamond, ComTop.TopBarType.BlueDiamond);
        var inventory = InventoryManager.Instance;
        m_uiEquipment.SetEquipents(inventory.GetEquipent(), false);
        m_uiEquipment.SetTower(inventory.GetUseTowers(), false);
        m_uiEquipment.SetStatue(inventory.GetEquipmentStatue(), false);
        // Shows what LoadoutManager knows now; the request below is not waited for.
        ShowLoadout();
        LoadoutManager.Instance.RequestAllLoadouts(null);
    }

    protected override void OnHide()
    {
        base.OnHide();
        OpenCraft()?.Hide();
    }

    /// <summary>The screen that combines statues, while it is open.</summary>
    private static UiStatueCraft? OpenCraft() =>
        UiManager.Instance.GetUi(UiConfig.UiStatueCraft) is UiStatueCraft craft && craft.IsValid() ? craft : null;

    /// <summary>A page fills itself whenever it is shown.</summary>
    private void OpenPage(int index)
    {
        m_currentPageIndex = index;
        m_uiInventoryList.SetVisible(index == EquipmentPage);
        m_uiInventoryTower.SetVisible(index == TowerPage);
        m_uiInventoryStatue.SetVisible(index == StatuePage);
        // Equipment gets m_ccyBtn and m_filBtn, towers m_ccyBtn alone, and statues the other
        // three.
        m_ccyBtn.SetActive(index != StatuePage);
        m_filBtn.SetActive(index == EquipmentPage);
        m_sortBtn.SetActive(index == StatuePage);
        m_sellAllBtn.SetActive(index == StatuePage);
        m_craftBtn.SetActive(index == StatuePage);
        for (var i = 0; i < m_pageButtons.Length; i++)
        {
            // This state is also what OnPageButtonClick reads to tell open from closed.
            m_pageButtons[i].Find("look")?.SetActive(i != index);
        }
    }

    // ---- changes of what the player has; a hidden bag is filled anew when it opens ----

    private void OnEquipmentChange(InventoryItem[] items)
    {
        if (!Object.IsActive)
        {
            return;
        }
        m_uiEquipment.SetEquipents(items, true);
        ShowHero();
        m_uiInventoryList.SetData();
    }

    private void OnTowerChange(InventoryItem[] items)
    {
        if (!Object.IsActive)
        {
            return;
        }
        m_uiEquipment.SetTower(items, true);
        m_uiInventoryTower.SetData();
    }

    private void OnStatueChange()
    {
        // Comes before the test below, so the selection follows the new list even while the bag is
        // inactive.
        OpenCraft()?.ReconcileSelection();
        if (!Object.IsActive)
        {
            return;
        }
        m_uiEquipment.SetStatue(InventoryManager.Instance.GetEquipmentStatue(), true);
        // Other pages leave the statue list alone until its own page opens. While that is open,
        // the refill keeps the scroll position, so the player does not lose his place.
        if (m_currentPageIndex == StatuePage)
        {
            m_uiInventoryStatue.SetData(keepScrollPosition: true);
        }
    }

    private void ShowLoadout()
    {
        // Also runs from the event while the bag is hidden, as there is no test of Object.IsActive
        // here.
        m_uiEquipment.SetEquipmentLoadoutSlotId(LoadoutManager.Instance.GetActiveLoadoutSlotId());
        ShowHero();
    }

    private void ShowHero() => m_uiEquipment.SetRoleInfo(HeroManager.Instance.GetEquipHeroID());
}
