namespace Server;

/// <summary>Seconds until the next day, week and month begin where the server stands.</summary>
internal sealed class Calendar(TimeProvider clock)
{
    public int Tomorrow => Until(today => today.AddDays(1));

    /// <summary>Weeks begin on Monday.</summary>
    public int NextWeek => Until(today => today.AddDays(7 - (((int)today.DayOfWeek + 6) % 7)));

    public int NextMonth => Until(today => today.AddDays(1 - today.Day).AddMonths(1));

    public long UnixSeconds => clock.GetUtcNow().ToUnixTimeSeconds();

    private int Until(Func<DateTime, DateTime> next)
    {
        var now = clock.GetLocalNow().DateTime;
        return (int)Math.Ceiling((next(now.Date) - now).TotalSeconds);
    }
}
