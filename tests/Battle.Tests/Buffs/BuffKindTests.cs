/*
 * Puts rows of the boost table on a hero, towers and monsters of a running battle and compares
 * their numbers before, during and after. BuffBoard supplies the battle with one tower and the
 * hero; Near adds a monster, and Run plays seconds or single steps. Boosts arrive as in the game,
 * by event, by AddBuff on a unit or by OnApply, and the way matters to what they reach. Many
 * checks gather the offenders and expect an empty list, so that one failure names them all.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Game;

namespace Battle.Tests;

/// <summary>Every row of a boost is put on, does what it promises, and leaves nothing behind.</summary>
public sealed partial class BuffKindTests
{
    /// <summary>
    /// Rows of curse cards; each copy held is expected to make new monsters 10% tougher.
    /// </summary>
    public static readonly int[] Curses = [50001, 50002, 50005, 50006, 50007, 50008, 50009, 50010, 50011, 50012, 50014];

    /// <summary>What monsters get: for a value of 20, the factor on their health, speed and attack, and the ranks that come with it.</summary>
    public static readonly (int Id, double Health, double Speed, double Attack, EnemyType Ranks)[] Monsters =
    [
        (101, 1.2, 1, 1, AllRanks), (102, 1.2, 1, 1, EnemyType.Elite), (50015, 1.2, 1, 1, AllRanks),
        (103, 1, 1.2, 1, AllRanks), (50100, 1, 1.2, 1, AllRanks),
        (21004, 1, 1, 0.8, AllRanks), (21005, 0.8, 1, 1, EnemyType.Boss), (21014, 1, 0.8, 1, AllRanks),
        // Those that come with talents and skills are for all.
        (20013, 1, 0.8, 1, 0), (30009, 1, 0.8, 1, 0), (30007, 1, 1, 0.8, 0), (30008, 0.8, 1, 1, 0),
    ];

    /// <summary>
    /// Ranks are flags, so a row can be tested against one rank with a bitwise and. A row with 0 is
    /// not tied to ranks and is put on the monster itself.
    /// </summary>
    private const EnemyType AllRanks = EnemyType.Normal | EnemyType.Elite | EnemyType.Boss;

    private readonly BuffBoard m_board = new();

    [Fact]
    public void Frames_make_nothing_new_whatever_towers_and_hero_have()
    {
        const int Frames = 600;
        // Other tests have events looked at more closely than players do, which costs memory.
        EventManager.IsStrict = false;
        var bear = Field.Build(TowerType.Pill, 1, 2, 0);
        // All rows go on all three units, whether or not a player could combine them, so that each
        // kind has its chance to allocate during a frame.
        foreach (var id in BuffTrials.All.SelectMany(static trial => trial.Rows).Select(static row => row.Id).Concat(PillShieldTests.Rows))
        {
            foreach (var unit in (UnitAttributes[])[m_board.Tower.m_unit, bear.m_unit, BuffBoard.HeroUnit])
            {
                unit.AddBuff(BuffManager.CsvIdToBuff(id)!);
            }
        }
        m_board.Near(m_board.Tower.m_unit);
        // Twenty seconds of fighting come before the measurement, so that memory taken only once
        // at the start is not counted.
        m_board.Run.Play(20);
        // This counter covers the current thread only, so the steps have to do their work on the
        // thread of the test.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            m_board.Run.Step();
        }
        // One small object in each frame would be 24 or more.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / Frames, 0, 15);
    }

    [Fact]
    public void Cards_say_in_battle_what_the_hall_says()
    {
        m_board.LoadTexts();
        Assert.Equal("Hits 20% harder", BuffManager.ToString(2, [20]));
        Assert.Equal("Every 5 waves you get a Boss Goose", BuffManager.ToString(20039, [5, 100, 1, (int)ActiveItemID.Thugs3]));
        // A row that names its seconds before its percent.
        int[] turned = [10165];
        // The battle text may go on after the hall's text, as the one ending in "; now 0%" does,
        // so only its beginning is compared.
        Assert.Equal([], BuffUse.All().Where(use => !use.IsAffix && !turned.Contains(use.Row))
            .Where(static use => !use.Make().ToString().StartsWith(BuffManager.ToString(use.Row, use.Values), StringComparison.Ordinal)));
        Assert.EndsWith("; now 0%", BuffManager.CsvIdToBuff(20057)!.ToString());
    }

    /// <summary>Their texts spell out what the boosts are given.</summary>
    [Fact]
    public void Skills_and_statues_name_the_numbers_of_their_boosts()
    {
        m_board.LoadTexts();
        // Skill 0 is the one a hero has at level 1; the others are read at the level that opens
        // them. The text's row follows from the hero's: hero 12 and skill 2 give 12 * 10 + 1 + 2 =
        // 123.
        var skills =
            from hero in CsvConfigManager.GetConfig<CsvHero>()
            from skill in Enumerable.Range(0, HeroRaise.ExtraSkillCount + 1)
            let level = skill == 0 ? 1 : HeroRaise.GetExtraSkillLevel(skill - 1)
            select (Text: CsvConfigManager.GetConfig<CsvSkill>(hero.ID * 10 + 1 + skill)!.Desc_L, Boosts: HeroSkills.MakeBuffs(HeroSkills.Of(hero.ID, level)));
        var statues = CsvConfigManager.GetConfig<CsvItem>().Where(static item => item.Type == (int)ItemType.Statue)
            .Select(static item => (Text: FastFormatter.FastFormat(item.Explain_L, item.ExplainParam ?? []),
                Boosts: LoadoutBuffs.Of(new MessageStruct.Statue { tid = item.ID, pos = 1 })));
        // Lists the texts with a number that no boost accounts for, so a failure shows the texts
        // themselves.
        Assert.Equal([], skills.Concat(statues).Where(static told =>
        {
            // Numbers count as known from a boost's text or from its parameters. A sum of two also
            // passes: 12 is accepted beside 7 and 5, because 12 - 7 = 5 is known, and so is 10
            // beside a single 5.
            float[] known = [.. told.Boosts.SelectMany(static boost => NumbersOf(boost.ToString()).Concat(boost.GetDynamicParams()!))];
            // Chances of two may add up.
            return NumbersOf(told.Text).Any(number => !known.Contains(number) && !known.Any(other => known.Contains(number - other)));
        }).Select(static told => told.Text));
    }

    [Fact]
    public void Monsters_of_the_right_ranks_come_with_it()
    {
        List<string> wrong = [];
        foreach (var (id, health, speed, attack, ranks) in Monsters)
        {
            var buff = BuffManager.CsvIdToBuff(id, [20])!;
            foreach (var rank in (EnemyType[])[EnemyType.Normal, EnemyType.Elite, EnemyType.Boss])
            {
                // Each measurement makes a new monster, so the event has to work on monsters that
                // come after it was sent.
                var before = Numbers(rank, null);
                EventManager.sendEvent(EventName.Game_Buff_Add_All_Enemy, buff);
                // Rows without ranks get the buff on the monster as well as through the event, and
                // must still show the factor of a single buff.
                var changed = Numbers(rank, ranks == 0 ? buff : null);
                EventManager.sendEvent(EventName.Game_Buff_Remove_All_Enemy, buff);
                var has = ranks == 0 || (ranks & rank) != 0;
                double[] expected = has ? [health, speed, attack] : [1, 1, 1];
                // Zip pairs the expected factor, the changed number and the one before: 1.2
                // against 1,200,000 / 1,000,000. After the removal the numbers must be exactly the
                // old ones, without tolerance.
                if (!expected.Zip(changed, before).All(static x => Math.Abs(x.Second / x.Third - x.First) < 0.001) || !Numbers(rank, null).SequenceEqual(before))
                {
                    wrong.Add($"{id} {rank}: {string.Join(" ", before)} became {string.Join(" ", changed)}");
                }
            }
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));

        double[] Numbers(EnemyType rank, BuffBase? own)
        {
            // Speed and attack are fixed before the buff goes on, so that the buff works on known
            // values. With 1e6 as the base, rounding to a whole point shifts a factor by no more
            // than a millionth.
            var unit = m_board.Near(m_board.Tower.m_unit, health: 1e6, rank: rank).GetUnit();
            (unit.GetBaseStats().MoveSpeed, unit.GetBaseStats().Attack) = (1, BigNumber.FromDouble(1e6));
            if (own != null)
            {
                unit.AddBuff(own);
            }
            return [unit.MaxHealthBig.ToDoubleClamped(), unit.MoveSpeed, unit.Attack.ToDoubleClamped()];
        }
    }

    /// <summary>A sword and a staff.</summary>
    [Theory]
    [InlineData(2101, 1.3, 1)]
    [InlineData(2301, 1, 1.3)]
    public void Some_boosts_are_for_one_sort_of_weapons(int weapon, double near, double far)
    {
        // The weapon is chosen when the board is made, so this test needs one of its own, and the
        // hero is looked up only after that.
        BuffBoard board = new(weapon);
        Assert.Equal([near, far], new[] { 30003, 30004 }.Select(id =>
        {
            var hero = BuffBoard.HeroUnit;
            var before = hero.Attack.ToDoubleClamped();
            var boost = BuffManager.CsvIdToBuff(id, [30])!;
            hero.AddBuff(boost);
            var factor = Math.Round(hero.Attack.ToDoubleClamped() / before, 3);
            // The boost comes off before the next is tried; otherwise the second factor would be
            // measured on a hero who still has the first.
            hero.RemoveBuff(boost);
            return factor;
        }));
        Assert.Empty(board.Problems);
    }

    [Fact]
    public void Monsters_are_tougher_as_long_as_a_curse_card_is_held()
    {
        foreach (var card in Curses)
        {
            List<int> shown = [];
            EventManager.EventHandlerList events = [];
            // The listener collects the hand's IDs of the shown cards, which are needed to play
            // one. It is kept in its own list so that it can be taken off before the next curse.
            EventManager.addEvent<int>(EventName.Ui_CardScrollView_ShowCard, shown.Add, events);
            EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, card);
            EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, card);
            events.RemoveAll();
            Assert.Equal(1.2, NewMonster(), 0.001);
            // Two copies give 1.2. Playing one leaves 1.1, and losing the other at random leaves
            // 1, so both ways out of the hand must lift the curse. The hand is then empty for the
            // next one.
            EventManager.sendEvent(EventName.Ui_CardScrollView_UseCard, shown[0]);
            Assert.Equal(1.1, NewMonster(), 0.001);
            BuffCardManager.Instance.RemoveRandomCards(1);
            Assert.Equal(1, NewMonster(), 0.001);
        }

        // Tells how much tougher a monster made now is: 1,200,000 health gives 1.2.
        double NewMonster() => m_board.Near(m_board.Tower.m_unit, health: 1e6).GetUnit().MaxHealthBig.ToDoubleClamped() / 1e6;
    }

    /// <summary>Whatever the hit and the wall are known by.</summary>
    [Fact]
    public void A_hit_leaves_the_slow_of_a_wall_as_it_is()
    {
        var wall = BuffManager.CsvIdToBuff(10010, [3, 50])!;
        m_board.Tower.m_unit.AddBuff(wall);
        var monster = m_board.Near(m_board.Tower.m_unit).GetUnit();
        // The wall needs a moment to slow the monster before the hit arrives.
        m_board.Run.Play(0.1);
        // The hit slows by 10% for 1 s under the wall's own ID. GetMoveSpeed gives the slow and
        // not the speed: 0.5 + 0.1 = 0.6, then 0.5 again once the hit has worn off. Telling slows
        // apart by ID alone would lose the wall's.
        MoveSpeedDebuff.Apply(monster, BuffBoard.HeroUnit, 0.1f, 1, wall.RuntimeID);
        Assert.Equal(0.6f, monster.GetDebuffController().GetMoveSpeed(), 0.001f);
        m_board.Run.Play(1.1);
        Assert.Equal(0.5f, monster.GetDebuffController().GetMoveSpeed(), 0.001f);
    }

    [Fact]
    public void Thorns_fall_in_the_beat_of_each_card_played()
    {
        var battle = GameManager.Instance.GetPassiveBuffController()!;
        foreach (var interval in (float[])[0, 0.1f, 0.2f])
        {
            battle.AddBuff(new ThornsDebuffCardBuff(interval, 10));
        }
        // The three cards join in one buff but keep their own beats. By 0.45 s, the beat of 0.1 s
        // has fallen at 0.1, 0.2, 0.3 and 0.4, that of 0.2 s at 0.2 and 0.4, and the one without
        // an interval not at all. Stopping between beats keeps the count clear of rounding.
        m_board.Run.Play(0.45);
        Assert.Single(battle.With<ThornsDebuffCardBuff>());
        Assert.Equal(4 + 2, BulletManager.Instance.Object.Children.Count(static shot => shot.IsActive && shot.Get<BulletDebuffThorns>() != null));
    }

    /// <summary>Chances of kinds that act alike add up in one buff; those that differ roll for themselves.</summary>
    [Fact]
    public void A_second_pick_joins_the_first_or_stands_beside_it()
    {
        (int Id, float[] First, float[] Second, int Held)[] picks =
        [
            (20018, [7], [5], 1), (20051, [20, 20, 3], [10, 20, 3], 1), (20051, [20, 20, 3], [20, 20, 4], 2), (20004, [3], [3], 1),
            (20060, [10, 2], [10, 2], 1), (20085, [1, 20, 1], [1, 30, 1], 1), (20085, [1, 20, 1], [1, 20, 2], 2),
            (10140, [0, 20], [0, 20], 1), (20029, [5], [5], 1), (20033, [20, 2], [20, 2], 1), (20033, [20, 2], [20, 3], 2), (20034, [5], [5], 1),
            (20007, [15, 1], [15, 1], 2), (20023, [10], [10], 2),
        ];
        var buffs = BuffBoard.HeroUnit.GetBuffController();
        // A count of 1 means that the second pick merged and 2 that it stands alone. For 20051,
        // another first value still merges, but a last value of 4 instead of 3 does not; 20007 and
        // 20023 stay apart even with equal values.
        Assert.Equal(picks.Select(static pick => pick.Held), picks.Select(pick =>
        {
            // Some rows occur twice in the table, so what an earlier pick left has to go first.
            buffs.RemoveBuffs(buff => (int)buff.CsvID == pick.Id);
            buffs.AddBuff(BuffManager.CsvIdToBuff(pick.Id, pick.First));
            buffs.AddBuff(BuffManager.CsvIdToBuff(pick.Id, pick.Second));
            return buffs.GetBuffs().Count(buff => (int)buff.CsvID == pick.Id);
        }));
    }

    [Fact]
    public void Later_skills_bring_cards_at_the_third_sixth_and_ninth_pick()
    {
        var battle = GameManager.Instance.GetPassiveBuffController()!;
        var cards = BuffManager.CsvIdToBuff(20048, [2, 1, 1])!;
        battle.AddBuff(cards);
        // AddBuff on the battle's controller does not stand in for OnApply; a passive boost gets
        // both calls, in this order.
        cards.OnApply();
        RoleManager.Instance.m_heroBuffList.Add(BuffManager.CsvIdToBuff(20049)!);
        // Each count begins anew: 2 picks are too few, 4 include the third, and 12 include the
        // third, sixth and ninth. There is no fourth card at the twelfth.
        Assert.Equal([0, 1, 3], new[] { 2, 4, 12 }.Select(picks => BuffTrials.CardsOfPicks(m_board, picks)));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(20052, 4)]
    [InlineData(20071, 4 * 3)]
    public void All_cards_after_waves_follow_later_skills(int skill, int cards)
    {
        if (skill != 0)
        {
            // The skill goes straight into the hero's list, which the card boosts consult when a
            // wave ends.
            RoleManager.Instance.m_heroBuffList.Add(BuffManager.CsvIdToBuff(skill, [100, 3, 0, 1])!);
        }
        foreach (var card in (int[])[Hand.AnyTower, (int)ActiveItemID.Thugs])
        {
            // With a second value of 0 the boost gives nothing by itself, as the case without a
            // skill shows. So all the cards counted come from the skill's influence.
            BuffBoard.HeroUnit.AddBuff(BuffManager.CsvIdToBuff(20039, [1, 0, 1, card])!);
            // What comes back is compared with the number of cards times the card's ID, so a wrong
            // card fails as well as a wrong count.
            Assert.Equal(cards * card, BuffTrials.CardsAfterWaves(m_board, 4));
            // Without this, the first card's boost would still give cards in the second round.
            BuffBoard.HeroUnit.GetBuffController().RemoveBuffs(static buff => buff is TowerCardOnWaveEndBuff);
        }
    }

    [Fact]
    public void Towers_grow_higher_and_obstacles_leave_lucky_ground()
    {
        BuffManager.CsvIdToBuff(20094, [8])!.OnApply();
        // A lower limit that comes later must not pull the higher one down.
        BuffManager.CsvIdToBuff(20094, [7])!.OnApply();
        Assert.Equal(8, TowerManager.Instance.GetTowerMaxLevel(TowerType.Cannon));

        BuffManager.CsvIdToBuff(20063)!.OnApply();
        // Only an obstacle cleared by an active item leaves lucky ground; neither another way of
        // removal nor another tower does.
        Assert.Equal([1, 0, 0], new[]
        {
            LuckyCells(TowerType.Obstacles, EventName.Tower_Clear_ByActiveItem), LuckyCells(TowerType.Obstacles, EventName.Tower_Remove),
            LuckyCells(TowerType.Warrior, EventName.Tower_Clear_ByActiveItem),
        });

        int LuckyCells(TowerType type, EventName way)
        {
            // The cell is derived from both arguments to keep the cases off each other's ground.
            // The remainder is taken before the doubling: remainders of 1 for the way and 5 for
            // the type give the cell (4, 9).
            Vector2 place = new(2 + (int)way % 3 * 2, 4 + (int)type % 7);
            var tower = Field.Build(type, 1, place.X, place.Y);
            // Events name the middle of a cell, half a cell from the corner at which the tower was
            // built.
            EventManager.sendEvent(way, place + new Vector2(0.5f));
            m_board.Run.Play(1);
            // Sign turns any positive number of lucky cells into 1, so the size of the tower does
            // not matter.
            return Math.Sign(TileMapHelper.Instance.GetTowerSpecialTileCount(tower.GetTowerID(), place, tower.m_towerIndex));
        }
    }

    [Fact]
    public void A_boost_for_towers_on_twelve_cells_passes_smaller_ones_by()
    {
        var mine = Field.Build(TowerType.Mine, 1, 0, 2);
        Assert.Equal([1.2f, 1], new[] { mine, m_board.Tower }.Select(static tower =>
        {
            var buffs = tower.GetBuffController();
            // Dividing by the factor from before leaves only what this boost adds, whatever else
            // the tower has.
            var before = buffs.GetAttackModifierFactor();
            buffs.AddBuff(BuffManager.CsvIdToBuff(30512, [20]));
            return MathF.Round(buffs.GetAttackModifierFactor() / before, 3);
        }));
    }

    [Fact]
    public void Fellows_within_reach_join_in_once()
    {
        var (first, second) = (Field.Build(TowerType.BowLing, 1, -6, 4), Field.Build(TowerType.BowLing, 1, -2, 4));
        foreach (var tower in (TowerBase[])[first, second])
        {
            // The towers' own buffs go first, so that the damage comes only from the attack and
            // the two boosts added here.
            tower.GetBuffController().RemoveBuffs(static _ => true);
            tower.m_unit.AddBuff(BuffManager.CsvIdToBuff(10224, [60, 0])!);
            tower.m_unit.AddBuff(BuffManager.CsvIdToBuff(10221, [40])!);
        }
        m_board.Near(second.m_unit);
        // Each begins one attack of its own and joins the other's.
        m_board.Run.Play(2.4);
        // Damage divided by attack gives the number of hits. Two each is one of its own and one
        // joined; if joining called the other tower again, there would be more.
        Assert.Equal([2, 2], new[] { first, second }.Select(static tower =>
            Math.Round(tower.m_unit.TotalDamageDealt.ToDoubleClamped() / tower.m_unit.Attack.ToDoubleClamped())));
    }

    /// <summary>Beside a cannon and the hero: one kitten, two, three, and two again.</summary>
    [Fact]
    public void Kittens_help_towers_when_they_are_odd_and_the_hero_when_they_are_even()
    {
        // Looks follow each step: one kitten gives 0.15 to the tower, two give 2 * (0.30 + 0.05) =
        // 0.7 to the hero, three give 3 * (0.15 + 0.05) = 0.6 to the tower. The last one at level
        // two gives 0.15 + 0.05 = 0.2.
        List<(double Tower, double Hero)> seen = [];
        foreach (var x in (int[])[2, 4, 0])
        {
            Field.Build(TowerType.Gemini, 1, x, 0);
            Look();
        }
        EventManager.sendEvent(EventName.Tower_Clear, new Vector2(0.5f, 0.5f));
        Look();
        // No look is taken between this removal and the build that follows, so the single kitten
        // is seen only at its second level.
        EventManager.sendEvent(EventName.Tower_Clear, new Vector2(2.5f, 0.5f));
        // The one that is left reaches its second level.
        Field.Build(TowerType.Gemini, 1, 4, 0);
        Look();
        EventManager.sendEvent(EventName.Tower_Clear, new Vector2(4.5f, 0.5f));
        Look();
        // 15 % for towers and 30 % for the hero from each; 5 more in a group, and 5 more for a level.
        Assert.Equal([(0.15, 0), (0, 0.7), (0.6, 0), (0, 0.7), (0.2, 0), (0, 0)], seen);

        void Look() => seen.Add((Attack(m_board.Tower.m_unit), Attack(BuffBoard.HeroUnit)));

        static double Attack(UnitAttributes unit) => Math.Round(unit.GetBuffController().GetAttackModifiers(), 3);
    }

    [Fact]
    public void A_bloom_cheers_more_with_each_level_and_no_longer_when_it_is_gone()
    {
        List<double> seen = [];
        // Building again on the same cell raises the bloom a level, from 0.5 to 0.55. Clearing it
        // has to take away both the base and what the level added.
        foreach (var happens in (Action[])[
            static () => Field.Build(TowerType.AcceleratorLove, 1, -2, 2), static () => Field.Build(TowerType.AcceleratorLove, 1, -2, 2),
            static () => EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, new Vector2(-1.5f, 2.5f))])
        {
            happens();
            seen.Add(Math.Round(m_board.Tower.GetBuffController().GetAttackSpeedModifiers(), 3));
        }
        Assert.Equal([0.5, 0.55, 0], seen);
    }

    /// <summary>Left alone for 5 s he recovers every 2 s; a hit at 8 s makes him wait, and then for what was left of the 2 s.</summary>
    [Fact]
    public void The_hero_recovers_when_he_is_left_alone()
    {
        var buffs = BuffBoard.HeroUnit.GetBuffController();
        // The hero may already have a recovery, whose healing would be recorded too.
        buffs.RemoveBuffs(static buff => buff is HeroHealthRecoveryBuff);
        buffs.AddBuff(BuffManager.CsvIdToBuff(40000, [5, 2, 1]));
        List<int> healed = [];
        // Declared outside the loop because the listener reads it to know when the healing came.
        var step = 0;
        // The share healed is part of the recorded time: 0.01 * 100 leaves the seconds as they
        // are, and any other share would spoil them.
        EventManager.addEvent<float>(EventName.Game_Role_HealthRecovery, part => healed.Add((int)Math.Round(step * BattleRun.StepSeconds * part * 100)));
        for (; step < 17 * 60; step++)
        {
            if (step == 8 * 60)
            {
                EventManager.sendEvent(EventName.Game_Role_Injured);
            }
            m_board.Run.Step();
        }
        // Healing comes at 5 and 7 s and would come next at 9. The hit at 8 leaves 1 s of that
        // pause, so after 5 s of rest it comes at 13 + 1 = 14, then at 16.
        Assert.Equal([5, 7, 14, 16], healed);
    }

    [Fact]
    public void A_built_tower_is_one_more_pick_of_an_attack_offer()
    {
        List<BuffBase> picked = [];
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Activate_Effect, picked.Add);
        BuffBoard.HeroUnit.AddBuff(BuffManager.CsvIdToBuff(20068)!);
        Field.Build(TowerType.Warrior, 1, 4, 4);
        // Building brings exactly one buff by the pick's event. It already counts as selected
        // once, and its tower is one of those the player uses.
        var offer = Assert.Single(picked);
        Assert.Equal((2, 1), ((int)offer.CsvID, offer.GetSelectCount()));
        Assert.Contains(offer.GetTowerType(), GameData.Instance.GetUseTowers());
    }

    [Fact]
    public void Cards_are_changed_after_waves_but_not_after_the_last()
    {
        // Four waves are the fewest that show both sides here: with a change after every second
        // wave, the second brings 3 cards and the fourth, being the last, none.
        Field field = new(Field.Waves("1 5 1 1 11 1 1 20 0", "2 10 1 1 11 1 1 20 0", "3 15 1 1 11 1 1 20 0", "4 20 1 1 11 1 1 20 0"));
        field.Run.Begin(Field.Stage, seed: 1);
        BuffBoard.HeroUnit.AddBuff(BuffManager.CsvIdToBuff(20093, [2, 3])!);
        List<(int, int)> changed = [];
        EventManager.addEvent<int>(EventName.Buff_ReplaceTowerCards, cards => changed.Add(((int)field.Run.Seconds, cards)));
        field.Run.Play(25);
        Assert.Equal([(10, 3)], changed);
    }

    /// <summary>Fights do not ask for the first two, and no row makes the others.</summary>
    [Fact]
    public void Kinds_that_nobody_meets_work_too()
    {
        var hero = BuffBoard.HeroUnit;
        // The base is read before any buff is on, so that the reduction can be checked as a
        // difference.
        var points = hero.GetBuffController().GetAttackBase();
        hero.AddBuff(BuffManager.CsvIdToBuff(20024)!);
        hero.AddBuff(BuffManager.CsvIdToBuff(20037)!);
        hero.AddBuff(new SplashDamageBonusBuff("", BuffTargetType.Role, [30]));
        hero.AddBuff(new ProjectileSpeedBuff("", BuffTargetType.Role, [20]));
        hero.AddBuff(new DebuffBaseAttackReduction("", BuffTargetType.Role, [7]));
        // Percentages come out as fractions here, so 30 is read as 0.3. The stats are taken after
        // all the buffs were added.
        BonusStats bonus = new(hero.GetBuffController());
        Assert.Equal((0.05f, 0.1f, 0.3f, 0.2f), (bonus.Dodge, bonus.DamageIncrease, bonus.AttackSplashDamage, bonus.ProjectileSpeed));
        Assert.Equal(points - 7, hero.GetBuffController().GetAttackBase());
        // Chances of 100 and 0 leave nothing to luck, so one try of each is enough.
        Assert.Equal([true, false], new[] { 100f, 0 }.Select(static chance => new DodgeBuff("", BuffTargetType.Role, [chance]).TryDodge()));

        hero.AddBuff(new FrenzyPotionWaveEndBuff("", BuffTargetType.Role, [100, 10, 50]));
        Assert.Equal(50.1, m_board.Told(EventName.Game_Add_Active_Madness_Potion, () => BuffTrials.CardsAfterWaves(m_board, 1)), 0.001);
    }

    /// <summary>Nor these, which bring cards.</summary>
    [Fact]
    public void Towers_come_when_they_are_picked_and_when_the_hero_gets_up_again()
    {
        AddTowersBuff gift = new("", BuffTargetType.Tower, [(int)TowerType.Cannon, 3]);
        Assert.Equal(21 * 3, m_board.Told(EventName.Buff_AddTower, gift.OnSelect));

        BuffBoard.HeroUnit.AddBuff(new GetTowerOnGameStartOrRoleResurrectionBuff("", BuffTargetType.Role, [(int)TowerType.Cannon]));
        // The first buff gives one tower and this one adds 2, which makes the same three as the
        // gift above.
        BuffBoard.HeroUnit.AddBuff(new GetTowerCountModifierBuff("", BuffTargetType.Role, [2]));
        Assert.Equal(21 * 3, m_board.Told(EventName.Buff_AddTower, static () => EventManager.sendEvent(EventName.Game_Role_Resurrection)));
    }

    [Fact]
    public void All_stoves_bake_faster_and_more_also_those_that_come_later()
    {
        var first = Field.Build(TowerType.Stove, 1, -2, 4);
        new TowerStoveAddProduceCooldownModifierBuff("", BuffTargetType.Passive, []).OnApply();
        new TowerStoveMaxProduceCountBuff("", BuffTargetType.Passive, []).OnApply();
        // The second stove is built while this array is made, after both boosts were applied. One
        // buff of each kind on both stoves shows that the early one is reached and that neither
        // gets them twice.
        foreach (var stove in (TowerBase[])[first, Field.Build(TowerType.Stove, 1, 2, 4)])
        {
            Assert.Equal((1, 1), (stove.GetBuffController().With<ProduceItemCooldownModifierBuff>().Count, stove.GetBuffController().With<IStoveProduce>().Count));
        }
        Assert.Empty(m_board.Tower.GetBuffController().With<IStoveProduce>());
    }

    /// <summary>From 3 cells and 50% to 2 cells and 60%.</summary>
    [Fact]
    public void A_wave_grows_by_the_rules_of_other_boosts()
    {
        ProjectileAtkBoostByDistanceBuff wave = new("", BuffTargetType.Tower, [3, 50]);
        m_board.Tower.m_unit.AddBuff(wave);
        // The limit itself counts: 2.9 cells give nothing, 3 give the whole 0.5.
        Assert.Equal([0, 0, 0.5f], GrowthAt(1.9f, 2.9f, 3));
        // The wave object stays the same; the rule beside it on the tower moves its limit from 3
        // to 2 cells and its gain from 0.5 to 0.6.
        m_board.Tower.m_unit.AddBuff(new ProjectileAtkBoostByDistanceRuleBuff("", BuffTargetType.Tower, [3, 2, 50, 60]));
        Assert.Equal([0, 0.6f, 0.6f], GrowthAt(1.9f, 2.9f, 3));

        float[] GrowthAt(params float[] distances) => Array.ConvertAll(distances, wave.GetAtkBoostByDistanceModifier);
    }

    [Fact]
    public void A_gift_that_works_once_and_for_all_is_given_once()
    {
        m_board.LoadTexts();
        var gifts = BuffManager.CsvIdToBuff(20076, [1, 100])!;
        GameManager.Instance.GetPassiveBuffController()!.AddBuff(gifts);
        gifts.OnApply();
        // Offers are drawn at random, so fifty rounds are gathered to meet the gifts. The search
        // below relies on 20080 being among them.
        List<BuffBase> given = [.. Enumerable.Range(0, 50).SelectMany(static _ => BuffTrials.OwnOffers())];
        Assert.All(given, static buff => Assert.All(
            Number().Matches(buff.ToString()), number => Assert.Contains(float.Parse(number.Value), buff.GetDynamicParams()!)));
        given.Find(static buff => (int)buff.CsvID == 20080)!.OnSelect();
        // Fifty rounds again, since a single one could miss the gift by luck.
        Assert.DoesNotContain(20080, Enumerable.Range(0, 50).SelectMany(static _ => BuffTrials.OwnOffers()).Select(static buff => (int)buff.CsvID));
    }

    /// <summary>
    /// Only digits reach the parser, so the culture's decimal sign has no influence.
    /// </summary>
    private static IEnumerable<float> NumbersOf(string text) => Number().Matches(text).Select(static number => float.Parse(number.Value));

    // As a pick does, and for those of the battle as the hero's skills do.
    internal static void PutOn(BuffBase buff)
    {
        // The battle's controller needs OnApply called after AddBuff. The other buffs go by event,
        // and its listeners decide which units get them.
        if (buff.TargetType == BuffTargetType.Passive)
        {
            GameManager.Instance.GetPassiveBuffController()!.AddBuff(buff);
            buff.OnApply();
            return;
        }
        EventManager.sendEvent(EventName.Game_Buff_Activate_Effect, buff);
    }

    /// <summary>
    /// Finds runs of digits only: "1.5" gives 1 and 5, and a minus sign is dropped.
    /// </summary>
    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();
}
