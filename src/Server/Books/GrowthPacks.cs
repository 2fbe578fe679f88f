using MessageStruct;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The growth packs that one player was offered.</summary>
internal sealed class GrowthPacks(Sql sql, int userId)
{
    private const string Columns = "SELECT shop_id, item_id, until, pack_id FROM growth_pack WHERE user_id = ?1";

    /// <summary>Those that he can still buy.</summary>
    public List<MsgGrowthPack> OnOffer(long now) => sql.Rows($"{Columns} AND is_sold = 0 AND until > ?2 ORDER BY pack_id", Read, userId, now);

    /// <summary>Any of his, whatever has become of it: payments may be reported late.</summary>
    public MsgGrowthPack? Find(int packId) => sql.Row($"{Columns} AND pack_id = ?2", Read, userId, packId);

    public MsgGrowthPack Offer(int shopId, int itemId, long until) => sql.Row(
        """
        INSERT INTO growth_pack (user_id, shop_id, item_id, until) VALUES (?1, ?2, ?3, ?4)
        RETURNING shop_id, item_id, until, pack_id
        """,
        Read,
        userId,
        shopId,
        itemId,
        until)!.Value;

    public void MarkSold(int packId) => sql.Run("UPDATE growth_pack SET is_sold = 1 WHERE user_id = ?1 AND pack_id = ?2", userId, packId);

    private static MsgGrowthPack Read(SqliteDataReader row) => new()
    {
        shop_id = row.GetInt32(0),
        item_id = row.GetInt32(1),
        remain_time = row.GetInt64(2),
        pack_id = row.GetInt32(3),
    };
}
