using MessageStruct;

namespace Server;

/// <summary>How far one player has come, and his battle.</summary>
internal sealed class Campaign(Sql sql, int userId)
{
    /// <summary>The furthest stage on the way through the valley, and how many of its waves were beaten.</summary>
    public StageInfo Reached
    {
        get => sql.Row(
            "SELECT stage, wave FROM player WHERE user_id = ?1",
            row => new StageInfo { stage = row.GetInt32(0), wave = row.GetInt32(1) },
            userId)!.Value;
        set => sql.Run("UPDATE player SET stage = ?2, wave = ?3 WHERE user_id = ?1", userId, value.stage, value.wave);
    }

    /// <summary>Up to where the player has claimed what the waves pay.</summary>
    public StageInfo Claimed
    {
        get => sql.Row(
            "SELECT claimed_stage, claimed_wave FROM player WHERE user_id = ?1",
            row => new StageInfo { stage = row.GetInt32(0), wave = row.GetInt32(1) },
            userId)!.Value;
        set => sql.Run("UPDATE player SET claimed_stage = ?2, claimed_wave = ?3 WHERE user_id = ?1", userId, value.stage, value.wave);
    }

    /// <summary>For good: what he has he keeps, but nobody shall meet him there.</summary>
    public void LeaveRankings() => sql.Run("UPDATE player SET is_ranked = 0 WHERE user_id = ?1", userId);

    /// <summary>The part of their health that monsters of the stages keep for this player: less, the more often he was beaten.</summary>
    public float MonsterHealth =>
        sql.Row("SELECT monster_health FROM player WHERE user_id = ?1", static row => row.GetFloat(0), userId)!.Value;

    /// <summary>Takes some of it away.</summary>
    public void CountDefeat(int stage, int percent, int leastPercent) => sql.Run(
        """
        UPDATE player SET monster_health = max(monster_health * ?3 / 100, ?4 / 100.0), furthest_defeat = max(furthest_defeat, ?2)
        WHERE user_id = ?1
        """,
        userId,
        stage,
        percent,
        leastPercent);

    /// <summary>Gives some of it back, unless he was beaten in this stage before.</summary>
    public void CountFirstVictory(int stage, int percent) => sql.Run(
        "UPDATE player SET monster_health = min(monster_health * ?3 / 100, 1) WHERE user_id = ?1 AND furthest_defeat < ?2",
        userId,
        stage,
        percent);

    public OpenBattle? Battle
    {
        get => sql.Rows("SELECT state FROM battle WHERE user_id = ?1", row => MessageJson.Read<OpenBattle>(row.GetString(0)), userId)
            .FirstOrDefault();
        set => sql.Run("INSERT OR REPLACE INTO battle (user_id, state) VALUES (?1, ?2)", userId, MessageJson.Write(value!));
    }

    public List<ResourceStageProgress> ResourceStages() => sql.Rows(
        "SELECT stage, difficulty, best_reward FROM resource_stage WHERE user_id = ?1",
        row => new ResourceStageProgress { stage_id = row.GetInt32(0), difficulty = row.GetInt32(1), max_pass_reward = row.GetInt32(2) },
        userId);

    public List<ChallengeStageProgress> ChallengeStages() => sql.Rows(
        "SELECT stage, last_score, best_score FROM challenge_stage WHERE user_id = ?1",
        row => new ChallengeStageProgress { stage_id = row.GetInt32(0), last_score = row.GetInt32(1), best_score = row.GetInt32(2) },
        userId);

    /// <summary>The highest difficulty at which a gold or experience stage was won.</summary>
    public int BeatenDifficulty(int stage) => ResourceStages().Find(entry => entry.stage_id == stage).difficulty;

    public void WinResourceStage(int stage, int difficulty, int reward) => sql.Run(
        """
        INSERT INTO resource_stage (user_id, stage, difficulty, best_reward) VALUES (?1, ?2, ?3, ?4)
        ON CONFLICT DO UPDATE SET difficulty = max(difficulty, excluded.difficulty), best_reward = max(best_reward, excluded.best_reward)
        """,
        userId,
        stage,
        difficulty,
        reward);

    public void ScoreChallenge(int stage, int score) => sql.Run(
        """
        INSERT INTO challenge_stage (user_id, stage, last_score, best_score) VALUES (?1, ?2, ?3, ?3)
        ON CONFLICT DO UPDATE SET last_score = excluded.last_score, best_score = max(best_score, excluded.last_score)
        """,
        userId,
        stage,
        score);

    /// <summary>True when an advertisement may pay in place of this ticket: for the last one, once a day.</summary>
    public bool Advertise(int ticket, long now, long tomorrow) => sql.Run(
        """
        INSERT INTO advertised_entry (user_id, tid, again_at) VALUES (?1, ?2, ?4)
        ON CONFLICT DO UPDATE SET again_at = excluded.again_at WHERE again_at <= ?3
        """,
        userId,
        ticket,
        now,
        tomorrow) > 0;

    public void TakeBackAdvertisement(int ticket) =>
        sql.Run("DELETE FROM advertised_entry WHERE user_id = ?1 AND tid = ?2", userId, ticket);
}
