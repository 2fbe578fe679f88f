namespace Server;

/// <summary>One player's season pass. With a new season he begins anew: badges, ticket and claimed rewards are gone.</summary>
internal sealed class Season(Sql sql, int userId)
{
    public bool HasTicket
    {
        get => sql.Number("SELECT has_ticket FROM season WHERE user_id = ?1", userId) == 1;
        set => sql.Run("UPDATE season SET has_ticket = ?2 WHERE user_id = ?1", userId, value);
    }

    /// <summary>True when the player comes into another season than the one he played in.</summary>
    public bool Enter(int since)
    {
        var before = sql.Number("SELECT since FROM season WHERE user_id = ?1", userId);
        if (before == since)
        {
            return false;
        }
        sql.Run("INSERT OR REPLACE INTO season (user_id, since, has_ticket) VALUES (?1, ?2, 0)", userId, since);
        sql.Run("DELETE FROM season_reward WHERE user_id = ?1", userId);
        return before is not null;
    }

    /// <summary>The levels whose reward on either track was claimed.</summary>
    public HashSet<(int LevelId, bool IsNormal)> Claimed() =>
        [.. sql.Rows("SELECT level_id, is_normal FROM season_reward WHERE user_id = ?1", row => (row.GetInt32(0), row.GetBoolean(1)), userId)];

    public void Claim(int levelId, bool isNormal) =>
        sql.Run("INSERT INTO season_reward (user_id, level_id, is_normal) VALUES (?1, ?2, ?3)", userId, levelId, isNormal);
}
