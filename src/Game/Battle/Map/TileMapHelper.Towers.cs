using System.Numerics;

namespace Game;

// Towers take cells and give them back; the ways of monsters follow at once. A tower covers its cells from the lower left one on.
public sealed partial class TileMapHelper
{
    /// <summary>Gives a new tower its cells. Runs before anybody can find the tower by its index.</summary>
    /// <param name="point">Lies on the tower's lower left cell.</param>
    public void OnTowerBuild(int towerID, Vector2 point, int towerIndex)
    {
        var kind = (TowerType)(CsvConfigManager.GetConfig<CsvTower>(towerID)?.TowerType ?? 0);
        var type = kind is TowerType.Obstacles or TowerType.ObstaclesChest ? GridType.Obstacles : GridType.Tower;
        var cells = GetFootprint(towerID, point);
        foreach (var cell in cells)
        {
            SetTileGridStruct(cell, type, 0, towerIndex);
        }
        m_dicTower[towerIndex] = (towerID, cells);
        InvalidatePathCache();
        ApplyFlowFieldForCells(cells, type, walkable: false);
        EventManager.sendEvent(EventName.Game_Enemy_Update_Path, towerID, point, towerIndex);
    }

    /// <summary>Opens the cells of a tower that is gone. What was an obstacle is free to build on from now on.</summary>
    public void ClearTower(int towerID, Vector2 point, int towerIndex, int sourceId)
    {
        if (!m_dicTower.Remove(towerIndex, out var tower))
        {
            return;
        }
        var cells = tower.Cells;
        var wasObstacle = false;
        foreach (var cell in cells)
        {
            wasObstacle |= GetTileGridStruct(cell).GridType == GridType.Obstacles;
            RemoveObstacleCandidate(cell, towerID);
            SetTileGridStruct(cell, GridType.Build, 0, -1);
        }
        DecrementObstaclesChestCountIfNeeded(towerID);
        InvalidatePathCache();
        if (wasObstacle)
        {
            RebuildNavigationData();
        }
        else
        {
            ApplyFlowFieldForCells(cells, GridType.Build, walkable: true);
        }
        EventManager.sendEvent(EventName.Game_Enemy_Update_Path, towerID, point, towerIndex);
        EventManager.sendEvent(EventName.Game_TileMap_ClearTower, new List<(int X, int Y)>(cells), towerIndex, sourceId);
    }

    /// <summary>The cells of a tower as they are now; null when it has none.</summary>
    public TileGridStruct[]? GetTowerGridStructs(int towerIndex) =>
        m_dicTower.TryGetValue(towerIndex, out var tower) ? Array.ConvertAll(tower.Cells, GetTileGridStruct) : null;

    /// <summary>Where a tower stands, from its lower left cell to its upper right one; empty when it has no cells.</summary>
    public ReadOnlySpan<(int X, int Y)> GetTowerCells(int towerIndex) => m_dicTower.TryGetValue(towerIndex, out var tower) ? tower.Cells : [];

    /// <summary>Whether a tower stands under the point that was built as this row.</summary>
    public bool IsTowerBuiltAt(Vector2 point, int towerID) =>
        m_dicTower.TryGetValue(GetTileGridStruct(point).TowerIndex, out var tower) && tower.TowerId == towerID;

    /// <summary>Whether monsters would still find their way if something stood on the cells under the points.</summary>
    public bool IsRemainingAreaConnected(ReadOnlySpan<Vector2> points)
    {
        if (m_flowField == null || !TryGetFirstWalkableSpawnGrid(GameData.GetEnemyGroundSwapPoints(m_curStage), out var start))
        {
            return false;
        }
        Span<Vector2> cells = stackalloc Vector2[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            cells[i] = ToFlowField(WorldPositionToGridIndex(points[i]));
        }
        return m_flowField.IsRemainingAreaConnected(cells, start, ToFlowField(m_endPoint));
    }

    /// <summary>The first place where monsters on foot come in and can walk.</summary>
    public bool TryGetFirstWalkableSpawnGrid(ReadOnlySpan<Vector2> spawnPoints, out Vector2 start)
    {
        foreach (var point in spawnPoints)
        {
            var record = GetTileGridStruct(point);
            if (record.IsMove())
            {
                start = ToFlowField(record.GridIdx);
                return true;
            }
        }
        start = default;
        return false;
    }

    /// <summary>Whether one can still walk from here to the goal; the hero may have been walled in.</summary>
    public bool CanReachEndPoint(Vector2 point)
    {
        m_flowField?.RefreshReachableFromGoal();
        return m_flowField?.IsCellReachable(WorldPositionToGridIndex(point)) ?? true;
    }

    /// <summary>A helper takes a free build cell. One can still walk there, but not build.</summary>
    public bool TryOccupyActiveItemBuildGrid(Vector2 point) => TryChange(point, GridType.Build, GridType.ActiveItemOccupied);

    public void ReleaseActiveItemBuildGrid(Vector2 point) => TryChange(point, GridType.ActiveItemOccupied, GridType.Build);

    private static Vector2 ToFlowField((int X, int Y) gridIdx) => new(gridIdx.X, gridIdx.Y);

    private static (int X, int Y) SizeOf(int towerID)
    {
        var size = CsvConfigManager.GetConfig<CsvTower>(towerID)?.Size ?? default;
        return ((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
    }

    /// <summary>All cells from the lower left one on, column by column.</summary>
    private static (int X, int Y)[] GetFootprint((int X, int Y) corner, (int X, int Y) size)
    {
        var cells = new (int X, int Y)[size.X * size.Y];
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i] = (corner.X + i / size.Y, corner.Y + i % size.Y);
        }
        return cells;
    }

    private (int X, int Y)[] GetFootprint(int towerID, Vector2 point) => GetFootprint(GetTileGridStruct(point).GridIdx, SizeOf(towerID));

    private bool TryChange(Vector2 point, GridType from, GridType to)
    {
        var record = GetTileGridStruct(point);
        if (!record.IsValid || record.GridType != from)
        {
            return false;
        }
        SetTileGridStruct(record.GridIdx, to, record.TileID, -1);
        return true;
    }

    private void ApplyFlowFieldForCells((int X, int Y)[] cells, GridType type, bool walkable)
    {
        foreach (var cell in cells)
        {
            if (walkable)
            {
                m_flowField?.QueueObstacleRemove(cell, type, 1);
            }
            else
            {
                m_flowField?.QueueObstacleAdd(cell, type);
            }
        }
        m_flowField?.ProcessDynamicUpdates();
        ForgetWalls();
        UpdateTileMapDebug();
    }

    /// <summary>Reads the whole map anew.</summary>
    private void RebuildNavigationData()
    {
        if (m_tileMapData != null && m_flowField != null)
        {
            m_gridMap = GridMap.CreateFromTileData(m_tileMapData, GlobalData.Instance.GridSize);
            m_flowField.Init(m_gridMap, m_endPoint, includeDiagonals: true);
            EnsureWallDistanceField(rebuildImmediately: true);
            m_losService?.UpdateGrid(m_gridMap);
            UpdateTileMapDebug();
        }
    }

    /// <summary>Developers who test the ways of monsters see them.</summary>
    private void UpdateTileMapDebug()
    {
        if (GlobalData.Instance.TestPath && m_flowField != null)
        {
            m_debug ??= new SceneObject("debug", Object).Add<TileMapDebug>();
            m_debug.Object.Position = GridIndexToWorldPosition(default);
            m_flowField.SyncDebugNodes();
            m_debug.UpdateTileMap(m_flowField.m_nodes);
        }
    }

    private void InvalidatePathCache() => m_path.Clear();
}
