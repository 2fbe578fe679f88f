namespace Server;

/// <summary>Days, weeks and months where the server stands: when they began, and the seconds until the next one.</summary>
internal sealed class Calendar(TimeProvider clock)
{
    public int Tomorrow => Until(today => today.AddDays(1));

    /// <summary>Weeks begin on Monday.</summary>
    public int NextWeek => Until(today => today.AddDays(7 - DayOfWeek(DateOnly.FromDateTime(today))));

    public int NextMonth => Until(today => today.AddDays(1 - today.Day).AddMonths(1));

    /// <summary>A day's number; weeks and months go by that of their first day.</summary>
    public int Today => Now.DayNumber;

    public int ThisWeek => Now.DayNumber - DayOfWeek(Now);

    public int ThisMonth => Now.DayNumber - Now.Day + 1;

    /// <summary>The same moment all day long, in Unix seconds.</summary>
    public long NextDayAt
    {
        get
        {
            var next = clock.GetLocalNow().Date.AddDays(1);
            return new DateTimeOffset(next, clock.LocalTimeZone.GetUtcOffset(next)).ToUnixTimeSeconds();
        }
    }

    public long UnixSeconds => clock.GetUtcNow().ToUnixTimeSeconds();

    private DateOnly Now => DateOnly.FromDateTime(clock.GetLocalNow().DateTime);

    private static int DayOfWeek(DateOnly day) => ((int)day.DayOfWeek + 6) % 7;

    private int Until(Func<DateTime, DateTime> next)
    {
        var now = clock.GetLocalNow().DateTime;
        return (int)Math.Ceiling((next(now.Date) - now).TotalSeconds);
    }
}
