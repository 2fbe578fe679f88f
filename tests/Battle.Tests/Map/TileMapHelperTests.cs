/*
 * Checks the map helper of a battle: how it translates between world places, cells, grid indices
 * and ids, and how towers, obstacles and placed helpers change what can be built on and walked on.
 * Most tests draw a map, send tower events as the game would and then ask the shared helper about
 * the result. The drawn map and its present state are separate, and several checks rest on that
 * difference. The last tests cover the helper after it is destroyed and when a map cannot be
 * loaded.
 */
using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class TileMapHelperTests
{
    private static TileMapHelper Helper => BattleMap.Helper;

    [Fact]
    public void Places_cells_and_ids_name_the_same_spot()
    {
        BattleMap map = new("""
            a--
            .b?
            *..
            """);
        Assert.Equal(1, map.LoadCount);
        // The lower left cell is (-7, 12), and a middle lies half a unit further. "a" at grid (0,
        // 2) is therefore cell (-7, 14) with its middle at (-6.5, 14.5).
        Assert.Equal(new Vector2(-6.5f, 14.5f), map['a']);
        Assert.Equal((-7, 12), Helper.WorldToCell(map['*']));
        Assert.Equal((0, 0), Helper.WorldPositionToGridIndex(map['*']));
        var record = Helper.GetTileGridStruct(map['b']);
        // Ids count from 0 at the lower left, so (1, 1) on a map three wide is 1 * 3 + 1 = 4. A
        // tower index of -1 means that no tower stands there.
        Assert.Equal(((1, 1), 4, GridType.None, -1), (record.GridIdx, record.TileID, record.GridType, record.TowerIndex));
        Assert.Equal(record, Helper.GetTileGridStruct(4));
        Assert.True(Helper.IsEndPoint(map['*']));
        Assert.Equal((true, false), (Helper.IsBuild(map['*'] + Vector2.UnitX), Helper.IsBuild(map['b'])));
        // This conversion gives the lower left corner of a cell, not its middle.
        Assert.Equal(map['*'] - new Vector2(0.5f), Helper.TileIndexToWorldPosition((-7, 12)));

        // Beside the map, beyond it, and where it has no cell.
        foreach (var nothing in new[] { map['*'] - Vector2.UnitX, map['a'] + Vector2.UnitY, map['b'] + Vector2.UnitX })
        {
            // Places without a cell give an empty record instead of an exception, and callers rely
            // on that record not being walkable.
            Assert.Equal(default, Helper.GetTileGridStruct(nothing));
            Assert.False(Helper.GetTileGridStruct(nothing).IsMove());
        }
    }

    [Fact]
    public void Monsters_walk_round_a_new_tower_at_once_and_straight_on_when_it_is_gone()
    {
        BattleMap map = new("""
            ---a---
            .......
            ...t...
            .......
            ---*---
            """);
        List<string> told = [];
        EventManager.addEvent<int, Vector2, int>(EventName.Game_Enemy_Update_Path, (id, _, index) => told.Add($"path {id} {index}"));
        EventManager.addEvent<List<(int X, int Y)>, int, int>(EventName.Game_TileMap_ClearTower,
            (cells, index, source) => told.Add($"clear {string.Join(' ', cells)} {index} {source}"));
        Assert.Equal([map['a'], map['*']], Helper.GetMovePath(map['a']));
        // An offset of 0.3 stays within the cell, and the same list object comes back: paths are
        // kept for each cell, so callers share them.
        Assert.Same(Helper.GetMovePath(map['a']), Helper.GetMovePath(map['a'] + new Vector2(0.3f)));

        EventManager.sendEvent(EventName.Tower_Build, map['t'], BattleMap.Wide);
        // The wide tower covers "t" at (3, 2) and the cell to its right, (4, 2).
        Assert.False(Helper.IsBuild(map['t'] + Vector2.UnitX));
        // Asked by cell instead of by world place, the answer comes from the map as drawn and
        // ignores towers.
        Assert.True(Helper.IsBuild(Helper.WorldToCell(map['t'] + Vector2.UnitX)), "So the map was drawn.");
        Assert.Equal(GridType.Build, Helper.GetItemData(map['t'] + Vector2.UnitX)?.GridType);
        var path = Helper.GetMovePath(map['a']);
        Assert.Equal((map['a'], map['*']), (path[0], path[^1]));
        // The tower fills columns 3 and 4. From column 3 the left side is one step away (column
        // 2), the right side two (column 5).
        Assert.True(path[1].X < map['t'].X, "The shorter way leads round the left side.");

        // Clearing by the second cell removes the whole tower, as the two cells in the message
        // show.
        EventManager.sendEvent(EventName.Tower_Clear, map['t'] + Vector2.UnitX);
        Assert.Equal([map['a'], map['*']], Helper.GetMovePath(map['a']));
        // Building and clearing each announce a path change, and the clearing then names its
        // cells; the path message comes first.
        Assert.Equal(["path 31 1", "path 31 1", "clear (3, 2) (4, 2) 1 2"], told);
        // Nothing stands there any more, so a second clearing must stay silent.
        Helper.ClearTower(BattleMap.Wide, map['t'], 1, 1);
        Assert.Equal(3, told.Count);
    }

    [Fact]
    public void The_last_gap_stays_open()
    {
        BattleMap map = new("""
            a---
            ~.b~
            --*-
            """);
        Assert.True(Helper.IsRemainingAreaConnected([map['b']]));
        // The middle row has two gaps, (1, 1) and (2, 1). Planning a tower on one leaves the
        // other; planning both closes the way.
        Assert.False(Helper.IsRemainingAreaConnected([map['b'], map['b'] - Vector2.UnitX]));
        EventManager.sendEvent(EventName.Tower_Build, map['b'], BattleMap.Small);
        // With a tower really built on "b", the single cell that was harmless before is now the
        // last gap.
        Assert.False(Helper.IsRemainingAreaConnected([map['b'] - Vector2.UnitX]));
    }

    [Fact]
    public void Obstacles_stand_from_the_beginning_and_leave_room_to_build()
    {
        BattleMap map = new("""
            a---
            ~~o~
            ...*
            """);
        var place = map['o'];
        Assert.Equal([1001], map.Towers);
        Assert.Equal(GridType.Obstacles, Helper.GetTileGridStruct(place).GridType);
        Assert.False(Helper.CanReachEndPoint(map['a']));
        Assert.True(Helper.TryFindNearestReachableWorldPos(map['a'], out var way));
        // The obstacle fills the only gap in the wall, so the nearest cell with a way to the goal
        // is (0, 0), straight below "a" on the other side.
        Assert.Equal(map['*'] - new Vector2(3, 0), way);
        Assert.True(Helper.TryGetBuildAreaBounds(out var min, out var max));
        // The bounds reach up to row 1 because the cell under the obstacle counts as building
        // ground even while it is occupied.
        Assert.Equal(((0, 0), (2, 1)), (min, max));

        EventManager.sendEvent(EventName.Tower_Remove, place);
        Assert.True(Helper.IsBuild(place));
        Assert.True(Helper.CanReachEndPoint(map['a']));
    }

    [Fact]
    public void A_helper_takes_a_free_cell_that_stays_walkable()
    {
        BattleMap map = new("""
            a
            .
            *
            """);
        var place = map['a'] - Vector2.UnitY;
        // Releasing a cell that was not taken must not make it available: "a" is no building
        // ground and stays refused.
        Helper.ReleaseActiveItemBuildGrid(map['a']);
        Assert.False(Helper.TryOccupyActiveItemBuildGrid(map['a']));
        Assert.True(Helper.TryOccupyActiveItemBuildGrid(place));
        Assert.False(Helper.TryOccupyActiveItemBuildGrid(place));
        // Taken for building but still walkable. On a map one cell wide, anything else would cut
        // off the goal.
        Assert.Equal((false, true), (Helper.IsBuild(place), Helper.GetTileGridStruct(place).IsMove()));
        Helper.ReleaseActiveItemBuildGrid(place);
        Assert.True(Helper.IsBuild(place));
    }

    [Fact]
    public void A_revival_clears_from_the_goal_to_the_highest_place_for_towers()
    {
        BattleMap map = new("""
            a--
            ...
            ---
            -*-
            ---
            """);
        Assert.True(Helper.TryGetGameRevivalWorldYRange(out var minY, out var maxY));
        // The range runs from the lower edge of the goal's row to the upper edge of the row of
        // dots, here from 11 to 14.
        Assert.Equal((map['*'].Y - 0.5f, map['a'].Y - 0.5f), (minY, maxY));
        for (var x = 0; x < 3; x++)
        {
            EventManager.sendEvent(EventName.Tower_Build, Helper.GridIndexToWorldCenter((x, 3)), 1011);
        }
        Assert.True(Helper.TryGetGameRevivalWorldYRange(out _, out var stillMaxY));
        // Towers now fill the whole building row, yet the upper limit stays, so it follows the
        // drawn map and not the free cells.
        Assert.Equal(maxY, stillMaxY);
        Assert.True(Helper.TryGetBattleWorldBounds(out var board, out var width, out var height));
        Assert.Equal((new Rect(-7, 10, 3, 5), 1, 1), (board, width, height));
        Assert.True(Helper.TryGetGameRevivalWorldXRange(out var minX, out var maxX));
        Assert.Equal((-7, -4), (minX, maxX));
        // After this the helper answers with false, an empty record or an empty path, so late
        // questions do not throw.
        Helper.Destroy();
        Assert.False(Helper.TryGetGameRevivalWorldYRange(out _, out _));
        Assert.False(Helper.TryGetBattleWorldBounds(out _, out _, out _));
        Assert.Equal(default, Helper.GetTileGridStruct(Vector2.Zero));
        Assert.Empty(Helper.GetMovePath(Vector2.Zero));
    }

    [Theory]
    [InlineData(2, "stage config not found. stage:2")]
    [InlineData(3, "map prefab is empty. stage:3")]
    [InlineData(4, "load map failed. stage:4, prefab:nowhere")]
    public void A_battle_goes_on_without_a_map_that_cannot_be_loaded(int stage, string problem)
    {
        StaticServices.Reset();
        List<string> lines = [];
        // Set after the reset and before loading, so that the message of the failed load is
        // caught.
        Log.Write = (_, text, _) => lines.Add(text);
        // Stage 2 is missing from the table, stage 3 has no prefab and stage 4 names one that
        // cannot be found.
        TestTables.Load(("CsvGameStage", "ID,MapPrefab,Background\nint,string,string\n3,,\n4,nowhere,nothing\n"));
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.GameMap);
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Battle);
        var loads = 0;
        Helper.Init(stage);
        Helper.Reload(null, () => loads++);
        // The callback runs once even though loading failed; whoever waits for the map would
        // otherwise be stuck.
        Assert.Equal(1, loads);
        Assert.Contains(lines, line => line.Contains(problem));
    }
}
