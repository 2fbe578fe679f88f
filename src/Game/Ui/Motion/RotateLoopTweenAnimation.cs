namespace Game;

/// <summary>Turns an object on and on.</summary>
public sealed class RotateLoopTweenAnimation : TweenAnimationBase
{
    [Authored] private SceneObject? m_target;

    /// <summary>Degrees against the clock.</summary>
    [Authored] private float m_rotationPerLoop = -360;

    [Authored] private float m_loopDuration = 1;
    [Authored] private Ease m_ease = Ease.Linear;

    private float m_initialRotation;

    private SceneObject Target => m_target ?? Object;

    protected override void CaptureInitialState() => m_initialRotation = Target.Rotation;

    protected override void RestoreInitialState() => Target.Rotation = m_initialRotation;

    protected override Tween CreateTween() => Target.TweenTurn(m_rotationPerLoop, Math.Max(m_loopDuration, 0.01f)).With(m_ease).Loop();
}
