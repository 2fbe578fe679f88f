/*
 * Lets kinds of towers work for a minute at each of their five levels and compares what they do
 * with what the tables promise. The hits per attack are in s_hits and go through FightCrowd; what
 * other towers are there for is in s_gifts, where one function gives the promise and another reads
 * it from the Minute that Watch returns. The levels follow each other in one run, so both helpers
 * clear their towers and monsters away before the next. The last test counts the memory that
 * frames of a fight take.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class TowerMinuteTests
{
    /// <summary>
    /// Some promises in s_gifts are written for a minute, such as the five shields of the pill or
    /// the twenty attacks of the cheese. They have to change together with this number.
    /// </summary>
    private const int Seconds = 60;

    /// <summary>How often an attack of each kind hits somebody, when three stand at one place.</summary>
    private static readonly Dictionary<TowerType, double> s_hits = new()
    {
        [TowerType.SpikeWall] = 3,
        [TowerType.Cannon] = 3,
        [TowerType.Arrow] = 1,
        [TowerType.Flamethrowing] = 3,
        [TowerType.Warrior] = 1,
        [TowerType.Crystal] = 3,
        [TowerType.Goblin] = 2,
        [TowerType.ElectrifiedWall] = 3,
        [TowerType.SkeletonArcher] = 1,
        [TowerType.SkeletonMage] = 3,
        [TowerType.Sniper] = 1,
        [TowerType.CrystalBeam] = 3,
        [TowerType.Cake] = 3,
        [TowerType.SnowMan] = 3,
        [TowerType.BowLing] = 1,
        [TowerType.Ricochet] = 1,
        [TowerType.Billow] = 3,
        // On its way out and back, and four times a second in the two between.
        [TowerType.RotarySaw] = 3 * (1 + 8 + 1),
        [TowerType.RocketLauncher] = 3,
        // A turn takes six seconds, and a new marble eight.
        [TowerType.RotatingBeam] = 3 / 6.0,
        [TowerType.Snooker] = 3 * 8 / 20.0,
    };

    /// <summary>What the others are there for, by the levels above the first.</summary>
    private static readonly (TowerType Type, Func<int, double> Promised, Func<Minute, double> Seen)[] s_gifts =
    [
        (TowerType.AcceleratorLove, static more => 1 + (Value(10194, 1) + Value(10195, 1) * more) / 100, static minute => minute.NeighbourSpeed),
        (TowerType.Cross, static more => 1 + (Value(10264, 1) + Value(10265, 1) * more) / 100, static minute => minute.NeighbourAttack),
        (TowerType.Gemini, static more => 1 + (Value(10175, 1) + Value(10176, 1) * more) / 100, static minute => minute.NeighbourAttack),
        // Five times in a minute.
        (TowerType.Pill, static more => 5 * Value(10325, 2) / 100 * (Value(10325, 3) + Value(10326, 1) * more), static minute => minute.ShieldSeconds),
        (TowerType.Cake, static _ => Value(10165, 3) / 100, static minute => minute.Slow),
        (TowerType.SnowMan, static _ => Value(10215, 2) / 100, static minute => minute.Slow),
        (TowerType.Elemental, static _ => 1, static minute => minute.Slow == Value(10189, 2) / 100 || minute.Burns ? 1 : 0),
        (TowerType.Mine, static more => 120 - Value(10144, 2) * more, static minute => minute.FirstCard),
        (TowerType.Taku, static more => 60 - Value(10284, 2) * more, static minute => minute.FirstCard),
        // Its clouds hit twice each; a thread hits three monsters with six tenths.
        (TowerType.Radiant, static _ => 20 * 4, static minute => minute.Hits),
        (TowerType.ElectricGrid, static _ => 60 * 3 * 0.6, static minute => minute.Hits),
    ];

    private readonly Field m_field = new(Field.Quiet);

    public TowerMinuteTests()
    {
        m_field.Run.Begin(Field.Stage, seed: 1);
        // Kept away from the towers, which stand around (-1, -1): his skill makes those near him
        // stronger, and their attack would no longer fit their row.
        RoleManager.Instance.RoleObject!.WorldPosition = new Vector2(6, -8);
    }

    [Fact]
    public void Each_kind_at_each_level_hits_as_hard_and_as_often_as_its_row_says()
    {
        List<string> wrong = [];
        foreach (var (type, hits) in s_hits)
        {
            for (var level = 1; level <= 5; level++)
            {
                // Failures are gathered instead of stopping at the first, so that one run names
                // each kind and level that is off.
                var row = TowerManager.Instance.GetTowerLevelConfig(type, level)!;
                var (attack, dealt) = FightCrowd(type, level);
                dealt /= attack;
                // The last shots may still be under way, and an attack takes a frame more than its interval.
                var most = Seconds / row.AttackInterval * hits;
                // The account's first level adds a hundredth.
                var isStrong = Math.Abs(attack - row.Attack * (1 + (level - 1) * 0.5) * 1.01) <= 0.51;
                // The damage must be a whole number of hits. With one attack a second and three
                // hits in each, 180 is the most, and 180 * 0.96 - 3 = 169.8 the least, so 170
                // would still pass.
                if (!isStrong || dealt % 1 != 0 || dealt > most || dealt < most * 0.96 - hits)
                {
                    wrong.Add($"{type} {level}: {dealt} hits of {attack}, not {most}");
                }
            }
        }
        Assert.Empty(wrong);
        m_field.Run.Leave();
        AssertNothingIsLeft();
    }

    [Fact]
    public void Those_with_other_gifts_keep_what_their_rows_promise_at_each_level()
    {
        // Kinds come from the table and not from a list here, so a new row fails this test until
        // it gets a line in one of the two tables above. Kinds numbered from GroundCapOneSummoner
        // on are left out.
        var kinds = CsvConfigManager.GetConfig<CsvTower>().Select(static row => (TowerType)row.TowerType).Where(static type => type < TowerType.GroundCapOneSummoner);
        var untried = kinds.Except(s_hits.Keys).Except(s_gifts.Select(static gift => gift.Type));
        Assert.True(!untried.Any(), $"Nobody watches the towers {string.Join(", ", untried)}. {nameof(s_hits)} or {nameof(s_gifts)} wants a line for each.");
        List<string> wrong = [];
        foreach (var (type, promised, seen) in s_gifts)
        {
            for (var level = 1; level <= 5; level++)
            {
                // A promise counts the levels above the first, so it gets 0 to 4.
                var (expected, real) = (promised(level - 1), seen(Watch(type, level)));
                // Hits of a weak tower are rounded.
                if (Math.Abs(real - expected) > 0.05 * expected)
                {
                    wrong.Add($"{type} {level}: {real}, not {expected}");
                }
            }
        }
        Assert.Empty(wrong);
        m_field.Run.Leave();
        AssertNothingIsLeft();
    }

    [Fact]
    public void Frames_of_a_fight_make_nothing_new_but_the_names_of_shots()
    {
        const int Frames = 600;
        TowerType[] types = [TowerType.Arrow, TowerType.Cannon, TowerType.SpikeWall, TowerType.Sniper, TowerType.ElectrifiedWall, TowerType.RotatingBeam];
        for (var i = 0; i < types.Length; i++)
        {
            Field.Build(types[i], 1, i % 3 * 4 - 6, i / 3 * 4 - 4);
            Field.Put(11, i - 3, 3);
        }
        // The minute before the count lets the pools fill and the code run once, so that what is
        // made only at the beginning does not weigh on the frames.
        m_field.Run.Play(Seconds);
        // This number only grows and counts what this thread has asked for, whether or not it was
        // collected since. The difference is divided in whole numbers, so up to 9599 bytes in 600
        // frames still pass.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            m_field.Run.Step();
        }
        // One small object in each frame would be 24 or more.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / Frames, 0, 15);
    }

    private static void AssertNothingIsLeft()
    {
        // To be asked after the run has been left. Switched off is not enough here: the managers
        // must have no children at all.
        Component[] managers = [BulletManager.Instance, MonsterManager.Instance, TowerManager.Instance];
        Assert.All(managers, static manager => Assert.Empty(manager.Object.Children));
        // Neither towers nor their buffs listen any more.
        Assert.DoesNotContain(true, new[] { EventName.Debug_Print_Tower_Info, EventName.TowerCDModifier, EventName.Tower_Destroy_After }
            .Select(EventManager.hasEvent));
    }

    /// <summary>
    /// Any number but 1 and 2 gives the third value. A missing row counts as 0, so a factor built
    /// on it would promise just 1.
    /// </summary>
    private static double Value(int buff, int number) =>
        CsvConfigManager.GetConfig<CsvBuff>(buff) is { } row ? number switch { 1 => row.Value_1, 2 => row.Value_2, _ => row.Value_3 } : 0;

    /// <summary>Lets a tower work between a crowd, another tower and the hero.</summary>
    private Minute Watch(TowerType type, int level)
    {
        Minute minute = new();
        var hero = RoleManager.Instance.m_unit!;
        var neighbour = Field.Build(TowerType.Arrow, 1, -3, -1);
        // Noted before the tower beside it is built, because the gifts are measured as factors on
        // these two.
        var (attack, speed) = (neighbour.m_unit.CalculateAttackValue(null).Modifier, neighbour.m_unit.AttackSpeed);
        var tower = Field.Build(type, level, -1, -1);
        List<TowerBase> towers = [neighbour, tower];
        // A spool does nothing alone. The second one stands six cells above, and the crowd between
        // them on the thread.
        if (type == TowerType.ElectricGrid)
        {
            towers.Add(Field.Build(type, level, -1, 5));
        }
        // Clouds come down at the corners.
        Vector2[] places = type == TowerType.Radiant ? [new(-2, 1.2f), new(2, 1), new(-1.8f, -2.2f), new(1.8f, -2.1f)] : [new(0, 3), new(0, 3), new(0, 3)];
        MonsterBase[] crowd = [.. places.Select(place => tower.Object.WorldPosition + place).Select(static place => Field.Put(11, place.X, place.Y))];
        EventManager.EventHandlerList events = [];
        var time = 0.0;
        EventManager.addEvent<int>(EventName.Buff_AddTower, NoteCard, events);
        EventManager.addEvent<int>(EventName.Buff_AddCard, NoteCard, events);
        // A minute for most, but the two that make cards go on until the first has come, three
        // minutes at the longest. The time grows after the step, and NoteCard reads it as it
        // stands.
        for (; time < Seconds || (type is TowerType.Mine or TowerType.Taku && minute.FirstCard == 0 && time < 3 * Seconds); time += BattleRun.StepSeconds)
        {
            m_field.Run.Step();
            var states = crowd[0].GetDebuffController()!;
            // Rounded to four places, because s_gifts compares the slowing of one kind with == and
            // the last digits would spoil that. The first monster speaks for the crowd.
            minute.Slow = Math.Max(minute.Slow, Math.Round(states.GetMoveSpeed(), 4));
            minute.Burns |= states.FindBuff<BurnDebuff>(static _ => true) != null;
            // Adds up share times seconds: a shield of a fifth of his health that lasts ten
            // seconds makes 2.
            minute.ShieldSeconds += hero.ShieldBig.ToDoubleClamped() / hero.MaxHealthBig.ToDoubleClamped() * BattleRun.StepSeconds;
        }
        minute.NeighbourAttack = neighbour.m_unit.CalculateAttackValue(null).Modifier / attack;
        minute.NeighbourSpeed = neighbour.m_unit.AttackSpeed / speed;
        // At least 1 below the line, so that a tower without attack does not divide by zero.
        minute.Hits = tower.m_unit.TotalDamageDealt.ToDoubleClamped() / Math.Max(1, tower.m_unit.Attack.ToDoubleClamped());
        // Without this, cards of the next tower would still be written into this minute.
        events.RemoveAll();
        towers.ForEach(static tower => EventManager.sendEvent(EventName.Tower_Clear, tower.Object.WorldPosition));
        SendHome(crowd);
        return minute;

        void NoteCard(int card) => minute.FirstCard = minute.FirstCard == 0 ? time : minute.FirstCard;
    }

    private void SendHome(MonsterBase[] crowd)
    {
        foreach (var monster in crowd)
        {
            // As much damage as its full health, so that the next tower finds no monster of this
            // crowd.
            monster.TakeDamage(null, new DamageStruct(monster.GetUnit().MaxHealthBig, false, UnitType.Hero, AbnormalState.None, Vector2.Zero));
        }
        // Shots that miss fly on for seven seconds and then burst.
        m_field.Run.Play(8);
        Assert.DoesNotContain(BulletManager.Instance.Object.Children, static shot => shot.IsActive);
    }

    private (double Attack, double Dealt) FightCrowd(TowerType type, int level)
    {
        var tower = Field.Build(type, level, -1, -1);
        // What else its row lets it do is another matter.
        tower.GetBuffController().RemoveBuffs(static buff => buff.CsvID != 0);
        tower.m_unit.GetBaseStats().CritDamage = 0;
        // Fire goes to the sides.
        var place = tower.Object.WorldPosition + (type == TowerType.Flamethrowing ? new Vector2(2.4f, 0) : new Vector2(0, 2.4f));
        MonsterBase[] crowd = [Field.Put(11, place.X, place.Y), Field.Put(11, place.X, place.Y), Field.Put(11, place.X, place.Y)];
        m_field.Run.Play(Seconds);
        // Both numbers are read while the tower still stands; only then is it cleared away.
        var attack = tower.m_unit.Attack.ToDoubleClamped();
        var dealt = Math.Round(tower.m_unit.TotalDamageDealt.ToDoubleClamped());
        EventManager.sendEvent(EventName.Tower_Clear, tower.Object.WorldPosition);
        SendHome(crowd);
        return (attack, dealt);
    }

    /// <summary>What was seen around a tower.</summary>
    private sealed class Minute
    {
        /// <summary>Factors on the neighbour's own.</summary>
        public double NeighbourAttack;
        public double NeighbourSpeed;

        /// <summary>The part of the hero's health that shields would have taken, times the seconds.</summary>
        public double ShieldSeconds;
        /// <summary>
        /// The strongest slowing seen at any moment, not the last.
        /// </summary>
        public double Slow;
        /// <summary>
        /// Stays true once a burn was seen, even if it has gone out since.
        /// </summary>
        public bool Burns;

        /// <summary>The second in which it came.</summary>
        public double FirstCard;

        /// <summary>Damage in attacks.</summary>
        public double Hits;
    }
}
