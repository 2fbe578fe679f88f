using System.Text.Json;

namespace Server;

/// <summary>What one player is offered today.</summary>
internal sealed class DailyGoods(Sql sql, int userId)
{
    public readonly record struct Offer(int ShopId, int PercentOff);

    /// <param name="Refreshes">How often he had other goods brought.</param>
    public readonly record struct Shelf(int Refreshes, List<Offer> Offers);

    /// <summary>Nothing before the player has looked at the goods of this day.</summary>
    public Shelf? Find(int day) => sql.Row(
        "SELECT refreshes, offers FROM daily_goods WHERE user_id = ?1 AND day = ?2",
        row => new Shelf(row.GetInt32(0), JsonSerializer.Deserialize<List<Offer>>(row.GetString(1))!),
        userId,
        day);

    public void Save(int day, Shelf shelf) => sql.Run(
        "INSERT OR REPLACE INTO daily_goods (user_id, day, refreshes, offers) VALUES (?1, ?2, ?3, ?4)",
        userId,
        day,
        shelf.Refreshes,
        JsonSerializer.Serialize(shelf.Offers));
}
