namespace Server;

/// <summary>One player's days of sign-in, in rounds of a week. Each visiting day opens the next gift.</summary>
internal sealed class AttendanceBook(Sql sql, int userId)
{
    public const int DaysOfRound = 7;

    /// <param name="Day">The last day on which one was opened.</param>
    public readonly record struct Round(int Day, int Opened, int Taken);

    public Round Find(int page) => sql.Row(
        "SELECT day, opened, taken FROM attendance WHERE user_id = ?1 AND page = ?2",
        row => new Round(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2)),
        userId,
        page) ?? default;

    public void Save(int page, Round round) => sql.Run(
        "INSERT OR REPLACE INTO attendance (user_id, page, day, opened, taken) VALUES (?1, ?2, ?3, ?4, ?5)",
        userId,
        page,
        round.Day,
        round.Opened,
        round.Taken);
}
