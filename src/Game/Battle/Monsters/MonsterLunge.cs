/*
 * Moves a body a short way out from its zero position and back, and calls a given action at the
 * turn. Start sets up the run, Update carries it on by each step, and Stop puts the body back at
 * zero, so a blow that has not landed by then is dropped.
 */
using System.Numerics;

namespace Game;

/// <summary>A short thrust of the body towards the hero and back. The blow lands where it turns.</summary>
public sealed class MonsterLunge
{
    private const float Distance = 0.2f;
    private const float OutDuration = 0.03f;
    private const float BackDuration = 0.1f;

    private SceneObject? m_body;
    private Vector2 m_reach;
    private Action? m_blow;
    private float m_time;

    public void Start(SceneObject body, Vector2 towards, Action blow)
    {
        Stop();
        // Normalizing a zero vector gives NaN, so without a direction the blow lands at once and
        // nothing moves.
        if (towards.LengthSquared() < 1e-4f)
        {
            blow();
            return;
        }
        (m_body, m_reach, m_blow, m_time) = (body, Vector2.Normalize(towards) * Distance, blow, 0);
    }

    public void Update(float step)
    {
        if (m_body == null)
        {
            return;
        }
        m_time += step;
        if (m_time < OutDuration)
        {
            m_body.Position = m_reach * EaseCurve.At(Ease.OutQuad, m_time / OutDuration);
            return;
        }
        var blow = m_blow;
        // Cleared before the call, so later steps on the way back do not strike again.
        m_blow = null;
        blow?.Invoke();
        var back = (m_time - OutDuration) / BackDuration;
        // The blow may have ended it.
        if (m_body != null && back < 1)
        {
            m_body.Position = m_reach * (1 - EaseCurve.At(Ease.OutBack, back));
            return;
        }
        Stop();
    }

    public void Stop()
    {
        if (m_body != null)
        {
            m_body.Position = Vector2.Zero;
            m_body = null;
        }
    }
}
