/*
 * Checks the two things that guide walkers besides their path: the push away from walls and the
 * direct line of sight to the goal. Walls are measured into a distance field, from which the
 * steering service takes its push; the sight service keeps its answers for a while. The first
 * tests feed these parts with drawn grids, the last one uses those inside the map helper and shows
 * when each notices a new tower. Static services are reset for each test, and time moves by hand.
 */
using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class SteeringTests
{
    /// <summary>
    /// The reset runs for each test, as xUnit makes a new instance, and gives the clock that the
    /// sight test moves.
    /// </summary>
    private readonly ManualTime m_time = StaticServices.Reset();

    [Fact]
    public void Walls_push_away_but_never_back()
    {
        var field = Measure("""
            ------
            ------
            ------
            ------
            ~~~~~~
            """);
        SteeringService steering = new(field, new SteeringSettings());
        // Row 0 is the wall. Row 9 lies beyond the five rows and still gives 4, the distance of
        // the top row, so the lookup stays within the grid.
        Assert.Equal((0, 1, 4), (field.SampleDistanceRaw(2, 0), field.SampleDistanceRaw(2, 1), field.SampleDistanceRaw(2, 9)));
        Assert.Equal(new Vector2(0, 0.75f), steering.SampleSteering(new Vector2(2, 1), Vector2.UnitX));
        // Walking straight at the wall, the push would point exactly backwards, so there is none.
        Assert.Equal(Vector2.Zero, steering.SampleSteering(new Vector2(2, 1), -Vector2.UnitY));
        Assert.Equal(Vector2.Zero, steering.SampleSteering(new Vector2(2, 3), Vector2.UnitX));
        // At half the distance the push is 0.8 instead of 0.75, so it grows far less than the
        // distance shrinks.
        Assert.Equal(0.8f, steering.SampleSteering(new Vector2(2, 0.5f), Vector2.UnitX).Length(), 0.001f);

        var open = Measure("---\n---");
        // Without a wall the distance is infinite, and the steering must turn that into no push
        // rather than an unusable number.
        Assert.Equal(float.PositiveInfinity, open.SampleDistance(Vector2.One));
        Assert.Equal(Vector2.Zero, new SteeringService(open, new SteeringSettings()).SampleSteering(Vector2.One, Vector2.UnitX));
    }

    [Fact]
    public void In_a_corridor_one_keeps_to_the_middle()
    {
        SteeringService steering = new(Measure("""
            ~~~~~
            -----
            ~~~~~
            """), new SteeringSettings());
        Assert.True(steering.SampleSteering(new Vector2(2, 0.75f), Vector2.UnitX).Y > 0);
        Assert.True(steering.SampleSteering(new Vector2(2, 1.25f), Vector2.UnitX).Y < 0);
        // The middle is at 1. Being 0.005 off counts as being there, while 0.25 off on either side
        // is pushed back.
        Assert.Equal(Vector2.Zero, steering.SampleSteering(new Vector2(2, 1.005f), Vector2.UnitX));
    }

    [Fact]
    public void What_is_in_sight_is_asked_again_after_a_moment()
    {
        var map = new DrawnMap("""
            a--*
            --~-
            b---
            """);
        var grid = map.ToGridMap();
        LosService sight = new(grid, static point => ((int)point.X, (int)point.Y), DrawnMap.MiddleOf, dynamicMask: 0, retryInterval: 0.2f, cacheCapacity: 0);
        sight.UpdateTarget(map['*']);
        Assert.True(sight.TryGetLosDirection(DrawnMap.MiddleOf(map['a']), out var direction));
        Assert.Equal(Vector2.UnitX, direction);
        // The line from "b" at (0, 0) to the goal at (3, 2) crosses the wall at (2, 1).
        Assert.False(sight.TryGetLosDirection(DrawnMap.MiddleOf(map['b']), out _));
        // On the goal itself there is no direction to give, so the answer is false.
        Assert.False(sight.TryGetLosDirection(DrawnMap.MiddleOf(map['*']), out _));

        grid.UpdateCell((1, 2), GridType.Tower, false, float.PositiveInfinity);
        // The cell between them is blocked now, but the earlier answer still holds because no time
        // has passed.
        Assert.True(sight.TryGetLosDirection(DrawnMap.MiddleOf(map['a']), out _));
        // 0.3 seconds exceed the retry interval of 0.2; with the frame that follows, the line is
        // tested again.
        m_time.Advance(0.3);
        World.Current.Frame(null);
        Assert.False(sight.TryGetLosDirection(DrawnMap.MiddleOf(map['a']), out _));
        // A new grid drops the kept answers at once, without waiting for the interval.
        sight.UpdateGrid(map.ToGridMap());
        Assert.True(sight.TryGetLosDirection(DrawnMap.MiddleOf(map['a']), out _));
    }

    [Fact]
    public void A_new_tower_stands_in_the_way_of_eyes_at_once_and_pushes_once_the_distances_are_asked_for()
    {
        BattleMap map = new("""
            a......
            .......
            t......
            .......
            .......
            *------
            """);
        var helper = BattleMap.Helper;
        helper.EnsureLosService(helper.WorldPositionToGridIndex(map['*']));
        Assert.True(helper.m_losService!.TryGetLosDirection(map['a'], out var way));
        Assert.Equal(-Vector2.UnitY, way);
        // Steering takes grid coordinates, while sight takes world places. This is the cell to the
        // right of "t", which lies at (0, 3).
        Vector2 beside = new(1, 3);
        Assert.Equal(Vector2.Zero, helper.m_steeringService!.SampleSteering(beside, Vector2.UnitY));

        EventManager.sendEvent(EventName.Tower_Build, map['t'], BattleMap.Small);
        Assert.False(helper.m_losService.TryGetLosDirection(map['a'], out _));
        // The distances are still those from before the tower, hence no push until they are
        // rebuilt.
        Assert.Equal(Vector2.Zero, helper.m_steeringService.SampleSteering(beside, Vector2.UnitY));
        helper.TryRebuildWallDistanceField();
        Assert.True(helper.m_steeringService.SampleSteering(beside, Vector2.UnitY).X > 0);

        helper.Destroy();
        Assert.Null(helper.m_steeringService);
        Assert.Null(helper.m_losService);
    }

    /// <summary>
    /// Gives the field its grid and then measures it; the two steps are separate, so a field must
    /// be rebuilt before its distances are read.
    /// </summary>
    private static WallDistanceField Measure(string drawing)
    {
        WallDistanceField field = new();
        field.Initialize(new DrawnMap(drawing).ToGridMap());
        field.Rebuild();
        return field;
    }
}
