/*
 * Builds a few towers on a field, plays some seconds of battle and checks what the towers bring
 * about. Part of it is heard through events: Begin starts the run and then listens, so that the
 * numbers of given cards land in m_cards and the ids of created monsters in m_called. The rest is
 * read from lost health, from the towers' own units and from the active children of the managers.
 * A test calls Begin before it builds anything, and moves the hero through Hero where his nearness
 * matters.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>Towers that bring, call or weaken instead of attacking.</summary>
public sealed class SpecialTowerTests
{
    private readonly List<int> m_cards = [];
    private readonly List<int> m_called = [];
    /// <summary>
    /// Not readonly, because some tests put a field with other waves in its place before they
    /// begin.
    /// </summary>
    private Field m_field = new(Field.Quiet);

    private static Vector2 Hero { set => RoleManager.Instance.RoleObject!.WorldPosition = value; }

    /// <summary>
    /// Three calls in 17 seconds fit one at once and two more after eight and sixteen. Monsters
    /// with the id 11 are left out of the count, since they do not come from the camp.
    /// </summary>
    [Theory]
    [InlineData(TowerType.GroundCapOneSummoner, 602)]
    [InlineData(TowerType.AirUnitSummoner, 601)]
    [InlineData(TowerType.GroundRangedSummoner, 603)]
    [InlineData(TowerType.AirMeleeSummoner, 604)]
    public void Camps_call_their_monster_every_eight_seconds_but_not_beside_a_boss(TowerType camp, int monster)
    {
        Begin();
        Field.Build(camp, 1, 0, 0);
        m_field.Run.Play(17);
        Assert.Equal([monster, monster, monster], m_called.Where(id => id != 11));
        // The first run has to be left before another field is made. A listener that outlived it
        // would note the boss twice, and the list below must hold 16 just once.
        m_field.Run.Leave();

        m_field = new Field(Field.Waves("1 9000 1 1 16 4 1 20 0"));
        Begin();
        Field.Build(camp, 1, 0, 0);
        m_field.Run.Play(17);
        Assert.Equal([16], m_called);
    }

    [Fact]
    public void In_the_first_wave_camps_call_weaker_monsters()
    {
        m_field = new Field(Field.Waves("1 5 1 1 11 1 1 100 0", "2 9000 1 1 11 1 1 100 0"));
        Begin();
        Field.Build(TowerType.AirUnitSummoner, 1, 0, 0);
        // Nine seconds are enough for two calls, and the first wave is over between them. So one
        // of the two monsters has the lower health of the first wave, 65 hundredths of the
        // other's.
        m_field.Run.Play(9);
        List<double> health = [];
        MonsterManager.Instance.ForEachAliveMonster(monster =>
        {
            if (monster.MonsterID == 601)
            {
                health.Add(monster.GetUnit().MaxHealthBig.ToDoubleClamped());
            }
        });
        Assert.Equal(2, health.Count);
        Assert.Equal(0.65, health.Min() / health.Max(), 0.01);
    }

    [Fact]
    public void A_reading_lamp_lures_twice_as_fast_while_the_hero_stands_beside_it()
    {
        Begin();
        Field.Build(TowerType.ExpSummoner, 1, 0, 0);
        Hero = new Vector2(6, -3);
        m_field.Run.Play(20.5);
        // Both counts run from the beginning: five while he is away, then ten more in the same
        // time beside the lamp.
        Assert.Equal(5, m_called.Count(id => id == 605));
        Hero = new Vector2(2, 0);
        m_field.Run.Play(20.5);
        Assert.Equal(15, m_called.Count(id => id == 605));
    }

    [Fact]
    public void Hens_pay_those_who_stay_and_only_two_of_them_are_awake()
    {
        Begin();
        Vector2[] places = [new(-5, 5), new(5, 5), new(0, -4)];
        foreach (var place in places)
        {
            Field.Build(TowerType.GoldSummoner, 1, place.X, place.Y);
        }
        // The sums are totals. Six seconds at the third hen pay nothing, because the first two are
        // the ones awake. At the first hen 4.9 seconds are too few, and stepping away for a tenth
        // starts the count again; only 4.9 and 0.2 without a break pass five seconds. The third
        // then needs ten seconds of rest and five of company, so 14.8 are too few and 15.2 enough.
        StandBeside(places[2], 6, paid: 0);
        StandBeside(places[0], 4.9, paid: 0);
        StandBeside(Vector2.Zero, 0.1, paid: 0);
        StandBeside(places[0], 4.9, paid: 0);
        StandBeside(places[0], 0.2, paid: 100);
        // The first naps now. The third rests ten seconds before it is awake.
        StandBeside(places[2], 14.8, paid: 100);
        StandBeside(places[2], 0.4, paid: 200);

        void StandBeside(Vector2 place, double seconds, int paid)
        {
            Hero = place;
            m_field.Run.Play(seconds);
            Assert.Equal(paid, GameData.Instance.RewardStageBaseScore);
        }
    }

    [Fact]
    public void A_capsule_machine_deals_each_kind_once_in_a_round()
    {
        Begin();
        var machine = Field.Build(TowerType.Taku, 1, 0, 0);
        m_field.Run.Play(59);
        Assert.Empty(m_cards);
        // The first event names another index and is not meant for this machine; the second names
        // its own. Five cards in the 241 seconds that follow fit one at once and four turns of
        // sixty.
        EventManager.sendEvent(EventName.Tower_CurrentCDModifier, machine.m_towerIndex + 1, 30f);
        EventManager.sendEvent(EventName.Tower_CurrentCDModifier, machine.m_towerIndex, 30f);
        m_field.Run.Play(4 * 60 + 1);
        // A card's tens tell its kind and its last digit how good it is: 32 would be kind 30 of
        // the second grade. Kinds are sorted because they may come in any order; the grades below
        // are not, because there the place in the row is what counts.
        Assert.Equal([10, 20, 30, 40, 50], m_cards.Select(static card => card - card % 10).Order());
        // Every third capsule is a better one.
        Assert.Equal([1, 1, 2, 1, 1], m_cards.Select(static card => card % 10));
    }

    [Fact]
    public void A_mine_gives_a_pickaxe_every_two_minutes_and_for_each_level_above_the_first()
    {
        Begin();
        var mine = Field.Build(TowerType.Mine, 1, 0, 0);
        m_field.Run.Play(119);
        Assert.Empty(m_cards);
        m_field.Run.Play(2);
        // Building the same kind on the same place raises the mine to its second level, which
        // gives a pickaxe at once, without time being played.
        Field.Build(TowerType.Mine, 1, 0, 0);
        Assert.Equal([(int)ActiveItemID.Pickaxe, (int)ActiveItemID.Pickaxe], m_cards);
        // Going down a level neither gives a pickaxe nor takes one back.
        TowerManager.Instance.DemoteRandomTowers(1);
        Assert.Equal((1, 2), (mine.m_towerLevel, m_cards.Count));
    }

    [Fact]
    public void An_onion_makes_those_around_it_weaker_until_it_is_cleared_away()
    {
        Begin();
        // One cannon stands there before the onion and one comes after it, since both ways have to
        // weaken a tower. The attack is noted before the onion is built and serves as the measure
        // for the others.
        var before = Field.Build(TowerType.Cannon, 1, -3, 0);
        var full = before.m_unit.Attack;
        Field.Build(TowerType.AttackReducer, 1, 0, 0);
        var after = Field.Build(TowerType.Cannon, 1, 1, 0);
        var far = Field.Build(TowerType.Cannon, 1, 4, 4);
        TowerBase[] towers = [before, after, far];
        Assert.Equal([0.6, 0.6, 1], towers.Select(tower => Math.Round(tower.m_unit.Attack.ToDoubleClamped() / full.ToDoubleClamped(), 1)));
        Hero = Vector2.Zero;
        var hero = RoleManager.Instance.m_unit!.GetBuffController();
        m_field.Run.Play(0.2);
        Assert.Equal(0.6, hero.GetAttackModifierFactor(), 0.001);
        EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, new Vector2(0.5f, 0.5f));
        // His skill makes towers near him stronger.
        Hero = new Vector2(0, -8);
        m_field.Run.Play(1);
        Assert.Equal([full, full, full], towers.Select(tower => tower.m_unit.Attack));
        Assert.Equal(1, hero.GetAttackModifierFactor());
    }

    [Fact]
    public void An_imp_sent_against_somebody_punches_him_twice()
    {
        Begin();
        var imp = Field.Build(TowerType.Goblin, 1, 0, 0);
        // No time is played afterwards, so both punches have to fall within this one call.
        imp.Attack(Field.Put(11, 6, 6));
        Assert.Equal(2, imp.m_unit.AttacksMade);
    }

    [Fact]
    public void Spools_hold_one_thread_each_and_tie_a_new_one_when_a_partner_goes()
    {
        Begin();
        Field.Build(TowerType.ElectricGrid, 1, -6, 0);
        // Too near to the first, so it waits for the fourth. The fifth stands in no line with others.
        var second = Field.Build(TowerType.ElectricGrid, 1, -4, 0);
        var third = Field.Build(TowerType.ElectricGrid, 1, -2, 0);
        Field.Build(TowerType.ElectricGrid, 1, 2, 0);
        Field.Build(TowerType.ElectricGrid, 1, 5, 3);
        var monster = Field.Put(11, 1, 1);
        m_field.Run.Play(1);
        // The first is tied to the third and the second to the fourth, which makes two threads for
        // five spools.
        Assert.Equal(2, CountShots<BulletElectricGrid>());
        Assert.Equal(4, TowerElectricGrid.GetConnectPreview(new Vector2(6, 8)).Down);

        // With the third its thread goes, and the first finds no partner, as the second is too
        // near and taken. Once the second is cleared away too, the first and the fourth are free
        // and tie a new thread, so the count stays at one.
        EventManager.sendEvent(EventName.Tower_Clear, third.Object.WorldPosition);
        Assert.Equal(1, CountShots<BulletElectricGrid>());
        EventManager.sendEvent(EventName.Tower_Clear, second.Object.WorldPosition);
        Assert.Equal(1, CountShots<BulletElectricGrid>());
        // Noted only after the new thread is tied, so that further damage must come from that one.
        var before = monster.GetUnit().TotalDamageTaken;
        m_field.Run.Play(1);
        Assert.True(monster.GetUnit().TotalDamageTaken > before);

        // Towers of another game would tie themselves to them, and keep all of this one in memory.
        FreshStart.Prepare();
        Assert.False(TowerElectricGrid.GetConnectPreview(new Vector2(6, 8)).Any);
    }

    [Fact]
    public void A_spool_that_reaches_farther_is_tied_to_a_new_one_where_the_preview_says_so()
    {
        Begin();
        var older = Field.Build(TowerType.ElectricGrid, 1, -6, 0);
        // Only the older spool gets the longer reach. The new one will stand at 5, eleven cells
        // from -6, and is tied although its own reach was not changed.
        older.m_unit.AddBuff(new ConnectionAmplifyBuff("", BuffTargetType.Tower, [2, 0]));
        Assert.Equal(11, TowerElectricGrid.GetConnectPreview(older.Object.WorldPosition + new Vector2(11, 0)).Left);
        Field.Build(TowerType.ElectricGrid, 1, 5, 0);
        Assert.Equal(1, CountShots<BulletElectricGrid>());
    }

    [Fact]
    public void Spools_may_also_be_tied_to_the_nearest_one_on_each_side()
    {
        Begin();
        foreach (var (x, y) in new[] { (-6, 0), (-2, 0), (2, 0), (-2, 4), (6, 6) })
        {
            Field.Build(TowerType.ElectricGrid, 1, x, y);
        }
        // With one thread each, the first two are tied and the third finds its neighbour taken.
        // Several threads let the middle one hold three: to the left, to the right and to the one
        // at (-2, 4).
        Assert.Equal(1, CountShots<BulletElectricGrid>());
        TowerElectricGrid.SetConnectMode(TowerElectricGrid.ElectricConnectMode.Multi);
        // The two at the ends of the row have the middle one between them.
        Assert.Equal(3, CountShots<BulletElectricGrid>());
        var middle = TowerManager.Instance.GetTowerByIndex(2)!.Object.WorldPosition;
        // The preview gives the distance to the partner on each side, and zero where there is
        // none. Three spools stand four cells away from the middle one.
        Assert.Equal(new TowerElectricGrid.ConnectPreview(4, 0, 4, 4), TowerElectricGrid.GetConnectPreview(middle));
        // Without the middle one nothing stands between the two ends, so they are tied to each
        // other. The spool at (-2, 4) has lost its only partner.
        EventManager.sendEvent(EventName.Tower_Clear, middle);
        Assert.Equal(1, CountShots<BulletElectricGrid>());
        TowerElectricGrid.SetConnectMode(TowerElectricGrid.ElectricConnectMode.Single);
        Assert.Equal(1, CountShots<BulletElectricGrid>());
    }

    [Fact]
    public void A_marble_jar_saves_up_and_then_spends_one_marble_with_each_attack()
    {
        Begin();
        var jar = Field.Build(TowerType.Snooker, 1, 0, 0);
        m_field.Run.Play(25);
        // However many marbles are saved up, a single shot is to be seen while there is nobody to
        // attack.
        Assert.Equal(1, CountShots<BulletSnooker>());
        Field.Put(11, 1, 3);
        m_field.Run.Play(13);
        // Four were there, one has come meanwhile; it attacks every three seconds.
        Assert.Equal(5, Math.Round(jar.m_unit.TotalDamageDealt.ToDoubleClamped() / jar.m_unit.Attack.ToDoubleClamped()));
        // Only the first one has flashed, and all are to be seen in their colours.
        Assert.All(BulletManager.Instance.Object.GetAllBelow<SpriteRenderer>(), static picture => Assert.InRange(picture.Flash, 0, 1));
    }

    [Fact]
    public void A_marble_jar_hurries_from_the_moment_it_is_told_so()
    {
        Begin();
        var jar = Field.Build(TowerType.Snooker, 1, 0, 0);
        // The buff is there before the event, and the event makes the jar take it up at once. In
        // 13 seconds with an attack every three there is time for five, at 0, 3, 6, 9 and 12, so a
        // fuller jar would still show five.
        jar.m_unit.AddBuff(new ProduceItemCooldownModifierBuff("", BuffTargetType.Tower, [6]));
        EventManager.sendEvent(EventName.TowerSnooker_UpLevelComlete);
        m_field.Run.Play(9);
        Field.Put(11, 1, 3);
        m_field.Run.Play(13);
        // One every eight seconds would have been three.
        Assert.Equal(5, Math.Round(jar.m_unit.TotalDamageDealt.ToDoubleClamped() / jar.m_unit.Attack.ToDoubleClamped()));
    }

    [Theory]
    [InlineData(TowerType.Elemental)]
    [InlineData(TowerType.RocketLauncher)]
    [InlineData(TowerType.Gemini)]
    public void Some_towers_change_their_looks_but_wear_only_one_at_a_time(TowerType type)
    {
        Begin();
        var tower = Field.Build(type, 1, 0, 0);
        Field.Put(11, 2, 4);
        HashSet<string> worn = [];
        // The levels go round from one to five, and from five back to one, four times over.
        // Assert.Single fails on two looks at once as well as on none, and the names gathered must
        // come to two different ones.
        for (var i = 0; i < 20; i++)
        {
            // A new level, an attack, a new neighbour.
            tower.TowerUpLevel(TowerManager.Instance.GetTowerLevelConfig(type, i % 5 + 1)!);
            m_field.Run.Play(3.5);
            EventManager.sendEvent(EventName.Game_TowerGemini_AdjacentCountChanged, tower.m_towerIndex, i);
            worn.Add(Assert.Single(tower.Object.GetAllBelow<TowerLooks>(), static looks => looks.Object.IsActive).Name);
        }
        Assert.Equal(2, worn.Count);
        Assert.DoesNotContain(m_field.Problems, static problem => !problem.Contains("Guid"));
    }

    [Theory]
    [InlineData(TowerType.Taku, 60)]
    [InlineData(TowerType.Mine, 120)]
    public void What_they_make_flies_to_the_hand(TowerType type, double seconds)
    {
        Begin();
        var tower = Field.Build(type, 1, 0, 0);
        var gift = tower.Object.GetBelow<FlyingGift>()!.Object;
        // The gift is still hidden a second before it is due. At 0.7 seconds after that moment it
        // must be well below the tower but not yet past the lower edge of the screen, and after a
        // full second it is gone.
        m_field.Run.Play(seconds - 1);
        Assert.False(gift.IsActive);
        m_field.Run.Play(1.7);
        Assert.True(gift.IsActive);
        Assert.InRange(gift.WorldPosition.Y, PositionTools.ScreenPointToWorldPoint(Vector2.Zero).Y, tower.Object.WorldPosition.Y - 2);
        m_field.Run.Play(0.3);
        Assert.False(gift.IsActive);
    }

    [Fact]
    public void A_stove_bakes_once_the_hero_has_come_near_and_loses_nothing_when_it_is_cleared_away()
    {
        Begin();
        var away = new Vector2(6, -8);
        var stove = Field.Build(TowerType.Stove, 1, 0, 5);
        Hero = away;
        m_field.Run.Play(21);
        Assert.Equal(0, CountOrbs());
        // Baking takes twenty seconds from the visit: 19.9 are over at the next check and 20.1 at
        // the one after it.
        Visit();
        m_field.Run.Play(19.8);
        Assert.Equal(0, CountOrbs());
        m_field.Run.Play(0.2);
        Assert.InRange(CountOrbs(), 5, 10);
        // Nobody fetches them, and it bakes no more by itself.
        m_field.Run.Play(60);
        Assert.Equal(0, CountOrbs());
        Visit();
        // The stove has hardly begun to bake, and yet clearing it away gives the same five to ten
        // orbs.
        EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, stove.Object.WorldPosition);
        m_field.Run.Play(1);
        Assert.InRange(CountOrbs(), 5, 10);

        void Visit()
        {
            // A tenth of a second at 1.9 cells is enough to start it. He leaves again at once, or
            // he would pick up the orbs that are to be counted.
            Hero = stove.Object.WorldPosition + new Vector2(1.9f, 0);
            m_field.Run.Play(0.1);
            Hero = away;
        }

        static int CountOrbs() => PickupItemManager.Instance.Object.Children.Count(static item => item.IsActive && item.Get<ExperienceOrbPickupItem>() != null);
    }

    /// <summary>The clouds lie at two of its four corners, whoever stands there.</summary>
    [Fact]
    public void A_cheese_drops_two_clouds_that_hit_twice_whoever_stays_in_them()
    {
        Begin();
        var cheese = Field.Build(TowerType.Radiant, 1, 0, 5).Object.WorldPosition;
        MonsterBase[] corners = [Put(-2, 1.2f), Put(2, 1), Put(-1.8f, -2.2f), Put(1.8f, -2.1f)];
        m_field.Run.Play(3);
        // Which two corners get a cloud is left to chance, so the counts are sorted before they
        // are compared. Two monsters are hit twice and the other two not at all.
        Assert.Equal([0, 0, 2, 2], corners.Select(static monster => CountHits(monster, CsvConfigManager.GetConfig((int)TowerType.Radiant, 1)!.Attack)).Order());

        MonsterBase Put(float x, float y) => Field.Put(11, cheese.X + x, cheese.Y + y);
    }

    /// <summary>A turn takes six seconds; the second and third string divide it.</summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(3, 6)]
    public void A_carousel_hits_once_with_each_string_in_each_turn_as_far_as_it_reaches(int strings, int hits)
    {
        Begin();
        var carousel = Field.Build(TowerType.RotatingBeam, 1, 0, 3);
        var place = carousel.Object.WorldPosition;
        var (near, far) = (Field.Put(11, place.X + 3, place.Y), Field.Put(11, place.X - 5, place.Y));
        m_field.Run.Play(0.1);
        // Set while the carousel is already turning, so it has to take up new strings on its way.
        // Twelve seconds are two turns: one string makes two hits, three make six, and the monster
        // five cells away gets none.
        carousel.m_unit.GetBaseStats().ProjectileCount = strings;
        m_field.Run.Play(12);
        var hit = carousel.m_unit.Attack.ToDoubleClamped();
        Assert.Equal((hits, 0), (CountHits(near, hit), CountHits(far, hit)));
        EventManager.sendEvent(EventName.Tower_Clear, place);
        Assert.Equal(0, CountShots<BulletRotatingPillar>());
    }

    [Fact]
    public void A_dragon_breathes_to_the_side_on_which_they_are_when_the_fire_comes()
    {
        Begin();
        var dragon = Field.Build(TowerType.Flamethrowing, 1, 0, 3);
        var place = dragon.Object.WorldPosition;
        var runner = Field.Put(11, place.X - 3, place.Y);
        // Two frames are enough for the attack to begin but not for the fire to come. The monster
        // changes sides in between, and is hit only if the side is chosen late.
        m_field.Run.Step();
        m_field.Run.Step();
        runner.Object.WorldPosition = place + new Vector2(3, 0);
        m_field.Run.Play(1);
        Assert.Equal(1, CountHits(runner, dragon.m_unit.Attack.ToDoubleClamped()));
        // It still looks there when it has grown.
        Field.Build(TowerType.Flamethrowing, 1, 0, 3);
        Assert.Equal(-1, dragon.Object.GetBelow<TowerLooks>()!.Body.Scale.X);
    }

    /// <summary>
    /// Gives whole attacks, not points of damage. It rounds, so it holds only where hits are of
    /// equal strength and the attack is not zero.
    /// </summary>
    private static int CountHits(MonsterBase monster, double attack) =>
        (int)Math.Round((monster.GetUnit().MaxHealthBig - monster.GetUnit().CurHealthBig).ToDoubleClamped() / attack);

    /// <summary>
    /// Shots that are over stay among the children as inactive copies, so they must not be counted.
    /// </summary>
    private static int CountShots<T>() where T : BulletBase =>
        BulletManager.Instance.Object.Children.Count(static shot => shot.IsActive && shot.Get<T>() != null);

    /// <summary>
    /// Listening starts after the run has begun, so nothing sent during the start is noted. The
    /// list of called monsters is emptied because a test may begin twice; the list of cards is not.
    /// </summary>
    private void Begin()
    {
        m_called.Clear();
        m_field.Run.Begin(Field.Stage, seed: 1);
        EventManager.addEvent<int>(EventName.Buff_AddTower, m_cards.Add);
        EventManager.addEvent<int>(EventName.Buff_AddCard, m_cards.Add);
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_create, (_, _, _, id) => m_called.Add(id));
    }
}
