using System.Numerics;

namespace Game;

// How strong towers can become, and how they do.
public sealed partial class TowerManager
{
    private const int DefaultInGameTowerMaxLevel = 5;
    private const int BreakthroughInGameTowerMaxLevel = 25;

    // Kinds count in tens. Beyond that an id says the level in front of the kind.
    private const int LevelsInId = 10;
    private const int HighLevelId = 100000;

    // Buffs may raise it; it never sinks again.
    private int m_inGameTowerMaxLevel = DefaultInGameTowerMaxLevel;

    /// <summary>The id that a card of this kind and level has.</summary>
    public static int GetTowerID(TowerType type, int level) => (int)type + (level < LevelsInId ? level : level * HighLevelId);

    public static TowerType TypeOf(int towerID) =>
        (TowerType)(towerID < HighLevelId ? towerID - towerID % LevelsInId : towerID % HighLevelId);

    /// <summary>The row for the id of a card.</summary>
    public CsvTower? GetTowerConfigByID(int towerID)
    {
        var level = towerID < HighLevelId ? towerID % LevelsInId : towerID / HighLevelId;
        return CsvConfigManager.GetConfig<CsvTower>(towerID) ?? GetTowerLevelConfig(TypeOf(towerID), level);
    }

    /// <summary>The row of a kind at a level, made anew where the table ends before that.</summary>
    public CsvTower? GetTowerLevelConfig(TowerType type, int level)
    {
        var highest = GetTowerMaxLevel(type);
        if (level <= 0 || level > highest)
        {
            return null;
        }
        var configured = GetConfiguredTowerMaxLevel(type);
        return level <= configured
            ? CsvConfigManager.GetConfig((int)type, level)
            : (CsvConfigManager.GetConfig((int)type, configured) ?? CsvConfigManager.GetConfig((int)type, 1))?.AtLevel(level, highest);
    }

    /// <summary>How far towers of a kind can grow in this battle. Those with only one level never do.</summary>
    public int GetTowerMaxLevel(TowerType type) =>
        GetConfiguredTowerMaxLevel(type) is var configured and >= 2 ? Math.Max(configured, m_inGameTowerMaxLevel) : 1;

    public void SetTowerMaxLevel(int maxLevel)
    {
        maxLevel = Math.Min(maxLevel, BreakthroughInGameTowerMaxLevel);
        if (maxLevel > m_inGameTowerMaxLevel)
        {
            m_inGameTowerMaxLevel = maxLevel;
            ZyLog.Log(LogModule.Tower, $"[TowerMaxLevel] in-game tower max level changed to {maxLevel}", "cyan");
        }
    }

    public bool TowerIsMax(int tileID) => GetTowerByTileID(tileID)?.IsLevelMax() == true;

    /// <summary>The oldest tower that a card of this kind and size could make stronger.</summary>
    public bool TryGetFirstUpgradeableTowerIndex(TowerType type, (int X, int Y) footprint, out int towerIndex)
    {
        towerIndex = 0;
        foreach (var (index, tower) in m_dicTower)
        {
            if (type != TowerType.Obstacles && tower.m_towerType == type && !tower.IsLevelMax()
                && TileMapHelper.Instance.GetTowerGridStructs(index)?.Length == footprint.X * footprint.Y)
            {
                towerIndex = index;
                return true;
            }
        }
        return false;
    }

    /// <summary>A card adds all its levels.</summary>
    private void OnTowerUpLevel(int tileID, int upLevel)
    {
        if (GetTowerByTileID(tileID) is not { } tower || tower.IsLevelMax())
        {
            return;
        }
        var before = tower.m_towerLevel;
        var after = Math.Clamp(before + upLevel, 1, GetTowerMaxLevel(tower.m_towerType));
        if (GetTowerLevelConfig(tower.m_towerType, after) is { } row)
        {
            tower.TowerUpLevel(row);
            EventManager.sendEvent(EventName.Tower_UpLevel, tower.m_towerIndex, (int)tower.m_towerType, tileID, before, after);
            AudioManager.Instance?.PlaySound("tower_upgrade");
        }
    }

    /// <summary>Marks the towers that a card of this kind could make stronger. No kind takes the marks away.</summary>
    private void ShowUpgradeable(TowerType type)
    {
        if (type is TowerType.Empty or TowerType.Obstacles)
        {
            EffectTowerUpManager.Instance.HideEffect();
            return;
        }
        List<Vector2> places = [];
        foreach (var tower in GetTowers(type))
        {
            if (!tower.IsLevelMax())
            {
                places.Add(tower.Object.WorldPosition);
            }
        }
        EffectTowerUpManager.Instance.ShowEffect(places);
    }

    private static int GetConfiguredTowerMaxLevel(TowerType type) => CsvConfigManager.GetConfig((int)type, 1) is { } row
        ? Math.Max(row.MaxLevel, 1)
        : DefaultInGameTowerMaxLevel;
}
