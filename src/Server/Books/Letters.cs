/*
 * Records which letters a player was sent and moves each through a state, which Mark sets and List
 * filters by.
 */
namespace Server;

/// <summary>One player's letters.</summary>
internal sealed class Letters(Sql sql, int userId)
{
    /// <summary>
    /// The order of these numbers matters: List shows states below Removed, so a state that players
    /// should see needs a number under 3.
    /// </summary>
    public const int New = 0;
    public const int Read = 1;
    public const int Done = 2;

    /// <summary>Out of the player's sight.</summary>
    public const int Removed = 3;

    public readonly record struct Entry(int Id, string Name, long Sent, int State);

    /// <summary>False when the player has had it before.</summary>
    public bool Send(string name, long now) =>
        sql.Run("INSERT OR IGNORE INTO letter (user_id, name, sent) VALUES (?1, ?2, ?3)", userId, name, now) > 0;

    /// <summary>The newest first.</summary>
    public List<Entry> List() => sql.Rows(
        $"SELECT id, name, sent, state FROM letter WHERE user_id = ?1 AND state < {Removed} ORDER BY id DESC",
        row => new Entry(row.GetInt32(0), row.GetString(1), row.GetInt64(2), row.GetInt32(3)),
        userId);

    /// <summary>
    /// Removing a letter also goes through here. The row stays, so Send still finds that the player
    /// has had it.
    /// </summary>
    public void Mark(int id, int state) => sql.Run("UPDATE letter SET state = ?3 WHERE user_id = ?1 AND id = ?2", userId, id, state);
}
