/*
 * Runs a cycle of states in which each tower waits for the hero, pays out, queues up, rests and
 * waits again: Active, Reward, Frozen, Cooldown, Active. Work drives the two timed states, Active
 * and Cooldown; Request checks for room and Enter carries out the change. All towers share
 * s_towers, from which the places are counted, and s_frozenQueue, which decides who rests next. A
 * frozen tower does not wake by itself: RefreshFrozenQueue moves it on when a place is free.
 */
namespace Game;

/// <summary>
/// Lays gold when the hero has stood beside it for a while, then naps. Only so many are awake or about to wake at once; the others
/// sleep in a queue.
/// </summary>
public sealed partial class TowerGoldSummoner : TowerBase
{
    private const float DefaultDuration = 5;
    private const int DefaultMaxActiveCount = 2;
    private const float MinDuration = 0.1f;
    private const int BaseRewardAmount = 100;
    private const int GoldPickupSpawnCount = 10;
    private const float GoldPickupSpawnRadius = 3;

    // In the order in which they were built, and in which they fell asleep.
    private static readonly List<TowerGoldSummoner> s_towers = [];
    private static readonly Queue<TowerGoldSummoner> s_frozenQueue = [];

    [Authored] private RangeRing m_range;
    [Authored] private SceneObject m_cooldownEffect;

    private GoldSummonerState m_state;
    private float m_baseActivationDuration = DefaultDuration;
    private float m_baseCooldownDuration = DefaultDuration;
    private int m_baseMaxActiveCount = DefaultMaxActiveCount;

    // Seconds in which the hero stood here, or in which it has rested.
    private float m_timer;
    private CDProgress m_cdProgress = null!;

    /// <summary>Forgets what all of them know together.</summary>
    public static void ResetGlobalState()
    {
        // Leaves the towers' own states alone. One that is destroyed after this no longer finds
        // itself in the list and so wakes nobody.
        s_towers.Clear();
        s_frozenQueue.Clear();
        ZyLog.Log(LogModule.Tower, "[GoldGlobalState] reset");
    }

    /// <summary>There may be room for more of them now.</summary>
    public static void RefreshFrozenQueue()
    {
        LogDispatch();
        // A resting tower holds a place too, as it is about to wake. Room is checked first, so
        // nobody is taken from the queue in vain when all places are held.
        while (CountIn(GoldSummonerState.Active) + CountIn(GoldSummonerState.Cooldown) < GetMaxActiveCount()
            && s_frozenQueue.TryDequeue(out var next))
        {
            // Destroyed towers are not taken out of the queue, so an entry may be out of date; it
            // is dropped here and the next one gets its turn.
            if (s_towers.Contains(next) && next.m_state == GoldSummonerState.Frozen)
            {
                next.LogDispatched();
                next.Request(GoldSummonerState.Cooldown);
            }
        }
    }

    protected override void TowerInit()
    {
        // Needs at least three values; with fewer, all three defaults stay. The count is rounded
        // and never below 1, so 0.3 still gives one place.
        if (m_towerData.ExplainParam is [var activation, var cooldown, var count, ..])
        {
            m_baseActivationDuration = activation;
            m_baseCooldownDuration = cooldown;
            m_baseMaxActiveCount = Math.Max(1, (int)MathF.Round(count));
        }
        else
        {
            LogNumbers("GoldConfigFallback");
        }
        m_cdProgress = CDProgressManager.Instance.CreateCDPrefab();
        LogNumbers("GoldInit");
        // Joins the list before the limit is worked out, so that its own boosts, and its base
        // count if it is the first, are included.
        s_towers.Add(this);
        LogRegister();
        var isOneTooMany = CountIn(GoldSummonerState.Active) > GetMaxActiveCount();
        if (isOneTooMany)
        {
            LogNoRoom("[GoldRegisterOverflow]");
        }
        Enter(isOneTooMany ? GoldSummonerState.Frozen : GoldSummonerState.Active);
    }

