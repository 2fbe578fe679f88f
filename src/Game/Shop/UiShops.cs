/*
 * Steers the shop screen by two numbers, currentPage and currentBtn. OnPageBtnClick switches the
 * page and opens its first tab through OnFuncBtnClick, which runs the tab's funcUpdate; Init has
 * to set these fillers before a page opens. Most fillers ask ShopManager for data and some draw
 * from the tables at once; server answers arrive as events and update the cells. OnShow fills the
 * current page again each time the screen appears.
 */
using MessageStruct;

namespace Game;

/// <summary>
/// The shop: goods of the day, gift packs, advantages and rubies, chests. It shows what <see cref="ShopManager"/> knows and comes back to
/// the page where the player left it.
/// </summary>
public sealed partial class UiShops : UiBase, IPageJumpTarget
{
    /// <summary>
    /// The page numbers are indexes into the page arrays and m_funcInfo, so the order set up in the
    /// scene has to match them.
    /// </summary>
    private const int DailyPage = 0;
    private const int PackPage = 1;
    private const int VaultPage = 2;
    private const int ChestPage = 3;
    /// <summary>
    /// The second tab of the vault page; its first holds the advantages.
    /// </summary>
    private const int RechargeTab = 1;

    [Authored] private SceneObject[] m_pageBtn = [];
    [Authored] private SceneObject[] m_pageBtnOff = [];
    [Authored] private SceneObject[] m_pageBtnOn = [];

    // For each page: what holds its tabs, the page itself, and the tabs.
    [Authored] private SceneObject[] m_btnGroup = [];
    /// <summary>
    /// Its length drives the loop in OnPageBtnClick, so m_btnGroup, m_pageBtnOn and m_pageBtnOff
    /// need at least as many entries.
    /// </summary>
    [Authored] private SceneObject[] m_pageTrans = [];
    [Authored] private ShopFunctionRow[] m_funcInfo = [];
    [Authored] private ComTop m_comtop;

    [Authored] private SceneObject m_treasureChestRoot;
    [Authored] private SceneObject m_treasureChestItem;

    /// <summary>Towers, heroes and the rest.</summary>
    [Authored] private SceneObject[] m_giftpackRoots = [];
    [Authored] private SceneObject m_giftpackItem;

    [Authored] private SceneObject m_equityRoot;
    [Authored] private SceneObject m_equityItem;

    private Rows<UiShopChestItem> m_chestCells;
    private Rows<UiShopPackItem>[] m_packCells;
    private Rows<UiShopEquityItem> m_equityCells;

    /// <summary>
    /// The chests come first; later the value outlives hiding, and OnShow opens that page again.
    /// </summary>
    private int currentPage = ChestPage;
    private int currentBtn;

    /// <summary>Opens the page where rubies, stamina and diamonds are sold, wherever the player is.</summary>
    public static void OpenRecharge() => OpenRecharge(1);

    /// <param name="place">Of what the player looks for: 1 at the top of the page, 0 at its end.</param>
    public static void OpenRecharge(float place)
    {
        var screens = UiManager.Instance;
        screens.HidePopups();
        screens.Show<UiShops>(UiConfig.UiShop, shop =>
        {
            // Goto comes first: on a change of page it passes through tab 0, which clears a
            // waiting scroll position, and the recharge tab then asks for the top.
            shop.Goto(VaultPage, RechargeTab);
            shop.SetRechargePageScrollViewPos(place);
        });
    }

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        for (var page = 0; page < m_pageBtn.Length; page++)
        {
            BindPage(page);
        }
        // The fillers are only stored here and run when a tab opens, so the cell holders they use
        // can be made further down.
        m_funcInfo[DailyPage].row[0].funcUpdate = Open(RefreshDailyPage, m_dailyRoot);
        m_funcInfo[PackPage].row[0].funcUpdate = Open(RefreshGiftPackPage, m_giftpackRoots);
        m_funcInfo[VaultPage].row[0].funcUpdate = Open(RefreshPerkPage, m_equityRoot);
        m_funcInfo[VaultPage].row[RechargeTab].funcUpdate = Open(RefreshRechargePage, m_rechargeRoot, m_powerRoot);
        m_funcInfo[ChestPage].row[0].funcUpdate = Open(RefreshTreasureChestPage, m_treasureChestRoot);

