/*
 * Runs a single battle for an order and gathers its figures. Play makes an instance, and Run sets
 * up storage, world, account and stage in that order, then hands control to BattleRun with this
 * object as its player. As IBattlePlayer it passes each decision on to the bot and notes picks,
 * refusals and monster counts in its fields, from which Run builds the result. The managers it
 * reads are shared by the whole process, so battles must follow one another and not overlap.
 */
using System.Diagnostics;
using Engine;
using Game;
using Tables;

namespace Desktop.Bots;

/// <summary>Plays one battle from a fresh start to its end, as fast as the machine can.</summary>
internal sealed class BotBattle : IBattlePlayer
{
    /// <summary>Whoever is not done by then never will be.</summary>
    private const double MostSeconds = 20 * 60;

    /// <summary>
    /// The hero's key in Damage, beside the names of the towers.
    /// </summary>
    private const string Hero = "hero";
    private const int MostProblems = 5;

    /// <summary>Late in the journey many towers together take more than all speed. That is an error for the log, and none of the stage.</summary>
    private const string TooMuchSlow = "减速效果大于100%";
    private const int StepsBetweenCounts = 15;

    private readonly ManualTime _time = new();
    private readonly Bot _bot;
    private readonly List<string> _problems = [];
    private readonly List<string> _picked = [];
    private readonly List<string> _refused = [];
    /// <summary>
    /// Kept as a field because naming the method Count at each call would make a new delegate each
    /// time.
    /// </summary>
    private readonly Action<MonsterBase> _count;
    private int _steps;
    /// <summary>
    /// The farthest advance of each wave, with wave 1 at index 0. It is empty until the stage has
    /// begun, and Count passes over waves that do not fit in.
    /// </summary>
    private float[] _advances = [];
    private float _top;
    /// <summary>
    /// Stays 1 when the map has no build area, so that Count never divides by an unset 0.
    /// </summary>
    private float _height = 1;
    private int _monsters;
    private int _peak;

    private BotBattle(BattleOrder order)
    {
        _bot = Bot.Named(order.Player, order.Seed);
        _count = Count;
    }

    /// <summary>Content has to be open.</summary>
    public static BattleResult Play(BattleOrder order) => new BotBattle(order).Run(order);

    void IBattlePlayer.Play(Hand hand)
    {
        _bot.Play(hand);
        // Peak and advances are samples, taken in the first step and then in every fifteenth.
        if (_steps++ % StepsBetweenCounts == 0)
        {
            _monsters = 0;
            MonsterManager.Instance.ForEachAliveMonster(_count);
            _peak = Math.Max(_peak, _monsters);
        }
    }

    BuffBase IBattlePlayer.Choose(List<BuffBase> offer)
    {
        var choice = _bot.Choose(offer);
        _picked.Add(NameOf(choice));
        _refused.AddRange(offer.Where(other => other != choice).Select(NameOf));
        return choice;
    }

    bool IBattlePlayer.TakesBasket(List<BuffBase> rewards, BuffBase debuff) => _bot.TakesBasket(rewards, debuff);

    private BattleResult Run(BattleOrder order)
    {
        FreshStart.Prepare();
        Storage.Open(new MemoryFiles());
        World world = new(_time) { IsWatched = false };
        new SceneObject("MainCamera").Add<SceneView>();
        new SceneObject("Canvas").Add<Canvas>();
        // Set before the run is made, so that errors from the start of the battle are noted too.
        Log.Write = (level, text, _) => Note(level, text);
        BattleRun run = new(_time, StageAccount.New(), this);
        UserManager.SetUserData(StageAccount.At(order.Account, order.Seed));
        // Changes the loaded row itself, before the stage begins. A Health of 1 leaves it alone;
        // 1.5 makes the factor half as large again.
        CsvConfigManager.GetConfig<CsvGameStage>(order.Stage)!.DiffHp *= order.Health;
        run.Begin(order.Stage, order.Seed);
        _advances = new float[CsvConfigManager.GetConfig(order.Stage).Max(static row => row.Progress)];
        if (TileMapHelper.Instance.TryGetBuildAreaBounds(out var min, out var max))
        {
            // Monsters advance towards smaller Y, so the row with the greatest index is the start
            // of the way and the lowest row its end.
            _top = TileMapHelper.Instance.GridIndexToWorldCenter(max).Y;
            _height = _top - TileMapHelper.Instance.GridIndexToWorldCenter(min).Y;
        }
        var watch = Stopwatch.StartNew();
        run.Play(MostSeconds);
        // Built before Leave, as much of it is read from the managers' present state. An outcome
        // of null means that the time ran out first.
        BattleResult result = new()
        {
            Order = order,
            IsWon = GameData.IschallengeStage(order.Stage) ? GameData.Instance.IsEndlessMode() : run.Outcome == GameOverState.NormalEnd,
            IsStuck = run.Outcome == null,
            Wave = GameData.Instance.CurWave,
            Seconds = run.Seconds,
            RealSeconds = watch.Elapsed.TotalSeconds,
            Peak = _peak,
            Advances = _advances,
            Towers = GameData.Instance.GetUseTowers().ToDictionary(NameOf, static tower => CsvConfigManager.GetConfig<CsvItem>(ItemIds.OfTower(tower))!.RarityType),
            Damage = Damage(),
            Picked = _picked,
            Refused = _refused,
            Problems = _problems,
        };
        run.Leave();
        return result;
    }

    private static Dictionary<string, double> Damage()
    {
        // Entries whose towers share a name are added up under it.
        var damage = TowerManager.Instance.GetBattleData().GroupBy(static entry => NameOf((TowerType)entry.Key)).ToDictionary(
            static kind => kind.Key, static kind => kind.Sum(static entry => entry.Value.TotalDamageDealt.ToDoubleClamped()));
        damage[Hero] = RoleManager.Instance.m_unit?.TotalDamageDealt.ToDoubleClamped() ?? 0;
        return damage;
    }

    private void Count(MonsterBase monster)
    {
        _monsters++;
        if (monster.WaveProgress > 0 && monster.WaveProgress <= _advances.Length)
        {
            ref var farthest = ref _advances[monster.WaveProgress - 1];
            // With the top at 10 and the bottom at 2, a monster at 4 has come (10 - 4) / 8 = 0.75
            // of the way. Monsters above the top row leave the 0, and past the bottom row the
            // value exceeds 1.
            farthest = Math.Max(farthest, (_top - monster.Object.WorldPosition.Y) / _height);
        }
    }

    private void Note(Log.Level level, string text)
    {
        // Keeps the first five different errors; a repeated text takes no room.
        if (level == Log.Level.Error && _problems.Count < MostProblems && !_problems.Contains(text)
            && !text.Contains(TooMuchSlow, StringComparison.Ordinal))
        {
            _problems.Add(text);
        }
    }

    /// <summary>
    /// A boost for a tower reads like 'Bow 12', and one for no tower just '12'.
    /// </summary>
    private static string NameOf(BuffBase buff) =>
        buff.GetTowerType() == TowerType.Empty ? $"{(int)buff.CsvID}" : $"{NameOf(buff.GetTowerType())} {(int)buff.CsvID}";

    private static string NameOf(TowerType tower) => CsvConfigManager.GetConfig((int)tower, 1)?.Name_L ?? $"{tower}";
}
