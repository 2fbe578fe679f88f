using System.Text.Json;
using MessageStruct;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The equipment of one player: one piece of each kind in the bag, further ones captured until the player chooses.</summary>
internal sealed class Wardrobe(Sql sql, int userId)
{
    private const string Columns = "SELECT id, tid, is_new, level, rarity, buff_id, skills, preview, para1 FROM equip";

    public List<Equip> Bag() => sql.Rows($"{Columns} WHERE user_id = ?1 AND captured = 0 ORDER BY id", Read, userId);

    public List<Equip> Captured() => sql.Rows($"{Columns} WHERE user_id = ?1 AND captured = 1 ORDER BY id", Read, userId);

    /// <summary>The piece with this server id, if this player has it there.</summary>
    public Equip? Find(int id, bool captured) =>
        sql.Row($"{Columns} WHERE id = ?2 AND user_id = ?1 AND captured = ?3", Read, userId, id, captured);

    public Equip? FindKind(int tid) => sql.Row($"{Columns} WHERE user_id = ?1 AND tid = ?2 AND captured = 0", Read, userId, tid);

    /// <summary>Adds a piece to the bag, or to the captured ones when the bag has one of its kind. Returns its server id.</summary>
    public int Add(in Equip piece) => (int)sql.Number(
        """
        INSERT INTO equip (user_id, tid, captured, is_new, level, rarity, buff_id, skills, para1)
        VALUES (?1, ?2, EXISTS (SELECT 1 FROM equip WHERE user_id = ?1 AND tid = ?2 AND captured = 0), ?3, ?4, ?5, ?6, ?7, ?8)
        RETURNING id
        """,
        userId,
        piece.tid,
        piece.is_new,
        piece.level,
        piece.rarity,
        piece.buff_id,
        JsonSerializer.Serialize(piece.equip_skill ?? []),
        piece.para1)!;

    /// <summary>Keeps the affixes, and those that a superior reforge offers in their place.</summary>
    public void SaveSkills(int id, List<int> skills, List<int>? preview) => sql.Run(
        "UPDATE equip SET skills = ?3, preview = ?4 WHERE id = ?2 AND user_id = ?1",
        userId,
        id,
        JsonSerializer.Serialize(skills),
        preview is null ? null : JsonSerializer.Serialize(preview));

    public void Remove(int id) => sql.Run("DELETE FROM equip WHERE id = ?2 AND user_id = ?1", userId, id);

    public void RemoveCaptured(int upToRarity) =>
        sql.Run("DELETE FROM equip WHERE user_id = ?1 AND captured = 1 AND rarity <= ?2", userId, upToRarity);

    public void MoveToBag(int id) => sql.Run("UPDATE equip SET captured = 0 WHERE id = ?2 AND user_id = ?1", userId, id);

    public bool ClearMark(int tid) =>
        sql.Run("UPDATE equip SET is_new = 0 WHERE user_id = ?1 AND tid = ?2 AND captured = 0", userId, tid) > 0;

    private static Equip Read(SqliteDataReader row) => new()
    {
        id = row.GetInt32(0),
        tid = row.GetInt32(1),
        is_new = row.GetBoolean(2),
        level = row.GetInt32(3),
        rarity = row.GetInt32(4),
        buff_id = row.GetInt32(5),
        equip_skill = JsonSerializer.Deserialize<List<int>>(row.GetString(6)),
        preview_skill = row.IsDBNull(7) ? null : JsonSerializer.Deserialize<List<int>>(row.GetString(7)),
        para1 = row.GetInt32(8),
    };
}
