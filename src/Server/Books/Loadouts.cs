using MessageStruct;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The saved line-ups of one player. The active one alone decides what is worn, placed and chosen.</summary>
internal sealed class Loadouts(Sql sql, int userId)
{
    public const int Slots = 3;

    /// <summary>Pieces of equipment, and towers, in one loadout.</summary>
    public const int Places = 5;

    /// <summary>Something was put on, placed or chosen since the visit began.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>All of them. One in which nothing was changed yet is like the active one.</summary>
    public List<LoadoutSlotView> List() => sql.Rows(
        """
        SELECT named.slot, named.name, named.slot = active_loadout, worn.hero_id, worn.statue_id,
            worn.equip_1, worn.equip_2, worn.equip_3, worn.equip_4, worn.equip_5,
            worn.tower_1, worn.tower_2, worn.tower_3, worn.tower_4, worn.tower_5
        FROM player
        JOIN loadout AS named USING (user_id)
        JOIN loadout AS worn ON worn.user_id = named.user_id AND worn.slot = iif(named.is_own, named.slot, active_loadout)
        WHERE player.user_id = ?1 ORDER BY named.slot
        """,
        Read,
        userId);

    public LoadoutSlotView Active() => List().Find(slot => slot.is_active);

    public void Activate(int slot)
    {
        Save(List().Find(known => known.slot_id == slot), isOwn: false);
        sql.Run("UPDATE player SET active_loadout = ?2 WHERE user_id = ?1", userId, slot);
        HasChanged = true;
    }

    /// <param name="isOwn">False when this is no choice of the player's; an earlier one still counts.</param>
    public void Save(in LoadoutSlotView slot, bool isOwn = true)
    {
        sql.Run(
            """
            INSERT OR REPLACE INTO loadout (user_id, slot, name, hero_id, statue_id,
                equip_1, equip_2, equip_3, equip_4, equip_5, tower_1, tower_2, tower_3, tower_4, tower_5, is_own)
            VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, ?12, ?13, ?14, ?15,
                ?16 OR EXISTS (SELECT 1 FROM loadout WHERE user_id = ?1 AND slot = ?2 AND is_own))
            """,
            [userId, slot.slot_id, slot.name, slot.hero_id, slot.statue_id, .. Boxed(slot.equip_ids!), .. Boxed(slot.tower_tids!), isOwn]);
        HasChanged = true;
    }

    /// <summary>Puts one piece of equipment in the place of another wherever that is used; 0 leaves the place empty.</summary>
    public void ReplaceEquipment(int oldId, int newId)
    {
        foreach (var slot in List().Where(slot => slot.equip_ids!.Contains(oldId)))
        {
            slot.equip_ids![slot.equip_ids.IndexOf(oldId)] = newId;
            Save(slot, isOwn: false);
        }
    }

    public void RemoveStatue(int id) => sql.Run("UPDATE loadout SET statue_id = 0 WHERE user_id = ?1 AND statue_id = ?2", userId, id);

    private static IEnumerable<object> Boxed(List<int> ids) => ids.Cast<object>();

    private static LoadoutSlotView Read(SqliteDataReader row) => new()
    {
        slot_id = row.GetInt32(0),
        name = row.GetString(1),
        unlocked = true,
        is_active = row.GetBoolean(2),
        hero_id = row.GetInt32(3),
        statue_id = row.GetInt32(4),
        equip_ids = [.. Enumerable.Range(5, Places).Select(row.GetInt32)],
        tower_tids = [.. Enumerable.Range(5 + Places, Places).Select(row.GetInt32)],
    };
}
