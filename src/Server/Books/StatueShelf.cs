/*
 * Keeps a player's statues as rows of the statue table, with their skill lists stored as JSON
 * text. Queries share one column list and one row reader, while writes go straight to SQL. Every
 * statement is bound to the user id as ?1, so an id of another player's statue matches nothing.
 */
using MessageStruct;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The statues of one player.</summary>
internal sealed class StatueShelf(Sql sql, int userId)
{
    /// <summary>
    /// Read takes these columns by position, so a change of their order or number must be made
    /// there too.
    /// </summary>
    private const string Columns = "SELECT id, tid, is_new, rarity, level, buff_id, skills, preview FROM statue";

    public List<Statue> List() => sql.Rows($"{Columns} WHERE user_id = ?1 ORDER BY id", Read, userId);

    /// <summary>The statue with this server id, if it belongs to this player.</summary>
    public Statue? Find(int id) => sql.Row($"{Columns} WHERE id = ?2 AND user_id = ?1", Read, userId, id);

    /// <summary>Returns the server id of the new statue.</summary>
    public int Add(in Statue statue) => (int)sql.Number(
        """
        INSERT INTO statue (user_id, tid, is_new, rarity, level, buff_id, skills)
        VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7) RETURNING id
        """,
        userId,
        statue.tid,
        statue.is_new,
        statue.rarity,
        statue.level,
        statue.buff_id,
        MessageJson.Write(statue.statue_skill ?? []))!;

    /// <summary>
    /// Kind, rarity and buff stay as Add wrote them. A null preview clears the stored one.
    /// </summary>
    public void Save(in Statue statue) => sql.Run(
        "UPDATE statue SET is_new = ?3, level = ?4, skills = ?5, preview = ?6 WHERE id = ?2 AND user_id = ?1",
        userId,
        statue.id,
        statue.is_new,
        statue.level,
        MessageJson.Write(statue.statue_skill),
        statue.preview_skill is null ? null : MessageJson.Write(statue.preview_skill));

    public void Remove(int id) => sql.Run("DELETE FROM statue WHERE id = ?2 AND user_id = ?1", userId, id);

    /// <summary>
    /// GetString throws on NULL, hence the check for preview, which Add does not fill.
    /// </summary>
    private static Statue Read(SqliteDataReader row) => new()
    {
        id = row.GetInt32(0),
        tid = row.GetInt32(1),
        is_new = row.GetBoolean(2),
        rarity = row.GetInt32(3),
        level = row.GetInt32(4),
        buff_id = row.GetInt32(5),
        statue_skill = MessageJson.Read<List<StatueSkill>>(row.GetString(6)),
        preview_skill = row.IsDBNull(7) ? null : MessageJson.Read<List<StatueSkill>>(row.GetString(7)),
    };
}
