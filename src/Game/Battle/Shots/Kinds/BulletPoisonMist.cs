using System.Numerics;

namespace Game;

/// <summary>A cloud that lies there until its tower attacks again, and hits who stays in it twice meanwhile.</summary>
public sealed class BulletPoisonMist : BulletBase
{
    private float attackInterval;
    private float attackIntervalTimer;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, float[]? floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = attacker.AttackInterval;
        m_autoDestroy = false;
        attackInterval = attackIntervalTimer = attacker.AttackInterval / 2;
    }

    protected override void BulletDotMove()
    {
        attackIntervalTimer -= Clock.Step;
        if (attackIntervalTimer <= 0)
        {
            attackIntervalTimer = attackInterval;
            ClearProjectileTargetDedup();
        }
        AttackNew();
    }
}
