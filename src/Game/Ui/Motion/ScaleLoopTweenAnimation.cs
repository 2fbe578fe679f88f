/*
 * Swings an object's scale between two multiples of its captured scale. The base class captures
 * that scale once and restores it before each start, so repeated plays do not add up.
 */
using System.Numerics;

namespace Game;

/// <summary>Lets an object grow and shrink.</summary>
public sealed class ScaleLoopTweenAnimation() : SwingTweenAnimation(0.5f)
{
    [Authored] private SceneObject? m_target;
    [Authored] private Vector2 m_startScaleMultiplier = Vector2.One;
    [Authored] private Vector2 m_scaleMultiplier = new(1.1f);

    private Vector2 m_initialScale;

    public Vector2 StartScaleMultiplier
    {
        get => m_startScaleMultiplier;
        set => m_startScaleMultiplier = value;
    }

    public Vector2 ScaleMultiplier
    {
        get => m_scaleMultiplier;
        set => m_scaleMultiplier = value;
    }

    private SceneObject Target => m_target ?? Object;

    protected override void CaptureInitialState() => m_initialScale = Target.Scale;

    protected override void RestoreInitialState() => Target.Scale = m_initialScale;

    protected override Tween CreateTween()
    {
        // Multiplied per axis: a captured scale of (2, 2) swings by default between (2, 2) and
        // (2.2, 2.2).
        Target.Scale = m_initialScale * m_startScaleMultiplier;
        return Swing(Target.TweenScale(m_initialScale * m_scaleMultiplier, Seconds));
    }
}
