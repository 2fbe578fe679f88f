using System.Numerics;

namespace Game;

/// <summary>
/// Knows from every cell how far it is to the one where all monsters want to go, and keeps that true while towers come and go. Points
/// are counted in cells: the middle of cell (2, 3) is (2.5, 3.5).
/// </summary>
public sealed partial class FlowField
{
    private const float kDistanceEpsilon = 0.001f;
    internal const float Diagonal = 1.4142135f;

    // The order decides between neighbours that are equally good. The first four are the straight ones.
    internal static readonly (int X, int Y)[] s_neighborOffsets = [(0, 1), (0, -1), (-1, 0), (1, 0), (1, 1), (1, -1), (-1, 1), (-1, -1)];
    private static readonly float[] s_neighborCosts = [1, 1, 1, 1, Diagonal, Diagonal, Diagonal, Diagonal];

    private static readonly HashSet<int> s_nothing = [];

    private GridMap? m_gridMap;
    private (int X, int Y) m_goalCell;
    private bool m_includeDiagonals = true;

    // One entry for each cell, at x + width * y.
    private float[] m_costField = [];
    private float[] m_distanceField = [];
    private Vector2[] m_directionField = [];
    private bool[] m_increaseQueued = [];
    private bool[] m_reachable = [];

    private readonly PriorityQueue<int, float> m_priorityQueue = new();
    private readonly Queue<(int X, int Y)> m_distanceIncreaseQueue = [];
    private readonly Queue<(int X, int Y)> m_distanceDecreaseQueue = [];
    private readonly Queue<(int X, int Y)> m_searchQueue = [];
    private bool m_reachableValid;
    private bool m_debugDirty = true;

    /// <summary>For the developers' overlay; as of the last <see cref="SyncDebugNodes"/>.</summary>
    public GridNode[,] m_nodes { get; private set; } = new GridNode[0, 0];

    private int NeighborCount => m_includeDiagonals ? 8 : 4;

    public void Init(GridMap gridMap, (int X, int Y) endCell, bool includeDiagonals)
    {
        ArgumentNullException.ThrowIfNull(gridMap);
        m_gridMap = gridMap;
        m_goalCell = Clamp(gridMap, endCell.X, endCell.Y);
        m_includeDiagonals = includeDiagonals;
        var count = gridMap.Width * gridMap.Height;
        if (m_costField.Length != count)
        {
            m_costField = new float[count];
            m_distanceField = new float[count];
            m_directionField = new Vector2[count];
            m_increaseQueued = new bool[count];
            m_farthestInSight = new Vector2[count];
        }
        Array.Clear(m_increaseQueued);
        ForgetWays();
        BuildCostField(gridMap);
        BuildDistanceField(gridMap);
        BuildDirectionField(gridMap);
        UpdateDebugNodes(gridMap);
    }

    /// <summary>The cell under a point; outside the map the nearest one at its edge.</summary>
    public (int X, int Y) WorldToCell(Vector2 point) =>
        m_gridMap == null ? (0, 0) : Clamp(m_gridMap, (int)MathF.Floor(point.X), (int)MathF.Floor(point.Y));

    /// <summary>Where to go next. False at the goal, on a blocked cell, and where no neighbour is nearer to the goal.</summary>
    public bool TryGetBestNeighbor((int X, int Y) cell, out (int X, int Y) best)
    {
        best = cell;
        if (m_gridMap?.IsWalkable(cell) != true)
        {
            return false;
        }
        var least = m_distanceField[IndexOf(cell)];
        for (var i = 0; i < NeighborCount; i++)
        {
            var next = Neighbor(cell, i);
            if (CanStep(m_gridMap, cell, next) && m_distanceField[IndexOf(next)] < least)
            {
                least = m_distanceField[IndexOf(next)];
                best = next;
            }
        }
        return best != cell;
    }

    /// <summary>Finds out from where the goal can be reached, if towers have come or gone since. <see cref="IsCellReachable"/> tells it.</summary>
    public void RefreshReachableFromGoal()
    {
        if (m_gridMap != null && !m_reachableValid)
        {
            FindConnected(m_gridMap, m_goalCell, s_nothing, ref m_reachable);
            m_reachableValid = true;
        }
    }

    public bool IsCellReachable((int X, int Y) cell) => m_reachableValid && m_gridMap!.IsInBounds(cell) && m_reachable[IndexOf(cell)];

    public void SyncDebugNodes()
    {
        if (m_debugDirty && m_gridMap != null)
        {
            UpdateDebugNodes(m_gridMap);
            m_debugDirty = false;
        }
    }

    /// <summary>Cells have opened or closed.</summary>
    private void ForgetWays()
    {
        m_reachableValid = false;
        m_debugDirty = true;
        Array.Clear(m_farthestInSight);
    }

    private static (int X, int Y) Clamp(GridMap map, int x, int y) =>
        (Math.Max(0, Math.Min(x, map.Width - 1)), Math.Max(0, Math.Min(y, map.Height - 1)));

