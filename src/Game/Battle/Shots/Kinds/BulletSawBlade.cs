/*
 * Runs a blade through three states: out to the aimed point, a stay there with hits at a fixed
 * interval, and back to its start. Init sets the start and the stay, which SetTarget needs to
 * reckon the life, so Init comes first. Each change of state forgets who was hit, so a monster can
 * be cut again on the way back.
 */
using System.Numerics;

namespace Game;

/// <summary>Flies to where its target stood, grinds there for a while, and comes back. On both ways it cuts whom it crosses.</summary>
public sealed class BulletSawBlade : BulletBase
{
    private enum SawBladeState { Outbound, Staying, Returning }

    private const float BaseStayDuration = 2;
    private const float StayAttackInterval = 0.25f;

    private SawBladeState m_state;
    private Vector2 m_startPoint;
    private Vector2 m_targetPoint;
    private float m_stayDuration;
    private float m_stayElapsed;
    private float m_nextStayAttackTime;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_autoDestroy = false;
        m_projectileRange = 0;
        m_startPoint = startPos;
        m_stayDuration = Math.Max(0, BaseStayDuration + attacker.GetBuffController().GetProjectileStayDutation());
        (m_state, m_stayElapsed, m_nextStayAttackTime) = (SawBladeState.Outbound, 0, StayAttackInterval);
    }

    public override void SetTarget(SceneObject? target, Vector2 targetPos)
    {
        // The target is dropped, so the blade keeps to the point and does not follow anybody.
        base.SetTarget(null, targetPos);
        m_targetPoint = targetPos;
        // The stay, both ways and one second to spare: 6 cells at speed 3 with a stay of 2 give 2
        // + 4 + 1 = 7.
        m_timeLife = m_stayDuration + Vector2.Distance(m_startPoint, targetPos) / m_moveSpeed * 2 + 1;
    }

    protected override void BulletMove()
    {
        switch (m_state)
        {
            // The guard itself moves the blade and cuts; the state changes only on arrival.
            case SawBladeState.Outbound when Cut(m_targetPoint):
                Enter(SawBladeState.Staying);
                break;
            case SawBladeState.Staying:
                Grind();
                break;
            case SawBladeState.Returning when Cut(m_startPoint):
                OnDead();
                break;
        }
    }

    /// <returns>Whether it is there.</returns>
    private bool Cut(Vector2 point)
    {
        var isThere = FlyTo(point);
        AttackNew();
        return isThere;
    }

    private void Grind()
    {
        m_stayElapsed += Clock.Step;
        // A long frame brings all hits that were due in it.
        while (m_nextStayAttackTime <= Math.Min(m_stayElapsed, m_stayDuration))
        {
            ClearProjectileTargetDedup();
            AttackAoe(OverlapCircle());
            m_nextStayAttackTime += StayAttackInterval;
        }
        if (m_stayElapsed >= m_stayDuration)
        {
            Enter(SawBladeState.Returning);
        }
    }

    private void Enter(SawBladeState state)
    {
        m_state = state;
        ClearProjectileTargetDedup();
    }
}
