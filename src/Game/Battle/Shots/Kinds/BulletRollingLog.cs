using System.Numerics;

namespace Game;

/// <summary>Goes straight on to the end of its range and hits everybody once whom it touches.</summary>
public class BulletRollingLog : BulletBase
{
    /// <summary>It rolls up the board, whoever it was aimed at.</summary>
    [Authored] private bool m_rollsUp;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = m_projectileRange / m_moveSpeed;
        m_autoDestroy = false;
    }

    public override void SetTarget(SceneObject? target, Vector2 targetPos) =>
        base.SetTarget(m_rollsUp ? null : target, m_rollsUp ? Object.WorldPosition + Vector2.UnitY : targetPos);

    protected override void BulletMove()
    {
        MoveForward();
        if (!IsDead)
        {
            AttackNew();
        }
    }
}
