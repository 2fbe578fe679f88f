namespace Game;

/// <summary>Tells when the next point of something comes back. Its label and what stands around it are gone while nothing is missing.</summary>
/// <param name="recoversAt">Unix time in microseconds; 0 while nothing recovers.</param>
internal sealed class RecoverCountdown(Label text, Func<UserData, long> recoversAt)
{
    private Routine? m_routine;

    /// <summary>Shows the time, and goes on with it while the label's owner can be seen.</summary>
    public void Restart(Component owner)
    {
        Stop();
        Refresh();
        if (owner.IsRunning)
        {
            m_routine = owner.StartRoutine(Run());
        }
    }

    public void Stop()
    {
        m_routine?.Stop();
        m_routine = null;
    }

    private IEnumerator<Wait> Run()
    {
        while (Refresh() > 0)
        {
            yield return Wait.Seconds(1);
        }
    }

    private long Refresh()
    {
        var moment = UserManager.Current is { } user ? recoversAt(user) : 0;
        var now = (text.Clock.Utc - DateTimeOffset.UnixEpoch).Ticks / TimeSpan.TicksPerMicrosecond;
        var remaining = moment <= 0 ? 0 : Math.Max(0, (moment - now) / 1_000_000);
        text.Object.Parent!.SetActive(remaining > 0);
        if (remaining > 0)
        {
            text.Text = $"{remaining / 60:D2}:{remaining % 60:D2}";
        }
        return remaining;
    }
}
