/*
 * Tests towers on a running field: the constructor begins a stage, Field.Build places towers,
 * Field.Put places monsters, and m_field.Run.Play moves the time on. Orders go out through
 * EventManager and results are read from the tower itself, from TowerManager.Instance, or from
 * m_told, where listeners note what was announced and in which order. An order only starts some of
 * the work, so several tests look once right after it and again after Play. xUnit makes a new
 * instance of the class for each test, so m_field and m_told are not carried from one to the next.
 */
using System.Numerics;
using Game;
using MessageStruct;

namespace Battle.Tests;

public sealed class TowerTests
{
    private readonly Field m_field = new(Field.Quiet);
    private readonly List<string> m_told = [];

    public TowerTests() => m_field.Run.Begin(Field.Stage, seed: 1);

    private static TowerManager Towers => TowerManager.Instance;

    [Fact]
    public void A_tower_attacks_as_soon_as_somebody_comes_near_and_then_in_its_interval()
    {
        AttackTimes attacks = new();
        Field.Build(TowerType.Arrow, 1, -2, 0).m_unit.AddBuff(attacks);
        // Five seconds with nobody near must leave the list empty, or the first time below would
        // not belong to the monster's coming.
        m_field.Run.Play(5);
        Assert.Empty(attacks.Times);

        // Taken before the monster is put down, so that the first attack can be measured from its
        // arrival.
        var came = m_field.World.Clock.Time;
        Field.Put(11, -1, 3);
        // With 0.8 to 0.84 between attacks, two seconds hold those at about 0, 0.8 and 1.6; a
        // fourth would come at 2.4 or later.
        m_field.Run.Play(2);
        Assert.Equal(3, attacks.Times.Count);
        Assert.Equal(came, attacks.Times[0], 0.02);
        // Zip pairs each time with the one after it and stops at the shorter list, so three
        // attacks give two gaps.
        Assert.All(attacks.Times.Zip(attacks.Times[1..]), pair => Assert.InRange(pair.Second - pair.First, 0.8, 0.84));
        Assert.Empty(m_field.Problems);
    }

    /// <summary>
    /// The levels are added and held at 5: 2 + 3 = 5, 4 + 2 = 6 becomes 5, and 1 + 1 = 2 stays
    /// below the limit.
    /// </summary>
    [Theory]
    [InlineData(2, 3, 5)]
    [InlineData(4, 2, 5)]
    [InlineData(1, 1, 2)]
    public void A_card_adds_its_levels_to_the_tower_it_is_dropped_on(int level, int card, int result)
    {
        var tower = Field.Build(TowerType.Cannon, level, -2, 0);
        // The card lands one cell right of and above the place given for the tower, yet Build
        // returns the same tower, because it covers that cell too.
        Assert.Same(tower, Field.Build(TowerType.Cannon, card, -1, 1));
        Assert.Equal(result, tower.m_towerLevel);
        Assert.Equal(result == 5, tower.IsLevelMax());
        // The cell under the dropped card must know the new level as well: its TileID alone is
        // enough to tell kind and maximum.
        var cell = TileMapHelper.Instance.GetTileGridStruct(new Vector2(-1, 1));
        Assert.Equal((TowerType.Cannon, result == 5), (Towers.GetTowerType(cell.TileID), Towers.TowerIsMax(cell.TileID)));
        EventManager.sendEvent(EventName.Debug_Print_Tower_Info, cell);
        Assert.StartsWith("[Tower] tower name: Cannon", Assert.Single(m_field.Problems));
    }

