using System.Numerics;

namespace Game;

// Curse cards that take towers away from the player, or levels from them.
public sealed partial class TowerManager
{
    public bool HasDestroyTowerDebuffCardTarget() => m_dicTower.Values.Any(CanBeCursed);

    /// <summary>Clears the towers next to the hero, older ones first where two are equally near.</summary>
    /// <returns>How many there were.</returns>
    public int DestroyNearestTowersToHero(int count)
    {
        if (RoleManager.Instance.RoleObject is not { } hero)
        {
            return 0;
        }
        TowerBase[] nearest = [.. m_dicTower.Values.Where(CanBeCursed)
            .OrderBy(tower => Vector2.DistanceSquared(tower.Object.WorldPosition, hero.WorldPosition))
            .ThenBy(static tower => tower.m_towerIndex)
            .Take(count)];
        foreach (var tower in nearest)
        {
            RemoveTower(tower.Object.WorldPosition, comesBack: false, TowerDestroyReason.ActiveItemClear,
                "destroy tower debuff card get value is error");
        }
        return nearest.Length;
    }

    /// <summary>Takes a level from so many towers, as far as there are any with one to lose.</summary>
    /// <returns>How many there were.</returns>
    public int DemoteRandomTowers(int count)
    {
        List<TowerBase> candidates = [.. m_dicTower.Values.Where(static tower => CanBeCursed(tower) && tower.m_towerLevel > 1)];
        var demoted = 0;
        for (; demoted < count && candidates.Count > 0; demoted++)
        {
            var tower = Chance.Rules.OneOf(candidates);
            candidates.Remove(tower);
            Demote(tower);
        }
        return demoted;
    }

    private static bool CanBeCursed(TowerBase tower) => !tower.IsDestroying && !tower.m_towerType.IsObstacle();

    private void Demote(TowerBase tower)
    {
        var (oldId, oldLevel) = (tower.GetTowerID(), tower.m_towerLevel);
        if (GetTowerLevelConfig(tower.m_towerType, oldLevel - 1) is { } row)
        {
            tower.TowerUpLevel(row);
            EventManager.sendEvent(EventName.Tower_UpLevel, tower.m_towerIndex, (int)tower.m_towerType, oldId, oldLevel, row.Level);
        }
    }
}
