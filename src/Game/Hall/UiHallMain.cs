using MessageStruct;

namespace Game;

/// <summary>The hall: the player's things at the top, a button for each part of the game, and the way into a battle.</summary>
public sealed class UiHallMain : UiBase, ILocalizedScript
{
    private const string StageKey = "361277b0-f150-460e-a99e-538132defb06";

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
    [Authored] private ComTop m_comtop;

    /// <summary>Names the stage that the start button leads to.</summary>
    [Authored] private Label m_stage;

    private static int CurrentStage => UserManager.Current?.StageInfo.stage ?? 0;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        Bind(m_btnUserInfo, UiConfig.UiAccount);
        Bind(m_btnMenu, UiConfig.UiMenu);
        Bind(m_btnHero, UiConfig.UiHeroSelect);
        Bind(m_btnHero2, UiConfig.UiHeroSelect);
        Bind(m_btnAttendance, UiConfig.UiAttendance, ButtonEvent.SoundName2);
        Bind(m_btnQuest, UiConfig.UiQuestList, ButtonEvent.SoundName2);
        Bind(m_btnInvite, UiConfig.UiOperaList, ButtonEvent.SoundName2);
        Bind(m_btnAbility, UiConfig.UiAbility, ButtonEvent.SoundName2);
        Bind(m_btnSeasonPass, UiConfig.UiSeasonPass, ButtonEvent.SoundName2);
        Bind(m_btnFirstRecharge, UiConfig.UiFirstRecharge, ButtonEvent.SoundName2);
        Bind(m_btnRank, UiConfig.UiRankList, ButtonEvent.SoundName2);
        Bind(m_btnNoAds, UiConfig.UiShop, ButtonEvent.SoundName2);
        Bind(m_btnGrowthPack, UiConfig.UiGrowthPack, ButtonEvent.SoundName2);
        Bind(m_btnOnlineReward, UiConfig.UiOnlineReward, ButtonEvent.SoundName2);
        Bind(m_btnWarehouse, OnClickWarehouse, "equip");
        Bind(m_btnWarehouse2, OnClickWarehouse, "equip");
        Bind(m_btnStartGame, OnClickStartGame, "fight");
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, OnProfile, m_eventList);
        m_comtop.ShowInfo(ComTop.TopBarType.UserInfo, ComTop.TopBarType.RedDiamond, ComTop.TopBarType.BlueDiamond);
        ShowStage();
    }

    public void OnLanguageChanged(LanguageType language) => ShowStage();

    private static void Bind(SceneObject button, UiConfigStruct screen, string sound = AudioClipName.BtnClick) =>
        Bind(button, () => HallScreens.Open(screen), sound);

    private static void Bind(SceneObject button, Action onClick, string sound)
    {
        var bound = ButtonEvent.Get(button);
        bound.SetClickSound(sound);
        bound.OnClick(onClick);
    }

    private static void OnClickWarehouse() =>
        HallScreens.Open(InventoryManager.Instance.GetCaptureEquipents().Length > 0 ? UiConfig.UiCaptureEquipment : UiConfig.UiCaptureTip);

    private static void OnClickStartGame()
    {
        var stage = CurrentStage;
        if (GlobalData.IsNormalStage(stage))
        {
            HallScreens.Open(UiConfig.UiStageSelect);
        }
        else if (!MyApplication.HasBattles)
        {
            HallScreens.TellNotOpenYet();
        }
        else
        {
            GameManager.Instance.RequestStartStage(
                stage,
                () => EventManager.sendEvent(EventName.System_In_GameScene, stage, 0),
                static () => UiToast.ShowText(CommonTextKeys.StageRefused),
                isAd: false);
        }
    }

    private void OnProfile(CustomUser profile)
    {
        ShowStage();
        RedPointManager.Instance.CheckRedPoint(RedPointType.HallMain_Warehouse);
    }

    /// <summary>The first stages, which a new player is led through, have no number of their own.</summary>
    private void ShowStage()
    {
        m_stage.Object.Parent!.SetActive(GlobalData.IsNormalStage(CurrentStage));
        m_stage.Text = LocalizedUtil.Instance.StringHelper(StageKey, CurrentStage.ToString());
    }
}
