/*
 * Checks how monsters fight, suffer, move and end in a running battle. Each test begins a quiet
 * stage with a fixed seed, puts monsters at exact places and plays a span of time or deals hits
 * directly. What is lost is read from the unit's health, other effects from events, positions or
 * the outcome of the run. The last test leaves the battle aside and checks the numbers in the
 * stage and wave tables.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class MonsterTests
{
    private const int Sproutling = 11;
    private const int HardNut = 602;
    private const int SpoonFlinger = 603;

    private readonly Field _field = new(Field.Quiet);

    public MonsterTests() => _field.Run.Begin(Field.Stage, seed: 1);

    private static Vector2 HeroPlace => RoleManager.Instance.RoleObject!.WorldPosition;

    /// <summary>
    /// The direction is to the right, which matters for the push test; the other tests use just the
    /// amount.
    /// </summary>
    private static DamageStruct Hit(int amount) => new(amount, false, UnitType.Tower, AbnormalState.None, Vector2.UnitX);

    /// <summary>
    /// Health is a big number, so the loss is turned into a double and rounded to whole points
    /// before it is compared.
    /// </summary>
    private static double LostBy(MonsterBase monster, Action hits)
    {
        var before = monster.GetUnit().CurHealthBig;
        hits();
        return Math.Round((before - monster.GetUnit().CurHealthBig).ToDoubleClamped());
    }

    [Fact]
    public void It_strikes_the_hero_at_once_and_then_in_its_own_time_while_he_is_near()
    {
        // Nobody meets him in the first seconds of the program.
        _field.Run.Play(2);
        var struck = 0;
        EventManager.addEvent<Vector2>(EventName.Game_Role_Damaged, _ => struck++);
        Field.Put(Sproutling, HeroPlace.X + 0.7f, HeroPlace.Y);
        _field.Run.Play(0.2);
        Assert.Equal(1, struck);
        _field.Run.Play(3.2);
        // Two more strikes in 3.2 seconds, so the pause between strikes lies between about 1.1 and
        // 1.7 seconds.
        Assert.Equal(3, struck);
        // The hero is now 3.7 units away, out of its reach for the next three seconds.
        RoleManager.Instance.RoleObject!.WorldPosition += new Vector2(-3, 0);
        _field.Run.Play(3);
        Assert.Equal(3, struck);
    }

    /// <summary>It swings for a third of a second, once in one and a half.</summary>
    [Fact]
    public void What_it_throws_leaves_when_its_arm_has_swung_and_a_hit_before_stops_it()
    {
        _field.Run.Play(2);
        var flinger = Field.Put(SpoonFlinger, HeroPlace.X + 2, HeroPlace.Y);
        List<int> thrown = [];
        foreach (var seconds in new[] { 0.2, 0.3, 1.1 })
        {
            _field.Run.Play(seconds);
            thrown.Add(BulletManager.Instance.FiredCount);
        }
        // Now 1.6 seconds have passed and the second swing, begun at 1.5, is under way. The hit
        // stops it, so nothing has flown by 2.6; the third swing starts at 3.0 and its throw is
        // counted at 3.6.
        flinger.TakeDamage(null, Hit(1));
        foreach (var seconds in new[] { 1.0, 1.0 })
        {
            _field.Run.Play(seconds);
            thrown.Add(BulletManager.Instance.FiredCount);
        }
        Assert.Equal([0, 1, 1, 1, 2], thrown);
    }

    [Theory]
    [InlineData(EnemyType.Normal, 100, 200)]
    [InlineData(EnemyType.Elite, 150, 200)]
    [InlineData(EnemyType.Boss, 150, 300)]
    public void Strength_against_leaders_counts_for_elites_only_in_single_hits(EnemyType rank, double single, double two)
    {
        var monster = new BuffBoard().Near(BuffBoard.HeroUnit, rank: rank);
        var hero = BuffBoard.HeroUnit;
        // Adds 50 percent against leaders. A boss loses 150 to a single hit and 300 to a pair, an
        // elite 150 but then 200, since the list of hits leaves its bonus out.
        hero.AddBuff(new ExtraBossDamageBuff("", BuffTargetType.Role, [50]));
        Assert.Equal(single, LostBy(monster, () => monster.TakeDamage(hero, Hit(100))));
        Assert.Equal(two, LostBy(monster, () => monster.TakeDamage(hero, [Hit(100), Hit(100)])));
    }

    [Fact]
    public void Without_an_ending_of_its_own_it_dissolves_for_a_second()
    {
        // The battle is won when the only one on the board falls.
        _field.Run.Play(2);
        var monster = Field.Put(Sproutling, 2, 6);
        // Takes away the monster's own death effect, which leaves the dissolving as its ending.
        AuthoredFields.Find(typeof(MonsterBase), "effect")!.Info.SetValue(monster, null);
        var body = monster.Object.Find("body")!.Get<SpriteRenderer>()!;
        monster.TakeDamage(null, Hit(int.MaxValue));
        _field.Run.Play(0.5);
        // Half a second shows half the value, so the whole lasts one second; the remaining 0.6
        // seconds lead safely past its end.
        Assert.Equal(("Dissolve", 0.5), (body.Material?.Name, Math.Round(body.MaterialValue, 1)));
        _field.Run.Play(0.6);
        Assert.False(monster.Object.IsActive);
        Assert.Null(body.Material);
    }

    [Fact]
    public void Those_who_stand_on_one_spot_can_be_counted_even_after_hits()
    {
        var crowd = Enumerable.Range(0, 8).Select(static _ => Field.Put(Sproutling, 4, 4)).ToList();
        var seen = crowd.ConvertAll(static monster => monster.Object.Find("body")!.WorldPosition);
        // A count of 1 is the body itself, so no other body may be nearer than 0.15.
        Assert.All(seen, place => Assert.Equal(1, seen.Count(other => Vector2.Distance(place, other) < 0.15f)));
        crowd.ForEach(static monster => monster.TakeDamage(null, Hit(1)));
        _field.Run.Play(0.3);
        // The places must be exactly the same: a body that shakes under a hit has to return to its
        // own offset, not to the common middle.
        Assert.Equal(seen, crowd.ConvertAll(static monster => monster.Object.Find("body")!.WorldPosition));
    }

    [Fact]
    public void A_hard_shell_lets_one_through_of_each_single_hit()
    {
        var nut = Field.Put(HardNut, 4, 4);
        Assert.Equal(1, LostBy(nut, () => nut.TakeDamage(null, Hit(100))));
        // Hits given as a list go past the shell and count in full, while a single hit of 100
        // takes 1.
        Assert.Equal(200, LostBy(nut, () => nut.TakeDamage(null, [Hit(100), Hit(100)])));
    }

    [Fact]
    public void A_push_moves_it_as_far_as_there_is_room()
    {
        var free = Field.Put(Sproutling, 0.5f, 4.5f);
        var beforeTower = Field.Put(Sproutling, 0.5f, 7.5f);
        // The tower fills the cell from x = 1 to 2, half a unit to the right of the second
        // monster.
        Field.Build(TowerType.Arrow, 1, 1, 7);
        var push = Hit(1) with { ShouldKnockback = true, KnockbackDistance = 1 };
        free.TakeDamage(null, push);
        beforeTower.TakeDamage(null, push);
        _field.Run.Play(0.4);
        Assert.Equal(1.5f, free.Object.WorldPosition.X, 0.01f);
        // A full push would end at 1.5 inside the tower. It has to move at least 0.2 but stop
        // before the edge at 1.
        Assert.InRange(beforeTower.Object.WorldPosition.X, 0.7f, 1);
    }

    [Fact]
    public void A_tower_built_on_top_of_it_lets_it_out()
    {
        var monster = Field.Put(Sproutling, 0.5f, 4.5f);
        Field.Build(TowerType.Arrow, 1, 0, 4);
        Assert.True(TileMapHelper.Instance.GetTileGridStruct(monster.Object.WorldPosition).IsMove());
        // The middle of a neighbouring cell is 1 away straight and about 1.41 diagonally, so it
        // was moved no further than needed.
        Assert.InRange(Vector2.Distance(monster.Object.WorldPosition, new Vector2(0.5f, 4.5f)), 0.9f, 1.5f);
    }

    [Fact]
    public void Towers_all_around_it_do_not_keep_it_from_the_Dewstone()
    {
        var monster = Field.Put(Sproutling, 0.5f, 4.5f);
        monster.GetUnit().GetBaseStats().MoveSpeed = 1;
        // The eight cells around the monster's own cell (0, 4), corners included.
        foreach (var (x, y) in new[] { (-1, 3), (0, 3), (1, 3), (-1, 4), (1, 4), (-1, 5), (0, 5), (1, 5) })
        {
            Field.Build(TowerType.Obstacles, 1, x, y);
        }
        Assert.False(TileMapHelper.Instance.CanReachEndPoint(monster.Object.WorldPosition));
        _field.Run.Play(1);
        Assert.True(TileMapHelper.Instance.CanReachEndPoint(monster.Object.WorldPosition));
    }

    [Fact]
    public void At_the_Dewstone_it_arrives_also_when_the_ways_change_before_its_last_step_and_only_a_revival_clears_it()
    {
        var dewstone = TileMapHelper.Instance.GetEndPointWorldCenter();
        var monster = Field.Put(Sproutling, dewstone.X, dewstone.Y + 2);
        monster.GetUnit().GetBaseStats().MoveSpeed = 1;
        // Walks step by step until it is within about 0.22 of the goal but has not arrived; 300
        // steps keep the loop from running on.
        for (var i = 0; i < 300 && Vector2.DistanceSquared(monster.Object.WorldPosition, dewstone) >= 0.05f; i++)
        {
            _field.Run.Step();
        }
        Assert.Null(_field.Run.Outcome);
        // Announces changed ways just before the last step, when a new path could make the monster
        // miss its arrival.
        EventManager.sendEvent(EventName.Game_Enemy_Update_Path, 0, Vector2.Zero, 0);
        _field.Run.Play(0.5);
        Assert.Equal(GameOverState.MonsterReachedGoal, _field.Run.Outcome);

        var told = new List<EventName>();
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_Die, (_, _, _, _) => told.Add(EventName.Game_Enemy_Die));
        EventManager.addEvent<Vector2, EnemySpawnSource, int>(EventName.Game_Enemy_Die_Point, (_, _, _) => told.Add(EventName.Game_Enemy_Die_Point));
        // Having arrived, it takes no damage from ordinary hits; the revival below still destroys
        // it.
        Assert.Equal(0, LostBy(monster, () => monster.TakeDamage(null, Hit(100))));
        Assert.Equal(1, MonsterManager.Instance.DestroyMonstersInGameRevivalRange(BattleStatistics.Instance.GetGameRevivalUnit()));
        // The order counts as well: the death is told before its place.
        Assert.Equal([EventName.Game_Enemy_Die, EventName.Game_Enemy_Die_Point], told);
        Assert.False(monster.Object.IsActive);
        Assert.Equal(1, BattleStatistics.Instance.GetBattleData()[BattleStatistics.GameRevivalUnitId].TotleKillNumber);
    }

    /// <summary>Each hit takes one from it, so the health of its stage, which moves with all that players win, must not make it soft or endless.</summary>
    [Fact]
    public void A_hard_nut_takes_two_to_six_hits_in_every_stage()
    {
        _ = new Field();
        // Each hit takes one point, so the number of hits is the health rounded up. Rounding to
        // two decimals first keeps a product such as 3.0000001 from becoming 4.
        var hits =
            from stage in CsvConfigManager.GetConfig<CsvGameStage>()
            from wave in CsvConfigManager.GetConfig<CsvLevelWave>()
            where wave.Stage == stage.StageTemplate && wave.MonsterID == HardNut
            select (stage.ID, wave.Progress, Hits: Math.Ceiling(Math.Round(stage.DiffHp * wave.MonsterHealth, 2)));
        // An empty list would pass the next check without testing anything.
        Assert.NotEmpty(hits);
        Assert.DoesNotContain(hits, static nut => nut.Hits is < 2 or > 6);
    }
}
