using System.Numerics;
using Desktop;
using Desktop.Look;
using Engine;
using Game;
using Tables;

namespace Bench;

/// <summary>
/// A whole battle at its fullest: monsters that are hit without end, towers of all kinds, shots in flight, boosts in force. Whole frames, as
/// the game has them, up to the finished vertex buffer.
/// </summary>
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
    /// Twice as many have twice the room, each tower keeps its boosts, and each monster is hit as often. Else the rules would make more than
    /// twice the work: blasts would strike more of them, and luck would light eighteen times as many fires.
    /// </summary>
    private const double MostForTwice = 2.2;

    /// <summary>Of each size, in turn: where things happen to lie in the memory makes one battle some percent slower than the next.</summary>
    private const int Battles = 5;

    private const int WidestStage = StageIds.Challenge;
    private const int Weapon = 2101;
    private const int Walker = 11;
    private const int FramesInMinute = 3600;

    /// <summary>How far the board reaches from its middle, in cells.</summary>
    private const int Reach = 17;
    private const int HighestTower = 3;

    private static readonly BigNumber s_endless = BigNumber.FromPow(10, 10, 30);

    private readonly ManualTime _time = new();
    private readonly CallCounter _screen = new();
    private readonly List<MonsterBase> _monsters = [];
    private int _frame;

    public IEnumerable<Measurement> Measure()
    {
        // A program's first battle is slow, whatever is in it, since the runtime is still making its best code of it.
        Fight(1);
        var pairs = Enumerable.Range(0, Battles).Select(_ => (Once: Fight(1), Twice: Fight(2))).ToList();
        yield return new Measurement("300 monsters, 60 towers, 500 shots, 40 boosts", Median(pairs.Select(static pair => pair.Once.Milliseconds)), 1.2, "ms");
        yield return new Measurement("  allocated in a usual frame", pairs.Max(static pair => pair.Once.Frame), 0, "bytes");
        yield return new Measurement("  allocated in a minute of hits", pairs.Max(static pair => pair.Once.Minute) / 1e3, KilobytesInMinute, "KB");
        yield return new Measurement("  twice as many of each", Median(pairs.Select(static pair => pair.Twice.Milliseconds / pair.Once.Milliseconds)), MostForTwice, "times");
    }

    private static double Median(IEnumerable<double> values) => values.Order().ElementAt(Battles / 2);

    /// <param name="halves">Of the board: one or both.</param>
    private (double Milliseconds, long Frame, long Minute) Fight(int halves)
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
        PutBoostsIntoForce();
        CallMonsters(Monsters * halves, Build(halves));
        Volley volley = new(_monsters);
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
            volley.Keep(Shots * halves);
            _time.Advance(BattleRun.StepSeconds);
            world.Frame(_screen);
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

    /// <summary>Row by row from the lower edge on, each tower beside the last. The upper half of the board mirrors the lower one.</summary>
    private static List<TowerBase> Build(int halves)
    {
        var kinds = CsvConfigManager.GetConfig<CsvTower>().Select(static row => (TowerType)row.TowerType).Distinct()
            .Where(static kind => kind < TowerType.GroundCapOneSummoner).ToList();
        var stones = TowerManager.Instance.GetAllTower().Count;
        for (var half = 0; half < halves; half++)
        {
            var corner = new Vector2(-Reach);
            for (var i = 0; i < Towers; i++)
            {
                var id = TowerManager.GetTowerID(kinds[i % kinds.Count], 3);
                var size = CsvConfigManager.GetConfig<CsvTower>(id)!.Size;
                if (corner.X + size.X > Reach)
                {
                    corner = new Vector2(-Reach, corner.Y + HighestTower);
                }
                var place = half == 0 ? corner : -corner - size;
                EventManager.sendEvent(EventName.Tower_Build, place + new Vector2(0.5f), id);
                corner.X += size.X;
            }
        }
        var towers = TowerManager.Instance.GetAllTower()[stones..];
        return towers.Count == Towers * halves ? towers : throw new InvalidOperationException($"Only {towers.Count} towers have found room.");
    }

    // Some before each tower.
    private void CallMonsters(int count, List<TowerBase> towers)
    {
        for (var i = 0; i < count; i++)
        {
            var tower = towers[i % towers.Count].Object.WorldPosition;
            MonsterManager.Instance.SummonMonster(Walker, speed: 0.001f, tower - new Vector2(0.5f, i / towers.Count * 0.5f));
        }
        _monsters.Clear();
        MonsterManager.Instance.ForEachAliveMonster(_monsters.Add);
        foreach (var monster in _monsters)
        {
            monster.GetUnit().GetBaseStats().MaxHealthBig = s_endless;
            monster.GetUnit().SetCurrHealth();
        }
    }
}
