using System.Diagnostics;
using MessageStruct;

namespace Game;

/// <summary>
/// Plays battles without screens, sound or server, in steps of a sixtieth of a second and as fast as the machine can. The battle itself
/// is the same as on the screen, and with the same seed it always ends the same.
/// </summary>
public sealed class BattleRun : IBattleScreens
{
    public const double StepSeconds = 1 / 60.0;

    private const int PatienceSeconds = 30;

    private readonly EventManager.EventHandlerList m_events = [];
    private readonly ManualTime m_time;
    private readonly IBattlePlayer m_player;

    /// <param name="time">The clock of the current world.</param>
    /// <param name="account">What the player owns and wears.</param>
    public BattleRun(ManualTime time, CustomUser account, IBattlePlayer player)
    {
        (m_time, m_player) = (time, player);
        GameManager.Screens = this;
        Load();
        GlobalData.Instance.myUid = account.user_id;
        InventoryManager.Instance.Init();
        AbilityManager.Instance.Init();
        UserManager.SetUserData(account);
        SocketManager.CreateSocket = _ => Line;
        SocketManager.Instance.TryConnect();
        StepUntil(static () => SocketManager.Instance.State == NetState.Connected);
    }

    internal BattleLine Line { get; } = new(World.Current.MainLoop);

    /// <summary>Null while the battle goes on.</summary>
    public GameOverState? Outcome { get; private set; }

    /// <summary>Seconds of game time since the first wave.</summary>
    public double Seconds => GameStateManager.Instance.CurTime;

    /// <summary>Goes the usual way into a battle, up to the moment when its clock starts.</summary>
    public void Begin(int stage, int seed, int difficulty = 1)
    {
        Chance.Seed(seed);
        Outcome = null;
        var hasStarted = false;
        // Nobody waits for animations here.
        EventManager.addEvent<int>(EventName.Game_Enter_Animation, static _ => EventManager.sendEvent(EventName.Game_Enter_Animation_End), m_events);
        EventManager.addEvent(EventName.Game_Start, () => hasStarted = true, m_events);
        EventManager.addEvent<GameOverState>(EventName.Game_Over, state => Outcome ??= state, m_events);
        EventManager.addEvent<List<BuffBase>, bool, bool>(EventName.Game_Buff_Random, (offer, _, _) =>
            World.Current.MainLoop.Post(() => EventManager.sendEvent(EventName.Game_Select_Buff, m_player.Choose(offer).RuntimeID, true)), m_events);
        var battle = GameManager.Instance;
        battle.RequestStartStage(stage, () =>
        {
            battle.TryBeginBattleAssetLoading(stage);
            battle.Enter(stage, difficulty, battle.PlayEnterAnimation);
        }, null, isAd: false);
        StepUntil(() => hasStarted);
    }

    public void Step()
    {
        m_time.Advance(StepSeconds);
        World.Current.Step();
        if (Outcome == null && !GlobalData.Instance.IsPaused)
        {
            m_player.Play(GameManager.Instance.Hand);
        }
    }

    /// <summary>Plays until the battle is decided, or for so long.</summary>
    public void Play(double mostSeconds = double.MaxValue)
    {
        for (var left = mostSeconds; Outcome == null && left > 0; left -= StepSeconds)
        {
            Step();
        }
    }

    /// <summary>Leaves the board as after the result screen; another battle may begin.</summary>
    public void Leave()
    {
        m_events.RemoveAll();
        GlobalData.Instance.SetNormalSpeed();
        GameManager.Instance.Destroy();
        GameManager.Instance.ResetBattleEntryFlow("left battle");
    }

    void IBattleScreens.AskRevival(Action<IRevivalScreen> shown) => EventManager.sendEvent(EventName.Game_Over, GameOverState.MonsterReachedGoal);

    void IBattleScreens.ShowResult(Action<IResultScreen> shown)
    {
    }

    void IBattleScreens.OfferBossReward(List<BuffBase> rewards, BuffBase debuff, Action confirm, Action cancel) =>
        (m_player.TakesBasket(rewards, debuff) ? confirm : cancel)();

    void IBattleScreens.ExplainTower(TowerBase tower)
    {
    }

    void IBattleScreens.Say(string textKey)
    {
    }

    void IBattleScreens.SayWords(string text)
    {
    }

    void IBattleScreens.ShowSettleFailed()
    {
    }

    private void Load()
    {
        var isLoaded = false;
        var bundles = AssetBundleManager.Instance;
        // How many values a card has stands in its description.
        CsvConfigManager.Instance.LoadLocalizedTable(null, LocalizedUtil.Instance.PrepareTextOnly, null);
        CsvConfigManager.Instance.Load(null, () => bundles.StartRoutine(bundles.LoadAssetBundle(
            [AssetBundleName.Common, AssetBundleName.GameMap, AssetBundleName.Battle, AssetBundleName.Material], _ => isLoaded = true)), null);
        StepUntil(() => isLoaded);
    }

    // Other threads may be at work for it. The clock stands still meanwhile: battles round times, so they have to begin at the same one.
    private void StepUntil(Func<bool> condition)
    {
        var patience = Stopwatch.StartNew();
        while (!condition())
        {
            if (patience.Elapsed.TotalSeconds > PatienceSeconds)
            {
                throw new TimeoutException("The battle does not begin.");
            }
            World.Current.Step();
            Thread.Yield();
        }
    }
}
