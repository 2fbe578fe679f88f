/*
 * Puts the hall on screen and keeps it current. Init ties each button to a handler and subscribes
 * to the events, and after that nearly everything happens through three refreshers: ShowStage for
 * the stage label, UpdateUI for the guide task and ShowOnlineReward for the countdown. They run
 * when their events arrive, when the language changes and when the screen is enabled again. Each
 * one reads the managers afresh and keeps no copy of the state, so they can be called in any order
 * and repeatedly. The click handlers only open other screens or jump to pages.
 */
using MessageStruct;

namespace Game;

/// <summary>The hall: the player's things at the top, a button for each part of the game, and the way into a battle.</summary>
public sealed class UiHallMain : UiBase, ILocalizedScript
{
    /// <summary>The shop's page of the offer without advertisements.</summary>
    private const int NoAdsJump = 8;

    /// <summary>Closed until they are open to the player.</summary>
    private const int TalentsJump = 7;

    /// <summary>Counted anew with every new profile.</summary>
    private static readonly RedPointType[] m_badges =
    [
        RedPointType.HallMain_Attendance, RedPointType.HallMain_Hero, RedPointType.Menu_Mail, RedPointType.HallMain_Quest,
        RedPointType.HallMain_SeasonPass, RedPointType.HallMain_Travel, RedPointType.HallMain_Warehouse, RedPointType.OnLine_Reward,
    ];

    [Authored] private SceneObject m_btnUserInfo;
    [Authored] private SceneObject m_btnMenu;
    [Authored] private SceneObject m_btnAttendance;
    [Authored] private SceneObject m_btnQuest;

    /// <summary>Opens the travelling merchant.</summary>
    [Authored] private SceneObject m_btnInvite;

    [Authored] private SceneObject m_btnAbility;
    [Authored] private SceneObject m_btnSeasonPass;
    [Authored] private SceneObject m_btnFirstRecharge;
    [Authored] private SceneObject m_btnRank;
    [Authored] private SceneObject m_btnNoAds;
    [Authored] private SceneObject m_btnGrowthPack;
    [Authored] private SceneObject m_btnHero;
    [Authored] private SceneObject m_btnHero2;
    [Authored] private SceneObject m_btnWarehouse;
    [Authored] private SceneObject m_btnWarehouse2;
    [Authored] private SceneObject m_btnStartGame;
    [Authored] private SceneObject m_btnOnlineReward;
    [Authored] private Label m_onlineRewardCountdown;
    [Authored] private UiButtonLoopMotion m_onlineRewardMotion;
    [Authored] private ComTop m_comtop;

    /// <summary>The one task that leads through the game.</summary>
    [Authored] private UiQuest m_guideQuest;

    /// <summary>Names the stage that the start button leads to.</summary>
    [Authored] private Label m_stage;

    /// <summary>
    /// Read anew from the current profile at each use. Without a profile it is 0, so callers need
    /// no null check of their own.
    /// </summary>
    private static int CurrentStage => UserManager.Current?.StageInfo.stage ?? 0;

