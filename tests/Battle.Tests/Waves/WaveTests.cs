/*
 * Plays small battles made of hand-written waves and checks when waves begin, what they bring, how
 * a battle ends and what beaten monsters give. A Field holds the tables, its Run begins the battle
 * and moves the clock with Play by seconds or with Step by one tick, and the outcome is read from
 * the run and from shared singletons such as GameData and GameStateManager. Each test therefore
 * begins a battle of its own before it touches them. Listeners join EventManager after Begin, so
 * they hear only what comes later.
 */
using System.Numerics;
using Game;
using MessageStruct;

namespace Battle.Tests;

public sealed class WaveTests
{
    /// <summary>
    /// Each string is one row of a wave, and rows with the same first number make up one wave. "1
    /// 60 10 3 11 1 2 20 0" reads: wave 1 has 60 seconds and for 10 of them brings, every 3
    /// seconds, 2 monsters of kind 11 and rank 1. Rank 2 is an elite and 4 a boss. A third number
    /// of -1 makes the wave endless. The seed is fixed so that runs repeat.
    /// </summary>
    private static Field Begin(params ReadOnlySpan<string> waves)
    {
        Field field = new(Field.Waves(waves));
        field.Run.Begin(Field.Stage, seed: 1);
        return field;
    }

    /// <summary>
    /// The ranks are flags, so several may be asked for at once. The result is a list of its own,
    /// which lets callers kill its monsters while they go through it.
    /// </summary>
    private static List<MonsterBase> Alive(EnemyType ranks)
    {
        List<MonsterBase> found = [];
        MonsterManager.Instance.ForEachAliveMonster(found.Add);
        return found.FindAll(monster => (monster.EnemyType & ranks) != 0);
    }

    [Fact]
    public void A_monster_that_nobody_stops_walks_to_the_Dewstone_and_ends_the_battle()
    {
        var field = Begin("1 60 5 1 11 1 1 20 1");
        field.Run.Play(120);
        Assert.Equal(GameOverState.MonsterReachedGoal, field.Run.Outcome);
        // The clock stands still once the battle is decided, so this is the second of the defeat
        // although 120 were to be played.
        Assert.InRange(field.Run.Seconds, 20, 25);
        field.Run.Leave();
        Assert.Empty(field.Problems);
    }

    [Fact]
    public void A_wave_lasts_until_its_second_or_until_its_leaders_are_beaten_and_the_last_monster_wins()
    {
        // Wave 1 ends by its time after 5 seconds. Wave 2 could last 40, but its elite is beaten
        // early, so wave 3 comes long before second 45. Wave 3 has two rows, a boss and a normal
        // monster.
        var field = Begin("1 5 1 1 11 1 1 20 0", "2 40 1 1 11 2 1 20 0", "3 90 1 1 11 4 1 20 0", "3 60 1 1 11 1 1 20 0");
        List<double> starts = [];
        EventManager.addEvent<int, int>(EventName.Game_Level_Wave_Start, (_, _) => starts.Add(field.Run.Seconds));
        // The elite comes one second after its wave began at 5, so it is there by 7.2.
        field.Run.Play(7.2);
        BuffBoard.Kill(Assert.Single(Alive(EnemyType.Elite)), null);
        field.Run.Play(5);
        Assert.Equal([5, 11], starts.Select(static second => Math.Floor(second)));

        BuffBoard.Kill(Assert.Single(Alive(EnemyType.Boss)), null);
        field.Run.Play(10);
        // Wave 3 began in second 11 and now it is about second 22, so nearly 80 of its 90 seconds
        // are left. The boss is dead, yet the battle goes on because normal monsters still live.
        Assert.True(GameStateManager.Instance.TryGetCurrentBossOrEliteWaveRemainingTime(3, out var left) && left > 60, $"{left} s left");
        Assert.Null(field.Run.Outcome);
        Alive(EnemyType.Normal).ForEach(static monster => BuffBoard.Kill(monster, null));
        field.Run.Play(1);
        Assert.Equal(GameOverState.NormalEnd, field.Run.Outcome);
        // Only now the server is told.
        Assert.Equal([2, 3], GameStateManager.Instance.GetClearedLeaderWaves());
    }

    /// <summary>What camps call is ready too, and counts though a wave brings it as well.</summary>
    [Theory]
    [InlineData(601, 6)]
    [InlineData(999, 5)]
    public void Loading_tells_of_every_monster_and_ends_full_though_one_is_missing(int kind, int all)
    {
        Begin($"1 60 1 1 {kind} 1 1 20 0");
        List<(float Ready, float Total)> told = [];
        MonsterManager.Instance.Reload((ready, total) => told.Add((ready, total)));
        // Progress must go up by one at a time and reach the total: for 6 these are 1 of 6, 2 of 6
        // and so on to 6 of 6. A monster that cannot be loaded still has to be counted, or loading
        // would hang below full.
        Assert.Equal(Enumerable.Range(1, all).Select(ready => ((float)ready, (float)all)), told);
    }

