using MessageStruct;

namespace Game;

/// <summary>
/// Drives a battle from the request at the server to the return into the hall. Its steps stand here in their order; offers, the end of a
/// battle and its settlement are classes of their own.
/// </summary>
public sealed partial class GameManager : Manager<GameManager>
{
    /// <summary>The zoom onto the board, and the coming of the battle's screen.</summary>
    private const int EnterAnimationCount = 2;

    private int m_curStage;
    private int m_curDifficulty;
    private IManager[] m_managerList = [];
    private int m_gameAnimationProgress;
    private bool m_hasStartedGame;

    /// <summary>What battles show and ask. A bot puts its own answers in place of the screens.</summary>
    public static IBattleScreens Screens { get; set; } = new UiBattleScreens();

    public int CurStage => m_curStage;

    public int CurDifficulty => m_curDifficulty;

    /// <summary>Everything that the player is asked, one after another.</summary>
    public BattleQuestions Questions { get; private set; } = null!;

    /// <summary>What the player is offered to choose from.</summary>
    public BattleOffers Offers { get; private set; } = null!;

    /// <summary>Revival, end and result.</summary>
    public BattleEnd End { get; private set; } = null!;

    /// <summary>The cards that the player holds.</summary>
    public Hand Hand { get; private set; } = null!;

    public void Init(int stage, int difficulty)
    {
        (m_curStage, m_curDifficulty) = (stage, difficulty);
        m_gameAnimationProgress = 0;
        m_hasStartedGame = false;
        PreloadHero();
        // Reloaded and destroyed in this order, the board first.
        m_managerList =
        [
            TileMapHelper.Instance, MonsterManager.Instance, HpProgressManager.Instance, CDProgressManager.Instance, DebuffViewManager.Instance,
            GameStateManager.Instance, EffectTextManager.Instance, EffectTowerUpManager.Instance, FullSceenEffectManager.Instance,
            TowerManager.Instance, BulletManager.Instance, RoleManager.Instance, GameData.Instance, PickupItemManager.Instance,
            ActiveItemManager.Instance, BattleStatistics.Instance, BuffCardManager.Instance,
        ];
        // Begun in another one: events reach the managers as they subscribe, so a death is counted before it can win the battle.
        TileMapHelper.Instance.Init(stage);
        HpProgressManager.Instance.Init();
        CDProgressManager.Instance.Init();
        DebuffViewManager.Instance.Init();
        GameStateManager.Instance.Init();
        EffectTextManager.Instance.Init();
        FullSceenEffectManager.Instance.Init();
        EffectTowerUpManager.Instance.Init();
        TowerManager.Instance.Init();
        BulletManager.Instance.Init();
        RoleManager.Instance.Init();
        MonsterManager.Instance.Init(stage);
        GameData.Instance.Init(stage, difficulty);
        PickupItemManager.Instance.Init();
        ActiveItemManager.Instance.Init();
        BattleStatistics.Instance.Init();
        BuffCardManager.Instance.Init();
        Hand = new Hand(this, m_eventList);
        m_buffManager = new BuffManager();
        m_buffManager.Init(stage);
        Questions = new BattleQuestions(this);
        Offers = new BattleOffers(this, m_buffManager, m_eventList);
        End = new BattleEnd(this, m_eventList);
        EventManager.addEvent(EventName.Game_Enter_Animation_End, OnEnterAnimationEnd, m_eventList);
    }

    /// <summary>Lets the managers load one after another.</summary>
    public override void Reload(Action<float, float>? progress = null, Action? onCompleted = null) => ReloadFrom(0, progress, onCompleted);

    public void PlayEnterAnimation() => StartGame();

    /// <summary>Makes the waves ready and lets the battle appear. Time begins when it has.</summary>
    public void StartGame()
    {
        if (m_hasStartedGame)
        {
            ZyLog.LogWarning(LogModule.Battle, "StartGame ignored because this battle has already started.");
            return;
        }
        m_hasStartedGame = true;
        if (GlobalData.Instance.TestPath)
        {
            UiToast.ShowContent("测试模式", 1);
            EventManager.sendEvent(EventName.Game_Start);
            return;
        }
        if (m_pendingStageData is not { } stage)
        {
            ZyLog.LogError(LogModule.Battle, $"StartGame 缺少 1007 缓存数据,stage={m_curStage}。请通过 RequestStartStage 进入游戏。");
            return;
        }
        m_pendingStageData = null;
        LogLoot(stage);
        GameStateManager.Instance.SetStage(m_curStage, stage.step, stage.treasure);
        for (var i = 0; i < EnterAnimationCount; i++)
        {
            EventManager.sendEvent(EventName.Game_Enter_Animation, i);
        }
        ZyLog.Log(LogModule.Battle, "开始刷怪");
    }

    public override void Destroy()
    {
        base.Destroy();
        Questions?.Stop();
        Hand?.Clear();
        m_buffManager?.Destroy();
        foreach (var manager in m_managerList)
        {
            manager.Destroy();
        }
        TowerSnookerBulletCountBatchManager.DestroyIfExists();
        TowerPreviewBatchManager.DestroyIfExists();
    }

    private static void PreloadHero()
    {
        var heroes = UserManager.Current?.Hero ?? [];
        if (heroes.Count == 0)
        {
            return;
        }
        var equipped = HeroManager.Instance.GetEquipHeroID();
        var hero = heroes[Math.Max(heroes.FindIndex(hero => hero.id == equipped), 0)];
        if (CsvConfigManager.GetConfig<CsvHero>(hero.id) is { } row)
        {
            RoleManager.Instance.preloadRole(row.RoleId, hero.id, hero.level, row.Rarity);
        }
    }

    private void ReloadFrom(int done, Action<float, float>? progress, Action? onCompleted)
    {
        var total = m_managerList.Length;
        if (done == total)
        {
            onCompleted?.Invoke();
            return;
        }
        m_managerList[done].Reload((value, count) => progress?.Invoke(value / count + done, total), () =>
        {
            progress?.Invoke(done + 1, total);
            ReloadFrom(done + 1, progress, onCompleted);
        });
    }

    private void OnEnterAnimationEnd()
    {
        ZyLog.Log(LogModule.Battle, $"on game event animation end 1{m_gameAnimationProgress}", "green");
        m_gameAnimationProgress++;
        // Further ones may report their end, but a battle begins only once.
        if (m_gameAnimationProgress == EnterAnimationCount)
        {
            EventManager.sendEvent(EventName.Game_Start);
            GameStateManager.Instance.StartState();
            Offers.GrantStartPicks();
        }
    }

    private void LogLoot(in S_To_C_1007 stage)
    {
        ZyLog.Log(LogModule.Battle, $"开始关卡:{m_curStage}");
        foreach (var step in stage.step ?? [])
        {
            ZyLog.LogFormat(LogModule.Battle, "{0}: {1}", step.id, string.Join(", ", step.reward ?? []));
        }
    }
}
