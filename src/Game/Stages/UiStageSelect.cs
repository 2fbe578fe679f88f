/*
 * Switches between tabbed pages of stages and turns a choice made on one of them into a battle
 * request or a sweep. Init pairs pages, controllers and tabs by index and gives each controller
 * its callbacks; OnShow then opens the default page. ShowPage hides the old page before it fills
 * and shows the new one, and changes to the user's data refresh only the current page. An entry
 * runs through OnBtnEnterGame, which checks the stage's row and the price before it asks
 * GameManager to start.
 */
using MessageStruct;

namespace Game;

/// <summary>The way into every battle but the first ones: pages of stages, what an entry costs, and the question to the server.</summary>
public sealed class UiStageSelect : UiBase, IPageJumpTarget
{
    private const string LoadoutKey = "58542ef6-3f04-4541-9b2a-bde71b446e24";
    private const string NotAvailableKey = "6978effc-b249-4abd-91d8-b338a3c049dd";
    private const string NoStaminaKey = "aef0055f-17e7-4cf3-ba70-4c31f323d49f";
    private const string RefusedAfterAdKey = "f9b897a9-d80e-472f-a7d8-4b2dcf801f4a";
    private const string NoTicketKey = "124de621-8a42-4d43-800e-44a983eb65e6";
    private const string SweepRefusedKey = "13210608-2c26-4264-9934-125af39cef7b";

    /// <summary>The places of the signs on a stage's card.</summary>
    public static readonly Dictionary<int, int> CardIconIndex = new()
    {
        [GameData.GoldStageID] = 2,
        [GameData.ExpStageID] = 1,
        [GameData.ChallengeStageID] = 0,
    };

    /// <summary>
    /// ComStageSpecialCard indexes this directly, so each stage shown on such a card needs an entry
    /// here and in SpecialStageAdEnterTicketThreshold.
    /// </summary>
    public static readonly Dictionary<int, int> SpecialStageTicketItemId = new()
    {
        [GameData.GoldStageID] = ItemIds.GoldTicket,
        [GameData.ExpStageID] = ItemIds.ExpTicket,
    };

    /// <summary>The level from which on a player may go there.</summary>
    public static readonly Dictionary<int, int> StageEnterLevelLimit = new()
    {
        [GameData.ChallengeStageID] = StageIds.LevelFor(GameData.ChallengeStageID),
        [GameData.ExpStageID] = StageIds.LevelFor(GameData.ExpStageID),
        [GameData.GoldStageID] = StageIds.LevelFor(GameData.GoldStageID),
    };

    /// <summary>With no more tickets than these the player watches an advertisement first.</summary>
    public static readonly Dictionary<int, int> SpecialStageAdEnterTicketThreshold = new() { [GameData.GoldStageID] = 1, [GameData.ExpStageID] = 1 };

    /// <summary>How far a page slides in from the side of its tab.</summary>
    private const float SlideWay = 40;
    private const float SlideSeconds = 0.2f;

    private static readonly Colour s_paleArrow = Colour.White.WithAlpha(0.2f);

    [Authored] private int m_defalutPageIndex;
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;

    /// <summary>The line-up that goes along into every battle from here.</summary>
    [Authored] private Label m_loadout;

