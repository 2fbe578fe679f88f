/*
 * Counts the towers around its owner in each update and replaces the hero's gift whenever that
 * number changes.
 */
namespace Game;

/// <summary>The hero has a T that grows with the towers around him: how far in cells, and the percent for each tower.</summary>
public sealed class UpgradeAttributePerTowerNearlyBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : GivingBuff<T>(explain, targetType, floats)
    where T : BuffBase, IBuffFactory<T>, new()
{
    private readonly float _radius = ValueAt(floats, 0);
    private readonly float _modifierValue = ValueAt(floats, 1);
    private int m_count;

    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.SpecialByBuffType;

    protected override ModifierBucketKeyType GiftBucket => ModifierBucketKeyType.DynamicPerTowerNearbyBuff;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        // The count starts at zero, so nothing happens until a first tower is in range, and an
        // unchanged number costs no new gift.
        if (!m_ownerTransform.IsAlive() || TowerManager.Instance.CountTowers(m_ownerTransform.WorldPosition, _radius) is var count && count == m_count)
        {
            return;
        }
        m_count = count;
        var hero = RoleManager.Instance.m_unit;
        // The gift has a fixed amount, so the old one goes first: at 5 percent, going from two
        // towers to three replaces 10 with 15, and going to none leaves nothing.
        TakeBack(hero);
        if (_modifierValue * count > 0)
        {
            Give(hero, BuffTargetType.Role, [_modifierValue * count]);
        }
    }
}
