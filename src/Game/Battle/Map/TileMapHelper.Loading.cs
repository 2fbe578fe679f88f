/*
 * Builds the ground and map of the current stage and fills the grid that the other methods read.
 * Reload fetches the optional background first, and LoadMap asks for the map only once that has
 * answered. The loaded map then goes through ReadCells, BuildObstacles and RebuildNavigationData
 * in that order, because the later two work on the obstacles, grid and end point that ReadCells
 * collects. A missing stage row, an empty map name or an unusable map ends in Fail, which still
 * calls onCompleted so that the caller can go on.
 */
namespace Game;

// A battle begins with its ground and its map.
public sealed partial class TileMapHelper
{
    private (int X, int Y) m_endPoint;
    private (int X, int Y) m_buildAreaMin;
    private (int X, int Y) m_buildAreaMax;
    /// <summary>
    /// The two corners count only while this is true; ReadCells resets the flag alone and leaves
    /// the old corners in place.
    /// </summary>
    private bool m_hasBuildAreaBounds;

    /// <summary>Loads ground and map of the stage. When something is missing, the battle goes on without it.</summary>
    public override void Reload(Action<float, float>? progress = null, Action? onCompleted = null)
    {
        ZyLog.Log(LogModule.Battle, "tilemap reload");
        Forget();
        if (CsvConfigManager.GetConfig<CsvGameStage>(m_curStage) is not { } row)
        {
            Fail($"TileMapHelper reload failed. stage config not found. stage:{m_curStage}", onCompleted);
            return;
        }
        if (row.Background.Length == 0)
        {
            LoadMap(row.MapPrefab, onCompleted);
            return;
        }
        AssetBundleManager.Instance.LoadAsset<Template>(AssetBundleName.Battle, row.Background, template =>
        {
            if (template == null)
            {
                ZyLog.LogError(LogModule.Battle, $"TileMapHelper load background failed. stage:{m_curStage}, prefab:{row.Background}");
            }
            else
            {
                m_backgroundObj = template.Make(Object, active: true);
                m_backgroundObj.Position = GameData.GetBackgroundLocalPosition(m_curStage);
            }
            // Runs after a failed background too, which costs the picture but not the map.
            LoadMap(row.MapPrefab, onCompleted);
        });
    }

    private static void Fail(string problem, Action? onCompleted)
    {
        ZyLog.LogError(LogModule.Battle, problem);
        onCompleted?.Invoke();
    }

    private void LoadMap(string name, Action? onCompleted)
    {
        if (name.Length == 0)
        {
            Fail($"TileMapHelper reload failed. map prefab is empty. stage:{m_curStage}", onCompleted);
            return;
        }
        AssetBundleManager.Instance.LoadAsset<Template>(AssetBundleName.GameMap, name, template =>
        {
            var map = template?.Make(Object, active: true);
            m_tilemap = map?.Get<TileMap>();
            // Catches a missing asset, an object without a TileMap and a map of no width alike.
            // m_tilemap goes back to null because other methods take null to mean that there is no
            // map.
            if (m_tilemap is not { Width: > 0 })
            {
                map?.Destroy();
                m_tilemap = null;
                Fail($"TileMapHelper load map failed. stage:{m_curStage}, prefab:{name}", onCompleted);
                return;
            }
            map!.Position = GameData.GetMapLocalPosition(m_curStage);
            ReadCells(m_tilemap);
            BuildObstacles();
            RebuildNavigationData();
            InvalidatePathCache();
            // Sent before onCompleted, while Map_DataUpdate_Complete follows it; a failed load
            // sends neither.
            EventManager.sendEvent(EventName.Map_Set_Mask_Layout, m_curStage);
            onCompleted?.Invoke();
            EventManager.sendEvent(EventName.Map_DataUpdate_Complete);
        });
    }

    private void ReadCells(TileMap map)
    {
        m_tileMapData = new TileGridStruct[map.Width, map.Height];
        // Stays (0, 0) on a map without an end point, which is why TryGetGameRevivalEndPointWorldY
        // checks the tile there. Of several end points the last one in column order wins.
        m_endPoint = default;
        m_hasBuildAreaBounds = false;
        for (var x = 0; x < map.Width; x++)
        {
            for (var y = 0; y < map.Height; y++)
            {
                var cell = ToCell((x, y));
                if (map.GetTile(cell) is not { } tile)
                {
                    continue;
                }
                SetTileGridStruct((x, y), tile.GridType, 0, -1);
                if (tile.GridType == GridType.EndPoint)
                {
                    m_endPoint = (x, y);
                }
                if (tile.GridType == GridType.InstantiatedObstacle)
                {
                    // Kept as a tile map cell, not as a grid index, so users of the list convert
                    // it with ToGrid.
                    m_obstacles.Add(new ObstacleData(cell, tile.value1));
                }
                if (tile.GridType is GridType.Build or GridType.InstantiatedObstacle)
                {
                    AddToBuildArea((x, y));
                }
            }
        }
        ZyLog.LogFormat(LogModule.Battle, "end point x:{0},y:{1}", m_endPoint.X, m_endPoint.Y);
    }

    private void AddToBuildArea((int X, int Y) cell)
    {
        // The first cell sets both corners, as starting from zeros would stretch the box to the
        // origin. Cells (2, 5) and (4, 3) give the corners (2, 3) and (4, 5), both inside the box.
        if (!m_hasBuildAreaBounds)
        {
            (m_buildAreaMin, m_buildAreaMax, m_hasBuildAreaBounds) = (cell, cell, true);
        }
        m_buildAreaMin = (Math.Min(m_buildAreaMin.X, cell.X), Math.Min(m_buildAreaMin.Y, cell.Y));
        m_buildAreaMax = (Math.Max(m_buildAreaMax.X, cell.X), Math.Max(m_buildAreaMax.Y, cell.Y));
    }

    private void BuildObstacles()
    {
        // Goes over a copy, since a foreach over the list itself would throw if it changed
        // meanwhile, as RemoveObstacleCandidate can make it do.
        foreach (var obstacle in m_obstacles.ToArray())
        {
            EventManager.sendEvent(EventName.Tower_Build, CellToWorld(obstacle.idx), obstacle.towerId);
        }
    }
}
