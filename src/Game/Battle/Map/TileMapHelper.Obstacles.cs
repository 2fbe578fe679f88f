namespace Game;

// The obstacles that came with the map. During the battle others take their places.
public sealed partial class TileMapHelper
{
    private readonly List<ObstacleData> m_obstacles = [];

    /// <summary>Takes an obstacle that still stands out of the list.</summary>
    private bool TryPopRandomValidObstacle(out ObstacleData obstacle)
    {
        while (m_obstacles.Count > 0)
        {
            var index = Chance.Rules.Below(m_obstacles.Count);
            obstacle = m_obstacles[index];
            m_obstacles.RemoveAt(index);
            if (IsValidObstacleCandidate(obstacle))
            {
                return true;
            }
            ZyLog.Log(LogModule.Tower, $"[ObstacleCandidate] discard stale cell={obstacle.idx}", "yellow");
        }
        obstacle = default;
        return false;
    }

    private bool IsValidObstacleCandidate(ObstacleData obstacle) =>
        GetTileGridStruct(ToGrid(obstacle.idx)).GridType == GridType.Obstacles && IsTowerBuiltAt(GetCellCenterWorld(obstacle.idx), obstacle.towerId);

    private void RemoveObstacleCandidate((int X, int Y) gridIdx, int towerId)
    {
        ObstacleData gone = new(ToCell(gridIdx), towerId);
        m_obstacles.RemoveAll(obstacle => obstacle == gone);
    }
}
