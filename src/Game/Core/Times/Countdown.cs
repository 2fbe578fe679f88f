namespace Game;

/// <summary>Shows each second how much time is left, hidden or not, and tells once when there is none.</summary>
internal sealed class Countdown(Func<long> left, Action<long> show, Action? ended = null)
{
    private Routine? m_routine;
    private bool m_hasEnded;

    /// <param name="owner">With it the countdown ends, too.</param>
    public void Start(Component owner)
    {
        m_routine?.Stop();
        if (Refresh())
        {
            m_routine = GlobalCoroutineManager.Instance.StartGlobalCoroutine(Run(owner));
        }
    }

    private IEnumerator<Wait> Run(Component owner)
    {
        do
        {
            yield return Wait.RealSeconds(1);
        }
        while (owner.IsAlive() && Refresh());
    }

    /// <summary>False when no time is left.</summary>
    private bool Refresh()
    {
        var seconds = left();
        show(seconds);
        var endsNow = seconds <= 0 && !m_hasEnded;
        m_hasEnded = seconds <= 0;
        if (endsNow)
        {
            ended?.Invoke();
        }
        return seconds > 0;
    }
}
