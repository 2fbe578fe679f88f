/*
 * Keeps one row for each player and kind of deed. Add rolls the week and day over as it writes,
 * without any separate reset. The readers go through Find and take a count from a past period as
 * 0.
 */
using Tables;

namespace Server;

/// <summary>What one player did, counted since ever and for the last week and day on which he did it.</summary>
internal sealed class Deeds(Sql sql, int userId)
{
    private readonly record struct Entry(long Ever, int Week, long InWeek, int Day, long OnDay);

    /// <summary>
    /// All right-hand sides see the row as it was before, so CASE still compares the old week and
    /// day. With 5 stored for week 7, adding 2 gives 7 in week 7, but 2 in week 8.
    /// </summary>
    public void Add(QuestCondition what, long count, Calendar calendar) => sql.Run(
        """
        INSERT INTO deed (user_id, what, ever, week, in_week, day, on_day) VALUES (?1, ?2, ?3, ?4, ?3, ?5, ?3)
        ON CONFLICT DO UPDATE SET
            ever = ever + excluded.ever,
            in_week = excluded.in_week + CASE week WHEN excluded.week THEN in_week ELSE 0 END,
            on_day = excluded.on_day + CASE day WHEN excluded.day THEN on_day ELSE 0 END,
            week = excluded.week,
            day = excluded.day
        """,
        userId,
        (int)what,
        count,
        calendar.ThisWeek,
        calendar.Today);

    public long Ever(QuestCondition what) => Find(what).Ever;

    public long ThisWeek(QuestCondition what, Calendar calendar) => Find(what) is var found && found.Week == calendar.ThisWeek ? found.InWeek : 0;

    public long Today(QuestCondition what, Calendar calendar) => Find(what) is var found && found.Day == calendar.Today ? found.OnDay : 0;

    /// <summary>
    /// A deed never done has no row and reads as all zeros.
    /// </summary>
    private Entry Find(QuestCondition what) => sql.Row(
        "SELECT ever, week, in_week, day, on_day FROM deed WHERE user_id = ?1 AND what = ?2",
        row => new Entry(row.GetInt64(0), row.GetInt32(1), row.GetInt64(2), row.GetInt32(3), row.GetInt64(4)),
        userId,
        (int)what) ?? default;
}
