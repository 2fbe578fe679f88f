using System.Numerics;

namespace Game;

/// <summary>Knows all towers on the board, builds them, lets them grow and takes them away.</summary>
public sealed class TowerManager : Manager<TowerManager>, IBattleDataGetter
{
    public List<TowerBase> GetAllTower() => [];

    public TowerBase? GetTowerByIndex(int index) => null;

    public TowerType GetTowerTypeByIndex(int index) => GetTowerByIndex(index)?.m_towerType ?? TowerType.Empty;

    public List<TowerBase> GetTowerListWithinRange(Vector2 centre, float radius) => [];

    /// <summary>Towers of the same kind that touch each other, this one included.</summary>
    public int GetLinkedTowerCount(int index) => 0;

    public List<TowerBase> GetAdjacentTowers(int index) => [];

    public bool IsAdjacent(int a, int b) => false;

    /// <summary>The others in its rows and columns.</summary>
    public List<TowerBase> GetCrossTowers(int index) => [];

    public bool IsInSameCrossRange(int a, int b) => false;

    public bool IsNearby(int a, int b, float radius) => false;

    public CsvTower? GetTowerConfigByID(int towerID) => CsvConfigManager.GetConfig<CsvTower>(towerID);

    public CsvTower? GetTowerLevelConfig(TowerType type, int level) => CsvConfigManager.GetConfig((int)type, level);

    public int GetTowerMaxLevel(TowerType type) => 5;

    public void SetTowerMaxLevel(int level)
    {
    }

    public TowerType GetTowerType(int tileID) => TowerType.Empty;

    public bool TowerIsMax(int tileID) => false;

    public bool TryGetFirstUpgradeableTowerIndex(TowerType type, (int X, int Y) footprint, out int towerIndex)
    {
        towerIndex = 0;
        return false;
    }

    public bool CanActiveItemDestroyTower(int towerIndex) => false;

    public bool HasDestroyTowerDebuffCardTarget() => false;

    /// <summary>The numbers that a tower would have if it were built now.</summary>
    public UnitAttributes CreateDefaultUnit(CsvTower row) => new();

    public Dictionary<int, BattleScoreboard> GetBattleData() => [];
}