    private static (int X, int Y) Neighbor((int X, int Y) cell, int index)
    {
        var (x, y) = s_neighborOffsets[index];
        return (cell.X + x, cell.Y + y);
    }

    private static bool IsCellWalkable(GridMap map, (int X, int Y) cell, HashSet<int> blocked) =>
        map.IsWalkable(cell) && !blocked.Contains(cell.X + map.Width * cell.Y);

    // Nobody squeezes round a corner: beside a diagonal step both cells are free.
    private static bool CanTraverse(GridMap map, (int X, int Y) from, (int X, int Y) to, HashSet<int> blocked) =>
        from.X == to.X || from.Y == to.Y
        || IsCellWalkable(map, (from.X, to.Y), blocked) && IsCellWalkable(map, (to.X, from.Y), blocked);

    private static bool CanStep(GridMap map, (int X, int Y) from, (int X, int Y) to) =>
        IsCellWalkable(map, to, s_nothing) && CanTraverse(map, from, to, s_nothing);

    private static Vector2 DirectionTo((int X, int Y) from, (int X, int Y) to) =>
        new Vector2(to.X - from.X, to.Y - from.Y).Direction();

    private int IndexOf((int X, int Y) cell) => cell.X + m_gridMap!.Width * cell.Y;

    /// <summary>Marks all cells that one can walk to, none when the start is closed itself.</summary>
    /// <param name="blocked">Indexes of cells that count as closed, too.</param>
    private void FindConnected(GridMap map, (int X, int Y) start, HashSet<int> blocked, ref bool[] connected)
    {
        if (connected.Length == m_costField.Length)
        {
            Array.Clear(connected);
        }
        else
        {
            connected = new bool[m_costField.Length];
        }
        if (!IsCellWalkable(map, start, blocked))
        {
            return;
        }
        connected[IndexOf(start)] = true;
        m_searchQueue.Enqueue(start);
        while (m_searchQueue.TryDequeue(out var cell))
        {
            for (var i = 0; i < NeighborCount; i++)
            {
                var next = Neighbor(cell, i);
                if (IsCellWalkable(map, next, blocked) && !connected[IndexOf(next)] && CanTraverse(map, cell, next, blocked))
                {
                    connected[IndexOf(next)] = true;
                    m_searchQueue.Enqueue(next);
                }
            }
        }
    }

    private void BuildCostField(GridMap map)
    {
        for (var y = 0; y < map.Height; y++)
        {
            for (var x = 0; x < map.Width; x++)
            {
                var cell = map.GetCell((x, y));
                m_costField[IndexOf(cell.Index)] = cell.Walkable ? Math.Max(cell.BaseCost, 1) : float.PositiveInfinity;
            }
        }
    }

    private void BuildDistanceField(GridMap map)
    {
        Array.Fill(m_distanceField, float.PositiveInfinity);
        m_priorityQueue.Clear();
        m_distanceField[IndexOf(m_goalCell)] = 0;
        m_priorityQueue.Enqueue(IndexOf(m_goalCell), 0);
        var loops = Spread(map, least: 0);
        if (ZyLog.IsEnabled(LogModule.Tmp))
        {
            ZyLog.Log(LogModule.Tmp, $"[FlowField] BuildDistanceField loops={loops}, grid={map.Width}x{map.Height}");
        }
    }

    /// <summary>Carries the distances of the queued cells on to all whom they bring nearer to the goal.</summary>
    /// <param name="least">Smaller gains count as none.</param>
    /// <returns>The number of cells taken from the queue.</returns>
    private int Spread(GridMap map, float least)
    {
        var loops = 0;
        for (; m_priorityQueue.TryDequeue(out var index, out var distance); loops++)
        {
            // A shorter way to it was found meanwhile.
            if (distance > m_distanceField[index])
            {
                continue;
            }
            var cell = (index % map.Width, index / map.Width);
            for (var i = 0; i < NeighborCount; i++)
            {
                var next = Neighbor(cell, i);
                if (!CanStep(map, cell, next))
                {
                    continue;
                }
                var at = IndexOf(next);
                var offer = distance + m_costField[at] * s_neighborCosts[i];
                if (offer < m_distanceField[at] - least)
                {
                    m_distanceField[at] = offer;
                    m_directionField[at] = DirectionTo(next, cell);
                    m_priorityQueue.Enqueue(at, offer);
                }
            }
        }
        return loops;
    }

    private void BuildDirectionField(GridMap map)
    {
        for (var y = 0; y < map.Height; y++)
        {
            for (var x = 0; x < map.Width; x++)
            {
                TryGetBestNeighbor((x, y), out var best);
                m_directionField[IndexOf((x, y))] = DirectionTo((x, y), best);
            }
        }
    }

    private void UpdateDebugNodes(GridMap map)
    {
        m_nodes = new GridNode[map.Width, map.Height];
        for (var x = 0; x < map.Width; x++)
        {
            for (var y = 0; y < map.Height; y++)
            {
                var index = IndexOf((x, y));
                m_nodes[x, y] = new GridNode(map.GetCell((x, y)).Type, m_directionField[index], m_distanceField[index]);
            }
        }
    }
}