    protected override void Work(float seconds)
    {
        m_unit.Update(seconds);
        // A boss wave halts both timers without clearing them; they go on afterwards from where
        // they stood.
        if (GameStateManager.Instance.IsBossWaveActive())
        {
            return;
        }
        if (m_state == GoldSummonerState.Active)
        {
            WaitForHero(seconds);
        }
        else if (m_state == GoldSummonerState.Cooldown)
        {
            m_timer += seconds;
            if (m_timer >= Shortened<IGoldSummonerCooldownDurationModifier>(
                m_baseCooldownDuration, static buff => buff.ModifyCooldownDurationPercent()))
            {
                Request(GoldSummonerState.Active);
            }
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        CDProgressManager.Peek?.Reuse(m_cdProgress);
        // Once it is off the list its place is free, so the queue is looked through at once.
        if (s_towers.Remove(this))
        {
            LogUnregister();
            RefreshFrozenQueue();
        }
    }

    private static int CountIn(GoldSummonerState state)
    {
        var count = 0;
        foreach (var tower in s_towers)
        {
            count += tower.m_state == state ? 1 : 0;
        }
        return count;
    }

    /// <summary>The boosts of the one with the most of them count for all.</summary>
    private static int GetMaxActiveCount()
    {
        var most = 0f;
        foreach (var tower in s_towers)
        {
            most = Math.Max(most, tower.Sum<IGoldSummonerMaxActiveCountModifier>(static buff => buff.ModifyMaxActiveCount()));
        }
        // The base comes from the tower built first, the boost from the best one, and fractions
        // are cut off: base 2 with boosts of 1 and 2.9 gives 4.
        return (s_towers is [var first, ..] ? first.m_baseMaxActiveCount : DefaultMaxActiveCount) + (int)most;
    }

    /// <summary>It gets there at once. Only where too many are awake already, it sleeps on.</summary>
    private void Request(GoldSummonerState state)
    {
        LogRequest(state);
        // Needed although the queue keeps count: TowerInit looks at the Active ones alone, so a
        // new tower may have taken the place for which this one was resting.
        if (state == GoldSummonerState.Active && CountIn(GoldSummonerState.Active) >= GetMaxActiveCount())
        {
            LogNoRoom("[GoldActiveFull] backToFrozen");
            state = GoldSummonerState.Frozen;
        }
        Enter(state);
    }

    private void Enter(GoldSummonerState state)
    {
        // The state is set before anything else, as the branches below count towers by state and
        // may call Enter again. By the time the outer call returns, the tower may be in yet
        // another state.
        m_state = state;
        m_timer = 0;
        LogState();
        m_cdProgress.SetVisible(false);
        m_cooldownEffect.SetActive(state is GoldSummonerState.Frozen or GoldSummonerState.Cooldown);
        m_range.Object.SetActive(false);
        if (state == GoldSummonerState.Active)
        {
            m_range.Show(m_unit.AttackRange);
        }
        else if (state == GoldSummonerState.Reward)
        {
            LayGold();
            // Going to Frozen gives up the place. With a limit of 2, A and B active and C queued,
            // A's payout puts C into Cooldown and leaves A asleep; without C, A is taken from the
            // queue again at once and rests.
            Request(GoldSummonerState.Frozen);
        }
        else if (state == GoldSummonerState.Frozen)
        {
            // Has to be queued before the refresh, or it could not take a free place itself and
            // might sleep on with nobody to wake it.
            s_frozenQueue.Enqueue(this);
            LogFrozenQueue();
            RefreshFrozenQueue();
        }
    }

    /// <summary>He loses what he has waited as soon as he walks away.</summary>
    private void WaitForHero(float seconds)
    {
        var isHeroInRange = IsHeroNear(m_unit.AttackRange);
        if (!isHeroInRange && m_timer > 0)
        {
            LogReset();
        }
        m_timer = isHeroInRange ? m_timer + seconds : 0;
        m_cdProgress.SetVisible(isHeroInRange);
        if (!isHeroInRange)
        {
            return;
        }
        // Worked out anew on each call, so a boost gained or lost while the hero waits counts at
        // once and the bar's end moves with it.
        var duration = Shortened<IGoldSummonerActivationDurationModifier>(
            m_baseActivationDuration, static buff => buff.ModifyActivationDurationPercent());
        if (m_cdProgress.Max != duration)
        {
            m_cdProgress.Max = duration;
            LogProgressMax();
        }
        m_cdProgress.UpdatePosition(Object.WorldPosition);
        m_cdProgress.UpdateProgress(Math.Min(m_timer, duration));
        if (m_timer >= duration)
        {
            Request(GoldSummonerState.Reward);
        }
    }

    /// <summary>The gold counts at once; what flies about only shows it.</summary>
    private void LayGold()
    {
        PlayAttackAnimation();
        // Boosts add up as fractions: 0.25 in all makes 1.25, which is 125 points.
        var reward = 1 + Sum<IGoldSummonerRewardModifier>(static buff => buff.ModifyRewardPercent());
        LogScore("before");
        GameData.Instance.AddGoldSummonerBaseRewardAmount((int)MathF.Round(reward * BaseRewardAmount));
        LogScore("after");
        GameData.Instance.AddGoldSummonerRewardClaimCount(1);
        LogClaims();
        var place = Object.WorldPosition;
        // The number of pieces is fixed at 10 and does not grow with the reward.
        for (var i = 0; i < GoldPickupSpawnCount; i++)
        {
            var landing = place + Chance.Looks.InCircle(GoldPickupSpawnRadius);
            PickupItemManager.Instance.Pickup(place, PickupItemID.Gold, [landing.X, landing.Y, 0]);
        }
        LogGold();
    }

    /// <summary>
    /// Boosts of 0.2 in all turn 5 seconds into 4; from 1 upwards the product is zero or less, and
    /// the floor of 0.1 holds.
    /// </summary>
    private float Shortened<T>(float duration, Func<T, float> percentOf) where T : class =>
        Math.Max(MinDuration, (1 - Sum(percentOf)) * duration);

    private float Sum<T>(Func<T, float> valueOf) where T : class
    {
        var sum = 0f;
        foreach (var buff in GetBuffController().With<T>())
        {
            sum += valueOf(buff);
        }
        return sum;
    }
}
