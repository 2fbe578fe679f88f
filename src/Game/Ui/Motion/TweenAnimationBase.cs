namespace Game;

/// <summary>
/// A motion that a template gives to one of its objects. It plays while the object is shown, always from the state in which it found
/// the object, and puts that state back at its end.
/// </summary>
public abstract class TweenAnimationBase : Component
{
    [Authored] private bool m_autoPlay = true;
    [Authored] private float m_startDelay;
    [Authored] private bool m_ignoreTimeScale;
    [Authored] private bool m_restoreWhenDisabled = true;

    private Tween? m_tween;
    private bool m_hasInitialState;
    private bool m_resumeWhenEnabled;

    /// <summary>Plays whenever the object is shown.</summary>
    public bool AutoPlay
    {
        get => m_autoPlay;
        set => m_autoPlay = value;
    }

    /// <summary>Goes on while the game is paused.</summary>
    public bool IgnoreTimeScale
    {
        get => m_ignoreTimeScale;
        set => m_ignoreTimeScale = value;
    }

    public bool IsPlaying => m_tween is { IsPlaying: true };

    public bool IsPaused => m_tween is { IsAlive: true, IsPlaying: false };

    public Tween? CurrentTween => m_tween is { IsAlive: true } ? m_tween : null;

    protected abstract void CaptureInitialState();

    protected abstract void RestoreInitialState();

    /// <summary>Null when there is nothing to move.</summary>
    protected abstract Tween? CreateTween();

    /// <summary>Starts anew. While the object is hidden, it waits until it is shown.</summary>
    public virtual void PlayAnimation()
    {
        m_resumeWhenEnabled = true;
        if (!IsRunning)
        {
            return;
        }
        EnsureInitialState();
        KillTween();
        RestoreInitialState();
        m_tween = CreateTween()?.After(m_startDelay).InGameTime(!m_ignoreTimeScale);
        m_resumeWhenEnabled = m_tween != null;
    }

    public virtual void PauseAnimation()
    {
        m_resumeWhenEnabled = false;
        if (m_tween != null)
        {
            m_tween.Paused = true;
        }
    }

    public virtual void ResumeAnimation()
    {
        m_resumeWhenEnabled = true;
        if (!IsRunning)
        {
            return;
        }
        if (m_tween is { IsAlive: true })
        {
            m_tween.Paused = false;
        }
        else
        {
            PlayAnimation();
        }
    }

    public void RestartAnimation() => PlayAnimation();

    public virtual void StopAnimation(bool restoreInitialState = true)
    {
        m_resumeWhenEnabled = false;
        KillTween();
        if (restoreInitialState && m_hasInitialState)
        {
            RestoreInitialState();
        }
    }

    /// <summary>From now on it plays from the state of this moment.</summary>
    public void RefreshInitialState()
    {
        KillTween();
        CaptureInitialState();
        m_hasInitialState = true;
        m_resumeWhenEnabled = false;
    }

    protected override void Enabled()
    {
        EnsureInitialState();
        if ((m_autoPlay || m_resumeWhenEnabled) && !IsPlaying)
        {
            PlayAnimation();
        }
    }

    protected override void Disabled()
    {
        m_resumeWhenEnabled = IsPlaying;
        KillTween();
        if (m_hasInitialState && m_restoreWhenDisabled)
        {
            RestoreInitialState();
        }
    }

    protected void EnsureInitialState()
    {
        if (!m_hasInitialState)
        {
            CaptureInitialState();
            m_hasInitialState = true;
        }
    }

    private void KillTween()
    {
        var tween = m_tween;
        m_tween = null;
        tween?.Kill();
    }

    protected void WarnOfMissing(string what) => ZyLog.LogWarning(LogModule.Sys, $"{GetType().Name} on {Name} needs {what}.", Object);

    /// <summary>-1 for ever, else at least once.</summary>
    protected static int NormalizeTweenLoopCount(int loopCount) => loopCount < 0 ? -1 : Math.Max(1, loopCount);
}
