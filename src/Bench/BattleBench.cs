using System.Numerics;
using Desktop;
using Desktop.Look;
using Engine;
using Game;
using Tables;

namespace Bench;

/// <summary>A whole battle at its fullest: monsters that are hit without end, towers of all kinds, shots in flight, boosts in force.</summary>
internal sealed class BattleBench
{
    private const int Monsters = 300;
    private const int Towers = 60;
    private const int Shots = 500;
    private const int Boosts = 40;

    /// <summary>
    /// Nearly all frames allocate nothing. In the others a card arrives, the server is told that the player is still there, or more shots of a
    /// kind are in the air than ever before: about 40 KB a minute.
    /// </summary>
    private const int KilobytesInMinute = 100;

    /// <summary>
    /// Hits are a small part of it. On the same field everybody stands twice as close, so that each blast strikes more of them, and towers
    /// have 2.7 times as many boosts, since they get some from their neighbours. Most of it is the memory: what all of them touch in a frame
    /// no longer stays near the processor.
    /// </summary>
    private const double MostForTwice = 2.2;

    private const int WidestStage = 3001;
    private const int Weapon = 2101;
    private const int Walker = 11;
    private const int Arrow = 1030;
    private const int FramesInMinute = 3600;

    private static readonly BigNumber s_endless = BigNumber.FromPow(10, 10, 30);

    private readonly ManualTime _time = new();
    private readonly List<MonsterBase> _monsters = [];
    private int _frame;
    private int _countedShots;

    public IEnumerable<Measurement> Measure()
    {
        // A program's first battle is slow, whatever is in it, since the runtime is still making its best code of it.
        Fight(1);
        var (once, frame, minute) = Fight(1);
        yield return new Measurement("300 monsters, 60 towers, 500 shots, 40 boosts", once, 2, "ms");
        yield return new Measurement("  allocated in a usual frame", frame, 0, "bytes");
        yield return new Measurement("  allocated in a minute, with all that happens", minute / 1e3, KilobytesInMinute, "KB");
        var (twice, _, _) = Fight(2);
        yield return new Measurement("  twice as many of each", twice / once, MostForTwice, "times");
    }

    private (double Milliseconds, long Frame, long Minute) Fight(int times)
    {
        FreshStart.Prepare();
        Places.OpenContent();
        Storage.Open(new MemoryFiles());
        World world = new(_time);
        new SceneObject("MainCamera").Add<SceneView>();

        // Boosts are taken as they come, and some complain that they have nothing to work on.
        Log.Write = static (_, _, _) => { };
        var battle = Onlooker.Begin(_time, Weapon, WidestStage);

        // Its own waves would end the battle while it is measured.
        GameStateManager.Instance.SwitchedOn = false;
        (_countedShots, Flight.Count) = (0, 0);
        for (var i = 0; i < times; i++)
        {
            PutBoostsIntoForce();
        }
        Build(Towers * times);
        CallMonsters(Monsters * times, Towers * times);
        for (var i = 0; i < FramesInMinute; i++)
        {
            Frame(0);
        }
        var fired = BulletManager.Instance.FiredCount;
        var (milliseconds, _) = Rounds.Measure(Frame);
        var (frame, minute) = MeasureMemory(Frame);
        if (battle.Outcome is { } outcome)
        {
            throw new InvalidOperationException($"The battle ended while it was measured, by {outcome}: the figures would prove nothing.");
        }
        if (BulletManager.Instance.FiredCount == fired || _monsters.Exists(static monster => monster.IsDead()))
        {
            throw new InvalidOperationException("The fight is over: the figures would prove nothing.");
        }
        return (milliseconds, frame, minute);

        void Frame(float time)
        {
            // Some boosts take a part of their full health.
            _monsters[_frame++ % _monsters.Count].GetUnit().SetCurrHealth();
            KeepFlying(Shots * times);
            _time.Advance(BattleRun.StepSeconds);
            world.Step();
        }
    }

    /// <summary>Bytes of the median frame, and those of a whole minute.</summary>
    private static (long Frame, long Minute) MeasureMemory(Action<float> frame)
    {
        var bytes = new long[FramesInMinute];
        for (var i = 0; i < bytes.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            frame(0);
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(bytes);
        return (bytes[bytes.Length / 2], bytes.Sum());
    }

    private static void PutBoostsIntoForce()
    {
        var boosts = CsvConfigManager.GetConfig<CsvBuff>().Where(static row => row.TowerType > 0).Select(static row => BuffManager.CsvIdToBuff(row.ID));
        foreach (var boost in boosts.Where(static boost => boost != null).Take(Boosts))
        {
            GameManager.Instance.PutIntoForce(boost);
        }
    }

    private static void Build(int count)
    {
        var kinds = CsvConfigManager.GetConfig<CsvTower>().Select(static row => (TowerType)row.TowerType).Distinct()
            .Where(static kind => kind < TowerType.GroundCapOneSummoner).ToList();
        var full = TowerManager.Instance.GetAllTower().Count + count;
        var dewstone = TileMapHelper.Instance.GetEndPointWorldCenter();

        // On something that stands there already a card builds nothing.
        for (var place = 0; TowerManager.Instance.GetAllTower().Count < full; place++)
        {
            if (Vector2.Distance(PlaceOf(place), dewstone) > 4)
            {
                EventManager.sendEvent(EventName.Tower_Build, PlaceOf(place), TowerManager.GetTowerID(kinds[place % kinds.Count], 3));
            }
        }
    }

    // Some before each tower.
    private void CallMonsters(int count, int towers)
    {
        for (var i = 0; i < count; i++)
        {
            MonsterManager.Instance.SummonMonster(Walker, speed: 0.001f, PlaceOf(i % towers) - new Vector2(0.5f, i / towers * 0.5f));
        }
        _monsters.Clear();
        MonsterManager.Instance.ForEachAliveMonster(_monsters.Add);
        foreach (var monster in _monsters)
        {
            monster.GetUnit().GetBaseStats().MaxHealthBig = s_endless;
            monster.GetUnit().SetCurrHealth();
        }
    }

    // The largest are four cells wide and three high.
    private static Vector2 PlaceOf(int tower) => new(tower % 10 * 4 - 19.5f, tower / 10 * 4 - 23.5f);

    private void KeepFlying(int count)
    {
        for (var shots = BulletManager.Instance.Object.Children; _countedShots < shots.Count; _countedShots++)
        {
            shots[_countedShots].Add<Flight>();
        }
        for (var flying = Flight.Count; flying < count; flying++)
        {
            var target = _monsters[flying % _monsters.Count].Object;
            BulletManager.Instance.OpenFire(new Vector2(flying % 25 * 0.6f - 7, -12), target.WorldPosition, Arrow, RoleManager.Instance.m_unit!, target);
        }
    }

    /// <summary>Counts the shots in flight. To go through all of them would be a part of each measured frame that no battle has.</summary>
    private sealed class Flight : Component
    {
        public static int Count { get; set; }

        protected override void Enabled() => Count++;

        protected override void Disabled() => Count--;
    }
}
