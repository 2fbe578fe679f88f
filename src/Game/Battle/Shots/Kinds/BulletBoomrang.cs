/*
 * Runs through three legs that BulletMove switches between, ending each update with AttackNew on
 * the spot it has reached. Distance flown ends the way out, and time ends the hover. The way back
 * ends near the owner, or when the life reckoned in Init runs out.
 */
using System.Numerics;

namespace Game;

/// <summary>Flies out, hovers, and comes back to its owner. It hits everybody once before it turns and once after.</summary>
public sealed class BulletBoomrang : BulletBase
{
    private enum Leg { Out, Hovering, Back }

    private const float m_awaitTime = 1;

    private Leg m_state;
    private float m_timePassed;

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        // The owner's alone.
        m_projectileRange = attacker.ProjectileRange;
        // Both ways plus the hover of one second and one to spare: range 6 at speed 3 gives 6
        // seconds.
        m_timeLife = m_projectileRange / m_moveSpeed * 2 + 2;
        m_autoDestroy = false;
        (m_state, m_timePassed) = (Leg.Out, 0);
    }

    protected override void BulletMove()
    {
        var step = m_moveSpeed * Clock.Step;
        switch (m_state)
        {
            case Leg.Out:
                Object.WorldPosition += m_direction * step;
                m_movedDistance += step;
                m_state = m_movedDistance >= m_projectileRange ? Leg.Hovering : Leg.Out;
                break;
            case Leg.Hovering:
                m_timePassed += Clock.Step;
                if (m_timePassed > m_awaitTime)
                {
                    // Without this, those hit on the way out would be passed over on the way back.
                    ClearProjectileTargetDedup();
                    m_state = Leg.Back;
                }
                break;
            case Leg.Back:
                // Taken anew each time, as the owner may move; without one the way is zero.
                var way = (m_unit.OwnerTransform?.WorldPosition ?? Object.WorldPosition) - Object.WorldPosition;
                if (way.Length() < m_hitDistance)
                {
                    OnDead();
                    // OnDead may already have given the copy back, so it must not strike any more.
                    return;
                }
                Object.WorldPosition += way.Direction() * Math.Min(step, way.Length());
                break;
        }
        AttackNew();
    }
}