    [Fact]
    public void Monsters_come_in_groups_at_places_of_their_own()
    {
        var field = Begin("1 60 10 3 11 1 2 20 0");
        List<int> counts = [];
        for (var second = 0; second < 15; second++)
        {
            field.Run.Play(1);
            counts.Add(Alive(EnemyType.Normal).Count);
        }
        // At the third, sixth and ninth second.
        Assert.Equal([0, 0, 0, 2, 2, 2, 4, 4, 4, 6, 6, 6, 6, 6, 6], [0, .. counts[..14]]);
        var places = Alive(EnemyType.Normal).ConvertAll(static monster => monster.Object.WorldPosition);
        Assert.Equal(places.Count, places.Distinct().Count());
    }

    /// <summary>The wave doubles the speed of the row, and everybody runs a fifth faster than that.</summary>
    [Theory]
    [InlineData(11, false)]
    [InlineData(14, true)]
    public void Those_on_foot_walk_round_towers_and_those_that_fly_cross_them_at_the_same_pace(int kind, bool crosses)
    {
        var field = Begin($"1 60 1 1 {kind} 1 1 20 2");
        // The first monster comes after one second, so a little more is played before it is looked
        // for.
        field.Run.Play(1.1);
        var monster = Assert.Single(Alive(EnemyType.Normal)).Object;
        var start = monster.WorldPosition;
        // The tower stands in the monster's way, so that it has to go round it or over it.
        Field.Build(TowerType.Mine, 1, start.X - 2, start.Y - 6);
        var (way, hasCrossed) = (0f, false);
        for (var i = 0; i < 240; i++)
        {
            var before = monster.WorldPosition;
            field.Run.Step();
            // Adds up the path step by step, since a detour is longer than the straight line from
            // start to end.
            way += Vector2.Distance(before, monster.WorldPosition);
            hasCrossed |= TileMapHelper.Instance.GetTileGridStruct(monster.WorldPosition).TowerIndex > 0;
        }
        // The 240 steps make 4 seconds. A base speed of 1 would give 1 * 2 * 1.2 * 4 = 9.6 cells
        // of way, whether the monster goes round or across.
        Assert.Equal(CsvConfigManager.GetConfig<CsvMonster>(kind)!.MovementSpeed * 2 * 1.2 * 4, way, 0.2);
        Assert.Equal(crosses, hasCrossed);
    }

    [Theory]
    [InlineData("1 10 -1 1 11 1 1 20 0", GameOverState.EndlessTimeLimit, 10)]
    [InlineData("1 0 -1 1 11 1 100 20 0", GameOverState.MonsterCountLimit, 3)]
    public void A_wave_without_end_ends_by_its_time_or_by_too_many_monsters(string wave, GameOverState outcome, double seconds)
    {
        // The first case has a limit of 10 seconds and brings one monster a second. The second has
        // 0, which means no limit of time, and brings 100 a second, so the number of living
        // monsters ends it with the third group.
        var field = Begin(wave);
        field.Run.Play(20);
        Assert.Equal(outcome, field.Run.Outcome);
        Assert.Equal(seconds, field.Run.Seconds, 0.1);
    }

    [Fact]
    public void Any_number_may_live_without_a_limit()
    {
        var field = Begin("1 0 -1 1 11 1 100 20 0");
        // Zero turns the limit off. Five seconds at 100 monsters each give about 500, more than
        // ended the battle in the case above, and the range leaves room for one group more or
        // less.
        GameData.Instance.SetEndlessMaxAliveEnemyCount(0);
        field.Run.Play(5);
        Assert.Null(field.Run.Outcome);
        Assert.InRange(GameData.Instance.CurEnemyCount, 400, 600);
    }

    [Fact]
    public void Developers_skip_to_the_wave_without_end()
    {
        var field = Begin("1 60 5 1 11 1 1 20 0", "2 90 1 1 11 1 1 20 0", "3 0 -1 1 11 1 1 20 0");
        // The event is handled before sendEvent returns, so the wave can be checked without
        // playing on.
        EventManager.sendEvent(EventName.DebugStartEndlessMode);
        Assert.Equal((3, true), (GameData.Instance.CurWave, GameStateManager.Instance.IsEndlessMode));
        field.Run.Play(5);
        EventManager.sendEvent(EventName.DebugStartEndlessMode);
        // Begun anew, it would count its batches from the first.
        Assert.InRange(GameData.Instance.EndlessSpawnBatchCount, 4, 6);
    }

