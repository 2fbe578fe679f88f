using System.Numerics;

namespace Game;

/// <summary>What a tower gives to others as long as it stands.</summary>
public abstract class TowerGivingBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : GivingBuff<T>(explain, targetType, floats), ITowerBuildComplete
    where T : BuffBase, IBuffFactory<T>, new()
{
    /// <summary>Its own tower; -1 before it stands.</summary>
    protected int TowerIndex { get; private set; } = -1;

    protected Vector2 Center { get; private set; }

    public override void SetOwnerTransform(SceneObject? transform)
    {
        base.SetOwnerTransform(transform);
        // A new tower gets its buffs before it knows its number; its cells know it already.
        if (transform.IsAlive() && TileMapHelper.Instance.GetTileGridStruct(transform.WorldPosition).TowerIndex is > 0 and var index
            && index != TowerIndex)
        {
            (TowerIndex, Center) = (index, transform.WorldPosition);
            OnPlaced();
        }
    }

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (TowerIndex > 0 && TowerManager.Instance.GetTowerByIndex(towerIndex) is { } tower)
        {
            OnBuilt(tower);
        }
    }

    /// <summary>Its tower stands, though a new one is told of its own build later.</summary>
    protected abstract void OnPlaced();

    /// <summary>Its own tower or another one has been built.</summary>
    protected abstract void OnBuilt(TowerBase tower);
}