    /// <summary>
    /// Draws only the stage itself. The guide task and the online reward wait for Enabled or for
    /// their events.
    /// </summary>
    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        Bind(m_btnUserInfo, OnClickUserInfo, AudioClipName.BtnClick);
        Bind(m_btnMenu, OnClickMenu, AudioClipName.BtnClick);
        // Both hero buttons share one handler, as do the two warehouse buttons further down, so a
        // change to the handler reaches both places.
        Bind(m_btnHero, OnClickHero, AudioClipName.BtnClick);
        Bind(m_btnHero2, OnClickHero, AudioClipName.BtnClick);
        Bind(m_btnAttendance, OnClickAttendance, ButtonEvent.SoundName2);
        Bind(m_btnQuest, OnClickQuest, ButtonEvent.SoundName2);
        Bind(m_btnInvite, OnClickInvite, ButtonEvent.SoundName2);
        Bind(m_btnAbility, OnClickAbility, ButtonEvent.SoundName2);
        Bind(m_btnSeasonPass, OnClickSeasonPass, ButtonEvent.SoundName2);
        Bind(m_btnFirstRecharge, OnClickFirstRecharge, ButtonEvent.SoundName2);
        Bind(m_btnRank, OnClickRank, ButtonEvent.SoundName2);
        Bind(m_btnNoAds, OnClickNoAds, ButtonEvent.SoundName2);
        Bind(m_btnGrowthPack, OnClickGrowthPack, ButtonEvent.SoundName2);
        Bind(m_btnOnlineReward, OnClickOnlineReward, ButtonEvent.SoundName2);
        Bind(m_btnWarehouse, OnClickWarehouse, "equip");
        Bind(m_btnWarehouse2, OnClickWarehouse, "equip");
        Bind(m_btnStartGame, OnClickStartGame, "fight");
        // The listeners are all registered with m_eventList, the list inherited from the base
        // class. A new one should be handed the same list, so that it is kept together with the
        // others.
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, OnProfile, m_eventList);
        EventManager.addEvent(EventName.System_UpdateData, UpdateUI, m_eventList);
        // The number that comes with the event is not needed, because UpdateUI looks the guide
        // task up again from the start.
        EventManager.addEvent<int>(EventName.UI_Quest_Update, _ => UpdateUI(), m_eventList);
        EventManager.addEvent(EventName.UI_OnlineReward_Update, ShowOnlineReward, m_eventList);
        m_comtop.ShowInfo(ComTop.TopBarType.UserInfo, ComTop.TopBarType.RedDiamond, ComTop.TopBarType.BlueDiamond);
        ShowStage();
    }

    /// <summary>
    /// Texts put together in code do not change by themselves with the language, so each of them is
    /// built again here.
    /// </summary>
    public void OnLanguageChanged(LanguageType language)
    {
        ShowStage();
        UpdateUI();
        ShowOnlineReward();
    }

    /// <summary>The task begins with the first stage that the player chooses himself.</summary>
    public void UpdateUI()
    {
        // The task is shown only if exactly one row belongs to the guide group. With no row or
        // with two, it stays hidden.
        var rows = CsvConfigManager.GetConfig<CsvQuest>().FindAll(static row => row.QuestType == (int)QuestGroup.Guide);
        m_guideQuest.Object.SetActive(rows.Count == 1 && GlobalData.IsNormalStage(CurrentStage));
        // Active implies that there is exactly one row, so rows[0] exists here. A hidden task is
        // not initialised.
        if (m_guideQuest.Object.ActiveSelf)
        {
            m_guideQuest.Init(rows[0]);
        }
    }

    // Templates can name all of these for further buttons.

    public void OnClickUserInfo() => UiManager.Instance.Show(UiConfig.UiAccount);

    public void OnClickMenu() => UiManager.Instance.Show(UiConfig.UiMenu);

    public void OnClickAttendance() => UiManager.Instance.Show(UiConfig.UiAttendance);

    public void OnClickQuest() => UiManager.Instance.Show(UiConfig.UiQuestList);

    public void OnClickInvite() => UiManager.Instance.Show(UiConfig.UiOperaList);

    public void OnClickAbility() => PageJumpUtil.Instance.JumpTo(TalentsJump);

    public void OnClickSeasonPass() => UiManager.Instance.Show(UiConfig.UiSeasonPass);

    public void OnClickFirstRecharge() => UiManager.Instance.Show(UiConfig.UiFirstRecharge);

    public void OnClickRank() => UiManager.Instance.Show(UiConfig.UiRankList);

    public void OnClickNoAds() => PageJumpUtil.Instance.JumpTo(NoAdsJump);

    public void OnClickGrowthPack() => UiManager.Instance.Show(UiConfig.UiGrowthPack);

    public void OnClickHero() => UiManager.Instance.Show(UiConfig.UiHeroSelect);

    public void OnClickOnlineReward() => UiManager.Instance.Show(UiConfig.UiOnlineReward);

    public void OnClickTips() => UiManager.Instance.Show(UiConfig.UITips);

    /// <summary>
    /// The number of waiting pieces decides: with none the tip opens, with one or more the list of
    /// captured equipment.
    /// </summary>
    public void OnClickWarehouse() =>
        UiManager.Instance.Show(InventoryManager.Instance.GetCaptureEquipents().Length > 0 ? UiConfig.UiCaptureEquipment : UiConfig.UiCaptureTip);

    /// <summary>
    /// A lesson takes precedence. Only when TryStartLesson answers false does the stage selection
    /// open; otherwise this method shows nothing itself.
    /// </summary>
    public void OnClickStartGame()
    {
        if (!GameManager.Instance.TryStartLesson())
        {
            UiManager.Instance.Show(UiConfig.UiStageSelect);
        }
    }

    /// <summary>Also when the player comes back from another page.</summary>
    protected override void Enabled()
    {
        // Skips the refresh as long as the screen has no name. After that all three parts are
        // drawn again, since stage, task and reward may have changed while another page was open.
        if (m_uiName.Length > 0)
        {
            ShowStage();
            UpdateUI();
            ShowOnlineReward();
        }
    }

    /// <summary>
    /// Gives a button its click sound and its handler in one go, so that Init needs one line for
    /// each button.
    /// </summary>
    private static void Bind(SceneObject button, Action onClick, string sound)
    {
        var bound = ButtonEvent.Get(button);
        bound.SetClickSound(sound);
        bound.OnClick(onClick);
    }

    /// <summary>
    /// The profile handed over is not read. ShowStage takes the stage from UserManager.Current, so
    /// that has to hold the new profile before the event is sent.
    /// </summary>
    private void OnProfile(CustomUser profile)
    {
        ShowStage();
        foreach (var badge in m_badges)
        {
            RedPointManager.Instance.CheckRedPoint(badge);
        }
    }

    /// <summary>
    /// There is no timer here. The countdown moves on only when this method is called: by
    /// UI_OnlineReward_Update, by a change of language or by Enabled.
    /// </summary>
    private void ShowOnlineReward()
    {
        if (!IsRunning)
        {
            return;
        }
        // The text is set in both cases; only the motion depends on whether a reward can be
        // collected right now.
        m_onlineRewardCountdown.Text = UiOnlineReward.CountDownText;
        if (OnlineRewardManager.Instance.CanReceive)
        {
            m_onlineRewardMotion.Play();
        }
        else
        {
            m_onlineRewardMotion.Stop();
        }
    }

    /// <summary>The first stages, which a new player is led through, have no number of their own.</summary>
    private void ShowStage()
    {
        // Read once, so that the check and the number below speak of the same stage.
        var stage = CurrentStage;
        var hasNumber = GlobalData.IsNormalStage(stage);
        // Switches the label's parent and not the label alone, so whatever else lies under that
        // parent appears and disappears with it. The label therefore needs a parent in the layout.
        m_stage.Object.Parent!.SetActive(hasNumber);
        if (hasNumber)
        {
            // The number comes from the stage selection's own FirstShown and not straight from the
            // profile, so that the hall and that page count alike.
            m_stage.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.StageNumber, UiStageSelectNormalPage.FirstShown(stage).ToString());
        }
    }
}
