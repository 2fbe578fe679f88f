/*
 * Keeps the books of a battle by listening to events: Init clears the counts and subscribes, and
 * from then on creations, deaths, wave starts and orbs change the state through the private
 * handlers. Deaths feed experience into GetExp, which raises levels and announces them, or into
 * the score of reward stages. The number of living monsters and the final wave flag together
 * decide a win in CheckGameIsOver. TrySendGameOver sends the end, guarded by a flag that the
 * Game_Over event sets too.
 */
namespace Game;

/// <summary>
/// What the running battle has counted so far: monsters, waves, the hero's level, scores. Decides when a battle is won, and sees to it
/// that it ends only once.
/// </summary>
public sealed partial class GameData : Manager<GameData>
{
    public const float ExpSummonerKillBonusBaseExp = 100;

    // The creature of the summoner that pays with experience.
    private const int ExpSummonerMonsterID = 605;
    private const int EliteExp = 10;
    private const int LeastOrbExp = 2;
    private const float OrbShareOfLevel = 0.05f;

    /// <summary>The stage being played, or played last.</summary>
    public int m_curGameStage;

    private int m_curGameDifficulty;
    private int m_curExp;
    private int m_curLevel;
    /// <summary>
    /// Cost of the step from the current level to the next. ReadLevel has to run after each change
    /// of m_curLevel to keep the two in step.
    /// </summary>
    private int m_upLevelExp;
    /// <summary>
    /// Goes up in OnEnemyCreate and down in OnEnemyDie. Both must leave out the same spawn sources,
    /// or it misses zero and the battle is not won.
    /// </summary>
    private int m_curLifeEnemy;
    private int m_curWave;
    private bool m_isFinalWave;
    private bool m_hasSentGameOver;
    private int m_buffRefreshCount;

    public int CurGameStage => m_curGameStage;

    public int CurGameDifficulty => m_curGameDifficulty;

    public int CurLevel => m_curLevel;

    public int CurWave => m_curWave;

    /// <summary>Monsters alive that belong to waves.</summary>
    public int CurEnemyCount => m_curLifeEnemy;

    public int NormalEnemyDeathCount { get; private set; }

    public int EliteEnemyDeathCount { get; private set; }

    public int BossEnemyDeathCount { get; private set; }

    public int TotalEnemyDeathCount => NormalEnemyDeathCount + EliteEnemyDeathCount + BossEnemyDeathCount;

    public int BuffRefreshMax => 3;

    public int BuffRefreshCount => m_buffRefreshCount;

    /// <summary>What a gold or experience stage pays by.</summary>
    public int RewardStageBaseScore { get; private set; }

    public int GoldSummonerRewardClaimCount { get; private set; }

    /// <summary>Advertisements watched in this battle.</summary>
    public int PlayAdCount { get; set; }

    public bool CanUseTemporaryDoubleSpeed { get; set; }

    public bool HasSpecialBuff { get; set; }

