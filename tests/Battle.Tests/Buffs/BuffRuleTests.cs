/*
 * Checks rules that hold across many boosts and towers at once, where a test of a single boost
 * would not see them. Most tests loop over the rows of BuffTrials or over the tower types, change
 * the one shared board, let the battle play on and gather what went wrong, so that a failure names
 * all culprits. Each round has to clear its towers and boosts before the next. Many tests also pin
 * how many cases had an effect, so that they cannot pass by doing nothing.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>What holds for boosts of every kind, whatever else they do.</summary>
public sealed class BuffRuleTests
{
    /// <summary>
    /// The test framework makes a new instance for each test, so each starts with a board of its
    /// own.
    /// </summary>
    private readonly BuffBoard m_board = new();

    // After the board, which loads the tables.
    private readonly TowerType[] m_brought = [.. Types(10, 799), TowerType.Stove, TowerType.Stove2, TowerType.Stove3];

    [Fact]
    public void Towers_of_the_other_side_take_nothing_from_the_player()
    {
        TowerType[] others = [.. Types(800, 840), TowerType.Obstacles, TowerType.ObstaclesStone, TowerType.ObstaclesChest, TowerType.ObstaclesChest2];
        m_board.Tower.m_unit.AddBuff(BuffManager.CsvIdToBuff(10141, [9, 20])!);
        BuffBoard.HeroUnit.AddBuff(BuffManager.CsvIdToBuff(20035, [20, 20])!);
        List<string> wrong = [];
        // The arrow tower is the counterexample: it must take something, or the test would also
        // pass if the boosts reached nobody.
        foreach (var type in others.Append(TowerType.Arrow))
        {
            // One stands there before the boosts come, and one comes after them.
            List<TowerBase> towers =
                [Field.Build(type, 1, -1, 2), Field.Build(TowerType.AcceleratorLove, 1, 1, 2), Field.Build(TowerType.Cross, 1, -1, 6)];
            BuffBase[] boosts = [.. BuffTrials.All.SelectMany(static trial => trial.AllTowers.Concat(trial.HeroAndTower))
                .Select(static id => BuffManager.CsvIdToBuff(id)!)];
            // In force between the two builds, so that both ways are tried: being there when a
            // boost comes, and being built under it.
            Array.ForEach(boosts, GameManager.Instance.PutIntoForce);
            Thugs3Boost goose = new(BuffBoard.HeroUnit, new Vector2(0, 3), auraPercent: 20, perKillPercent: 20);
            towers.Add(Field.Build(type, 1, -1, 4));
            m_board.Run.Play(0.2);
            foreach (var tower in towers.Where(tower => tower.m_towerType == type))
            {
                // The onion has its own.
                var taken = tower.GetBuffController().GetBuffs().Where(static buff => buff is not AuraBaseAttackReduction).ToArray();
                // Wrong when one of the other side has taken something, and also when the arrow
                // tower has taken nothing: then both sides are false, and so equal.
                if (taken.Length > 0 == others.Contains(type))
                {
                    wrong.Add($"{type} has {string.Join(", ", taken.Select(static buff => $"{buff.GetType().Name} {buff.CsvID}"))}");
                }
            }
            // All of this goes before the next type comes, or its towers would meet the boosts of
            // this round as well.
            goose.End();
            Array.ForEach(boosts, GameManager.Instance.ForceRemoveBuffFromPool);
            towers.ForEach(static tower => EventManager.sendEvent(EventName.Tower_Clear, tower.Object.WorldPosition));
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    /// <summary>The map builds too: obstacles, lunchboxes, hens.</summary>
    [Fact]
    public void Only_towers_from_the_hand_count_as_built()
    {
        Builds builds = new();
        // Held by the battle, so it hears of builds without belonging to any tower.
        GameManager.Instance.GetPassiveBuffController()!.AddBuff(builds);
        var before = TowerManager.Instance.CountTowers();
        foreach (var type in Types(0, int.MaxValue))
        {
            var tower = Field.Build(type, 1, 0, 4);
            // The count was taken once before the loop, so each tower has to be cleared again for
            // the difference to stay at 0 or 1.
            Assert.Equal(m_brought.Contains(type) ? 1 : 0, TowerManager.Instance.CountTowers() - before);
            EventManager.sendEvent(EventName.Tower_Clear, tower.Object.WorldPosition);
        }
        // Sorted lists are compared, so a type that is heard twice fails as well as one that is
        // missed.
        Assert.Equal(m_brought.Order(), builds.Heard.Order());
    }

    [Fact]
    public void What_a_tower_gives_goes_with_it()
    {
        List<string> left = [];
        var givers = 0;
        foreach (var id in BuffTrials.All.SelectMany(static trial => trial.Tower))
        {
            var monster = m_board.Near(m_board.Tower.m_unit);
            var tower = Field.Build(TowerType.Warrior, 1, 0, 0);
            BuffBoard.Hero.WorldPosition = new Vector2(1, 2.5f);
            var boost = BuffManager.CsvIdToBuff(id)!;
            tower.m_unit.AddBuff(boost);
            m_board.Run.Play(0.1);
            // The new tower itself is not among them: only what it gave to others counts.
            UnitAttributes[] others = [.. m_board.Units, monster.GetUnit()];
            givers += Gifts() > 0 ? 1 : 0;
            EventManager.sendEvent(EventName.Tower_Remove_ByActiveItem, tower.Object.WorldPosition);
            // Asked at once after the removal, before the battle plays on, so gifts that would
            // only run out later are found.
            if (Gifts() > 0)
            {
                left.Add($"{id} {boost.GetType().Name}");
            }
            m_board.Run.Play(1);

            // A gift carries the RuntimeID of the boost it came from as its SourceID, which keeps
            // it apart from gifts of other boosts.
            int Gifts() => others.Sum(unit => unit.GetBuffController().GetBuffs().Concat(unit.GetDebuffController().GetBuffs())
                .Count(buff => buff.SourceID == boost.RuntimeID));
        }
        Assert.True(left.Count == 0, string.Join("\n", left));
        // Shows that enough boosts gave something at all; without gifts nothing could be left
        // over.
        Assert.InRange(givers, 12, 40);
    }

    /// <summary>Six of ten leave a stardrop from the start; two picks make all of them do so.</summary>
    [Fact]
    public void Monsters_that_come_after_a_pick_have_it_like_those_before()
    {
        var place = m_board.Tower.Object.WorldPosition;
        // This one stands there during all picks, while the one below comes after them. Their
        // numbers must agree.
        var before = Field.Put(11, place.X, place.Y);
        foreach (var id in BuffKindTests.Monsters.Where(static row => row.Ranks.HasFlag(EnemyType.Normal)).Select(static row => row.Id).Append(7))
        {
            for (var pick = 0; pick < 2; pick++)
            {
                // Each pick is worth 20, so the six of ten become 60 + 20 + 20 = 100 percent.
                GameManager.Instance.PutIntoForce(BuffManager.CsvIdToBuff(id, [20]));
            }
        }
        var after = Field.Put(11, place.X, place.Y);
        Assert.Equal(Numbers(before), Numbers(after));
        var drops = 0.0;
        for (var i = 0; i < 50; i++)
        {
            drops += BuffTrials.DropsOf<ExperienceOrbPickupItem>(Field.Put(11, place.X, place.Y), m_board.Tower.m_unit);
        }
        // With a sure drop, 50 monsters leave exactly 50. A single miss or a double drop shows.
        Assert.Equal(50, drops);

        static (BigNumber, float, BigNumber, int) Numbers(MonsterBase monster)
        {
            var unit = monster.GetUnit();
            // Both get the same base speed, so that only what the boosts do to it is compared.
            unit.GetBaseStats().MoveSpeed = 1;
            return (unit.MaxHealthBig, unit.MoveSpeed, unit.Attack, unit.GetBuffController().GetBuffs().Count);
        }
    }

    /// <summary>Two or three hits in each second; they do no damage themselves.</summary>
    [Fact]
    public void Fire_and_poison_hurt_each_second_however_often_they_are_renewed()
    {
        const int Seconds = 10;
        Dictionary<int, double> ticks = [];
        var unit = m_board.Tower.m_unit;
        foreach (var id in BuffTrials.All.SelectMany(static trial => trial.Tower))
        {
            var boost = BuffManager.CsvIdToBuff(id)!;
            unit.AddBuff(boost);
            var monster = m_board.Near(unit);
            BuffBoard.Strike(unit, monster);
            // Boosts that leave no lasting damage on the monster are passed over. The list of rows
            // at the end tells which ones must do so.
            if (monster.GetDebuffController()!.FindBuff<IDamageOverTime>() is { } state)
            {
                var each = state.GetDamagePerSecond(monster.GetUnit());
                for (var step = 1; step <= Seconds / BattleRun.StepSeconds; step++)
                {
                    m_board.Run.Step();
                    // Strikes again every 25 steps to renew the state. If that started its clock
                    // anew or added damage, the count below would be off.
                    if (step % 25 == 0)
                    {
                        BuffBoard.Strike(unit, monster);
                    }
                }
                // All damage taken, divided by that of one second, gives the number of ticks: 50
                // taken at 5 a second are 10.
                ticks[id] = Math.Round(monster.GetUnit().TotalDamageTaken.ToDoubleClamped() / each.ToDoubleClamped());
            }
            unit.RemoveBuff(boost);
        }
        Assert.Equal([10040, 10062, 10072, 10157, 10188], ticks.Keys.Order());
        // The last tick may fall just behind the end, so 9 of 10 is enough.
        Assert.All(ticks.Values, static count => Assert.InRange(count, Seconds - 1, Seconds));
    }

    /// <summary>One hit lights one fire, though that burns everybody in it several times.</summary>
    [Fact]
    public void What_an_area_hit_sets_off_sets_off_nothing_more()
    {
        Dictionary<int, int> shots = [];
        foreach (var (id, target) in BuffTrials.All.SelectMany(static trial => trial.Rows))
        {
            // The values are the same for all rows, and only boosts that answer to area hits go
            // on.
            if (BuffManager.CsvIdToBuff(id, [100, 50, 1]) is not IAOETrigger boost)
            {
                continue;
            }
            var unit = target == BuffTargetType.Role ? BuffBoard.HeroUnit : m_board.Tower.m_unit;
            unit.AddBuff((BuffBase)boost);
            var before = BulletManager.Instance.FiredCount;
            // The hit is reported by hand, with one monster in it, so no shot of an attack is
            // needed to start it.
            unit.OnAoeHit(unit, [m_board.Near(unit, 0.5f).GetUnit()]);
            // Gives whatever was fired the time to hit and, if it could, to set off more. One shot
            // for one hit is then the proof that it did not.
            m_board.Run.Play(5);
            shots[id] = BulletManager.Instance.FiredCount - before;
            unit.RemoveBuff((BuffBase)boost);
        }
        // The rows are pinned with their shots, so a new boost of this kind has to be entered
        // here.
        Assert.Equal(new() { [10022] = 1, [10201] = 1, [10212] = 0, [20019] = 1 }, shots);
    }

    /// <summary>Most of these are sure already when there is one; nobody may then speak of a chance above that.</summary>
    [Fact]
    public void Each_boost_can_be_had_twice()
    {
        List<int> wrong = [];
        foreach (var trial in BuffTrials.All)
        {
            foreach (var (id, target) in trial.Rows)
            {
                // Problems gather on the board, so those of the row before must not count for this
                // one.
                m_board.Problems.Clear();
                for (var i = 0; i < 2; i++)
                {
                    var boost = BuffManager.CsvIdToBuff(id, trial.Values)!;
                    boost.SetTowerType(m_board.Tower.m_towerType);
                    BuffKindTests.PutOn(boost);
                }
                // The number itself is of no interest. Measuring makes the boost work, so that a
                // chance that is too high gets reported.
                trial.Measure(m_board, target is BuffTargetType.Tower or BuffTargetType.AllTower ? m_board.Tower.m_unit : BuffBoard.HeroUnit);
                if (m_board.Problems.Exists(static problem => problem.Contains("random proc", StringComparison.Ordinal)))
                {
                    wrong.Add(id);
                }
                // Both copies are removed by their row, from the units and from the battle, before
                // the next row is tried.
                foreach (var buffs in m_board.Units.Select(static unit => unit.GetBuffController()).Append(GameManager.Instance.GetPassiveBuffController()!))
                {
                    buffs.RemoveBuffs(buff => (int)buff.CsvID == id);
                }
            }
        }
        Assert.Equal([], wrong);
    }

    [Fact]
    public void More_strikes_come_on_top_of_those_that_are_sure()
    {
        var imp = Field.Build(TowerType.Goblin, 1, 2, 2);
        Assert.Equal(2, imp.m_unit.AttackRepeatCount);
        GameManager.Instance.PutIntoForce(BuffManager.CsvIdToBuff(20081, [100]));
        // A sure extra strike makes 2 + 1 = 3, and the board must not report a problem for it.
        Assert.Equal(3, imp.m_unit.AttackRepeatCount);
        Assert.Empty(m_board.Problems);
    }

    /// <summary>Somebody stands a cell too far away. Some kinds fire anyway, and a spool does nothing alone.</summary>
    [Fact]
    public void Each_tower_that_looks_for_somebody_looks_farther_with_more_range()
    {
        List<(TowerType, bool Before, bool After)> seen = [];
        foreach (var type in m_brought)
        {
            var tower = Field.Build(type, 1, 0, 2);
            // Only towers with both a range and a speed are asked.
            if (tower.m_unit is { AttackRange: > 0, AttackSpeed: > 0 } && type != TowerType.ElectricGrid)
            {
                m_board.SendAway();
                // One cell beyond the range, while the boost adds 1.5: with a range of 3 the
                // monster is 4 away, and then 4.5 is enough. The others were sent away so that
                // nobody nearer draws fire.
                Field.Put(11, tower.Object.WorldPosition.X + tower.m_unit.AttackRange + 1, tower.Object.WorldPosition.Y);
                var before = Attacks();
                tower.m_unit.AddBuff(BuffManager.CsvIdToBuff(10064, [1.5f])!);
                seen.Add((type, before, Attacks()));
            }
            EventManager.sendEvent(EventName.Tower_Clear, tower.Object.WorldPosition);

            bool Attacks()
            {
                // Some attacks may show only in one of the two counters, so a change in either is
                // enough.
                var fired = (BulletManager.Instance.FiredCount, tower.m_unit.AttacksMade);
                m_board.Run.Play(7);
                return fired != (BulletManager.Instance.FiredCount, tower.m_unit.AttacksMade);
            }
        }
        Assert.Equal([], seen.Where(static row => !row.After));
        // Those that were still before prove that the monster was out of reach. Without them the
        // check above would say nothing about range.
        Assert.InRange(seen.Count(static row => !row.Before), 15, 25);
    }

    [Fact]
    public void Leaping_fire_is_offered_once_its_dragon_sets_on_fire()
    {
        var leap = BuffManager.CsvIdToBuff(10043)!;
        List<bool> offered = [leap.IsCanEffective()];
        foreach (var fire in (int[])[10062, 10040])
        {
            GameManager.Instance.PutIntoForce(BuffManager.CsvIdToBuff(fire));
            offered.Add(leap.IsCanEffective());
        }
        leap.OnSelect();
        offered.Add(leap.IsCanEffective());
        // Nothing burns at first, the fire of 10062 does not count, that of 10040 does, and once
        // picked it is not offered again.
        Assert.Equal([false, false, true, false], offered);
    }

    /// <summary>Whether its card had three levels, it got two more cards, or the hero's skill raised it.</summary>
    [Fact]
    public void A_tower_gives_others_what_its_level_says_however_it_came_by_it()
    {
        var skill = BuffManager.CsvIdToBuff(20033, [100, 3])!;
        List<TowerType> growing = [];
        foreach (var type in m_brought)
        {
            var atFirst = Given(type, 1);
            // Three cards of level 1 on the same cell must come to the same as one card of level
            // 3.
            var grown = Given(type, 1, 1, 1);
            // The type is compared along with the numbers so that a failure names the tower.
            Assert.Equal((type, grown), (type, Given(type, 3)));
            BuffBoard.HeroUnit.AddBuff(skill);
            Assert.Equal((type, grown), (type, Given(type, 1)));
            // Taken off again, or the next type would start with raised towers.
            BuffBoard.HeroUnit.RemoveBuff(skill);
            if (grown != atFirst)
            {
                growing.Add(type);
            }
        }
        // Pins the kinds whose gifts grow with the level, in the order of m_brought. For the
        // others all comparisons above hold without growth.
        Assert.Equal([TowerType.Gemini, TowerType.AcceleratorLove, TowerType.Cross], growing);

        string Given(TowerType type, params int[] cards)
        {
            foreach (var level in cards)
            {
                Field.Build(type, level, -2, 2);
            }
            m_board.Run.Play(0.1);
            // What all units have in attack, speed and critical hits, as text with three decimals,
            // so tiny rounding differences do not count.
            var numbers = string.Join(' ', m_board.Units.Select(static unit => unit.GetBuffController())
                .Select(static buffs => $"{buffs.GetAttackModifiers():F3} {buffs.GetAttackSpeedModifiers():F3} {buffs.GetCriticalModifiers():F3}"));
            // The middle of the cell that was built on at -2, 2. It has to be empty, or the next
            // cards would land on this tower.
            EventManager.sendEvent(EventName.Tower_Clear, new Vector2(-1.5f, 2.5f));
            return numbers;
        }
    }

    /// <summary>
    /// Several rows of the table can share a type, so each is taken once. Both ends of the range
    /// belong to it.
    /// </summary>
    private static TowerType[] Types(int first, int last) => [.. CsvConfigManager.GetConfig<CsvTower>()
        .Select(static row => row.TowerType).Where(type => type >= first && type <= last).Distinct().Select(static type => (TowerType)type)];

    /// <summary>
    /// Does nothing but note the type of each tower that the game reports as built, which it looks
    /// up by the tower's index.
    /// </summary>
    private sealed class Builds() : BuffBase("", BuffTargetType.Passive, []), ITowerBuildComplete
    {
        public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

        public List<TowerType> Heard { get; } = [];

        public void OnBuild(int towerID, Vector2 worldPos, int towerIndex) => Heard.Add(TowerManager.Instance.GetTowerTypeByIndex(towerIndex));
    }
}
