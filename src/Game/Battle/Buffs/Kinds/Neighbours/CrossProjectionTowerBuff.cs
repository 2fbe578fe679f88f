namespace Game;

/// <summary>Gives a T to all towers in the rows and columns of its own.</summary>
public class CrossProjectionTowerBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : TowerNeighbourBuff<T>(explain, targetType, floats)
    where T : BuffBase, IBuffFactory<T>, new()
{
    protected override ModifierBucketKeyType GiftBucket => ModifierBucketKeyType.TowerSameCross;

    protected override List<TowerBase> FindNeighbours() => TowerManager.Instance.GetCrossTowers(TowerIndex);

    protected override bool IsNeighbour(int towerIndex) => TowerManager.Instance.IsInSameCrossRange(TowerIndex, towerIndex);
}
