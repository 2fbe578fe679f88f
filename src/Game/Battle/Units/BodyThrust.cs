using System.Numerics;

namespace Game;

/// <summary>Moves a unit's body a little way and back, for blows and recoil. The unit itself stays where it is.</summary>
/// <param name="distance">In cells.</param>
public sealed class BodyThrust(float distance, float outDuration, float backDuration)
{
    private const float LeastWaySquared = 1e-4f;

    private SceneObject? m_body;
    private Vector2 m_reach;
    private Action? m_atTurn;
    private float m_time;

    /// <summary>Where the body is when nothing moves it.</summary>
    public Vector2 Rest { get; set; }

    /// <param name="atTurn">Comes where the body turns; at once when there is no way to go.</param>
    public void Start(SceneObject body, Vector2 towards, Action? atTurn = null)
    {
        Stop();
        if (towards.LengthSquared() < LeastWaySquared)
        {
            atTurn?.Invoke();
            return;
        }
        (m_body, m_reach, m_atTurn, m_time) = (body, towards.Direction() * distance, atTurn, 0);
    }

    public void Update(float step)
    {
        if (m_body == null)
        {
            return;
        }
        m_time += step;
        if (m_time < outDuration)
        {
            m_body.Position = Rest + m_reach * EaseCurve.At(Ease.OutQuad, m_time / outDuration);
            return;
        }
        var atTurn = m_atTurn;
        m_atTurn = null;
        atTurn?.Invoke();
        var back = (m_time - outDuration) / backDuration;
        // What happens at the turn may have ended it.
        if (m_body != null && back < 1)
        {
            m_body.Position = Rest + m_reach * (1 - EaseCurve.At(Ease.OutBack, back));
            return;
        }
        Stop();
    }

    public void Stop()
    {
        if (m_body != null)
        {
            m_body.Position = Rest;
            m_body = null;
        }
    }
}
