/*
 * Tests FlowField, which gives each cell its distance to a goal and leads walkers along falling
 * distances. Maps are drawn as text, and Read turns a drawing into a field with diagonals allowed;
 * x runs right and y runs up from the bottom row. Small maps check hand-counted distances, while a
 * long random run compares the incremental updates with a field built anew.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class FlowFieldTests
{
    private const float Diagonal = 1.4142135f;

    public FlowFieldTests()
    {
        StaticServices.Reset();
        Log.Write = static (_, _, _) => { };
    }

    [Fact]
    public void Every_cell_knows_how_far_the_goal_is_and_nobody_cuts_a_corner()
    {
        var field = Read("""
            --~a
            *~--
            ----
            """, out var map);
        // The goal is at (0, 1) and (1, 1) is blocked, so the direct diagonal would cut its
        // corner. The way goes over (0, 2) and costs 2.
        AssertClose(2, field, (1, 2));
        // Down and around the block: (0, 0), (1, 0), (2, 0), then up to (2, 1), four straight
        // steps.
        AssertClose(4, field, (2, 1));
        // Three straight steps to (2, 0), a diagonal to (3, 1) and one step up. The diagonal from
        // (2, 1) is barred by the blocked cell at (2, 2).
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
        // Both sides of a lie 3 from the goal and the diagonals are barred, so the left one wins
        // the tie. The goal and a blocked cell have no best neighbour.
        Assert.True(field.TryGetBestNeighbor(map['a'], out var best));
        Assert.Equal((1, 2), best);
        Assert.False(field.TryGetBestNeighbor(map['*'], out _));
        Assert.False(field.TryGetBestNeighbor((2, 1), out _));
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
        // The fixed seed repeats the same sequence of cells, so a failing step can be replayed.
        Random random = new(7);
        var field = Read(drawing, out var map);
        var grid = map.ToGridMap();
        var cutOff = 0;
        for (var step = 0; step < 3000; step++)
        {
            (int X, int Y) cell = (random.Next(map.Width), random.Next(1, map.Height - 1));
            if (grid.GetCell(cell).Type == GridType.Forbid)
            {
                continue;
            }
            // Each change goes both to the grid, from which the fresh field is built, and into the
            // queue of the field under test.
            if (grid.IsWalkable(cell))
            {
                grid.UpdateCell(cell, GridType.Tower, false, float.PositiveInfinity);
                field.QueueObstacleAdd(cell, GridType.Tower);
            }
            else
            {
                grid.UpdateCell(cell, GridType.Build, true, 1);
                field.QueueObstacleRemove(cell, GridType.Build, 1);
            }
            // The queue is worked off and the nodes are synced before m_nodes is read below.
            field.ProcessDynamicUpdates();
            field.SyncDebugNodes();
            FlowField fresh = new();
            fresh.Init(grid, map['*'], includeDiagonals: true);
            field.RefreshReachableFromGoal();
            for (var x = 0; x < map.Width; x++)
            {
                for (var y = 0; y < map.Height; y++)
                {
                    var expected = fresh.m_nodes[x, y].m_obstacleDistance;
                    Assert.Equal(float.IsFinite(expected), field.IsCellReachable((x, y)));
                    if (float.IsFinite(expected))
                    {
                        // Repeated updates may add up small rounding differences, hence a
                        // tolerance.
                        Assert.True(Math.Abs(expected - field.m_nodes[x, y].m_obstacleDistance) < 0.02f,
                            $"step {step}, cell {x},{y}: {expected} was {field.m_nodes[x, y].m_obstacleDistance}");
                    }
                    else
                    {
                        cutOff++;
                    }
                }
            }
        }
        // Makes sure that the branch for infinite distances was really exercised.
        Assert.True(cutOff > 100, "No pocket was ever closed.");
    }

    [Fact]
    public void Whoever_is_walled_in_gets_a_way_that_ends_before_the_goal()
    {
        var field = Read("""
            ~~~~~~
            ~a--b*
            ~~~~~~
            """, out var map);
        // The tower fills the corridor's last cell before the goal, so a is cut off.
        field.QueueObstacleAdd(map['b'], GridType.Tower);
        Assert.True(field.ProcessDynamicUpdates());
        // The queue is empty by now, so there is nothing left to report.
        Assert.False(field.ProcessDynamicUpdates());
        var path = field.GetPath(DrawnMap.MiddleOf(map['a']));
        Assert.Equal(DrawnMap.MiddleOf(map['a']), path[0]);
        Assert.NotEqual(DrawnMap.MiddleOf(map['*']), path[^1]);
        // A walker that stands in the blocked cell itself gets a path of one point.
        Assert.Single(field.GetPath(DrawnMap.MiddleOf(map['b'])));
    }

    private static FlowField Read(string drawing, out DrawnMap map)
    {
        map = new DrawnMap(drawing);
        FlowField field = new();
        field.Init(map.ToGridMap(), map['*'], includeDiagonals: true);
        return field;
    }

    private static void AssertClose(float expected, FlowField field, (int X, int Y) cell) =>
        Assert.Equal(expected, field.m_nodes[cell.X, cell.Y].m_obstacleDistance, 0.0001f);
}
