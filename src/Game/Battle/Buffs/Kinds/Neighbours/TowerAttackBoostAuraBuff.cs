using System.Numerics;

namespace Game;

/// <summary>Towers near the hero have a T: how far in cells, the percent, and the bucket that it counts in (Aura1).</summary>
public sealed class TowerAttackBoostAuraBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : GivingBuff<T>(explain, targetType, floats), ITowerAura
    where T : BuffBase, IBuffFactory<T>, new()
{
    private readonly float[] _attackPercent = [floats[1]];
    private readonly int _auraType = (int)ValueAt(floats, 2);

    // So that nobody looks through the boosts of all others in each frame.
    private readonly List<UnitAttributes> _near = [];

    public float Radius { get; } = floats[0];

    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.TowerAura;

    protected override ModifierBucketKeyType GiftBucket => _auraType == 0 ? ModifierBucketKeyType.Aura1 : (ModifierBucketKeyType)_auraType;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (!m_ownerTransform.IsAlive())
        {
            return;
        }
        var centre = m_ownerTransform.WorldPosition;
        foreach (var tower in TowerManager.Instance.Towers)
        {
            if (Vector2.Distance(centre, tower.Object.WorldPosition) <= Radius)
            {
                if (!_near.Contains(tower.m_unit))
                {
                    _near.Add(tower.m_unit);
                }
                Give(tower.m_unit, BuffTargetType.Tower, _attackPercent);
            }
            else if (_near.Remove(tower.m_unit))
            {
                TakeBack(tower.m_unit);
            }
        }
    }
}
