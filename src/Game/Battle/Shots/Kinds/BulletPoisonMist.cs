using System.Numerics;

namespace Game;

/// <summary>A cloud that lies there until its tower attacks again, and hits who stays in it twice meanwhile.</summary>
public sealed class BulletPoisonMist : BulletBase
{
    // When it may hit everybody again, in seconds of its life.
    private float m_nextRound;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = attacker.AttackInterval;
        m_autoDestroy = false;
        m_nextRound = m_timeLife / 2;
    }

    protected override void BulletDotMove()
    {
        if (m_time > m_nextRound)
        {
            m_nextRound += m_timeLife / 2;
            ClearProjectileTargetDedup();
        }
        AttackNew();
    }
}
