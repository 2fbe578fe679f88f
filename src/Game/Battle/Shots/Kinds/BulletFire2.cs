using System.Numerics;

namespace Game;

/// <summary>A flame beside its tower, which it blows away from. Who stays in it is hit again each second.</summary>
public sealed class BulletFire2 : BulletBase
{
    private const float LifeInAttacks = 0.5f;
    private const float attackInterval = 1;

    // When it may hit everybody again, in seconds of its life.
    private float m_nextRound;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = attacker.AttackInterval * LifeInAttacks;
        m_autoDestroy = false;
        m_nextRound = attackInterval;
    }

    /// <summary>It is drawn for the left side.</summary>
    public override void SetTarget(SceneObject? target, Vector2 targetPos)
    {
        base.SetTarget(target, targetPos);
        m_body!.Scale = new Vector2(m_unit.OwnerTransform?.WorldPosition.X < targetPos.X ? -1 : 1, 1);
    }

    protected override void BulletDotMove()
    {
        if (m_time > m_nextRound)
        {
            m_nextRound += attackInterval;
            ClearProjectileTargetDedup();
        }
        AttackNew();
    }

    protected override void OnAnimationFinished()
    {
    }
}
