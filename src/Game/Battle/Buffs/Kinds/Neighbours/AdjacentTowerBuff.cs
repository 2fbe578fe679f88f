/*
 * Tells TowerNeighbourBuff which towers count as neighbours, here those that touch its own.
 */
namespace Game;

/// <summary>Gives a T to all towers that touch its own.</summary>
public class AdjacentTowerBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : TowerNeighbourBuff<T>(explain, targetType, floats)
    where T : BuffBase, IBuffFactory<T>, new()
{
    protected override ModifierBucketKeyType GiftBucket => ModifierBucketKeyType.TowerAdjacent;

    protected override List<TowerBase> FindNeighbours() => TowerManager.Instance.GetAdjacentTowers(TowerIndex);

    /// <summary>
    /// Must follow the same rule as FindNeighbours, or the list and the single test would disagree
    /// about a tower.
    /// </summary>
    protected override bool IsNeighbour(int towerIndex) => TowerManager.Instance.IsAdjacent(TowerIndex, towerIndex);
}
