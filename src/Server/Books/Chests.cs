using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>How far one player has opened each kind of chest.</summary>
internal sealed class Chests(Sql sql, int userId)
{
    /// <param name="Exp">Openings at this level.</param>
    /// <param name="BestWithin">The best rarity comes with this opening at the latest, counted from 1.</param>
    /// <param name="SecondWithin">The same for the second best.</param>
    /// <param name="FreeDay">The day of the last free opening.</param>
    public readonly record struct Entry(int Id, int Level, int Exp, int BestWithin, int SecondWithin, int FreeDay, int FreeOpenings);

    /// <summary>Nothing for a chest that was never opened.</summary>
    public Entry? Find(int id) => sql.Row(
        "SELECT id, level, exp, best_within, second_within, free_day, free_openings FROM chest WHERE user_id = ?1 AND id = ?2", Read, userId, id);

    public void Save(Entry chest) => sql.Run(
        """
        INSERT OR REPLACE INTO chest (user_id, id, level, exp, best_within, second_within, free_day, free_openings)
        VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8)
        """,
        userId,
        chest.Id,
        chest.Level,
        chest.Exp,
        chest.BestWithin,
        chest.SecondWithin,
        chest.FreeDay,
        chest.FreeOpenings);

    public int HighestLevel => (int)(sql.Number("SELECT IFNULL(MAX(level), 1) FROM chest WHERE user_id = ?1", userId) ?? 1);

    private static Entry Read(SqliteDataReader row) => new(
        row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetInt32(4), row.GetInt32(5), row.GetInt32(6));
}
