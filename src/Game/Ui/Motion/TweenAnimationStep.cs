namespace Game;

/// <summary>One step of a <see cref="TweenAnimationGroupController"/>: switches an object, or steers another motion.</summary>
[AuthoredRecord]
public sealed class TweenAnimationStep
{
    [Authored] private float m_delayBefore;
    [Authored] private TweenAnimationStepAction m_action;
    [Authored] private SceneObject? m_objectTarget;
    [Authored] private bool m_active = true;
    [Authored] private TweenAnimationBase? m_animationTarget;
    [Authored] private bool m_restoreOnStop = true;

    /// <summary>Seconds since the step before.</summary>
    public float DelayBefore => Math.Max(0, m_delayBefore);

    public SceneObject? ObjectTarget => m_objectTarget;

    public TweenAnimationBase? AnimationTarget => m_animationTarget;

    public void Execute()
    {
        switch (m_action)
        {
            case TweenAnimationStepAction.SetObjectActive:
                m_objectTarget?.SetActive(m_active);
                break;
            case TweenAnimationStepAction.PlayAnimation:
                m_animationTarget?.PlayAnimation();
                break;
            case TweenAnimationStepAction.PauseAnimation:
                m_animationTarget?.PauseAnimation();
                break;
            case TweenAnimationStepAction.ResumeAnimation:
                m_animationTarget?.ResumeAnimation();
                break;
            case TweenAnimationStepAction.RestartAnimation:
                m_animationTarget?.RestartAnimation();
                break;
            case TweenAnimationStepAction.StopAnimation:
                m_animationTarget?.StopAnimation(m_restoreOnStop);
                break;
        }
    }
}