    [Fact]
    public void Raised_limits_let_towers_grow_beyond_their_rows_and_cards_still_name_kind_and_level()
    {
        Towers.SetTowerMaxLevel(25);
        // A lower limit after a higher one changes nothing; otherwise the tower below could not
        // reach 25.
        Towers.SetTowerMaxLevel(8);
        // 30 + 12 would also be the second level of the kind 40.
        var tower = Field.Build(TowerType.Arrow, 12, -2, 0);
        Assert.Equal((TowerType.Arrow, 12), (tower.m_towerType, tower.m_towerLevel));
        // 12 + 20 = 32 is held at the raised limit of 25.
        Field.Build(TowerType.Arrow, 20, -2, 0);
        Assert.Equal(25, tower.m_towerLevel);
        // The fifth row's attack is multiplied by 1 + 24 * 0.5 = 13, a half for each of the 24
        // levels above the first; up to two percent more is accepted.
        Assert.InRange(tower.m_unit.Attack.ToDoubleClamped() / (CsvConfigManager.GetConfig((int)TowerType.Arrow, 5)!.Attack * (1 + 24 * 0.5)), 1, 1.02);
        // Its row is still the fifth, and so is the card that the shovel gives back.
        Assert.Equal(35, tower.GetTowerID());
    }

    /// <summary>
    /// The numbers told are row IDs, kind plus level: an arrow tower of level 1 is 30 + 1 = 31.
    /// Only the first case gives a card back; the same order for an AirUnitSummoner ends as a
    /// clearing.
    /// </summary>
    [Theory]
    [InlineData(EventName.Tower_Remove_ByActiveItem, TowerType.Arrow, "removed 31, card 31")]
    [InlineData(EventName.Tower_Clear_ByActiveItem, TowerType.Arrow, "cleared 31")]
    [InlineData(EventName.Tower_Remove_ByActiveItem, TowerType.AirUnitSummoner, "cleared 811")]
    [InlineData(EventName.Tower_Remove, TowerType.Obstacles, "removed 1001")]
    public void Shovels_give_towers_back_pickaxes_and_camps_do_not(EventName order, TowerType type, string told)
    {
        Listen(EventName.Tower_Remove_Comlete, "removed");
        Listen(EventName.Tower_Clear_Comlete, "cleared");
        EventManager.addEvent<int>(EventName.Buff_AddTower, id => m_told.Add($"card {id}"));
        var tower = Field.Build(type, 1, 0, 0);
        EventManager.sendEvent(order, new Vector2(0.5f, 0.5f));
        // The second order meets a tower that is already going, and must not announce it or give
        // its card again.
        EventManager.sendEvent(order, new Vector2(0.5f, 0.5f));
        // The removal is finished only while time runs, so the checks come after this.
        m_field.Run.Play(1);
        Assert.Equal(told, string.Join(", ", m_told));
        Assert.Null(Towers.GetTowerByIndex(tower.m_towerIndex));
        Assert.True(TileMapHelper.Instance.IsBuild(new Vector2(0.5f, 0.5f)));
    }

