using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>
/// The running battle's map: which cells there are, what stands on them, where one may build, and how monsters walk. It announces
/// every tower that comes or goes. A cell of the tile map counts from the place of the map, a grid index from its lower left cell.
/// </summary>
public sealed partial class TileMapHelper : Manager<TileMapHelper>
{
    private const int RemovedSource = 1;
    private const int ClearedSource = 2;

    private int m_curStage;
    private MapSpecialGridLayer m_specialGridLayer;
    private TileMap? m_tilemap;
    private SceneObject? m_backgroundObj;
    private TileGridStruct[,]? m_tileMapData;
    private FlowField? m_flowField;
    private TileMapDebug? m_debug;

    // What stands on the map, by the index of the tower.
    private readonly Dictionary<int, (int TowerId, (int X, int Y)[] Cells)> m_dicTower = [];

    private (int X, int Y) Min => m_tilemap?.Min ?? default;

    public void Init(int stage)
    {
        base.Init();
        m_curStage = stage;
        m_flowField = new FlowField();
        EventManager.addEvent(EventName.Tower_GoldSummoner_Add, OnGoldSummonerAdded, m_eventList);
        EventManager.addEvent(EventName.Tower_ObstaclesChest_Add, CreateObstaclesChest, m_eventList);
        EventManager.addEvent<TreasureReward>(EventName.Tower_ObstaclesChest_AddByReward, reward => CreateObstaclesChest(reward), m_eventList);
        EventManager.addEvent(EventName.Game_Start, ReplaceObstacleWithNerfTowerOnGameStart, m_eventList);
        EventManager.addEvent<int, Vector2, int>(EventName.Tower_Clear_Comlete,
            (id, point, index) => ClearTower(id, point, index, ClearedSource), m_eventList);
        EventManager.addEvent<int, Vector2, int>(EventName.Tower_Remove_Comlete,
            (id, point, index) => ClearTower(id, point, index, RemovedSource), m_eventList);
    }

    public override void Destroy()
    {
        base.Destroy();
        StopRoutines();
        m_flowField = null;
        m_specialGridLayer.Destroy();
        Forget();
    }

    protected override void Registered()
    {
        m_specialGridLayer = new SceneObject("specialTiles", Object).Add<MapSpecialGridLayer>();
        new SceneObject("mask", Object).Add<MapMask>();
    }

    /// <summary>Drops everything that belongs to the loaded map.</summary>
    private void Forget()
    {
        m_tileMapData = null;
        ForgetSteering();
        m_dicTower.Clear();
        m_obstacles.Clear();
        m_activeObstaclesChestCount = 0;
        InvalidatePathCache();
        ClearLoadedMapObjects();
    }

    private void ClearLoadedMapObjects()
    {
        if (m_backgroundObj != null)
        {
            // The next battle may have another ground.
            LargePictures.Free(m_backgroundObj);
            m_backgroundObj.Destroy();
            m_backgroundObj = null;
        }
        m_tilemap?.Object.Destroy();
        m_tilemap = null;
    }
}
