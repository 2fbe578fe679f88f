/*
 * Builds one step for each ladder row in Init and afterwards redraws from what the current user
 * and SeasonPassManager hold. Events drive this: RefreshUI repaints steps, buttons and progress,
 * while a change of badges needs only RefreshProgress. Progress leads on to RefreshDivision, which
 * places the border and its unlock button, and to the special rewards. Claiming or unlocking only
 * sends a request; the window changes when events arrive. A routine scrolls to the border when the
 * window is shown or the level changes.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// The season pass: a ladder with two rewards on each step, the way up, and a button to buy the next step, which follows the border
/// between the reached steps and the others.
/// </summary>
public sealed partial class UiSeasonPass : UiBase, ILocalizedScript
{
    public const int AdvancedPassShopId = 8001;

    /// <summary>How the statistics call a purchase for the season.</summary>
    public const string ShopSource = "赛季通行证";

    private const string BuyPointsKey = "853c551c-ee95-4a7f-a74b-28f16fd770f6";
    private const string EndsKey = "d9f80d93-dcb4-417e-b5be-243cdfc7a8c9";

    [Authored] private Label activityTime;
    [Authored] private SceneObject seasonQuestBtn;
    [Authored] private Image questPointProgressBar;
    [Authored] private Label questPointProgressText;
    [Authored] private Label questLevelText;
    [Authored] private SceneObject butAdvancedBtn;
    [Authored] private Label m_buyAdvancedPrice;
    [Authored] private SceneObject passItem;
    [Authored] private SceneObject passList;
    [Authored] private ScrollView m_passScrollRect;
    [Authored] private SceneObject passDivisionObj;
    [Authored] private SceneObject passDivisionRealImg;
    [Authored] private SceneObject passDivisionUnlockBtn;
    [Authored] private Image passDivisionUnlockCostIcon;
    [Authored] private Label passDivisionUnlockCostNum;
    [Authored] private SceneObject closeBtn;
    [Authored] private SceneObject mask;
    [Authored] private SceneObject allReceiveBtn;
    [Authored] private SceneObject allReceive_lock;
    [Authored] private SceneObject seasonTaskShine;

    /// <summary>
    /// Keyed by row.ID, the same number that a reached level from the server has as its id.
    /// </summary>
    private readonly Dictionary<int, UiSeasonPassPair> m_seasonPassPairDic = [];
    /// <summary>
    /// Holds the end time as the server sent it, not the time left. 0 means that it is not known
    /// yet, which makes OnShow fetch the data.
    /// </summary>
    private long m_cacheRemainTime;

    /// <summary>The level that the player was last led to.</summary>
    private int m_shownLevel;

    private static SeasonPassManager Manager => SeasonPassManager.Instance;

    private static List<MessageStruct.MsgSeasonPassItem> ReachedLevels => UserManager.Current?.SeasonPassItems ?? [];

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(closeBtn, mask);
        ButtonEvent.Get(seasonQuestBtn).OnClick(static () => UiManager.Instance.Show(UiConfig.UiSeasonPassQuestList));
        ButtonEvent.Get(allReceiveBtn).OnClick(Manager.ReceiveAllPassReward);
        ButtonEvent.Get(passDivisionUnlockBtn).OnClick(AskToUnlock);
        ButtonEvent.Get(specialRewardIcon, clickEffect: false).OnClick(ReceiveSpecialReward);
        ButtonEvent.Get(butAdvancedBtn).OnClick(
            static () => ShopManager.Instance.Buy(ProductType.SeasonPassAdvanced, AdvancedPassShopId, ShopSource, 0));
        // The handlers are in place before the window's own fetch can bring an end time, and the
        // steps exist before RefreshUI fills them.
        Subscribe();
        BuildLadder();
        // The unlock button is placed by world position, so it has to be moved along with the
        // border on each scroll.
        m_passScrollRect.Moved += UpdateDivisionUnlockPosition;
        SetActivityTime(0);
        RefreshUI();
    }

    public void OnLanguageChanged(LanguageType type)
    {
        SetActivityTime(m_cacheRemainTime);
        RefreshAdvancedPrice();
    }

    protected override void OnShow()
    {
        base.OnShow();
        if (m_cacheRemainTime == 0)
        {
            Manager.GetSeasonPassRewardData();
        }
        RefreshSeasonTaskShine();
        // This also covers a level gained while the window was inactive, for which RefreshDivision
        // starts no routine.
        StartRoutine(CenterDivisionInViewport());
    }

    private void Subscribe()
    {
        EventManager.addEvent(EventName.UI_SeasonPass_Updata, RefreshUI, m_eventList);
        EventManager.addEvent<MessageStruct.CustomUser>(EventName.User_Update_Data, _ => RefreshUI(), m_eventList);
        EventManager.addEvent(EventName.UI_SeasonPass_LevelPoint_Updata, RefreshProgress, m_eventList);
        EventManager.addEvent(EventName.UI_SeasonPass_Advenced_Updata, Manager.GetSeasonPassRewardData, m_eventList);
        EventManager.addEvent<long>(EventName.UI_SeasonPass_Time_Updata, SetActivityTime, m_eventList);
        // With a day another season can begin.
        EventManager.addEvent(EventName.Shop_Reset, Manager.GetSeasonPassRewardData, m_eventList);
        EventManager.addEvent(EventName.Shop_IapPricesFetched, RefreshAdvancedPrice, m_eventList);
        EventManager.addEvent<RedPointType, bool, int, object[]?>(
            EventName.RedPoint_StateChanged,
            (type, _, _, _) =>
            {
                if (type == RedPointType.SeasonPass_Quest)
                {
                    RefreshSeasonTaskShine();
                }
            },
            m_eventList);
    }

    private void BuildLadder()
    {
        // Rows of RewardType 2 are left out, as they have a region of their own. Steps are made in
        // table order, and a repeated ID would make Add throw.
        foreach (var row in CsvConfigManager.GetConfig<CsvSeasonPassReward>().Where(static row => row.RewardType == 1))
        {
            var pair = SceneCopy.Make(passItem, passList, active: true).Get<UiSeasonPassPair>()!;
            pair.Init(row);
            m_seasonPassPairDic.Add(row.ID, pair);
        }
        specialRewardObj.MoveToFront();
    }

    private void RefreshUI()
    {
        // The server's list names only reached levels, so every step is locked first. Otherwise a
        // step that has left the list, as after a change of season, would keep its old look.
        foreach (var pair in m_seasonPassPairDic.Values)
        {
            pair.SetLock(true);
        }
        foreach (var reached in ReachedLevels)
        {
            if (m_seasonPassPairDic.TryGetValue(reached.id, out var pair))
            {
                // SetLock also puts both rewards back to Lock, so the states from the server have
                // to be set after it.
                pair.SetLock(false);
                pair.SetState((SeasonRewardState)reached.normal_state, (SeasonRewardState)reached.advanced_state);
            }
        }
        var canReceive = Manager.HasReceivablePassReward();
        allReceiveBtn.Get<Button>()!.Interactable = canReceive;
        allReceive_lock.SetActive(!canReceive);
        // Without a current user the button stays visible; only a known advanced pass hides it.
        butAdvancedBtn.SetActive(UserManager.Current is not { HasAdvencedPass: true });
        RefreshAdvancedPrice();
        RefreshSeasonTaskShine();
        RefreshProgress();
        RedPointManager.Instance.CheckRedPoint(RedPointType.SeasonPass_CanReceive);
    }

    private void RefreshProgress()
    {
        var (level, point) = Manager.GetCurrentLevelAndPoint(false);
        var next = Manager.GetNextLevel();
        questLevelText.Text = level.ToString();
        // With no next level the bar is full and the text ends in a dash. The cast matters: 20 of
        // 50 gives 0.4, where whole numbers would give 0.
        questPointProgressBar.Fill = next == null ? 1 : Math.Clamp((float)point / next.Point, 0, 1);
        questPointProgressText.Text = $"{point}/{next?.Point.ToString() ?? "-"}";
        RefreshDivision(level);
        RefreshSpecialRewardRegion();
    }

    /// <summary>The border stands below the last complete step, as long as there is another one to buy.</summary>
    private void RefreshDivision(int level)
    {
        var (itemId, amount) = Manager.GetNextLevelNeedCost();
        // The border needs a complete step above it, a price, and a step left below it: on a
        // ladder of 30 it can show from level 1 to 29.
        var isShown = level != 0 && itemId != 0 && level < m_seasonPassPairDic.Count;
        passDivisionObj.SetActive(isShown);
        if (isShown)
        {
            // The index equals the number of complete steps, so at level 3 three siblings stand
            // before the border and the fourth step follows it.
            passDivisionObj.SiblingIndex = level;
            passDivisionUnlockCostIcon.Sprite = AssetBundleManager.Instance.GetItemSprite(itemId);
            passDivisionUnlockCostNum.Text = amount.ToString();
        }
        // The border may just have moved or changed its visibility, so the layout is brought up to
        // date before the button reads its position.
        World.Layout.Rebuild(passList);
        UpdateDivisionUnlockPosition();
        // The routine reads m_shownLevel only after waiting a frame, so it sees the new value
        // although that is stored below.
        if (level != m_shownLevel && Object.IsActive)
        {
            StartRoutine(CenterDivisionInViewport());
        }
        m_shownLevel = level;
    }

    private void UpdateDivisionUnlockPosition()
    {
        passDivisionUnlockBtn.SetActive(passDivisionObj.ActiveSelf);
        passDivisionUnlockBtn.WorldPosition = passDivisionRealImg.ToWorldPoint(passDivisionRealImg.Box!.Rect.Centre);
    }

    /// <summary>Shows what was opened last. The way to the first level begins at the top.</summary>
    private IEnumerator<Wait> CenterDivisionInViewport()
    {
        // The layout is rebuilt after a frame, because the sizes and positions read below depend
        // on it.
        yield return Wait.Frame;
        World.Layout.Rebuild(passList);
        var content = m_passScrollRect.Content!;
        // How far the content can scroll. At 0 or less everything fits, and the division by it
        // below is not reached.
        var room = content.Size.Y - m_passScrollRect.Window.Size.Y;
        if (room > 0 && passDivisionObj.IsActive)
        {
            m_passScrollRect.StopMovement();
            var line = content.Rect.Max.Y - content.Object.ToLocal(passDivisionObj.ToWorldPoint(passDivisionObj.Box!.Rect.Centre)).Y;
            // Position 1 is the top and 0 the bottom. With a content height of 2000 and a window
            // of 800, room is 1200; a border 1000 below the top gives (1000 - 400) / 1200 = 0.5
            // and lands in the middle. One at 300 would give a negative share, which is held at 0,
            // so the list stays at the top.
            m_passScrollRect.Position = new Vector2(0, 1 - Math.Clamp((line - (m_passScrollRect.Window.Size.Y / 2)) / room, 0, 1));
        }
        else if (m_shownLevel == 0)
        {
            // At other levels without a visible border, the scroll position is left as it is.
            m_passScrollRect.ShowTop();
        }
        UpdateDivisionUnlockPosition();
    }

    private void AskToUnlock() => UiManager.Instance.Show<UiTips>(UiConfig.UITips, tips =>
    {
        // These numbers are worked out as the dialog is filled and serve only its text; the unlock
        // request itself carries no amount.
        var (itemId, amount) = Manager.GetNextLevelNeedCost();
        var price = $"{amount} {CsvConfigManager.GetConfig<CsvItem>(itemId)?.Name_L}";
        tips.SetContent(
            LocalizedUtil.Instance.StringHelper(BuyPointsKey, price, Manager.GetNextLevelNeedPoint().ToString()),
            Manager.UnlockToNextLevel,
            static () => { });
    });

    private void RefreshSeasonTaskShine() =>
        seasonTaskShine.SetActive(RedPointManager.Instance.GetRedPointCount(RedPointType.SeasonPass_Quest) > 0);

    private void RefreshAdvancedPrice() =>
        PersianTmpTextInstaller.SetLocalizedPrice(m_buyAdvancedPrice, IapProductManager.Instance.GetShownPrice(AdvancedPassShopId));

    /// <param name="end">0 until the server has named the day.</param>
    private void SetActivityTime(long end)
    {
        // Larger values are read as milliseconds: 1,700,000,000 and 1,700,000,000,000 name the
        // same moment.
        const long lastSecond = 9_999_999_999;
        // Kept unconverted, so that OnLanguageChanged can build the text again without asking the
        // server.
        m_cacheRemainTime = end;
        var time = end > lastSecond ? DateTimeOffset.FromUnixTimeMilliseconds(end) : DateTimeOffset.FromUnixTimeSeconds(end);
        // The date is that of the player's own time zone, so the day shown depends on where the
        // device is set to be.
        var day = TimeZoneInfo.ConvertTime(time, World.Clock.Source.LocalTimeZone);
        activityTime.Text = end == 0 ? "..." : LocalizedUtil.Instance.StringHelper(EndsKey, day.Month.ToString(), day.Day.ToString());
    }
}
