using System.Numerics;

namespace Game;

/// <summary>Sends its row's shot to each of its targets.</summary>
public abstract class ShootingTower : TowerBase
{
    /// <summary>Where shots begin, at its present level.</summary>
    protected Vector2 FirePoint => Body.Find("fire")?.WorldPosition ?? Object.WorldPosition;

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        foreach (var enemy in SelectTargets(m_unit.ProjectileCount))
        {
            FireAtTarget(enemy, FirePoint);
        }
    }
}
