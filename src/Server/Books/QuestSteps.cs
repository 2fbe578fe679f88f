namespace Server;

/// <summary>How many steps of each quest one player has claimed. Steps of a day or a week count only while it lasts.</summary>
internal sealed class QuestSteps(Sql sql, int userId)
{
    /// <param name="since">The day on which the quest began anew; 0 where it never does.</param>
    public int Count(int questId, int since) =>
        (int)(sql.Number("SELECT steps FROM quest WHERE user_id = ?1 AND quest_id = ?2 AND since = ?3", userId, questId, since) ?? 0);

    public void Save(int questId, int since, int steps) => sql.Run(
        "INSERT OR REPLACE INTO quest (user_id, quest_id, since, steps) VALUES (?1, ?2, ?3, ?4)", userId, questId, since, steps);
}
