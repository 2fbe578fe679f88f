using System.Numerics;

namespace Game;

/// <summary>One effect of a tap. It goes back to its layer when its clips have ended.</summary>
public sealed class BootstrapClickEffectItem : Component
{
    private const float RecycleFallbackPaddingSeconds = 0.1f;
    private const float SecondsWithoutClips = 0.6f;

    private BootstrapClickEffectLayer m_owner;
    private float m_longestSeconds;
    private bool m_isPlaying;

    public void Init(BootstrapClickEffectLayer owner)
    {
        m_owner = owner;
        float longestClip = 0;
        foreach (var animator in Object.GetAllBelow<Animator>())
        {
            animator.InMenuTime = true;
            animator.Object.GetOrAdd<AnimatorEventComponent>().onAnimationEnd += () => m_owner.Recycle(this);
            foreach (var state in animator.States)
            {
                longestClip = Math.Max(longestClip, state.Clip?.Seconds ?? 0);
            }
        }
        m_longestSeconds = longestClip > 0 ? longestClip + RecycleFallbackPaddingSeconds : SecondsWithoutClips;
    }

    /// <summary>Clips begin anew whenever the copy is shown.</summary>
    public void Play(Vector2 place)
    {
        m_isPlaying = true;
        Object.SetActive(true);
        Object.MoveToFront();
        Object.Position = place;
        StartRoutine(RecycleAfterClips());
    }

    /// <summary>False when it has gone back already: the end of a clip and the timer both ask.</summary>
    public bool TryMarkRecycled()
    {
        var wasPlaying = m_isPlaying;
        m_isPlaying = false;
        return wasPlaying;
    }

    // For effects whose clips do not tell their end.
    private IEnumerator<Wait> RecycleAfterClips()
    {
        yield return Wait.RealSeconds(m_longestSeconds);
        m_owner.Recycle(this);
    }
}
