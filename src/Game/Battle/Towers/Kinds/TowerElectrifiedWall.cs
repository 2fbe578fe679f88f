using System.Numerics;

namespace Game;

/// <summary>Lets sparklers rain on the strip above it.</summary>
public sealed class TowerElectrifiedWall : TowerBase
{
    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        FireAtPlace(Object.WorldPosition + new Vector2(0, m_towerData.Size.Y / 2 + 1 + m_unit.ProjectileRange / 2));
    }
}
