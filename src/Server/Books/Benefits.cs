namespace Server;

/// <summary>The lasting advantages of one player, by the offer that sells them.</summary>
internal sealed class Benefits(Sql sql, int userId)
{
    public const int NoAds = 6001;
    public const int DoubleExp = 6002;
    public const int GameSpeedUp = 6003;

    private const long ForEver = -1;

    /// <summary>Seconds; 0 without the advantage, -1 when it never ends.</summary>
    public long Left(int shopId, long now) => Until(shopId) is var until and not ForEver ? Math.Max(0, until - now) : ForEver;

    /// <param name="days">0: for ever.</param>
    public void Add(int shopId, int days, long now)
    {
        var until = days == 0 || Until(shopId) == ForEver ? ForEver : now + Left(shopId, now) + (days * 24L * 60 * 60);
        sql.Run("INSERT OR REPLACE INTO benefit (user_id, shop_id, until) VALUES (?1, ?2, ?3)", userId, shopId, until);
    }

    private long Until(int shopId) => sql.Number("SELECT until FROM benefit WHERE user_id = ?1 AND shop_id = ?2", userId, shopId) ?? 0;
}
