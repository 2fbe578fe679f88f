namespace Game;

/// <summary>
/// A bar that fills up to each of its targets in turn, at the same speed. A full one shows at once and stays until time goes on: the player
/// sees why he may choose something. Then it begins anew.
/// </summary>
public sealed class ProgressComponent(Image progress)
{
    /// <summary>The part of the bar that fills in a second.</summary>
    private const float Speed = 0.3f;

    /// <summary>Seconds of the game for which a full bar can be seen.</summary>
    private const float FullSeconds = 0.2f;

    private readonly Queue<float> m_progressArr = [];
    private bool m_isMoving;

    /// <summary>Shows a value at once and forgets all targets. A full bar is an empty one.</summary>
    public void SetProgress(float value)
    {
        m_progressArr.Clear();
        progress.World.Tweens.Kill(progress);
        m_isMoving = false;
        progress.Fill = value % 1;
    }

    public void ToTarget(float target)
    {
        if (target >= 1)
        {
            ShowFull();
            target %= 1;
        }
        if (target > 0)
        {
            m_progressArr.Enqueue(target);
            MoveOn();
        }
    }

    private void ShowFull()
    {
        SetProgress(0);
        m_isMoving = true;
        progress.Fill = 1;
        progress.TweenFill(1, FullSeconds).InGameTime().OnComplete(() =>
        {
            progress.Fill = 0;
            m_isMoving = false;
            MoveOn();
        });
    }

    private void MoveOn()
    {
        if (m_isMoving || !m_progressArr.TryDequeue(out var target))
        {
            return;
        }
        m_isMoving = true;
        // The next level may need more than the last one, so the same experience is less of it: that shows at once.
        progress.TweenFill(target, Math.Max(0, target - progress.Fill) / Speed).OnComplete(() =>
        {
            m_isMoving = false;
            MoveOn();
        });
    }
}
