using MessageStruct;
using Tables;

namespace Server;

/// <summary>What is counted: currencies, experience, tickets, materials. Keeps note of the changes for the player's client.</summary>
internal sealed class Purse(Sql sql, int userId)
{
    private readonly Dictionary<int, ChangeInfo> _changes = [];

    /// <summary>Counts before and after, one entry for each thing that changed.</summary>
    public List<ChangeInfo> Changes => [.. _changes.Values];

    public ChangeInfo? ChangeOf(int tid) => _changes.TryGetValue(tid, out var change) ? change : null;

    /// <summary>What was paid, by thing.</summary>
    public Dictionary<int, long> Paid { get; } = [];

    /// <summary>The things that clients keep in a list; they know diamonds and experience as counters of their own.</summary>
    public List<Item> List() => sql.Rows(
        $"SELECT tid, num, is_new FROM item WHERE user_id = ?1 AND tid NOT BETWEEN {ItemIds.RedDiamond} AND {ItemIds.Experience}",
        row => new Item { tid = row.GetInt32(0), num = row.GetInt32(1), is_new = row.GetBoolean(2) },
        userId);

    public long Count(int tid) => sql.Number("SELECT num FROM item WHERE user_id = ?1 AND tid = ?2", userId, tid) ?? 0;

    public void Pay(int tid, long price)
    {
        if (Count(tid) < price)
        {
            throw new Refusal("not_enough");
        }
        Paid[tid] = Paid.GetValueOrDefault(tid) + price;
        Add(tid, -price);
    }

    public void Add(int tid, long count)
    {
        if (count == 0)
        {
            return;
        }
        var old = Count(tid);

        // Clients count experience in 64 bits and everything else in 32.
        var now = Math.Min(old + count, tid == ItemIds.Experience ? long.MaxValue : int.MaxValue);
        sql.Run(
            "INSERT INTO item (user_id, tid, num) VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET num = excluded.num",
            userId,
            tid,
            now);

        var change = _changes.GetValueOrDefault(tid, new ChangeInfo { cat = Category(tid), old1 = old });
        change.new1 = now;
        _changes[tid] = change;
    }

    /// <summary>Puts or clears the new mark; false when the player never had the thing.</summary>
    public bool Mark(int tid, bool isNew) =>
        sql.Run("UPDATE item SET is_new = ?3 WHERE user_id = ?1 AND tid = ?2", userId, tid, isNew) > 0;

    /// <summary>Changes of diamonds and experience have numbers of their own, 1 to 3; all others go by the thing's id.</summary>
    private static int Category(int tid) => tid is >= ItemIds.RedDiamond and <= ItemIds.Experience ? tid - ItemIds.RedDiamond + 1 : tid;
}
