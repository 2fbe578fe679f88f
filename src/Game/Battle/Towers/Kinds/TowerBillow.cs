using System.Numerics;

namespace Game;

/// <summary>Sends a wave straight up the board, whether somebody is there or not.</summary>
public sealed class TowerBillow : TowerBase
{
    protected override bool CheckTransitionToAttacking() => IsAttackInterval();

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        var start = Body.Find("fire")!.WorldPosition;
        BulletManager.Instance.OpenFire(start, start + Vector2.UnitY, m_towerData.BulletId, m_unit);
    }
}
