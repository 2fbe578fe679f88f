/*
 * Holds the timing that the swinging motions share: duration of one way, ease and loop count. A
 * subclass sets its start, builds the tween for one way with Seconds, and passes it through Swing.
 */
namespace Game;

/// <summary>A motion there and back. Each way counts as one loop.</summary>
public abstract class SwingTweenAnimation : TweenAnimationBase
{
    private const float ShortestHalfCycle = 0.01f;

    [Authored] private float m_halfCycleDuration;
    [Authored] private Ease m_ease = Ease.InOutSine;
    [Authored] private int m_loopCount = -1;

    protected SwingTweenAnimation(float halfCycleDuration) => m_halfCycleDuration = halfCycleDuration;

    /// <summary>Seconds of one way.</summary>
    public float HalfCycleDuration
    {
        get => m_halfCycleDuration;
        set => m_halfCycleDuration = Math.Max(value, ShortestHalfCycle);
    }

    public Ease Ease
    {
        get => m_ease;
        set => m_ease = value;
    }

    /// <summary>-1 for ever.</summary>
    public int LoopCount
    {
        get => m_loopCount;
        set => m_loopCount = NormalizeTweenLoopCount(value);
    }

    /// <summary>
    /// Limited again here, since an authored value or the constructor's does not pass through the
    /// setter.
    /// </summary>
    protected float Seconds => Math.Max(m_halfCycleDuration, ShortestHalfCycle);

    /// <summary>
    /// An odd count ends at the far side, an even one at the start; 0 becomes 1.
    /// </summary>
    protected Tween Swing(Tween way) => way.With(m_ease).Loop(NormalizeTweenLoopCount(m_loopCount), yoyo: true);
}