    [Fact]
    public void What_a_tower_has_done_still_counts_when_it_is_gone()
    {
        // Two towers of one kind with 2 kills each share one row, which adds up to 4.
        foreach (var x in (ReadOnlySpan<int>)[-4, 0])
        {
            Field.Build(TowerType.Arrow, 1, x, 0).m_unit.KillNumber = 2;
        }
        EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, Vector2.Zero);
        // Read twice, while the cleared tower is still on its way out and after it has gone: its 2
        // kills must be neither lost nor counted double.
        Assert.Equal(4, Towers.GetBattleData()[(int)TowerType.Arrow].TotleKillNumber);
        m_field.Run.Play(1);
        Assert.Equal(4, Towers.GetBattleData()[(int)TowerType.Arrow].TotleKillNumber);
    }

    [Fact]
    public void The_figures_keep_their_order_whoever_is_the_strongest()
    {
        ReadOnlySpan<(TowerType Type, int Damage)> built = [(TowerType.Arrow, 20), (TowerType.Cannon, 50), (TowerType.Warrior, 30)];
        foreach (var (type, damage) in built)
        {
            // Spreads the towers along one row: damage 20, 50 and 30 give x = -4, 2 and -2.
            Field.Build(type, 1, damage / 5 - 8, 0).m_unit.TotalDamageDealt = BigNumber.FromDouble(damage);
        }
        // The keys come in the order of building; sorted by damage, the cannon with its 50 would
        // lead.
        Assert.Equal([(int)TowerType.Arrow, (int)TowerType.Cannon, (int)TowerType.Warrior], Towers.GetBattleData().Keys);
        EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, new Vector2(-4, 0));
        // Once the only arrow tower is cleared, its row moves behind the kinds that still stand,
        // and this holds before any time has been played.
        Assert.Equal([(int)TowerType.Cannon, (int)TowerType.Warrior, (int)TowerType.Arrow], Towers.GetBattleData().Keys);
    }

    [Fact]
    public void Only_what_the_player_builds_has_a_row_in_the_figures()
    {
        TowerType[] types = [TowerType.Arrow, TowerType.Stove, TowerType.Stove2, TowerType.Stove3, TowerType.GoldSummoner, TowerType.Obstacles, TowerType.AttackReducer];
        foreach (var (place, type) in types.Index())
        {
            // Steps of two cells, from -6 to 6, keep the towers from overlapping, as each is two
            // cells wide.
            Assert.NotNull(Field.Build(type, 1, 2 * place - 6, 0));
        }
        // The first four kinds get a row; the summoner, the obstacle and the reducer are built
        // just as well but have none.
        Assert.Equal(types[..4].Select(static type => (int)type), Towers.GetBattleData().Keys);
    }

    [Fact]
    public void A_chest_drops_its_treasure_once_and_only_when_somebody_opens_it()
    {
        EventManager.addEvent<Vector2, int>(EventName.Game_PickupItem_DropLootByItemId, (_, id) => m_told.Add($"{id}"));
        EventManager.addEvent<Vector2>(EventName.Game_PickupItem_DropLoot, _ => m_told.Add("something"));
        var full = (TowerObstalesChest)Field.Build(TowerType.ObstaclesChest, 1, 0, 0);
        // The item with tid 0 must be passed over, so this chest announces 3005 alone.
        full.SetTreasureReward(new TreasureReward { id = 3, item = [new Item { tid = 0 }, new Item { tid = 3005 }] });
        // These two get no reward of their own, so opening one sends the general loot event, noted
        // as "something".
        Field.Build(TowerType.ObstaclesChest2, 1, 2, 0);
        Field.Build(TowerType.ObstaclesChest2, 1, 4, 0);
        // Taking a chest away with Tower_Remove is not opening it: "something" appears once in the
        // end, though there were two such chests.
        EventManager.sendEvent(EventName.Tower_Remove, new Vector2(4, 0));
        EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, new Vector2(0, 0));
        // Nothing has dropped yet, because the treasure comes out while time is played after the
        // clearing.
        Assert.Empty(m_told);
        m_field.Run.Play(1);
        EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, new Vector2(2, 0));
        m_field.Run.Play(1);
        Assert.Equal(["3005", "something"], m_told);
    }

    [Fact]
    public void Every_row_is_numbered_by_its_kind_and_level_and_can_be_built() => Assert.All(CsvConfigManager.GetConfig<CsvTower>(), static row =>
    {
        Assert.Equal(row.ID, row.TowerType + row.Level);
        var tower = Field.Build((TowerType)row.TowerType, row.Level, -1, -1);
        Assert.Equal((row.TowerType, row.Level), ((int)tower.m_towerType, tower.m_towerLevel));
        // The next row is built on the same cell, so the place has to be free at once, without any
        // Play in between.
        EventManager.sendEvent(EventName.Tower_Clear, new Vector2(-1, -1));
    });

    [Fact]
    public void Towers_know_whom_they_touch_who_hangs_together_and_who_stands_in_their_rows()
    {
        // Three in an L, another kind beside it, one across a corner and one far along the row.
        var corner = Field.Build(TowerType.Cannon, 1, -2, 0).m_towerIndex;
        var above = Field.Build(TowerType.Cannon, 1, -2, 2).m_towerIndex;
        var right = Field.Build(TowerType.Cannon, 1, 0, -1).m_towerIndex;
        var other = Field.Build(TowerType.Arrow, 1, -4, 0).m_towerIndex;
        var behind = Field.Build(TowerType.Cannon, 1, -6, 0).m_towerIndex;
        var diagonal = Field.Build(TowerType.Cannon, 1, 0, 4).m_towerIndex;
        // Sorted because the order of neighbours is not part of the promise here; the expected
        // list works since indexes grow in the order of building.
        Assert.Equal([above, right, other], Towers.GetAdjacentTowers(corner).Select(tower => tower.m_towerIndex).Order());
        // The tower behind is of the same kind but the arrow tower parts it from the group, and
        // touching at a corner does not link, so both count only themselves.
        Assert.Equal([3, 3, 3, 1, 1], new[] { corner, above, right, behind, diagonal }.Select(Towers.GetLinkedTowerCount));
        Assert.Equal([above, right, other, behind], Towers.GetCrossTowers(corner).Select(tower => tower.m_towerIndex));
        // The tower on the right stands one cell lower and shares just one line of cells with the
        // corner, which is enough to be in its row.
        Assert.Equal([right, other, behind], Towers.GetHorizontalTowers(corner).Select(tower => tower.m_towerIndex));
        Assert.Equal([above], Towers.GetVerticalTowers(corner).Select(tower => tower.m_towerIndex));
        Assert.Equal((false, true), (Towers.IsInSameHorizontalRange(above, corner), Towers.IsInSameVerticalRange(above, corner)));
        Assert.True(Towers.IsAdjacent(corner, right) && !Towers.IsAdjacent(above, diagonal));
        // Two cells are not nearer than two cells.
        Assert.True(Towers.IsNearby(corner, above, 2.1f) && !Towers.IsNearby(corner, above, 2));
        // The search by range does include the tower above at 2, the very distance that IsNearby
        // refuses.
        Assert.Contains(Towers.GetTowerByIndex(above)!, Towers.GetTowerListWithinRange(Towers.GetTowerByIndex(corner)!.Object.WorldPosition, 2));
    }

    [Fact]
    public void Curses_take_levels_from_those_who_have_some_and_the_towers_next_to_the_hero()
    {
        var hero = RoleManager.Instance.RoleObject!.WorldPosition;
        // Floor puts the tower on whole cells, two to the right of the hero; the obstacle goes two
        // to the left, so it is a rival for being nearest.
        var near = Field.Build(TowerType.Arrow, 1, MathF.Floor(hero.X) + 2, MathF.Floor(hero.Y));
        var far = Field.Build(TowerType.Arrow, 3, -2, 6);
        Field.Build(TowerType.Obstacles, 1, MathF.Floor(hero.X) - 2, MathF.Floor(hero.Y));
        // Two are asked for but one is found: the near tower is at level 1 and has none to give,
        // and the obstacle is not touched.
        Assert.Equal(1, Towers.DemoteRandomTowers(2));
        Assert.Equal((1, 2), (near.m_towerLevel, far.m_towerLevel));
        Assert.Equal(1, Towers.DestroyNearestTowersToHero(1));
        Assert.True(near.IsDestroying && !far.IsDestroying);
        // Three are asked for and only the far tower is left, since one that is already being
        // destroyed does not count again.
        Assert.Equal(1, Towers.DestroyNearestTowersToHero(3));
        Assert.False(Towers.HasDestroyTowerDebuffCardTarget());
    }

    [Theory]
    [InlineData("nearest", "1 2 3")]
    [InlineData("farthest", "5 4 3")]
    [InlineData("flying", "2 5 1")]
    [InlineData("all", "5 4 3")]
    public void Targets_are_chosen_by_the_rule_of_the_tower(string rule, string chosen)
    {
        // Farther away each time; the bats are the second and the last.
        MonsterBase[] monsters = [Field.Put(14, 0, 5), Field.Put(11, 0, 4), Field.Put(11, 0, 3), Field.Put(14, 0, 2), Field.Put(11, 0, 1)];
        // After reversing, number 1 is the monster at distance 1 and number 5 the one at 5, though
        // they were put down farthest first.
        Array.Reverse(monsters);
        // It lies nearer than the others but is dead, so no rule may pick it. If one did, IndexOf
        // would give -1 and a 0 would show up in the result.
        var dead = Field.Put(11, 0, 0.5f);
        dead.TakeDamage(null, new DamageStruct(dead.GetUnit().MaxHealthBig, false, UnitType.Hero, AbnormalState.None, Vector2.Zero));
        var found = new Collider[64].AsSpan();
        // Find fills the buffer and returns how many it found; without the slice the selectors
        // would run into empty places.
        found = found[..m_field.World.Colliders.Find(Shape.Circle(Vector2.Zero, 7), GameData.EnemyGroundAndAirMask, found)];
        List<MonsterBase> targets = [];
        switch (rule)
        {
            case "nearest": TargetSelector.SelectNearest(found, Vector2.Zero, 3, targets); break;
            case "farthest": TargetSelector.SelectFarthest(found, Vector2.Zero, 3, targets); break;
            // Both bats come first, the nearer one leading, and the last place goes to the nearest
            // on the ground: 2 5 1.
            case "flying": TargetSelector.SelectFlyingFirstNearest(found, Vector2.Zero, 3, targets); break;
            // Takes the first three alive as they were found, which here is the order they were
            // put down in: 5 4 3.
            default: TargetSelector.SelectAllAlive(found, 3, targets); break;
        }
        Assert.Equal(chosen, string.Join(' ', targets.Select(target => Array.IndexOf(monsters, target) + 1)));
    }

    [Fact]
    public void Clips_keep_their_speed_when_the_looks_change()
    {
        var (first, second) = (Clips(TowerType.Arrow, -2), Clips(TowerType.Cannon, 2));
        AnimationMiddleware clips = new() { Default = "OpenFire" };
        clips.SetSpeed(2);
        // There is nothing to play on yet; this is the first of the two problems expected at the
        // end.
        clips.Play("OpenFire");
        clips.Change(first);
        clips.SetLocalSpeed(0.75f);
        clips.PlayDefault();
        // Both speeds are multiplied, 2 * 0.75 = 1.5, and the 2 was set before there was an
        // animator.
        Assert.Equal((1.5f, true), (first.Speed, clips.IsPlaying("OpenFire")));
        Assert.NotNull(clips.GetCurrentClipName());
        clips.Stop();
        clips.Change(second.Object);
        clips.Play("Dance");
        // The new animator takes over the 1.5 without being told again, and an unknown clip leaves
        // nothing playing.
        Assert.Equal((false, 1.5f), (clips.IsPlaying("OpenFire"), second.Speed));
        Assert.Collection(m_field.Problems,
            static line => Assert.EndsWith("no animation component", line),
            static line => Assert.EndsWith("clip not found: Dance", line));

        static Animator Clips(TowerType type, float x) => Field.Build(type, 1, x, 0).Object.GetBelow<TowerLooks>()!.Body.GetBelow<Animator>()!;
    }

    /// <summary>
    /// All three arguments must be in the signature to match the event, but only the row ID is
    /// noted.
    /// </summary>
    private void Listen(EventName name, string word) =>
        EventManager.addEvent<int, Vector2, int>(name, (id, _, _) => m_told.Add($"{word} {id}"));

    /// <summary>Notes when its tower begins an attack.</summary>
    private sealed class AttackTimes() : BuffBase("", BuffTargetType.Tower, []), IAttackTrigger
    {
        public List<double> Times { get; } = [];

        public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

        /// <summary>
        /// Uses the clock of the world the tower stands in, so its owner transform must be set by
        /// the time it attacks.
        /// </summary>
        public void OnAttack(UnitAttributes attacker) => Times.Add(attacker.OwnerTransform!.World.Clock.Time);
    }
}
