/*
 * Steps from start to end with Bresenham's whole-number error term and stops at the first cell
 * that is not walkable or diagonal step that CheckCorner refuses. Where start is also the end, it
 * only has to be walkable.
 */
namespace Game;

/// <summary>Whether a thin line of cells between two of them is free. It cuts no corner.</summary>
public static class GridLineOfSight
{
    public static bool HasLineOfSight(GridMap? map, (int X, int Y) start, (int X, int Y) end)
    {
        if (map?.IsWalkable(start) != true)
        {
            return false;
        }
        var (width, height) = (Math.Abs(end.X - start.X), Math.Abs(end.Y - start.Y));
        var (stepX, stepY) = (start.X < end.X ? 1 : -1, start.Y < end.Y ? 1 : -1);
        var error = width - height;
        for (var at = start; at != end;)
        {
            var next = at;
            var twice = 2 * error;
            if (twice > -height)
            {
                next.X += stepX;
                error -= height;
            }
            if (twice < width)
            {
                next.Y += stepY;
                error += width;
            }
            // A diagonal step needs both cells beside it: from (0, 0) to (2, 1) the second step
            // goes from (1, 0) to (2, 1) and asks for (1, 1) and (2, 0) too.
            if (!map.IsWalkable(next) || !CheckCorner(map, at, next))
            {
                return false;
            }
            at = next;
        }
        return true;
    }

    private static bool CheckCorner(GridMap map, (int X, int Y) from, (int X, int Y) to) =>
        from.X == to.X || from.Y == to.Y || map.IsWalkable((from.X, to.Y)) && map.IsWalkable((to.X, from.Y));
}
