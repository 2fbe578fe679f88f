/*
 * Traces parallel lines from the sample points around one cell's middle to the same points around
 * the other's, and fails as soon as one of them meets a cell that is not walkable. The outermost
 * points lie 0.25 from the middle, hence the width.
 */
using System.Numerics;

namespace Game;

/// <summary>Whether somebody half a cell wide can walk straight from one cell to another.</summary>
public static class SubcellLosChecker
{
    private const int kSamplesPerCell = 4;

    public static bool HasLineOfSight(GridMap? map, (int X, int Y) startCell, (int X, int Y) endCell)
    {
        if (map == null)
        {
            return false;
        }
        var start = new Vector2(startCell.X + 0.5f, startCell.Y + 0.5f);
        var end = new Vector2(endCell.X + 0.5f, endCell.Y + 0.5f);
        // Three cells apart gives 12 steps, so 13 points a quarter of a cell from each other;
        // within one cell the least of 1 still has Trace look.
        var steps = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(start, end) * kSamplesPerCell));
        foreach (var offset in SubcellSampleTable.Samples3x3)
        {
            if (!Trace(map, start + offset, end + offset, steps))
            {
                return false;
            }
        }
        return true;
    }

    public static bool Trace(GridMap map, Vector2 start, Vector2 end, int steps)
    {
        for (var i = 0; i <= steps; i++)
        {
            var point = start + (end - start) * (steps == 0 ? 0 : (float)i / steps);
            if (!map.IsWalkable(((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y))))
            {
                return false;
            }
        }
        return true;
    }
}
