using System.Numerics;

namespace Game;

/// <summary>Lets a piece of a string breathe and turn, each in its own time.</summary>
public sealed class RotatingPillarItemFx : Component
{
    /// <summary>Degrees per second.</summary>
    [Authored] private float m_spinSpeed = 90;
    [Authored] private float m_breathScale = 0.08f;

    /// <summary>Breaths per second.</summary>
    [Authored] private float m_breathFrequency = 1;

    private Vector2 m_baseScale;
    private float m_phase;

    protected override void Created()
    {
        m_baseScale = Object.Scale;
        m_phase = Chance.Looks.Roll();
    }

    protected override void Update()
    {
        Object.Rotation += m_spinSpeed * Clock.Step;
        var breath = 0.5f * MathF.Sin((float)((m_phase + Clock.Time * m_breathFrequency) % 1) * MathF.Tau) + 0.5f;
        Object.Scale = m_baseScale * (1 - m_breathScale * breath);
    }
}
