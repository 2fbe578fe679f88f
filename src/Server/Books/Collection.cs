using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>Towers or heroes of one player. They begin as fragments and become usable at level 1.</summary>
internal sealed class Collection(Sql sql, int userId, string table)
{
    /// <summary>Level 0: only fragments are held.</summary>
    public readonly record struct Entry(int Tid, int Level, int Exp, bool IsNew);

    /// <summary>Something has reached its next level since the visit began.</summary>
    public bool HasNewLevel { get; private set; }

    public List<Entry> List() => sql.Rows($"SELECT tid, level, exp, is_new FROM {table} WHERE user_id = ?1", Read, userId);

    public Entry? Find(int tid) =>
        sql.Row($"SELECT tid, level, exp, is_new FROM {table} WHERE user_id = ?1 AND tid = ?2", Read, userId, tid);

    public bool IsUsable(int tid) => Find(tid) is { Level: > 0 };

    public void Save(Entry entry) => sql.Run(
        $"""
        INSERT INTO {table} (user_id, tid, level, exp, is_new) VALUES (?1, ?2, ?3, ?4, ?5)
        ON CONFLICT DO UPDATE SET level = excluded.level, exp = excluded.exp, is_new = excluded.is_new
        """,
        userId,
        entry.Tid,
        entry.Level,
        entry.Exp,
        entry.IsNew);

    /// <summary>
    /// Adds fragments. The first level comes by itself once they suffice, every further one when the player asks. True when this was
    /// the first.
    /// </summary>
    public bool AddFragments(int tid, int count, int firstLevelCost)
    {
        var entry = Find(tid) ?? new Entry { Tid = tid };
        entry = entry with { Exp = (int)Math.Min((long)entry.Exp + count, int.MaxValue) };
        var isFirst = entry.Level == 0 && entry.Exp >= firstLevelCost;
        if (isFirst)
        {
            entry = entry with { Level = 1, Exp = entry.Exp - firstLevelCost, IsNew = true };
        }
        Save(entry);
        HasNewLevel |= isFirst;
        return isFirst;
    }

    /// <summary>Pays the fragments of the next level and raises the entry.</summary>
    public void Raise(int tid, int highestLevel, Func<int, int> costOfLevel)
    {
        if (Find(tid) is not { } entry)
        {
            throw new Refusal("not_owned");
        }
        if (entry.Level >= highestLevel)
        {
            throw new Refusal("highest_level");
        }
        var cost = costOfLevel(entry.Level + 1);
        if (entry.Exp < cost)
        {
            throw new Refusal("not_enough");
        }
        Save(entry with { Level = entry.Level + 1, Exp = entry.Exp - cost });
        HasNewLevel = true;
    }

    private static Entry Read(SqliteDataReader row) => new(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetBoolean(3));
}
