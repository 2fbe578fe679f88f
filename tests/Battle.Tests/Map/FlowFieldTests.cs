/*
 * Checks the distances and directions that FlowField derives from a small drawn map, first for a
 * still map and then while towers come and go. A change is queued with QueueObstacleAdd or
 * QueueObstacleRemove and takes effect when ProcessDynamicUpdates runs. AssertAsFresh is the
 * yardstick: it compares the updated field with a new one built from the same grid. Cells are (x,
 * y) with y counted from the bottom row of the drawing.
 */
using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class FlowFieldTests
{
    private const float Diagonal = 1.4142135f;

    /// <summary>
    /// Collects what is logged, which tells whether an update gave up on its budget and counted the
    /// whole map anew.
    /// </summary>
    private readonly List<string> m_lines = [];

    public FlowFieldTests()
    {
        StaticServices.Reset();
        Log.Write = (_, text, _) => m_lines.Add(text);
    }

    [Fact]
    public void Every_cell_knows_how_far_the_goal_is_and_nobody_cuts_a_corner()
    {
        // The goal is (0, 1). Cell (1, 2) costs 2 and not 1.414, because the wall at (1, 1)
        // forbids the diagonal. From (2, 0), at 3, a diagonal to (3, 1) and one step up give 4 +
        // 1.414 for 'a'.
        var field = Read("""
            --~a
            *~--
            ----
            """, out var map);
        AssertClose(2, field, (1, 2));
        AssertClose(4, field, (2, 1));
        AssertClose(4 + Diagonal, field, map['a']);
        AssertClose(float.PositiveInfinity, field, (2, 2));
    }

    [Fact]
    public void Among_equal_neighbours_the_order_decides()
    {
        var field = Read("""
            --a--
            --~--
            --*--
            """, out var map);
        // Left and right of 'a' are both 3 steps from the goal, and the left one wins. The goal
        // and the wall have no better neighbour to offer.
        Assert.True(field.TryGetBestNeighbor(map['a'], out var best));
        Assert.Equal((1, 2), best);
        Assert.False(field.TryGetBestNeighbor(map['*'], out _));
        Assert.False(field.TryGetBestNeighbor((2, 1), out _));
    }

    [Fact]
    public void Who_drifts_with_the_field_is_led_by_the_cells_around_him()
    {
        var field = Read("""
            ---
            ---
            *~a
            """, out var map);
        Assert.Equal(-Vector2.UnitX, field.GetDirction(new Vector2(2, 1)));
        // Whole numbers are cell middles here, so the point lies halfway between (1, 1), which
        // leads left, and (1, 2), which leads down and left. The mean of (-1, 0) and (-0.707,
        // -0.707), brought to length 1, is (-0.924, -0.383).
        var between = field.SampleDirection(new Vector2(1, 1.5f));
        Assert.Equal((-0.924f, -0.383f), (MathF.Round(between.X, 3), MathF.Round(between.Y, 3)));
        Assert.Equal(new Vector2(2.5f, 1.5f), field.GetNextGridCenter(DrawnMap.MiddleOf(map['a'])));
        Assert.Equal(DrawnMap.MiddleOf(map['*']), field.GetNextGridCenter(DrawnMap.MiddleOf(map['*'])));
        // The point (1, 0) is the wall itself, which leads nowhere.
        Assert.Equal(Vector2.Zero, field.SampleDirection(Vector2.UnitX));
    }

    /// <summary>Towers come and go at random, pockets close and open again; what is known must be as good as counted anew.</summary>
    [Fact]
    public void After_any_building_and_clearing_the_distances_are_those_of_a_fresh_count()
    {
        const string drawing = """
            ----------
            ..........
            ..~.......
            .....~~...
            ..........
            ..........
            ----*-----
            """;
        Random random = new(7);
        var field = Read(drawing, out var map);
        var grid = map.ToGridMap();
        var cutOff = 0;
        // Each step toggles one cell: a free one gets a tower, a built one is cleared. The top and
        // bottom rows are never drawn, so the goal stays open, and walls are skipped.
        for (var step = 0; step < 3000; step++)
        {
            (int X, int Y) cell = (random.Next(map.Width), random.Next(1, map.Height - 1));
            if (grid.GetCell(cell).Type == GridType.Forbid)
            {
                continue;
            }
            if (grid.IsWalkable(cell))
            {
                // The field has a grid of its own from Read, so each change goes both to this grid
                // and into the field's queue; otherwise the fresh count would see another map.
                grid.UpdateCell(cell, GridType.Tower, false, float.PositiveInfinity);
                field.QueueObstacleAdd(cell, GridType.Tower);
            }
            else
            {
                grid.UpdateCell(cell, GridType.Build, true, 1);
                field.QueueObstacleRemove(cell, GridType.Build, 1);
            }
            cutOff += AssertAsFresh(field, grid, map);
        }
        // Adds up the cut-off cells over all steps, to prove that the hard case came up at all.
        Assert.True(cutOff > 1000, "No pocket was ever closed.");
        // An empty log means that each update stayed within its budget.
        Assert.Empty(m_lines);
    }

    [Fact]
    public void When_half_the_map_has_to_turn_round_all_is_counted_anew()
    {
        var field = Read("""
            --------------------
            --------------------
            --------------------
            --------------------
            a~~~~~~~~~~~~~~~~~~-
            *-------------------
            """, out var map);
        var grid = map.ToGridMap();
        // Closing 'a' sends all cells above the wall round by the far right: the one over 'a' goes
        // from 2 steps to 19 + 2 + 19 = 40.
        grid.UpdateCell(map['a'], GridType.Tower, false, float.PositiveInfinity);
        field.QueueObstacleAdd(map['a'], GridType.Tower);
        Assert.Equal(0, AssertAsFresh(field, grid, map));
        Assert.Contains("budget exceeded", Assert.Single(m_lines));
    }

    [Fact]
    public void Whoever_is_walled_in_gets_a_way_that_ends_before_the_goal()
    {
        var field = Read("""
            ~~~~~~
            ~a--b*
            ~~~~~~
            """, out var map);
        field.QueueObstacleAdd(map['b'], GridType.Tower);
        Assert.True(field.ProcessDynamicUpdates());
        // The first call reports that there was something to do; the second finds the queue empty.
        Assert.False(field.ProcessDynamicUpdates());
        var path = field.GetPath(DrawnMap.MiddleOf(map['a']));
        Assert.Equal(DrawnMap.MiddleOf(map['a']), path[0]);
        Assert.NotEqual(DrawnMap.MiddleOf(map['*']), path[^1]);
        // From inside the tower's cell no step leads on, so the path holds a single point.
        Assert.Single(field.GetPath(DrawnMap.MiddleOf(map['b'])));
    }

    private static FlowField Read(string drawing, out DrawnMap map)
    {
        map = new DrawnMap(drawing);
        FlowField field = new();
        field.Init(map.ToGridMap(), map['*'], includeDiagonals: true);
        return field;
    }

    /// <summary>Lets the field catch up with the grid and gives the number of cells that have no way.</summary>
    private static int AssertAsFresh(FlowField field, GridMap grid, DrawnMap map)
    {
        // The queue has to be worked off first, since the nodes and the reachability compared
        // below are brought up to date from its result.
        field.ProcessDynamicUpdates();
        field.SyncDebugNodes();
        field.RefreshReachableFromGoal();
        FlowField fresh = new();
        fresh.Init(grid, map['*'], includeDiagonals: true);
        var cutOff = 0;
        foreach (var (x, y) in Enumerable.Range(0, map.Width).SelectMany(x => Enumerable.Range(0, map.Height).Select(y => (x, y))))
        {
            var expected = fresh.m_nodes[x, y].m_obstacleDistance;
            Assert.Equal(float.IsFinite(expected), field.IsCellReachable((x, y)));
            if (float.IsFinite(expected))
            {
                // Distances summed along other routes differ slightly in rounding, hence the
                // tolerance.
                Assert.Equal(expected, field.m_nodes[x, y].m_obstacleDistance, 0.02f);
            }
            else if (grid.IsWalkable((x, y)))
            {
                // Walls and towers are infinitely far as well, but only walkable cells count as
                // cut off.
                cutOff++;
            }
        }
        return cutOff;
    }

    private static void AssertClose(float expected, FlowField field, (int X, int Y) cell) =>
        Assert.Equal(expected, field.m_nodes[cell.X, cell.Y].m_obstacleDistance, 0.0001f);
}
