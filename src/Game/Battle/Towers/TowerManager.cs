using System.Numerics;

namespace Game;

/// <summary>
/// Knows all towers on the board. This file builds them; how they grow, what a new one can do, who stands beside whom and how they
/// go have files of their own.
/// </summary>
public sealed partial class TowerManager : Manager<TowerManager>, IBattleDataGetter
{
    // By their indexes.
    private readonly Dictionary<int, TowerBase> m_dicTower = [];
    private int _towerIndex;

    public override void Init()
    {
        base.Init();
        _towerIndex = 0;
        m_inGameTowerMaxLevel = DefaultInGameTowerMaxLevel;
        EventManager.addEvent<Vector2, int>(EventName.Tower_Build, Build, m_eventList);
        ListenForRemovals();
        EventManager.addEvent<int>(EventName.Map_Set_Tower_Up_Visible, type => ShowUpgradeable((TowerType)type), m_eventList);
    }

    public override void Destroy()
    {
        base.Destroy();
        TowerGoldSummoner.ResetGlobalState();
        foreach (var tower in m_dicTower.Values)
        {
            tower.Object.Destroy();
        }
        m_dicTower.Clear();
        m_dicRemovedTower.Clear();
    }

    /// <summary>All towers, for those who ask in each frame. None may come or go meanwhile.</summary>
    public Dictionary<int, TowerBase>.ValueCollection Towers => m_dicTower.Values;

    public List<TowerBase> GetAllTower() => [.. m_dicTower.Values];

    public List<TowerBase> GetTowers(TowerType type) => [.. m_dicTower.Values.Where(tower => tower.m_towerType == type)];

    /// <summary>The same into a list that exists.</summary>
    public void FindTowers(TowerType type, List<TowerBase> found)
    {
        found.Clear();
        foreach (var tower in m_dicTower.Values)
        {
            if (tower.m_towerType == type)
            {
                found.Add(tower);
            }
        }
    }

    public TowerBase? GetTowerByIndex(int index) => m_dicTower.GetValueOrDefault(index);

    public TowerType GetTowerTypeByIndex(int index) => GetTowerByIndex(index)?.m_towerType ?? TowerType.Empty;

    public TowerBase? GetTowerByTileID(int tileID) => GetTowerByIndex(TileMapHelper.Instance.GetTileGridStruct(tileID).TowerIndex);

    /// <summary><see cref="TowerType.Empty"/> without a tower there.</summary>
    public TowerType GetTowerType(int tileID) => GetTowerByTileID(tileID)?.m_towerType ?? TowerType.Empty;

    /// <summary>A card was dropped: on free ground it becomes a tower, on a tower it makes that one stronger.</summary>
    private void Build(Vector2 point, int towerID)
    {
        if (GetTowerConfigByID(towerID) is not { } row)
        {
            ZyLog.LogError(LogModule.Tower, $"build tower config not found towerID={towerID}");
            return;
        }
        var map = TileMapHelper.Instance;
        var cell = map.GetTileGridStruct(point);
        if (m_dicTower.ContainsKey(cell.TowerIndex))
        {
            Track("tower_upgrade", (TowerType)row.TowerType, cell);
            OnTowerUpLevel(cell.TileID, row.Level);
            return;
        }
        var type = (TowerType)row.TowerType;
        if (!type.IsObstacle())
        {
            Track("tower_place", type, cell);
        }
        CreateTower(map.GridIndexToWorldPosition(cell.GridIdx), row);
        // Those lie there when the battle begins.
        if (type is not (TowerType.Obstacles or TowerType.ObstaclesStone))
        {
            AudioManager.Instance?.PlaySound("tower_build");
        }
    }

    /// <param name="point">The lower left corner of its lower left cell.</param>
    private void CreateTower(Vector2 point, CsvTower row)
    {
        if (AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, row.PrefabName) is not { } template)
        {
            return;
        }
        var made = template.Make(Object, active: true);
        if (made.Get<TowerBase>() is not { } tower)
        {
            made.Destroy();
            ZyLog.LogError(LogModule.Tower, "build tower not find");
            return;
        }
        var index = ++_towerIndex;
        made.Name = $"{row.PrefabName}_{index}";
        made.WorldPosition = point + row.Size / 2;
        TileMapHelper.Instance.OnTowerBuild(row.ID, point, index);
        m_dicTower.Add(index, tower);
        tower.Init(row, CreateUnit(row, made), index);
        EventManager.sendEvent(EventName.Tower_Build_Complete, row.ID, point, index);
    }

    private static void Track(string name, TowerType type, TileGridStruct cell)
    {
        var (x, y) = TileMapHelper.GetOffsetGridIndex(cell.GridIdx);
        DotSystem.Track(name, $"{(int)type}", $"({x}, {y})", $"wave_{GameData.Instance.CurWave}", "", "");
    }
}
