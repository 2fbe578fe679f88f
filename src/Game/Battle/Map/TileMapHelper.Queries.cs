using System.Numerics;

namespace Game;

// What monsters, the hero, buffs and screens ask about the ground.
public sealed partial class TileMapHelper
{
    // The way from each cell, as long as no tower comes or goes.
    private readonly Dictionary<(int X, int Y), List<Vector2>> m_path = [];

    private static readonly (int X, int Y)[] s_reachSearchNeighbors = FlowField.s_neighborOffsets;

    private readonly Queue<(int X, int Y)> m_escapeQueue = [];
    private readonly HashSet<(int X, int Y)> m_escapeSeen = [];

    /// <summary>The name of the land that the obstacles come from.</summary>
    public string Land => m_tilemap?.Land ?? "";

    /// <summary>The smallest box of cells with all places to build, obstacles included, as grid indexes.</summary>
    public bool TryGetBuildAreaBounds(out (int X, int Y) min, out (int X, int Y) max)
    {
        (min, max) = (m_buildAreaMin, m_buildAreaMax);
        return m_hasBuildAreaBounds;
    }

    public Vector2 GetEndPointWorldCenter() => GridIndexToWorldCenter(m_endPoint);

    /// <summary>The corners of the way from a point to the goal. The list belongs to all who walk there: nobody changes it.</summary>
    public List<Vector2> GetMovePath(Vector2 point)
    {
        var start = WorldPositionToGridIndex(point);
        if (!m_path.TryGetValue(start, out var path))
        {
            path = FindMovePath(start);
            m_path.Add(start, path);
        }
        return path;
    }

    /// <summary>The middle of the nearest cell from which there is a way to the goal, also when walls lie between.</summary>
    public bool TryFindNearestReachableWorldPos(Vector2 from, out Vector2 result)
    {
        result = default;
        var start = WorldPositionToGridIndex(from);
        if (m_flowField == null || !TryGet(m_tileMapData, start.X, start.Y, out _))
        {
            return false;
        }
        m_flowField.RefreshReachableFromGoal();
        m_escapeQueue.Clear();
        m_escapeSeen.Clear();
        m_escapeQueue.Enqueue(start);
        m_escapeSeen.Add(start);
        while (m_escapeQueue.TryDequeue(out var cell))
        {
            if (m_flowField.IsCellReachable(cell))
            {
                result = GridIndexToWorldCenter(cell);
                return true;
            }
            foreach (var (x, y) in s_reachSearchNeighbors)
            {
                (int X, int Y) next = (cell.X + x, cell.Y + y);
                if (TryGet(m_tileMapData, next.X, next.Y, out _) && m_escapeSeen.Add(next))
                {
                    m_escapeQueue.Enqueue(next);
                }
            }
        }
        return false;
    }

    /// <summary>The whole map in the world, and the size of its cells.</summary>
    public bool TryGetBattleWorldBounds(out Rect rect, out float cellWidth, out float cellHeight)
    {
        var hasMap = m_tilemap != null;
        rect = hasMap ? Rect.FromCorners(GridIndexToWorldPosition(default), GridIndexToWorldPosition((Width, Height))) : default;
        cellWidth = cellHeight = hasMap ? 1 : 0;
        return hasMap;
    }

    /// <summary>The strip that a revival clears of monsters: from the goal up to the highest place for towers.</summary>
    public bool TryGetGameRevivalWorldYRange(out float minY, out float maxY) => TryGetGameRevivalWorldYRange(out minY, out maxY, out _, out _);

    /// <summary>The strip is as wide as the map.</summary>
    public bool TryGetGameRevivalWorldXRange(out float minX, out float maxX)
    {
        var hasMap = TryGetBattleWorldBounds(out var map, out _, out _);
        (minX, maxX) = (map.X, map.X + map.Width);
        return hasMap;
    }