    private IReadOnlyList<SceneObject> m_pages = [];
    private IReadOnlyList<SceneObject> m_tabButtons = [];
    /// <summary>
    /// Null where a page has no controller; such a page is merely switched on and off.
    /// </summary>
    private IUiStageSelectPage?[] m_pageControllers = [];
    /// <summary>
    /// Index into the pages and tabs alike. At -1 no page has been shown yet, which HidePage and
    /// GetPageController both accept.
    /// </summary>
    private int m_curVisiblePage = -1;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_pages = Object.Find("root/page@")!.Children;
        m_tabButtons = Object.Find("root/tabGroup@/btnList")!.Children;
        m_pageControllers = [.. m_pages.Select(static page => page.GetBelow<IUiStageSelectPage>())];
        foreach (var page in m_pageControllers)
        {
            page?.Init();
            page?.SetEnterGameCall(OnBtnEnterGame);
            page?.SetPassGameCall(OnBtnPassGame);
        }
        foreach (var page in m_pages)
        {
            page.SetActive(false);
        }
        for (var i = 0; i < m_tabButtons.Count; i++)
        {
            // Each handler needs its own copy. The loop variable is shared, so otherwise every tab
            // would pass the final count.
            var index = i;
            ButtonEvent.Get(m_tabButtons[i], clickEffect: false).OnClick(() => OnClickTabButton(index));
            ChangeTabButton(i, false);
        }
        CloseBy(m_btnClose, m_mask);
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => UpdatePageData(), m_eventList);
        EventManager.addEvent(EventName.User_BaseInfo_Changed, UpdatePageData, m_eventList);
        EventManager.addEvent(EventName.User_ItemList_Changed, UpdatePageData, m_eventList);
    }

    /// <summary>An arrow that leads no further is pale.</summary>
    internal static void ShowArrow(Image arrow, bool leadsOn) => arrow.Colour = leadsOn ? Colour.White : s_paleArrow;

    public void Goto(int page, int func)
    {
        // Only page 0 exists for a jump, and func picks the tab: Goto(0, 2) opens the third one.
        if (page != 0)
        {
            ZyLog.LogError(LogModule.Sys, $"UiStageSelect Goto page index error: {page}");
            return;
        }
        ShowPage(func);
    }

    public void ShowPage(int index)
    {
        if (index < 0 || index >= m_pages.Count)
        {
            ZyLog.LogError(LogModule.Sys, $"UiStageSelect ShowPage index error: {index}");
            return;
        }
        // The old index is needed here, so this comes before m_curVisiblePage changes. Showing the
        // current page again hides it, refills it and shows it once more.
        HidePage(m_curVisiblePage);
        m_curVisiblePage = index;
        ChangeTabButton(index, true);
        if (GetPageController(index) is { } page)
        {
            // Filled before it is shown, so that it does not appear with old contents.
            page.SetData();
            page.Show();
        }
        else
        {
            m_pages[index].SetActive(true);
        }
    }

    public void HidePage(int index)
    {
        // Returns without an error, since the first ShowPage passes -1.
        if (index < 0 || index >= m_pages.Count)
        {
            return;
        }
        ChangeTabButton(index, false);
        if (GetPageController(index) is { } page)
        {
            page.Hide();
        }
        else
        {
            m_pages[index].SetActive(false);
        }
    }

    public IUiStageSelectPage? GetPageController(int index) => m_pageControllers.ElementAtOrDefault(index);

    /// <summary>The guide finds this by its name.</summary>
    public Box? GetGuideFirstClaimableRewardTarget() => (GetPageController(0) as UiStageSelectNormalPage)?.GetGuideFirstClaimableRewardTarget();

    /// <summary>Checks the cost, which the server takes, and asks for the battle.</summary>
    public void OnBtnEnterGame(int stage, int difficulty, StageEnterState enterState)
    {
        if (UserManager.Current is not { } user)
        {
            ZyLog.LogError(LogModule.Sys, "get user data is null");
            return;
        }
        // The row, the price and the battle follow the chosen difficulty, whereas the server is
        // always given the ID of difficulty 1.
        var battleStage = GameData.GetResourceBattleStageID(stage, difficulty);
        var serverStage = GameData.GetResourceBattleStageID(stage, 1);
        if (CsvConfigManager.GetConfig<CsvGameStage>(battleStage) is not { } config)
        {
            ZyLog.LogError(
                LogModule.Sys, $"Missing battle stage config. resourceType:{stage}, difficulty:{difficulty}, battleStageId:{battleStage}");
            UiToast.ShowText(NotAvailableKey);
            return;
        }
        ZyLog.Log(LogModule.Sys, $"[BattleEnter] sourceStage={stage}, resourceType={GameData.GetResourceStageType(stage)}, "
            + $"difficulty={difficulty}, serverStageId={serverStage}, battleStageId={battleStage}, map={config.MapPrefab}, "
            + $"template={config.StageTemplate}, diffHp={config.DiffHp}, diffAtk={config.DiffAtk}, energy={config.Energy}");
        // A row with energy costs that much stamina: 5 means five. A row with 0 costs one ticket
        // of the stage's own kind.
        var (price, currency) = config.Energy != 0
            ? (config.Energy, ItemIds.Stamina)
            : (1, SpecialStageTicketItemId.GetValueOrDefault(stage));
        // This only compares; nothing is deducted from the user here.
        if (user.GetItemCount(currency) < price)
        {
            UiToast.ShowText(GetEnterGameFailToastContent(config, enterState));
            return;
        }
        (SettingsManager.CurrentSettings.stage, SettingsManager.CurrentSettings.stagePlayer) = (battleStage, user.UserId);
        // Saved before the answer arrives, so the settings hold the last stage asked for even if
        // the start is refused.
        SettingsManager.SaveSettings();
        GameManager.Instance.RequestStartStage(
            serverStage,
            battleStage,
            () =>
            {
                Hide();
                EventManager.sendEvent(EventName.System_In_GameScene, battleStage, difficulty);
            },
            refusal =>
            {
                // Stands ahead of the check on info, so an advertisement watched for nothing is
                // also noted when the refusal carries no info.
                if (enterState == StageEnterState.WatchedAd)
                {
                    AdManager.Instance.Owe(AdManager.Placement_StageSpecialCard);
                }
                // The player has seen that the line is lost.
                if (refusal.info != null)
                {
                    UiToast.ShowRefusal(refusal.ret, refusal.info, GetEnterGameFailToastContent(config, enterState));
                }
            },
            isAd: enterState == StageEnterState.WatchedAd);
    }

    /// <summary>Takes a stage's rewards without a battle. New counts reach the page by themselves.</summary>
    public void OnBtnPassGame(int stage) => SocketManager.Instance.SendMsg(
        () => new C_To_S_1021 { stage = GameData.GetResourceBattleStageID(stage, 1) },
        static reply =>
        {
            // A ret of 1 means success and needs no message.
            if (reply.ret != 1)
            {
                UiToast.ShowRefusal(reply.ret, reply.info, SweepRefusedKey);
            }
        });

    protected override void OnShow()
    {
        base.OnShow();
        m_loadout.Text = LocalizedUtil.Instance.StringHelper(LoadoutKey, LoadoutManager.Instance.GetActiveLoadoutSlotId().ToString());
        // Each showing starts on the default page, not on the one last open.
        ShowPage(m_defalutPageIndex);
    }

    /// <summary>
    /// Energy is looked at first, so a stamina stage gives the stamina text whatever the enter
    /// state. Both the price check here and a refusal by the server use this text.
    /// </summary>
    private static string GetEnterGameFailToastContent(CsvGameStage config, StageEnterState enterState) =>
        config.Energy != 0 ? NoStaminaKey : enterState == StageEnterState.WatchedAd ? RefusedAfterAdKey : NoTicketKey;

    private void OnClickTabButton(int index)
    {
        if (index == m_curVisiblePage)
        {
            return;
        }
        // Has to be worked out before ShowPage overwrites the current index. Going from tab 0 to 2
        // gives 1, so the page starts at X 40 and slides to 0; going from 2 to 1 starts it at -40.
        var side = Math.Sign(index - m_curVisiblePage);
        ShowPage(index);
        var page = m_pages[index];
        page.Box!.Offset = page.Box.Offset with { X = side * SlideWay };
        page.TweenOffsetX(0, SlideSeconds).With(Ease.OutQuad);
        GuideManager.Instance.NotifyGameEvent("stage_page_" + m_tabButtons[index].Name);
    }

    /// <summary>
    /// A tab that is out of range or has no Checkmark is passed over.
    /// </summary>
    private void ChangeTabButton(int index, bool isSelect) => m_tabButtons.ElementAtOrDefault(index)?.Find("Checkmark")?.SetActive(isSelect);

    /// <summary>
    /// Hidden pages miss this refresh and catch up through SetData when ShowPage opens them.
    /// </summary>
    private void UpdatePageData() => GetPageController(m_curVisiblePage)?.UpdatePageData();
}
