namespace Server;

/// <summary>How often one player has bought each offer since the time of its limit began.</summary>
internal sealed class Purchases(Sql sql, int userId)
{
    /// <param name="since">The day on which the limit began to count anew.</param>
    public int Count(int shopId, int since) =>
        (int)(sql.Number("SELECT num FROM purchase WHERE user_id = ?1 AND shop_id = ?2 AND since = ?3", userId, shopId, since) ?? 0);

    public void Add(int shopId, int since) => sql.Run(
        """
        INSERT INTO purchase (user_id, shop_id, since, num) VALUES (?1, ?2, ?3, 1)
        ON CONFLICT DO UPDATE SET since = excluded.since, num = CASE since WHEN excluded.since THEN num + 1 ELSE 1 END
        """,
        userId,
        shopId,
        since);
}
