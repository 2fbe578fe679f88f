/*
 * Connects the battle's events to the widgets of the main screen. Init wires buttons and events
 * once, while OnShow puts everything into its state for a new battle and OnHide takes back what
 * OnShow began. The bar stays hidden until the opening animation ends; its callback sets the
 * starting values and then sends Game_Enter_Animation_End. From then on the handlers pass waves,
 * offers, health and the end of the battle to m_progressInfo, m_expProgress and m_buffView.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// The battle's main screen: shows how the battle goes and holds the player's cards. It never drives the battle, it hears of everything by
/// events. Speed, bought pickaxes and what only adorns have files of their own.
/// </summary>
public sealed partial class UiGameMain : UiBase
{
    [Authored] private UiTowerScrollView m_towerScrollView;
    [Authored] private JoyStick m_joyStick;
    [Authored] private UiGameBuffView m_buffView;
    [Authored] private Image m_expRectTrs;
    [Authored] private SceneObject m_btnSetting;
    [Authored] private GameOpeningAniamtionControll m_openingAniamtionControll;
    [Authored] private SceneObject m_hero_info;
    [Authored] private UiGameMain_Progress m_progressInfo;
    [Authored] private SceneObject m_earnings;

    private ProgressComponent m_expProgress;
    /// <summary>
    /// Picks the animation of the offer: the first after each showing uses A, later ones B.
    /// </summary>
    private bool m_isFirstBuffViewShowAfterEnterScene;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_joyStick.Init();
        // Must exist before EventInit, which hands over its ToTarget method: a delegate binds to
        // the object that is in the field at that moment, not to the field.
        m_expProgress = new ProgressComponent(m_expRectTrs);
        ButtonEvent.Get(m_btnPayPickaxe).OnClick(OnClickPayPickaxe);
        ButtonEvent.Get(m_btnAd).OnClick(OnSpeedUpClick);
        ButtonEvent.Get(m_btnSetting).OnClick(OpenSetting);
        m_btnSetting.GetOrAdd<EscapeKey>();
        ButtonEvent.Get(m_hero_info).OnClick(OpenHeroInfo);
        EventInit();
    }

    protected override void OnShow()
    {
        m_isFirstBuffViewShowAfterEnterScene = true;
        m_buffView.SetVisible(false);
        m_towerScrollView.Show(GameManager.Instance.Hand);
        // There from the beginning: as it appears, it would close an explanation that the player reads.
        UiManager.Instance.Show<UiExtraGains>(UiConfig.UiExtraGains, gains => GameManager.Instance.Hand.ToolsImproved += gains.TellBetterTools);
        // Hidden until the opening animation is over, because its labels may still hold the values
        // of an earlier battle.
        m_progressInfo.Object.SetActive(false);
        m_openingAniamtionControll.SetRoleHead();
        // A hero or stage without a row gets an empty name, so the opening still plays.
        m_openingAniamtionControll.SetRoleName(CsvConfigManager.GetConfig<CsvHero>(RoleManager.Instance.m_heroId)?.Name_L ?? "");
        m_openingAniamtionControll.SetStageInfo(CsvConfigManager.GetConfig<CsvGameStage>(GameData.Instance.CurGameStage)?.ChapterName_L ?? "");
        m_earnings.SetActive(GameData.IsGoldResourceStage(GameData.Instance.CurGameStage));
        SetSpeedAdState();
        InitPayPickaxe();
        StartEffects();
        // Paired with the removal in OnHide. Otherwise a second showing would make the handler run
        // twice for one change.
        World.BackgroundChanged += OnBackgroundChanged;
    }

    protected override void OnHide()
    {
        base.OnHide();
        World.BackgroundChanged -= OnBackgroundChanged;
        // Ends a drag that is still going on, so that no card stays in the player's hand when the
        // screen goes.
        EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
        m_openingAniamtionControll.Hide();
        StopEffects();
    }

    /// <summary>
    /// The handlers were added in Init and not in OnShow, so they are removed at the end of the
    /// screen's life. If OnHide did it, a screen shown again would hear nothing.
    /// </summary>
    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void EventInit()
    {
        EventManager.addEvent<int>(EventName.Game_Enter_Animation, OnEnterAnimation, m_eventList);
        EventManager.addEvent<List<BuffBase>, bool, bool>(EventName.Game_Buff_Random, OnOffer, m_eventList);
        EventManager.addEvent<int, int>(EventName.Game_Level_Wave_Start, OnWaveStart, m_eventList);
        EventManager.addEvent<EnemyType, int>(EventName.Game_Boss_Or_Elite_Wave_Clear, TryShowNextWaveCountDown, m_eventList);
        EventManager.addEvent<GameOverState>(EventName.Game_Over, OnGameOver, m_eventList);
        // Handlers taken straight from m_progressInfo are bound to that object now, so replacing
        // it later would leave them with the old one.
        EventManager.addEvent<int>(EventName.Game_Ui_Update_Enemy, m_progressInfo.SetEnemyCount, m_eventList);
        EventManager.addEvent<int>(EventName.Game_Player_Level_Up, m_progressInfo.SetLevel, m_eventList);
        EventManager.addEvent<float>(EventName.Game_Player_Level_Progress_Update, m_expProgress.ToTarget, m_eventList);
        EventManager.addEvent<float>(EventName.Game_Role_WaitCreate, m_progressInfo.StartRoleCountDown, m_eventList);
        EventManager.addEvent<float>(EventName.Game_Role_Health_Changed, m_progressInfo.SetRoleHealth, m_eventList);
        EventManager.addEvent<Vector2>(EventName.Game_Role_Damaged, _ => PlayHealthEffect(), m_eventList);
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_create, OnEnemyCreate, m_eventList);
        // Building or destroying a tower can change whether there is anything to dig, on which the
        // pickaxe button depends.
        EventManager.addEvent<int, Vector2, int>(EventName.Tower_Build_Complete, (_, _, _) => ShowPayPickaxe(), m_eventList);
        EventManager.addEvent<int, Vector2, int, int>(EventName.Tower_Destroy_After, (_, _, _, _) => ShowPayPickaxe(), m_eventList);
    }

    /// <summary>The bars come when the player has seen where he is. The first wave waits for that, and for the zoom onto the board.</summary>
    private void OnEnterAnimation(int progress)
    {
        if (progress != 1)
        {
            return;
        }
        AudioManager.Instance?.PlaySound("Battle_start");
        m_openingAniamtionControll.PlayOpeningAnimation(() =>
        {
            m_progressInfo.Object.SetActive(true);
            // Stopping also hides the mask over the hero and the countdown text, which may be left
            // from the battle before.
            m_progressInfo.StopRoleCountDown();
            m_progressInfo.StopNextWaveCountDown();
            m_progressInfo.SetTime(0, 0);
            m_progressInfo.SetLevel(1);
            // The count of waves is read here so that the label is complete, such as 1/20 for
            // twenty waves, before the first wave starts.
            m_progressInfo.SetWave(1, GameStateManager.Instance.WaveCount);
            m_progressInfo.SetEnemyCount(0);
            // Health is a ratio, so 1 is a full bar.
            m_progressInfo.SetRoleHealth(1);
            m_progressInfo.SetRoleHead();
            m_expProgress.SetProgress(0);
            UpdateSpeedLabel();
            // Sent last, since the first wave waits for it. Values set after it could overwrite
            // what the wave has already shown.
            EventManager.sendEvent(EventName.Game_Enter_Animation_End);
        });
    }

    private void OnOffer(List<BuffBase> buffs, bool hasSpecialBuff, bool isCustomBuff)
    {
        m_buffView.Show(buffs, hasSpecialBuff, isCustomBuff,
            m_isFirstBuffViewShowAfterEnterScene ? BuffViewShowAnimType.A : BuffViewShowAnimType.B);
        m_isFirstBuffViewShowAfterEnterScene = false;
    }

    private void OnWaveStart(int curWave, int maxWave)
    {
        // The wave that was counted down to is here, so its countdown has nothing left to tell.
        m_progressInfo.StopNextWaveCountDown();
        m_progressInfo.SetWave(curWave, maxWave);
        // The clock runs through the whole battle. Starting it at every wave would set it back to
        // 00:00.
        if (curWave == 1)
        {
            m_progressInfo.StartTimer();
        }
    }

    /// <summary>Leaders beaten early leave the player some time before the next wave, if there is one, and he sees how much.</summary>
    private void TryShowNextWaveCountDown(EnemyType type, int waveProgress)
    {
        // The type is tested as a set of bits, so any value that contains Elite or Boss passes.
        // The tests run from left to right and stop at the first that fails; left is read below
        // only when the last one has filled it.
        if ((type & (EnemyType.Elite | EnemyType.Boss)) == 0
            || !GameStateManager.Instance.HasNextWaveAfterCurrentWave(waveProgress)
            || !GameStateManager.Instance.TryGetCurrentBossOrEliteWaveRemainingTime(waveProgress, out var left))
        {
            return;
        }
        // A short rest is not worth a countdown. Were the setting 3, then 10 seconds left would
        // show one, while exactly 3 would not.
        if (left > GameFuncConfig.GetValue(GameFuncId.BossNextWaveCountdownSkipSeconds))
        {
            m_progressInfo.StartNextWaveCountDown(waveProgress);
        }
        else
        {
            m_progressInfo.StopNextWaveCountDown();
        }
    }

    private void OnGameOver(GameOverState state)
    {
        // A card in the player's hand would be built behind the result.
        EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
        // Stops the clock but leaves its label, so the length of the battle can still be read.
        m_progressInfo.StopTimer();
        // The last kill may have brought a level.
        m_buffView.SetVisible(false);
    }

    /// <summary>Nobody loses a battle that he does not see.</summary>
    private static void OnBackgroundChanged(bool isAway)
    {
        // A battle that is already paused needs no help, and the settings would only cover
        // whatever paused it.
        if (isAway && GlobalData.Instance.GetSpeedState() != GlobalData.SpeedState.Paused)
        {
            OpenSetting();
        }
    }

    private static void OpenSetting() => UiManager.Instance.Show<UiGameSetting>(UiConfig.UiGameSetting);

    private static void OpenHeroInfo()
    {
        // As long as there is no hero on the field, a tap does nothing.
        if (RoleManager.Instance.m_unit is { } hero)
        {
            UiManager.Instance.Show<UiHeroInfo>(UiConfig.UiHeroInfo, screen => screen.SetHeroInfo(RoleManager.Instance.m_heroId, hero));
        }
    }
}
