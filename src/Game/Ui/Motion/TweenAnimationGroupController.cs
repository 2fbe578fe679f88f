/*
 * Runs a timed sequence of steps and keeps the objects and motions named in them under control.
 * Capturing notes which objects are active and, if wanted, switches off the motions' own AutoPlay;
 * restoring sets the objects back and stops the motions. Pausing reaches the motions as well as
 * the sequence, and resuming wakes just those that the pause had stopped.
 */
namespace Game;

/// <summary>Plays a list of steps that switch objects and steer other motions.</summary>
public sealed class TweenAnimationGroupController : TweenAnimationBase
{
    /// <summary>The motions in the list wait for their step instead of playing by themselves.</summary>
    [Authored] private bool m_takeOverChildAutoPlay = true;

    [Authored] private List<TweenAnimationStep> m_steps = [];
    [Authored] private Call? m_onCompleted;

    private readonly Dictionary<SceneObject, bool> m_initialActiveStates = [];
    private readonly Dictionary<TweenAnimationBase, bool> m_childAutoPlayStates = [];
    private readonly List<TweenAnimationBase> m_pausedByController = [];

    /// <summary>
    /// The controller leaves itself out, because stopping itself while restoring would call the
    /// restore again without end. A motion named in several steps comes once, as the dictionary of
    /// AutoPlay states takes each key only once.
    /// </summary>
    private IEnumerable<TweenAnimationBase> ControlledAnimations
        => m_steps.Select(step => step.AnimationTarget).OfType<TweenAnimationBase>().Where(target => target != this).Distinct();

    public override void PlayAnimation()
    {
        m_pausedByController.Clear();
        base.PlayAnimation();
    }

    public override void PauseAnimation()
    {
        base.PauseAnimation();
        m_pausedByController.Clear();
        foreach (var animation in ControlledAnimations)
        {
            if (animation.IsPlaying)
            {
                animation.PauseAnimation();
                // Motions that were not playing are not noted, so ResumeAnimation leaves them as
                // they are.
                m_pausedByController.Add(animation);
            }
        }
    }

    public override void ResumeAnimation()
    {
        // Read before the base call, which sets the sequence going and so makes IsPaused false.
        var wasPaused = IsPaused;
        base.ResumeAnimation();
        if (wasPaused)
        {
            m_pausedByController.ForEach(animation => animation.ResumeAnimation());
        }
        m_pausedByController.Clear();
    }

    /// <summary>
    /// With restoreInitialState false only the sequence ends; motions already started go on, since
    /// RestoreInitialState is what stops them.
    /// </summary>
    public override void StopAnimation(bool restoreInitialState = true)
    {
        m_pausedByController.Clear();
        base.StopAnimation(restoreInitialState);
    }

    protected override void CaptureInitialState()
    {
        // Must come first: when RefreshInitialState captures again, the motions still have the
        // false set here earlier, which would be noted as their own value, and Add would throw on
        // the known keys.
        GiveAutoPlayBack();
        m_initialActiveStates.Clear();
        foreach (var step in m_steps)
        {
            if (step.ObjectTarget is { } target)
            {
                m_initialActiveStates.TryAdd(target, target.ActiveSelf);
            }
        }
        if (m_takeOverChildAutoPlay)
        {
            foreach (var animation in ControlledAnimations)
            {
                m_childAutoPlayStates.Add(animation, animation.AutoPlay);
                animation.AutoPlay = false;
            }
        }
    }

    protected override void RestoreInitialState()
    {
        foreach ((var target, var active) in m_initialActiveStates)
        {
            target.SetActive(active);
        }
        foreach (var animation in ControlledAnimations)
        {
            animation.StopAnimation();
        }
        m_pausedByController.Clear();
    }

    protected override Tween CreateTween()
    {
        var sequence = World.Tweens.Sequence();
        foreach (var step in m_steps)
        {
            // Each delay counts from the step before: delays of 0.5 and 0.2 run the second step at
            // 0.7.
            sequence.Wait(step.DelayBefore).Call(step.Execute);
        }
        // Completion means that the last step was called; a motion it started may still be
        // playing.
        return sequence.BoundTo(this).OnComplete(() => m_onCompleted?.Invoke());
    }

    /// <summary>
    /// The motions may outlive the controller, so they get their own AutoPlay values back.
    /// </summary>
    protected override void OnDestroyed() => GiveAutoPlayBack();

    private void GiveAutoPlayBack()
    {
        foreach ((var animation, var autoPlay) in m_childAutoPlayStates)
        {
            animation.AutoPlay = autoPlay;
        }
        m_childAutoPlayStates.Clear();
    }
}
