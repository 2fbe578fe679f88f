using System.Numerics;

namespace Game;

/// <summary>
/// Sends a shot to each of its targets. Most towers are no more than this: whom they aim at stands in their template, what else they can
/// do in their row's shot and buffs.
/// </summary>
public class ShootingTower : TowerBase
{
    [Authored] private TowerAim m_aim;

    protected virtual int BulletId => m_towerData.BulletId;

    /// <summary>What the kind of shot takes beside its row.</summary>
    protected virtual ReadOnlySpan<float> ShotValues => default;

    /// <summary>Where shots begin: at a place of its body, or in its middle.</summary>
    private Vector2 FirePoint => Body.Find("fire")?.WorldPosition ?? Object.WorldPosition;

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        Shoot();
    }

    protected void Shoot()
    {
        var targets = SelectTargets(m_unit.ProjectileCount);
        var values = ShotValues;
        foreach (var enemy in targets)
        {
            FireAtTarget(enemy, FirePoint, BulletId, values);
        }
    }

    protected override void GetTargetsFromBuffer(ReadOnlySpan<Collider> buffer, int maxCount, List<MonsterBase> targets)
    {
        switch (m_aim)
        {
            case TowerAim.Random:
                TargetSelector.SelectRandom(buffer, maxCount, targets);
                break;
            case TowerAim.FlyingFirst:
                TargetSelector.SelectFlyingFirstNearest(buffer, Object.WorldPosition, maxCount, targets);
                break;
            default:
                base.GetTargetsFromBuffer(buffer, maxCount, targets);
                break;
        }
    }
}