    [Fact]
    public void A_wave_knows_when_its_last_monster_has_come()
    {
        Begin("1 9000 1 1 11 1 1 20 0");
        GameLevelWave wave = new(2, waveId: 7);
        // The wave is driven by hand here, apart from the battle. With a group every 2 seconds for
        // 4 seconds, one is still to come after the first Update.
        wave.AddConfig(new CsvLevelWave { Progress = 2, MonsterID = 11, MonsterType = 1, MonsterNum = 2, MonsterHealth = 9, Duration = 4, SpawnInterval = 2 });
        wave.Update(2);
        Assert.False(wave.IsSpawnEnd());
        wave.Update(4);
        Assert.True(wave.IsSpawnEnd());
        // A single endless row is enough: the wave as a whole has no last monster then, even
        // though its other row is done.
        wave.AddConfig(new CsvLevelWave { Progress = 2, Duration = -1 });
        Assert.False(wave.IsSpawnEnd());
    }

    [Fact]
    public void The_monsters_of_a_wave_drop_all_that_the_server_has_granted()
    {
        var field = Begin("1 60 2 1 11 1 3 20 0", "2 90 1 1 11 1 1 20 0");
        List<int> dropped = [];
        EventManager.addEvent<Vector2, int>(EventName.Game_PickupItem_DropLootByItemId, (_, item) => dropped.Add(item));
        // The rewards belong to step 1, which is wave 1, and must be set before StartState. Two
        // diamonds and one stamina make three drops, one event for each piece.
        GameStateManager.Instance.SetStage(
            Field.Stage, [new Step { id = 1, reward = [new Reward { tid = ItemIds.Diamond, num = 2 }, new Reward { tid = ItemIds.Stamina, num = 1 }] }], null);
        GameStateManager.Instance.StartState();
        field.Run.Play(3);
        // Six monsters have come by now, 3 after each of the first two seconds. They are more than
        // the drops, and all must die before the whole reward is due.
        Alive(EnemyType.Normal).ForEach(static monster => BuffBoard.Kill(monster, null));
        field.Run.Play(1);
        Assert.Equal([ItemIds.Diamond, ItemIds.Diamond, ItemIds.Stamina], dropped);
    }

    [Fact]
    public void An_animation_that_ends_late_does_not_begin_the_battle_anew()
    {
        var field = Begin("1 60 1 1 11 1 1 20 0", "2 90 1 1 11 1 1 20 0");
        field.Run.Play(3);
        EventManager.sendEvent(EventName.Game_Enter_Animation_End);
        // Had the battle begun anew, its clock would be back near zero.
        Assert.Equal(3, field.Run.Seconds, 0.1);
        Assert.Equal(1, GameData.Instance.CurWave);
    }

    [Theory]
    [InlineData(EnemyType.Normal, EnemySpawnSource.Wave, 1)]
    [InlineData(EnemyType.Normal, EnemySpawnSource.Summon, 1)]
    [InlineData(EnemyType.Normal, EnemySpawnSource.Resurrection, 0)]
    [InlineData(EnemyType.Elite, EnemySpawnSource.Wave, 10)]
    [InlineData(EnemyType.Boss, EnemySpawnSource.Wave, 0)]
    public void Beaten_monsters_give_experience_by_their_rank(EnemyType rank, EnemySpawnSource source, int experience)
    {
        // Two elites bring the hero to his next level.
        new Field([.. Field.Waves("1 60 5 1 11 1 1 20 0", "2 90 1 1 11 1 1 20 0"), ("CsvGamePlayerExp", "ID,UpExp\nint,int\n1,20\n2,90\n")])
            .Run.Begin(Field.Stage, seed: 1);
        // The event tells the filled part of the level. The first level needs 20, so a part of 0.5
        // means 10 points. It starts at zero, so ranks that give nothing pass whether or not the
        // event comes.
        var gained = 0f;
        EventManager.addEvent<float>(EventName.Game_Player_Level_Progress_Update, part => gained = part * 20);
        List<int> levels = [];
        EventManager.addEvent<int>(EventName.Game_Player_Level_Up, levels.Add);
        EventManager.sendEvent(EventName.Game_Enemy_Die, -1, rank, source, 11);
        Assert.Equal(experience, gained, 0.001);
        EventManager.sendEvent(EventName.Game_Enemy_Die, -1, rank, source, 11);
        // Two elites give 10 + 10 = 20 and reach level 2. Two normal monsters give 2 of 20 and
        // reach none.
        Assert.Equal(experience == 10 ? [2] : [], levels);
    }

    [Fact]
    public void Experience_beyond_a_level_counts_for_the_next()
    {
        new Field([.. Field.Waves("1 60 5 1 11 1 1 20 0", "2 90 1 1 11 1 1 20 0"), ("CsvGamePlayerExp", "ID,UpExp\nint,int\n1,6\n2,10\n3,90\n")])
            .Run.Begin(Field.Stage, seed: 1);
        // Of the 15 points 6 pay for level 2, and 9 of the 10 for level 3 stay. The single point
        // that follows fills them up.
        GameData.Instance.GetExp(15);
        Assert.Equal(2, GameData.Instance.CurLevel);
        GameData.Instance.GetExp(1);
        Assert.Equal(3, GameData.Instance.CurLevel);
    }
}
