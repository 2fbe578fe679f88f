/*
 * Checks how ways are found and shortened on small drawn maps, without a battle. A flow field is
 * set up with a grid and a goal; it then yields a path from a start, which is smoothed, or answers
 * whether start and goal stay connected once planned towers stand. Expected corners are letters of
 * the drawing, turned into the middle points of their cells.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class PathTests
{
    /// <summary>From "a" over the marked corners to the goal.</summary>
    [Theory]
    [InlineData("""
        a------
        -------
        ------*
        """, "a*")]
    [InlineData("""
        a--
        --b
        ~~-
        --*
        """, "ab*")]
    [InlineData("""
        a-~-*
        --~--
        --~--
        -b-c-
        """, "abc*")]
    public void A_smooth_path_turns_only_at_corners(string drawing, string corners)
    {
        DrawnMap map = new(drawing);
        FlowField field = new();
        field.Init(map.ToGridMap(), map['*'], includeDiagonals: true);
        // The smoothed path must hold just the start, the corners and the goal. In the third
        // drawing the wall spans the upper rows, so the way dips through the bottom row and turns
        // at "b" and "c".
        var path = field.SmoothPath(field.GetPath(DrawnMap.MiddleOf(map['a'])));
        Assert.Equal(corners.Select(letter => DrawnMap.MiddleOf(map[letter])), path);
    }

    [Fact]
    public void A_simple_path_keeps_only_real_turns()
    {
        Vector2[] corners = [new(0, 0), new(3, 0), new(3, 4)];
        // The point (2, 0.05) strays a little from the straight line and (3, 0.1) lies just after
        // the corner; neither counts as a turn.
        List<Vector2> path = [corners[0], new(1, 0), new(2, 0.05f), corners[1], new(3, 0.1f), new(3, 2), corners[2]];
        Assert.Equal(corners, TileMapHelper.SimplifyPath(path));
    }

    /// <summary>A tower is planned on the cell "t".</summary>
    [Theory]
    [InlineData("a-t-*", false)]
    [InlineData("""
        --t--
        a---*
        """, true)]
    [InlineData("""
        --t-*
        a-~--
        """, false)]
    [InlineData("""
        ---t*
        a-~--
        """, false)]
    [InlineData("""
        a----
        --~t-
        b~--*
        """, true)]
    [InlineData("""
        a-t--
        --~--
        b---*
        """, true)]
    [InlineData("""
        a---*
        -~~~-
        b~---
        """, true)]
    public void A_tower_must_leave_a_way_between_its_corners(string drawing, bool isConnected)
    {
        DrawnMap map = new(drawing);
        FlowField field = new();
        field.Init(map.ToGridMap(), map['*'], includeDiagonals: true);
        // A drawing without "t" plans nothing, so the grid is judged as drawn.
        Vector2[] planned = drawing.Contains('t') ? [DrawnMap.MiddleOf(map['t'])] : [];
        // In the fourth drawing "t" at (3, 1) and the wall at (2, 0) touch at a corner. The
        // diagonal step from (2, 1) to (3, 0) would slip between them, so the answer is false
        // although a free cell lies on either side.
        Assert.Equal(isConnected, field.IsRemainingAreaConnected(planned, DrawnMap.MiddleOf(map['a']), DrawnMap.MiddleOf(map['*'])));
    }
}
