namespace Server;

/// <summary>
/// The valley's time, with its days, weeks and months. It counts the steps ahead of the computer's clock, also from one start to the
/// next, and never runs back: whose clock was wrong and is right again lives on from there.
/// </summary>
internal sealed class Calendar
{
    private const int SecondsBetweenNotes = 60;

    private readonly TimeProvider _clock;
    private readonly Lock _lock = new();

    /// <summary>What the clock showed last. Only its steps ahead count.</summary>
    private DateTimeOffset _seen;
    private DateTimeOffset _now;
    private int _latestDay;
    private long _noted;

    public Calendar(TimeProvider clock, Database database)
    {
        _clock = clock;
        _seen = clock.GetUtcNow();
        (Beginning, _now, _latestDay, var before) = database.Do(sql =>
        {
            sql.Run("INSERT OR IGNORE INTO time (id, first, latest, latest_day, seen) VALUES (1, ?1, ?1, 0, ?1)", _seen.ToUnixTimeSeconds());
            return sql.Row(
                "SELECT first, latest, latest_day, seen FROM time",
                static row => (row.GetInt64(0), Moment(row.GetInt64(1)), row.GetInt32(2), Moment(row.GetInt64(3))))!.Value;
        });
        if (_seen > before)
        {
            _now += _seen - before;
        }
        // At once: a clock that was set back may be stopped again before the next note is due, and a disk that takes nothing more is
        // better known now than in the middle of somebody's game.
        database.Do(sql =>
        {
            Note(sql);
            return 0;
        });

        static DateTimeOffset Moment(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds);
    }

    /// <summary>The first second of these books.</summary>
    public long Beginning { get; }

    public long UnixSeconds => Now.ToUnixTimeSeconds();

    public int Tomorrow => Until(Today + 1);

    /// <summary>Of the day, from 0 to 23.</summary>
    public int Hour => Local.Hour;

    /// <summary>Weeks begin on Monday.</summary>
    public int NextWeek => Until(ThisWeek + 7);

    public int NextMonth => Until(DateOnly.FromDayNumber(ThisMonth).AddMonths(1).DayNumber);

    /// <summary>A day's number; weeks and months go by that of their first day.</summary>
    public int Today
    {
        get
        {
            // Somebody who changes his time zone must not live through a day twice.
            var today = DateOnly.FromDateTime(Local).DayNumber;
            lock (_lock)
            {
                return _latestDay = Math.Max(_latestDay, today);
            }
        }
    }

    public int ThisWeek => Today - (((int)DateOnly.FromDayNumber(Today).DayOfWeek + 6) % 7);

    public int ThisMonth => Today - DateOnly.FromDayNumber(Today).Day + 1;

    private DateTimeOffset Now
    {
        get
        {
            lock (_lock)
            {
                var seen = _clock.GetUtcNow();
                if (seen > _seen)
                {
                    _now += seen - _seen;
                }
                _seen = seen;
                return _now;
            }
        }
    }

    private DateTime Local => TimeZoneInfo.ConvertTime(Now, _clock.LocalTimeZone).DateTime;

    /// <summary>A moment as clients count it: in microseconds of Unix time by their own clock. 0 stays 0.</summary>
    public long ForClients(long unixSeconds) => unixSeconds == 0 ? 0 : (unixSeconds * 1_000_000) - ((Now - _seen).Ticks / TimeSpan.TicksPerMicrosecond);

    /// <summary>The same in seconds, for what clients count in them.</summary>
    public long SecondsForClients(long unixSeconds) => ForClients(unixSeconds) / 1_000_000;

    /// <summary>The same moment all day long, in Unix seconds.</summary>
    public long NextDayAt
    {
        get
        {
            var next = DateOnly.FromDayNumber(Today + 1).ToDateTime(TimeOnly.MinValue);
            return new DateTimeOffset(next, _clock.LocalTimeZone.GetUtcOffset(next)).ToUnixTimeSeconds();
        }
    }

    /// <summary>Keeps the time for the next start.</summary>
    public void Note(Sql sql)
    {
        long now, seen;
        lock (_lock)
        {
            (now, seen) = (UnixSeconds, _seen.ToUnixTimeSeconds());
        }
        if (now >= _noted + SecondsBetweenNotes)
        {
            sql.Run("UPDATE time SET latest = ?1, latest_day = ?2, seen = ?3", now, Today, seen);
            _noted = now;
        }
    }

    private int Until(int day) => (int)Math.Ceiling((DateOnly.FromDayNumber(day).ToDateTime(TimeOnly.MinValue) - Local).TotalSeconds);
}
