namespace Server;

/// <summary>What one player has paid money for, and the gifts for his first payment.</summary>
internal sealed class Payments(Sql sql, int userId)
{
    /// <summary>The day of the first payment; nothing for players who never paid.</summary>
    public int? FirstDay => (int?)sql.Number("SELECT day FROM payment WHERE user_id = ?1 ORDER BY day LIMIT 1", userId);

    /// <summary>The days whose gift was claimed.</summary>
    public List<int> Claimed() =>
        sql.Rows("SELECT day FROM first_payment_gift WHERE user_id = ?1", row => row.GetInt32(0), userId);

    /// <summary>The offers that were paid from this day on.</summary>
    public List<int> Since(int day) =>
        sql.Rows("SELECT shop_id FROM payment WHERE user_id = ?1 AND day >= ?2", row => row.GetInt32(0), userId, day);

    /// <summary>True when somebody got the goods for this receipt.</summary>
    public bool IsCredited(string receipt) => sql.Number("SELECT 1 FROM payment WHERE receipt = ?1", receipt) is not null;

    public void Credit(string receipt, int shopId, int today) =>
        sql.Run("INSERT INTO payment (receipt, user_id, shop_id, day) VALUES (?1, ?2, ?3, ?4)", receipt, userId, shopId, today);

    /// <summary>False when the gift of this day was claimed before.</summary>
    public bool Claim(int day) =>
        sql.Run("INSERT OR IGNORE INTO first_payment_gift (user_id, day) VALUES (?1, ?2)", userId, day) > 0;
}