    /// <summary>
    /// Leaves the battle id, health factor and highest wave alone, because the server's answer has
    /// set them before this runs. The level is set to 1 before ReadLevel, which looks up the cost
    /// by it.
    /// </summary>
    public void Init(int gameStage, int difficulty)
    {
        base.Init();
        (m_curGameStage, m_curGameDifficulty) = (gameStage, difficulty);
        (m_curExp, m_curLevel) = (0, 1);
        (m_curLifeEnemy, m_curWave, m_isFinalWave, m_hasSentGameOver) = (0, 0, false, false);
        (NormalEnemyDeathCount, EliteEnemyDeathCount, BossEnemyDeathCount) = (0, 0, 0);
        (RewardStageBaseScore, GoldSummonerRewardClaimCount, PlayAdCount) = (0, 0, 0);
        (CanUseTemporaryDoubleSpeed, HasSpecialBuff) = (false, false);
        m_buffRefreshCount = BuffRefreshMax;
        EndlessMaxAliveEnemyCount = DefaultEndlessMaxAliveEnemyCount;
        ResetEndlessSpawnBatchCount();
        InitLoadout();
        ReadLevel();
        EventManager.addEvent(EventName.Game_Pause, static () => ZyLog.Log(LogModule.Battle, "游戏暂停"), m_eventList);
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_Die, OnEnemyDie, m_eventList);
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_create, OnEnemyCreate, m_eventList);
        EventManager.addEvent<int, int>(EventName.Game_Level_Wave_Start, OnWaveStart, m_eventList);
        // Subtracts without a floor, so CheckBuffRefresh has to be asked before the event is sent.
        EventManager.addEvent(EventName.Game_Buff_Refresh, () => m_buffRefreshCount--, m_eventList);
        EventManager.addEvent(EventName.Game_On_Experience_Gained, () => GetExp(UseExpGained()), m_eventList);
        // Also catches an end that was sent without TrySendGameOver, so that no second one follows
        // from here.
        EventManager.addEvent<GameOverState>(EventName.Game_Over, _ => m_hasSentGameOver = true, m_eventList);
    }

    public bool CheckBuffRefresh() => m_buffRefreshCount > 0;

    /// <summary>Adds experience. Each level it reaches is told by an event of its own.</summary>
    public void GetExp(int exp)
    {
        m_curExp += exp;
        SendLevelProgress();
        // One gain can cover several levels, and the rest is carried over. If level 1 costs 10 and
        // level 2 costs 20, a gain of 35 leaves 25 at level 2, then 5 at level 3.
        while (CheckUpLevel())
        {
            m_curExp -= m_upLevelExp;
            m_curLevel++;
            SendLevelProgress();
            EventManager.sendEvent(EventName.Game_Player_Level_Up, m_curLevel);
            ReadLevel();
        }
    }

    // A row without a cost would let the hero grow without end, so it counts as the last level.
    public bool CheckUpLevel() => m_upLevelExp > 0 && m_curExp >= m_upLevelExp;

    /// <summary>What one orb of experience is worth now.</summary>
    public int UseExpGained()
    {
        // A twentieth of the current level's cost, but at least 2: a cost of 100 gives 5, a cost
        // of 20 would give 1 and is raised to 2. Without a row the last known cost serves.
        var need = CsvConfigManager.GetConfig<CsvGamePlayerExp>(m_curLevel)?.UpExp ?? m_upLevelExp;
        return Math.Max(LeastOrbExp, (int)MathF.Round(need * OrbShareOfLevel));
    }

    /// <summary>The score for a creature of the experience summoner; 0 for all others.</summary>
    public int GetExpSummonerKillExp(int monsterId)
    {
        if (monsterId != ExpSummonerMonsterID)
        {
            return 0;
        }
        var bonus = 0f;
        // Shares are added up, not multiplied: 0.2 and 0.3 make 1.5 times the base, 150 points.
        // Buffs of other kinds count as 0, and without a running battle the plain 100 remains.
        foreach (var buff in GameManager.Peek?.GetApplyBuff(TowerType.ExpSummoner) ?? [])
        {
            bonus += (buff as IExpSummonerKillBonusExpModifier)?.ModifyKillBonusExpPercent() ?? 0;
        }
        return (int)MathF.Round((1 + bonus) * ExpSummonerKillBonusBaseExp);
    }

    public void AddExpSummonerKillExp(int monsterId)
    {
        var exp = GetExpSummonerKillExp(monsterId);
        if (exp > 0)
        {
            RewardStageBaseScore += exp;
            ZyLog.LogFormat(LogModule.Tower, "[ExpSummonerKillExp] monsterId={0} exp={1}", monsterId, exp);
        }
    }

    public void AddGoldSummonerBaseRewardAmount(int amount) => RewardStageBaseScore += amount;

    public void AddGoldSummonerRewardClaimCount(int count) => GoldSummonerRewardClaimCount += count;

    /// <summary>
    /// An empty board between waves is no win, since the final wave must have begun. Endless
    /// battles are not won this way at all.
    /// </summary>
    public bool CheckGameIsOver() => !IsEndlessMode() && m_isFinalWave && m_curLifeEnemy == 0;

    /// <summary>Ends the battle unless something else has ended it before.</summary>
    public void TrySendGameOver(GameOverState state)
    {
        if (!m_hasSentGameOver)
        {
            // Set before sending, so that a listener which calls in again during the event finds
            // the battle already ended.
            m_hasSentGameOver = true;
            EventManager.sendEvent(EventName.Game_Over, state);
        }
    }

    private void OnEnemyCreate(int runtimeId, EnemyType type, EnemySpawnSource source, int monsterId)
    {
        // Summoned creatures neither hold up the win nor fill the endless limit. Resurrected ones
        // do count as alive.
        if (source == EnemySpawnSource.Summon)
        {
            return;
        }
        m_curLifeEnemy++;
        EventManager.sendEvent(EventName.Game_Ui_Update_Enemy, m_curLifeEnemy);
        if (CheckEndlessMonsterCountLimit())
        {
            TrySendGameOver(GameOverState.MonsterCountLimit);
        }
    }

    // Experience comes first, so that offers for new levels are waiting when the battle ends.
    private void OnEnemyDie(int runtimeId, EnemyType type, EnemySpawnSource source, int monsterId)
    {
        // A resurrected monster pays no experience, while a summoned one does, although it is not
        // counted as alive.
        if (source != EnemySpawnSource.Resurrection)
        {
            GainExpFor(type, monsterId);
        }
        if (source != EnemySpawnSource.Summon)
        {
            m_curLifeEnemy--;
        }
        // Tallies deaths and not distinct monsters, so summoned and resurrected ones are included.
        switch (type)
        {
            case EnemyType.Boss:
                BossEnemyDeathCount++;
                break;
            case EnemyType.Elite:
                EliteEnemyDeathCount++;
                break;
            case EnemyType.Normal:
                NormalEnemyDeathCount++;
                break;
        }
        EventManager.sendEvent(EventName.Game_Ui_Update_Enemy, m_curLifeEnemy);
        // Must follow the subtraction above, or the last monster's death would still see one
        // alive.
        if (CheckGameIsOver())
        {
            TrySendGameOver(GameOverState.NormalEnd);
        }
    }

    private void GainExpFor(EnemyType type, int monsterId)
    {
        // Asked before the type, so this creature pays into the reward score and gives the hero no
        // experience, even if it is an elite.
        if (monsterId == ExpSummonerMonsterID)
        {
            AddExpSummonerKillExp(monsterId);
        }
        else if (type == EnemyType.Elite)
        {
            ZyLog.Log(LogModule.Tmp, $"精英怪物提供了{EliteExp}点经验", "red");
            GetExp(EliteExp);
        }
        else if (type == EnemyType.Normal)
        {
            GetExp(1);
        }
        else
        {
            ZyLog.Log(LogModule.Battle, $"经验获取 异常{type}", "red");
        }
    }

    private void OnWaveStart(int progress, int waveCount)
    {
        m_curWave = progress;
        // With 5 waves, a progress of 5 marks the final one, and the highest wave becomes at least
        // 6.
        m_isFinalWave = progress >= waveCount;
        UpdateCurMaxWave(progress + 1);
    }

    private void ReadLevel()
    {
        if (CsvConfigManager.GetConfig<CsvGamePlayerExp>(m_curLevel) is { } row)
        {
            m_upLevelExp = row.UpExp;
            return;
        }
        // The previous cost stays in force when the row is missing.
        ZyLog.LogError(LogModule.Battle, $"player exp is error curLevel: {m_curLevel}");
    }

    /// <summary>
    /// The cast keeps the fraction: 30 of 40 gives 0.75, where whole numbers would give 0.
    /// Experience beyond the cost shows as a full bar.
    /// </summary>
    private void SendLevelProgress() =>
        EventManager.sendEvent(EventName.Game_Player_Level_Progress_Update, Math.Min((float)m_curExp / m_upLevelExp, 1));
}