        m_chestCells = new(m_treasureChestItem, m_treasureChestRoot);
        m_packCells = Array.ConvertAll(m_giftpackRoots, root => new Rows<UiShopPackItem>(m_giftpackItem, root));
        m_equityCells = new(m_equityItem, m_equityRoot);
        InitDaily();
        InitRecharge();
        m_comtop.ShowInfo(ComTop.TopBarType.RedDiamond, ComTop.TopBarType.BlueDiamond);

        EventManager.addEvent<List<MsgTreasureInfo>>(EventName.Shop_TreasureInfoChanged, OnTreasureInfoChanged, m_eventList);
        // The list in the event is ignored, since the cells look up their limits themselves.
        EventManager.addEvent<List<MsgPurchaseLimitationItem>>(EventName.Shop_RechargeLimitChanged, _ => OnRechargeLimitChanged(), m_eventList);
        EventManager.addEvent(EventName.User_Equity_Changed, RefreshEquityPage, m_eventList);
        EventManager.addEvent(EventName.Shop_Reset, RefreshShopOnReset, m_eventList);
    }

    /// <summary>Opens one chest of the first kind. Guides find it by this name.</summary>
    public SceneObject? GetGuideFirstChestTarget() => m_treasureChestRoot.Find("cell/buttons/one");

    /// <summary>
    /// A change of page opens tab 0 before the wanted one, so both are filled and tracked. If the
    /// page is open already, only the tab is opened.
    /// </summary>
    public void Goto(int page, int func)
    {
        OnPageBtnClick(page, force: false);
        OnFuncBtnClick(func);
    }

    /// <param name="btn">-1 for any tab.</param>
    public bool IsOnPage(int page, int btn) => page == currentPage && (btn == -1 || btn == currentBtn);

    /// <summary>
    /// Force is for OnShow, where the page is the same but has to be filled anew.
    /// </summary>
    public void OnPageBtnClick(int index, bool force)
    {
        if (index == currentPage && !force)
        {
            return;
        }
        currentPage = index;
        for (var page = 0; page < m_pageTrans.Length; page++)
        {
            m_btnGroup[page].SetActive(page == index);
            m_pageTrans[page].SetActive(page == index);
            m_pageBtnOn[page].SetActive(page == index);
            m_pageBtnOff[page].SetActive(page != index);
        }
        // A page always opens at its first tab: whoever leaves the recharge tab for the chests and
        // returns finds the advantages.
        OnFuncBtnClick(0);
    }

    /// <summary>The tab that is chosen already is filled anew.</summary>
    public void OnFuncBtnClick(int index)
    {
        var tabs = m_funcInfo[currentPage].row;
        // An index without a tab changes nothing, so Goto may pass one and stay on the first tab.
        if (index < 0 || index >= tabs.Length)
        {
            return;
        }
        // Counted from 1 for the statistics: the recharge tab is page3, btn2.
        DotSystem.Track("page_view", m_uiName, $"page{currentPage + 1}", $"btn{index + 1}");
        // A waiting scroll position is meant for the recharge tab alone and must not outlast a
        // move to another.
        if (!(currentPage == VaultPage && index == RechargeTab))
        {
            ClearRechargeScrollPosRequest();
        }
        currentBtn = index;
        for (var tab = 0; tab < tabs.Length; tab++)
        {
            tabs[tab].selectedTrans.SetActive(tab == index);
        }
        MarkTab(index);
        tabs[index].funcUpdate?.Invoke();
    }

    protected override void OnShow()
    {
        base.OnShow();
        OnPageBtnClick(currentPage, force: true);
    }

    /// <summary>Fills a tab and lets what it offers pop in.</summary>
    private static Action Open(Action fill, params SceneObject[] lists) => () =>
    {
        // Filling comes first, because the animation takes the lists' children as they are
        // afterwards.
        fill();
        UiSequentialPopupAnimator.Play(lists.SelectMany(static list => list.Children), interval: 0.05f);
    };

    private void BindPage(int page)
    {
        ButtonEvent.Get(m_pageBtn[page]).OnClick(() => OnPageBtnClick(page, force: false));
        var tabs = m_funcInfo[page].row;
        for (var i = 0; i < tabs.Length; i++)
        {
            // Each handler needs its own copy. The loop variable is shared, so with two tabs every
            // handler would see 2 after the loop and open nothing.
            var tab = i;
            var button = ButtonEvent.Get(tabs[tab].unselectBtn, clickEffect: tabs.Length > 1);
            button.OnClick(() => OnFuncBtnClick(tab));
            // Pressing marks a tab before it is chosen. Release marks currentBtn again, so a press
            // that leads to no click leaves no trace.
            button.OnClickDown(() => MarkTab(tab));
            button.OnClickUp(() => MarkTab(currentBtn));
        }
    }

    /// <summary>
    /// Moves only the mark on the buttons; selectedTrans changes in OnFuncBtnClick, when a tab is
    /// really opened.
    /// </summary>
    private void MarkTab(int index)
    {
        var tabs = m_funcInfo[currentPage].row;
        for (var tab = 0; tab < tabs.Length; tab++)
        {
            tabs[tab].selectedImg.SetActive(tab == index);
        }
    }

    private void RefreshGiftPackPage()
    {
        if (!ShopManager.Instance.GetRechargeLimitInfo(force: false))
        {
            ShopManager.Instance.CheckRechargeLimitInfo();
        }
        Array.ForEach(m_packCells, static cells => cells.Clear());
        // Sections start hidden and appear with their first pack, so an empty one leaves no
        // heading behind.
        Array.ForEach(m_giftpackRoots, static section => section.SetActive(false));
        var packs = CsvConfigManager.GetConfig<CsvShopPack>();
        if (packs.Count == 0)
        {
            ZyLog.LogError(LogModule.Sys, "礼包配置为空");
        }
        foreach (var pack in packs.OrderBy(static pack => pack.ID))
        {
            // One known offer is enough for a pack to be shown; a pack with none is left out.
            if (pack.ShopId != null && Array.Exists(pack.ShopId, static id => CsvConfigManager.GetConfig<CsvShop>(id) != null))
            {
                // Types count from 1 and sections from 0. With three sections, type 2 goes to
                // section 1, and a type of 7 is held at the last, section 2. At least one section
                // must exist, or Clamp throws.
                var section = Math.Clamp(pack.Type - 1, 0, m_packCells.Length - 1);
                m_giftpackRoots[section].SetActive(true);
                m_packCells[section].Add().Init(pack, selectedShopId: 0);
            }
        }
    }

    /// <summary>What is known stands there at once; how long it still lasts comes from the server.</summary>
    private void RefreshPerkPage()
    {
        RefreshEquityPage();
        ShopManager.Instance.GetEquityInfo();
    }

    /// <summary>
    /// Also handles User_Equity_Changed, so the cells are drawn again when that event comes.
    /// </summary>
    private void RefreshEquityPage() =>
        m_equityCells.Show(CsvConfigManager.GetConfig<CsvShopEquity>(), static (cell, row) => cell.Init(row, isforce: true));

    /// <summary>
    /// Draws nothing itself; the cells are filled in OnTreasureInfoChanged.
    /// </summary>
    private void RefreshTreasureChestPage()
    {
        if (!ShopManager.Instance.GetTreasureAndPackInfo())
        {
            ShopManager.Instance.CheckTreasure();
        }
    }

    private void OnTreasureInfoChanged(List<MsgTreasureInfo> chests)
    {
        // An empty answer is logged and the chests shown before stay.
        if (chests.Count == 0)
        {
            ZyLog.LogError(LogModule.Sys, "宝箱数据为空");
            return;
        }
        m_chestCells.Show(chests, static (cell, chest) => cell.Init(chest));
    }

    /// <summary>
    /// The daily and chest pages only ask here, and their cells change when the answer's event
    /// arrives. The packs are rebuilt at once from the tables.
    /// </summary>
    private void RefreshShopOnReset()
    {
        switch (currentPage)
        {
            case DailyPage:
                ShopManager.Instance.GetDailyStoreInfo();
                break;
            case PackPage:
                RefreshGiftPackPage();
                break;
            case ChestPage:
                ShopManager.Instance.GetTreasureAndPackInfo();
                break;
        }
    }
}
