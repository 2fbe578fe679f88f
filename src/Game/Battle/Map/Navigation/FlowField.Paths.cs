using System.Numerics;

namespace Game;

// Ways as lists of points, and whether there would still be one.
public sealed partial class FlowField
{
    private readonly HashSet<int> m_blocked = [];
    private bool[] m_connected = [];
    private Vector2[] m_farthestInSight = [];

    /// <summary>
    /// The middles of all cells on the way to the goal. From where there is no way it is only the start, or ends in a dead end.
    /// </summary>
    public List<Vector2> GetPath(Vector2 start)
    {
        List<Vector2> path = [];
        if (m_gridMap == null)
        {
            return path;
        }
        var cell = WorldToCell(start);
        do
        {
            path.Add(m_gridMap.GetCellCenter(cell));
        }
        while (cell != m_goalCell && TryGetBestNeighbor(cell, out cell));
        return path;
    }

    /// <summary>Leaves out all points of such a path that one passes anyway when walking straight to the farthest one in sight.</summary>
    public List<Vector2> SmoothPath(List<Vector2> path)
    {
        if (path.Count <= 2 || m_gridMap == null)
        {
            return path;
        }
        List<Vector2> smooth = [path[0]];
        for (var at = 0; at < path.Count - 1;)
        {
            at = FindFarthestInSight(m_gridMap, path, at);
            smooth.Add(path[at]);
        }
        return smooth;
    }

    // All ways over a cell go on alike, so what was in sight from there once is remembered.
    private int FindFarthestInSight(GridMap map, List<Vector2> path, int at)
    {
        ref var known = ref m_farthestInSight[IndexOf(WorldToCell(path[at]))];
        if (path.IndexOf(known, at) is > 0 and var index)
        {
            return index;
        }
        var farthest = path.Count - 1;
        while (farthest > at + 1 && !SubcellLosChecker.HasLineOfSight(map, WorldToCell(path[at]), WorldToCell(path[farthest])))
        {
            farthest--;
        }
        known = path[farthest];
        return farthest;
    }

    /// <summary>Whether there is still a way when something stands at the points.</summary>
    public bool IsRemainingAreaConnected(ReadOnlySpan<Vector2> points, Vector2 startPoint, Vector2 endPoint) =>
        IsRemainingAreaConnected(points, [startPoint], endPoint);

    /// <summary>The same for several starts, all of which need their way.</summary>
    public bool IsRemainingAreaConnected(ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> startPoints, Vector2 endPoint)
    {
        if (startPoints.IsEmpty || m_gridMap == null)
        {
            return false;
        }
        m_blocked.Clear();
        foreach (var point in points)
        {
            m_blocked.Add(IndexOf(WorldToCell(point)));
        }
        FindConnected(m_gridMap, WorldToCell(endPoint), m_blocked, ref m_connected);
        foreach (var start in startPoints)
        {
            if (!m_connected[IndexOf(WorldToCell(start))])
            {
                return false;
            }
        }
        return true;
    }
}
