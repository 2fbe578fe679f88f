/*
 * Spreads distances outward from all blocked cells at once and derives from them, for each cell, a
 * direction away from the wall. Initialize must come first, then Rebuild, and Rebuild again
 * whenever walkable cells change; the sampling methods only read what is in the two arrays. Both
 * arrays are flat, row after row, with index x + Width * y.
 */
using System.Numerics;

namespace Game;

/// <summary>Knows from every cell how far the nearest closed one is, and which way leads away from it. The map's edge is no wall.</summary>
public sealed class WallDistanceField
{
    /// <summary>
    /// A way must be shorter by more than this to count, so that rounding differences do not send
    /// cells through the queue again.
    /// </summary>
    private const float LeastGain = 0.001f;

    /// <summary>Flatter than this is level ground: between two walls nobody is pushed to and fro.</summary>
    private const float LeastSlope = 0.01f;

    private readonly Queue<(int X, int Y)> m_queue = [];
    private GridMap? m_gridMap;
    private float[] m_distances = [];
    private Vector2[] m_normals = [];

    public void Initialize(GridMap gridMap)
    {
        ArgumentNullException.ThrowIfNull(gridMap);
        m_gridMap = gridMap;
        // Arrays of the same length are kept, also from 10x6 to 6x10, and hold the old values
        // until Rebuild.
        if (m_distances.Length != gridMap.Width * gridMap.Height)
        {
            m_distances = new float[gridMap.Width * gridMap.Height];
            m_normals = new Vector2[m_distances.Length];
        }
    }

    public void Rebuild()
    {
        if (m_gridMap is not { } map)
        {
            return;
        }
        Array.Fill(m_distances, float.PositiveInfinity);
        Array.Clear(m_normals);
        for (var i = 0; i < m_distances.Length; i++)
        {
            var cell = (i % map.Width, i / map.Width);
            if (!map.IsWalkable(cell))
            {
                m_distances[i] = 0;
                m_queue.Enqueue(cell);
            }
        }
        // Without a blocked cell the distances stay infinite and the normals zero.
        if (m_queue.Count > 0)
        {
            Spread(map);
            ComputeNormals(map);
        }
    }

    /// <summary>In cells; endless where nothing is closed.</summary>
    public float SampleDistance(Vector2 point) =>
        m_gridMap == null || float.IsInfinity(m_distances[0]) ? float.PositiveInfinity : new CellBlend(m_gridMap, point).Of(m_distances);

    public Vector2 SampleNormal(Vector2 point) => m_gridMap == null ? Vector2.Zero : Uphill(new CellBlend(m_gridMap, point).Of(m_normals));

    /// <summary>Beside the map the cell at its edge answers.</summary>
    public float SampleDistanceRaw(int x, int y) =>
        m_distances[Math.Clamp(x, 0, m_gridMap!.Width - 1) + m_gridMap.Width * Math.Clamp(y, 0, m_gridMap.Height - 1)];

    private static Vector2 Uphill(Vector2 slope) => slope.Length() > LeastSlope ? slope.Direction() : Vector2.Zero;

    private void Spread(GridMap map)
    {
        while (m_queue.TryDequeue(out var cell))
        {
            foreach (var (x, y) in FlowField.s_neighborOffsets)
            {
                (int X, int Y) next = (cell.X + x, cell.Y + y);
                var distance = SampleDistanceRaw(cell.X, cell.Y) + (x == 0 || y == 0 ? 1 : FlowField.Diagonal);
                // IsWalkable also refuses cells beside the map, so it must come before the array
                // is read. A cell is queued again when a shorter way to it turns up later.
                if (map.IsWalkable(next) && m_distances[next.X + map.Width * next.Y] > distance + LeastGain)
                {
                    m_distances[next.X + map.Width * next.Y] = distance;
                    m_queue.Enqueue(next);
                }
            }
        }
    }

    private void ComputeNormals(GridMap map)
    {
        for (var i = 0; i < m_normals.Length; i++)
        {
            var (y, x) = Math.DivRem(i, map.Width);
            // The slope is the difference of the neighbours: 0 on the left and 2 on the right give
            // (1, 0), equal ones give zero. At the edge the cell itself stands in for the missing
            // neighbour.
            m_normals[i] = Uphill(new Vector2(
                SampleDistanceRaw(x + 1, y) - SampleDistanceRaw(x - 1, y), SampleDistanceRaw(x, y + 1) - SampleDistanceRaw(x, y - 1)));
        }
    }
}
