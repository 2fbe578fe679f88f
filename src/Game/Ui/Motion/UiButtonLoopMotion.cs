/*
 * Runs up to two looping tweens on the target, one turning it and one scaling it. Enabling the
 * component can start them through Play, and disabling it ends them through Stop. Both are
 * reckoned from one resting pose, captured once, so restarting never adds to an earlier tilt or
 * size.
 */
using System.Numerics;

namespace Game;

/// <summary>Makes a button ask for attention: it wiggles again and again, and may pulse.</summary>
public sealed class UiButtonLoopMotion : Component
{
    [Authored] private SceneObject? m_target;
    [Authored] private bool m_playOnEnable = true;
    [Authored] private bool m_useUnscaledTime = true;
    [Authored] private bool m_restoreOnStop = true;
    [Authored] private int m_loopCount = -1;
    [Authored] private bool m_enableRotation = true;
    [Authored] private float m_rotationAngle = 8;
    [Authored] private float m_rotationStepDuration = 0.055f;
    [Authored] private float m_rotationInterval = 0.45f;
    [Authored] private bool m_enableScale;
    [Authored] private Vector2 m_scaleMultiplier = new(1.08f);
    [Authored] private float m_scaleHalfDuration = 0.65f;

    private Tween? m_rotationSequence;
    private Tween? m_scaleTween;
    private float m_originLocalRotation;
    private Vector2 m_originLocalScale;
    private bool m_hasOriginState;

    public SceneObject Target => m_target ?? Object;

    /// <summary>-1 for ever.</summary>
    public int LoopCount
    {
        get => m_loopCount;
        set => m_loopCount = value < 0 ? -1 : Math.Max(1, value);
    }

    public void Play()
    {
        CaptureOrigin();
        KillTweens();
        // The authored field does not pass through the LoopCount setter, so its rule is applied
        // again here: 0 becomes 1, below 0 becomes -1.
        var loops = m_loopCount < 0 ? -1 : Math.Max(1, m_loopCount);
        if (m_enableRotation)
        {
            Target.Rotation = m_originLocalRotation;
            m_rotationSequence = CreateWiggle().Loop(loops).InGameTime(!m_useUnscaledTime).BoundTo(this);
        }
        if (m_enableScale)
        {
            Target.Scale = m_originLocalScale;
            // Growing and shrinking back are two passes of the yoyo, so 3 loops need 6 passes.
            m_scaleTween = Target.TweenScale(m_originLocalScale * m_scaleMultiplier, Math.Max(m_scaleHalfDuration, 0.01f))
                .With(Ease.InOutSine).Loop(loops * 2, yoyo: true).InGameTime(!m_useUnscaledTime).BoundTo(this);
        }
    }

    public void Stop()
    {
        KillTweens();
        // Without a captured pose the fields would still hold zeros, and restoring them would
        // shrink the target to nothing.
        if (m_restoreOnStop && m_hasOriginState)
        {
            Target.Rotation = m_originLocalRotation;
            Target.Scale = m_originLocalScale;
        }
    }

    protected override void Created() => CaptureOrigin();

    protected override void Enabled()
    {
        if (m_playOnEnable)
        {
            Play();
        }
    }

    protected override void Disabled() => Stop();

    /// <summary>
    /// Swings to both sides, then about half as far, then back to rest. With angle 8 and step 0.055
    /// the turns go to 8, -8, 4.4, -4.4 and 0 degrees off rest in about 0.3 s, and the pause makes
    /// a round of about 0.75 s.
    /// </summary>
    private Sequence CreateWiggle()
    {
        var step = Math.Max(m_rotationStepDuration, 0.01f);
        return World.Tweens.Sequence()
            .Append(TurnTo(1, step, Ease.OutSine))
            .Append(TurnTo(-1, step * 1.15f, Ease.InOutSine))
            .Append(TurnTo(0.55f, step, Ease.InOutSine))
            .Append(TurnTo(-0.55f, step, Ease.InOutSine))
            .Append(TurnTo(0, step * 1.25f, Ease.OutSine))
            .Wait(m_rotationInterval);

        Tween TurnTo(float part, float seconds, Ease ease)
            => Target.TweenRotation(m_originLocalRotation + part * m_rotationAngle, seconds).With(ease);
    }

    private void CaptureOrigin()
    {
        // Only the first call reads the pose. A later Play may come in the middle of a wiggle, and
        // would otherwise take the tilted pose for the resting one.
        if (!m_hasOriginState)
        {
            m_hasOriginState = true;
            m_originLocalRotation = Target.Rotation;
            m_originLocalScale = Target.Scale;
        }
    }

    private void KillTweens()
    {
        m_rotationSequence?.Kill();
        m_scaleTween?.Kill();
    }
}
