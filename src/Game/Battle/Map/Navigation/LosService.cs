using System.Numerics;

namespace Game;

/// <summary>Tells who can walk straight to a target. What was found for a cell holds for a moment.</summary>
/// <param name="dynamicMask">Collision layers that block the view besides the map.</param>
/// <param name="retryInterval">Seconds of game time; less than <see cref="ShortestInterval"/> counts as that.</param>
/// <param name="cacheCapacity">Cells; less than <see cref="LeastCapacity"/> counts as that.</param>
public sealed class LosService(
    GridMap gridMap, Func<Vector2, (int X, int Y)> worldToGrid, Func<(int X, int Y), Vector2> gridToWorldCenter, int dynamicMask,
    float retryInterval, int cacheCapacity)
{
    private const float ShortestInterval = 0.02f;
    private const int LeastCapacity = 32;

    private readonly float m_retryInterval = Math.Max(retryInterval, ShortestInterval);
    private readonly int m_cacheCapacity = Math.Max(cacheCapacity, LeastCapacity);
    private readonly Dictionary<(int X, int Y), (bool Success, Vector2 Direction, double Time)> m_cache = [];
    private GridMap m_gridMap = gridMap;
    private (int X, int Y) m_targetCell;

    public void UpdateTarget((int X, int Y) cell)
    {
        m_targetCell = cell;
        InvalidateCache();
    }

    /// <summary>The map was made anew.</summary>
    public void UpdateGrid(GridMap map)
    {
        m_gridMap = map;
        InvalidateCache();
    }

    public void InvalidateCache() => m_cache.Clear();

    public bool TryGetLosDirection(Vector2 point, out Vector2 direction)
    {
        var start = worldToGrid(point);
        var now = World.Current.Clock.Time;
        if (!m_cache.TryGetValue(start, out var known) || now - known.Time >= m_retryInterval)
        {
            if (m_cache.Count >= m_cacheCapacity)
            {
                m_cache.Clear();
            }
            known = (ComputeLos(point, start, out direction), direction, now);
            m_cache[start] = known;
        }
        direction = known.Direction;
        return known.Success;
    }

    private bool ComputeLos(Vector2 point, (int X, int Y) start, out Vector2 direction)
    {
        direction = default;
        var way = gridToWorldCenter(m_targetCell) - point;
        if (start == m_targetCell || !GridLineOfSight.HasLineOfSight(m_gridMap, start, m_targetCell)
            || !SubcellLosChecker.HasLineOfSight(m_gridMap, start, m_targetCell) || IsCovered(point, way))
        {
            return false;
        }
        direction = way.Direction();
        return true;
    }

    private bool IsCovered(Vector2 point, Vector2 way)
    {
        if (dynamicMask == 0)
        {
            return false;
        }
        List<Encounter> met = [];
        World.Current.Colliders.FindAlong(Shape.Point(point), way, dynamicMask, met);
        return met.Count > 0;
    }
}
