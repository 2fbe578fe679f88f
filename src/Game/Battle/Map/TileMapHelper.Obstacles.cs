namespace Game;

// The obstacles that came with the map. Chests and creatures of the monsters' side take their places.
public sealed partial class TileMapHelper
{
    private const int NormalObstaclesChestTowerConfigId = 1011;
    private const int AdvancedObstaclesChestTowerConfigId = 1021;

    private readonly List<ObstacleData> m_obstacles = [];
    private int m_activeObstaclesChestCount;

    private void RemoveObstacleCandidate((int X, int Y) gridIdx, int towerId)
    {
        ObstacleData gone = new(ToCell(gridIdx), towerId);
        m_obstacles.RemoveAll(obstacle => obstacle == gone);
    }

    private void ReleaseObstaclesChestSlot() => m_activeObstaclesChestCount = Math.Max(0, m_activeObstaclesChestCount - 1);

    private void DecrementObstaclesChestCountIfNeeded(int towerID)
    {
        if (towerID is NormalObstaclesChestTowerConfigId or AdvancedObstaclesChestTowerConfigId)
        {
            ReleaseObstaclesChestSlot();
        }
    }
}
