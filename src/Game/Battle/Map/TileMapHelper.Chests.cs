/*
 * Replaces an obstacle of the map with a chest tower. CreateObstaclesChest takes a slot and starts
 * PlaceChest, which picks tower and obstacle, sends the removal, waits a frame, sends the building
 * and then checks whether the chest stands. A slot is given back when placing fails or when
 * DecrementObstaclesChestCountIfNeeded is given a chest's id; a reward is bound only after that
 * check.
 */
using System.Numerics;
using MessageStruct;

namespace Game;

// Chests come in place of obstacles. Only so many stand, or are on their way, at once.
public sealed partial class TileMapHelper
{
    private const int NormalObstaclesChestTowerConfigId = 1011;
    private const int AdvancedObstaclesChestTowerConfigId = 1021;
    private const int MaxActiveObstaclesChestCount = 1;

    private int m_activeObstaclesChestCount;

    private void CreateObstaclesChest() => CreateObstaclesChest(null);

    /// <param name="reward">What the server has put into it.</param>
    private void CreateObstaclesChest(TreasureReward? reward)
    {
        // A refused call is not queued.
        if (m_activeObstaclesChestCount >= MaxActiveObstaclesChestCount)
        {
            ZyLog.Log(LogModule.Tower, $"[ObstaclesChestSpawn] skip{Describe(reward)} because activeCount={m_activeObstaclesChestCount} "
                + $"limit={MaxActiveObstaclesChestCount}", "yellow");
            return;
        }
        // Counted before the routine starts, since that lasts over a frame: a second call
        // meanwhile finds 1 and is refused.
        m_activeObstaclesChestCount++;
        StartRoutine(PlaceChest(reward));
    }

    private IEnumerator<Wait> PlaceChest(TreasureReward? reward)
    {
        if (!TryFindChestAndPlace(reward, out var towerId, out var obstacle))
        {
            ReleaseObstaclesChestSlot();
            yield break;
        }
        // The obstacle's idx is a cell of the tile map, not a grid index, hence CellToWorld and
        // not GridIndexToWorldPosition.
        var position = CellToWorld(obstacle.idx);
        var wave = reward == null ? "" : $" wave={reward.Value.wave_id}";
        ZyLog.Log(LogModule.Tower, $"[ObstaclesChestSpawn] beforeRemove cell={obstacle.idx} towerId={towerId}{Describe(reward)}{wave}");
        // Removal comes before building, on the same position, because the chest takes the cell
        // the obstacle leaves.
        EventManager.sendEvent(EventName.Tower_Remove, position);
        yield return Wait.Frame;
        EventManager.sendEvent(EventName.Tower_Build, position, towerId);
        ZyLog.Log(LogModule.Tower, $"[ObstaclesChestSpawn] afterBuild towerId={towerId}{Describe(reward)}");
        // Something else may have been built there meanwhile.
        if (!IsTowerBuiltAt(position, towerId))
        {
            ReleaseObstaclesChestSlot();
        }
        else if (reward != null)
        {
            BindObstaclesChestReward(position, reward.Value);
        }
    }

    /// <summary>
    /// On false the outputs are not to be used; towerId may already be set.
    /// </summary>
    private bool TryFindChestAndPlace(TreasureReward? reward, out int towerId, out ObstacleData obstacle)
    {
        (towerId, obstacle) = (0, default);
        if (m_obstacles.Count == 0)
        {
            ZyLog.Log(LogModule.Tower, $"[ObstaclesChestSpawn] no obstacle can be replaced{Describe(reward)}", "yellow");
            return false;
        }
        towerId = reward == null ? GetRandomObstaclesChestTowerId() : GetObstaclesChestTowerId(reward.Value.cat);
        if (towerId == 0)
        {
            return false;
        }
        // Picked last, so that an unknown cat or a missing row ends the attempt before an obstacle
        // is chosen.
        if (!TryPopRandomValidObstacle(out obstacle))
        {
            ZyLog.Log(LogModule.Tower, $"[ObstaclesChestSpawn] no valid obstacle can be replaced{Describe(reward)}", "yellow");
            return false;
        }
        return true;
    }

    private static string Describe(TreasureReward? reward) => reward == null ? "" : $" treasureId={reward.Value.id}";

    private static int GetRandomObstaclesChestTowerId()
    {
        var towerId = Chance.Rules.Below(2) == 0 ? NormalObstaclesChestTowerConfigId : AdvancedObstaclesChestTowerConfigId;
        // 0 stands for no chest; the other kind is not tried instead.
        return HasRow(towerId, $"towerId={towerId}") ? towerId : 0;
    }

    private static int GetObstaclesChestTowerId(int cat)
    {
        var towerId = cat switch { 1 => NormalObstaclesChestTowerConfigId, 2 => AdvancedObstaclesChestTowerConfigId, _ => 0 };
        if (towerId == 0)
        {
            ZyLog.LogError(LogModule.Battle, $"Obstacles chest cat is invalid. cat={cat}");
            return 0;
        }
        return HasRow(towerId, $"towerId={towerId}, cat={cat}") ? towerId : 0;
    }

    private static bool HasRow(int towerId, string what)
    {
        if (CsvConfigManager.GetConfig<CsvTower>(towerId) != null)
        {
            return true;
        }
        ZyLog.LogError(LogModule.Battle, $"Obstacles chest tower config not found. {what}");
        return false;
    }

    private void BindObstaclesChestReward(Vector2 position, TreasureReward reward)
    {
        // The cell leads to the tower, so its TowerIndex can be read only now, after the building.
        // If binding fails the slot stays taken, for PlaceChest has already found the tower there.
        var towerIndex = GetTileGridStruct(position).TowerIndex;
        if (TowerManager.Instance.GetTowerByIndex(towerIndex) is TowerObstalesChest chest)
        {
            chest.SetTreasureReward(reward);
            return;
        }
        ZyLog.LogError(LogModule.Battle, $"Obstacles chest bind reward failed. treasureId={reward.id}, towerIndex={towerIndex}");
    }

    /// <summary>
    /// Stops at 0, so that a release without a slot taken does not make room for an extra chest.
    /// </summary>
    private void ReleaseObstaclesChestSlot() => m_activeObstaclesChestCount = Math.Max(0, m_activeObstaclesChestCount - 1);

    private void DecrementObstaclesChestCountIfNeeded(int towerID)
    {
        if (towerID is NormalObstaclesChestTowerConfigId or AdvancedObstaclesChestTowerConfigId)
        {
            ReleaseObstaclesChestSlot();
        }
    }
}
