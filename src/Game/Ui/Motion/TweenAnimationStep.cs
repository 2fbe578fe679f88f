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

    public TweenAnimationStepAction Action => m_action;

    public SceneObject? ObjectTarget => m_objectTarget;

    /// <summary>Whether the object is shown from this step on.</summary>
    public bool Active => m_active;

    public TweenAnimationBase? AnimationTarget => m_animationTarget;

    /// <summary>A motion that this step stops goes back to where it began.</summary>
    public bool RestoreOnStop => m_restoreOnStop;

    public void Execute()
    {
        switch (Action)
        {
            case TweenAnimationStepAction.SetObjectActive:
                ObjectTarget?.SetActive(Active);
                break;
            case TweenAnimationStepAction.PlayAnimation:
                AnimationTarget?.PlayAnimation();
                break;
            case TweenAnimationStepAction.PauseAnimation:
                AnimationTarget?.PauseAnimation();
                break;
            case TweenAnimationStepAction.ResumeAnimation:
                AnimationTarget?.ResumeAnimation();
                break;
            case TweenAnimationStepAction.RestartAnimation:
                AnimationTarget?.RestartAnimation();
                break;
            case TweenAnimationStepAction.StopAnimation:
                AnimationTarget?.StopAnimation(RestoreOnStop);
                break;
        }
    }
}
