namespace Game;

/// <summary>
/// A bar that fills up to each of its targets in turn, always at the same speed. As soon as it is full it is empty again, and a target
/// above 1 fills it more than once.
/// </summary>
/// <param name="reached">Told each value that the bar has come to.</param>
public sealed class ProgressComponent(Image progress, Action<float>? reached = null)
{
    private readonly Queue<float> m_progressArr = [];
    private Tween? m_move;
    private float m_value;
    private bool m_isPlay = true;

    /// <summary>The part of the bar that fills in a second.</summary>
    public float Speed { get; set; } = 0.3f;

    /// <summary>Where the bar stands once its move has ended.</summary>
    public float GetValue() => m_value;

    /// <summary>Shows a value at once and forgets all targets. A full bar is an empty one.</summary>
    public void SetProgress(float value)
    {
        m_progressArr.Clear();
        m_move?.Kill();
        progress.Fill = m_value = value % 1;
    }

    public void ToTarget(float target)
    {
        for (; target > 1; target--)
        {
            m_progressArr.Enqueue(1);
        }
        m_progressArr.Enqueue(target);
        MoveOn();
    }

    /// <summary>The move under way is the last one until <see cref="Play"/>.</summary>
    public void Stop() => m_isPlay = false;

    public void Play()
    {
        m_isPlay = true;
        MoveOn();
    }

    private void MoveOn()
    {
        if (!m_isPlay || m_move is { IsAlive: true } || !m_progressArr.TryDequeue(out var target))
        {
            return;
        }
        m_value = target;
        // The next level may need more than the last one, so the same experience is less of it: that shows at once.
        m_move = progress.TweenFill(target, Math.Max(0, target - progress.Fill) / Speed).OnComplete(() => Reach(target));
    }

    private void Reach(float target)
    {
        if (target >= 1)
        {
            progress.Fill = m_value = 0;
        }
        reached?.Invoke(target);
        MoveOn();
    }
}