    public bool TryGetGameRevivalWorldYRange(out float minY, out float maxY, out float towerTopY, out float endPointY)
    {
        var hasTop = TryGetTowerPlacementTopWorldY(out towerTopY);
        if (!TryGetGameRevivalEndPointWorldY(out endPointY) || !hasTop)
        {
            minY = maxY = towerTopY = endPointY = 0;
            return false;
        }
        minY = Math.Min(towerTopY, endPointY) - GetGameRevivalWorldHalfCellHeight();
        maxY = Math.Max(towerTopY, endPointY) + GetGameRevivalWorldHalfCellHeight();
        return true;
    }

    /// <summary>The middle of the highest cell that has a tower or could have one.</summary>
    public bool TryGetTowerPlacementTopWorldY(out float topY) =>
        TryFindTop(static (map, cell) => map.GetTileGridStruct(cell).GridType, out topY)
        || TryFindTop(static (map, cell) => map.GetItemData(map.ToCell(cell))?.GridType ?? GridType.Empty, out topY);

    public bool TryGetGameRevivalEndPointWorldY(out float endPointY)
    {
        endPointY = GetEndPointWorldCenter().Y;
        return GetItemData(ToCell(m_endPoint))?.GridType == GridType.EndPoint;
    }

    public float GetGameRevivalWorldHalfCellHeight() => m_tilemap == null ? 0 : 0.5f;

    /// <summary>Leaves out points that lie close together or on the way between their neighbours.</summary>
    public static List<Vector2> SimplifyPath(List<Vector2> path)
    {
        const float closest = 0.2f;
        const float leastTurn = 5;
        if (path.Count <= 2)
        {
            return path;
        }
        List<Vector2> corners = [path[0]];
        var way = (path[1] - path[0]).Direction();
        for (var i = 1; i < path.Count - 1; i++)
        {
            var next = (path[i + 1] - path[i]).Direction();
            var turn = MathF.Acos(Math.Clamp(Vector2.Dot(way, next), -1, 1)) * (180 / MathF.PI);
            if (Vector2.Distance(path[i], corners[^1]) >= closest && (way == Vector2.Zero || next != Vector2.Zero && turn >= leastTurn))
            {
                corners.Add(path[i]);
                way = next;
            }
        }
        corners.Add(path[^1]);
        return corners;
    }

    /// <summary>Turns free places to build into lucky ones.</summary>
    public void GenerateRandomSpecialTiles(int count) => m_specialGridLayer.GenerateRandomSpecialTiles(count);

    public void ForceGenerateSpecialTile((int X, int Y)[] gridIdxs) => m_specialGridLayer.ForceGenerateSpecialTile(gridIdxs);

    /// <summary>Makes the cells under a tower lucky; for one that is gone, those it would have at the point.</summary>
    public void ForceGenerateSpecialTile(int towerID, Vector2 point, int towerIndex) =>
        ForceGenerateSpecialTile(m_dicTower.GetValueOrDefault(towerIndex).Cells ?? GetFootprint(towerID, point));

    /// <summary>How many lucky cells a tower covers, or would cover at the point.</summary>
    public int GetTowerSpecialTileCount(int towerID, Vector2 point, int towerIndex) =>
        m_specialGridLayer.GetTowerSpecialTileCount(GetFootprint(towerID, point));

    private List<Vector2> FindMovePath((int X, int Y) start)
    {
        if (m_flowField == null)
        {
            return [];
        }
        var path = m_flowField.SmoothPath(m_flowField.GetPath(ToFlowField(start)));
        var corner = GridIndexToWorldPosition(default);
        for (var i = 0; i < path.Count; i++)
        {
            path[i] += corner;
        }
        return path;
    }

    private bool TryFindTop(Func<TileMapHelper, (int X, int Y), GridType> kindOf, out float topY)
    {
        for (var y = Height - 1; y >= 0; y--)
        {
            for (var x = 0; x < Width; x++)
            {
                if (IsGameRevivalTowerPlacementGrid(kindOf(this, (x, y))))
                {
                    topY = GridIndexToWorldCenter((x, y)).Y;
                    return true;
                }
            }
        }
        topY = 0;
        return false;
    }

    private static bool IsGameRevivalTowerPlacementGrid(GridType type) => type is GridType.Tower or GridType.Build or GridType.ActiveItemOccupied;
}
