/*
 * Follows the elites and bosses of waves in two separate tallies. ExpectLeaders sets up both for a
 * wave. The first belongs to the current wave: OnLeaderDie counts it down and shortens the wave
 * when the last leader falls. The second is a record for each wave, to which spawned leaders are
 * tied by runtime id; OnEnemyDie counts their deaths there, notes the cleared wave and keeps the
 * record for a resurrection. The number of living bosses runs beside both.
 */
namespace Game;

// Waves with elites or a boss: they end early once their leaders are beaten, and a card can bring the last ones back.
public sealed partial class GameStateManager
{
    private const float BossOrEliteClearSkipToSeconds = 3;
    private const int NoWave = -1;

    // Those whose leaders are not all beaten yet, by the number of the wave.
    private readonly Dictionary<int, LeaderWaveRecord> m_pendingLeaderWaves = [];

    // By the runtime id of the leader.
    private readonly Dictionary<int, LeaderWaveRecord> m_spawnedWaveLeaders = [];
    private readonly SortedSet<int> m_clearedLeaderWaves = [];
    /// <summary>
    /// Of the cleared waves the one with the highest number, not necessarily the one cleared last.
    /// </summary>
    private LeaderWaveRecord? m_lastDefeatedLeaderWave;
    /// <summary>
    /// Counts bosses from every source, summoned and resurrected ones included.
    /// </summary>
    private int m_aliveBossEnemyCount;
    private int m_currentBossOrEliteWaveProgress = NoWave;
    private int m_currentBossOrEliteWaveRemainingCount;
    private bool m_hasSentCurrentBossOrEliteWaveClear;
    private bool m_hasEnded;

    /// <summary>
    /// The count covers a boss that outlives its wave, the wave's type one that has not come yet.
    /// </summary>
    public bool IsBossWaveActive() => m_aliveBossEnemyCount > 0 || IsBossWave;

    /// <summary>Camps hold back while a boss is there or about to come.</summary>
    public bool CanTowerSummonEnemy() => m_curWaveObj != null && !IsBossWaveActive();

    private bool IsBossWave => m_curWaveObj?.GetBossOrEliteWaveType() == (int)EnemyType.Boss;

    public bool TryGetCurrentBossOrEliteWaveRemainingTime(int waveProgress, out float remainingSeconds)
    {
        remainingSeconds = 0;
        // Only a timed wave with leaders that is the current one has a remaining time. With a
        // duration of 30 at second 12.5 it is 17.5; once the time is up the result is false as
        // well.
        if (m_curWaveObj == null || m_isEndlessMode || m_waveDurationTime <= 0 || !IsCurrentWaveProgress(waveProgress)
            || !m_curWaveObj.IsBossOrEliteWave())
        {
            return false;
        }
        remainingSeconds = Math.Max(m_waveDurationTime - m_curTime, 0);
        return remainingSeconds > 0;
    }

    public void RegisterWaveLeaderSpawn(int monsterRuntimeId, CsvLevelWave row)
    {
        // Only waves entered by ExpectLeaders are known, so leaders of endless waves are passed
        // over. A leader must be registered before it dies, or its death does not count for the
        // record.
        if (m_pendingLeaderWaves.TryGetValue(row.Progress, out var record))
        {
            record.SpawnedLeaders.Add(row);
            m_spawnedWaveLeaders[monsterRuntimeId] = record;
        }
    }

    /// <summary>The rows of the leaders that were beaten last, one for each.</summary>
    public bool TryGetLastDefeatedLeaderWave(out List<CsvLevelWave>? leaders)
    {
        // Hands out a copy, so a caller cannot alter the record through it.
        leaders = m_hasEnded || m_curWaveObj == null || m_lastDefeatedLeaderWave == null ? null : [.. m_lastDefeatedLeaderWave.SpawnedLeaders];
        return leaders != null;
    }

    public void ResurrectLastDefeatedLeaderWave()
    {
        if (TryGetLastDefeatedLeaderWave(out var leaders))
        {
            m_lastDefeatedLeaderWave!.Wave.SpawnResurrectedLeaders(leaders);
        }
    }

    /// <summary>Numbers of the waves whose leaders were all beaten, in ascending order. Known until the next battle.</summary>
    public int[] GetClearedLeaderWaves() => [.. m_clearedLeaderWaves];

    public void ClearBossOrEliteWaveState()
    {
        m_currentBossOrEliteWaveProgress = NoWave;
        m_currentBossOrEliteWaveRemainingCount = 0;
        m_hasSentCurrentBossOrEliteWaveClear = false;
    }

    private void ExpectLeaders(GameLevelWave wave)
    {
        // Comes first, so that a wave without leaders does not inherit the count of the one
        // before.
        ClearBossOrEliteWaveState();
        var count = wave.IsEndless() ? 0 : wave.GetBossOrEliteSpawnMonsterCount();
        if (count > 0)
        {
            m_currentBossOrEliteWaveProgress = wave.GetProgressID();
            m_currentBossOrEliteWaveRemainingCount = count;
            // Records of earlier waves stay, so a leader who outlives his wave can still complete
            // it.
            m_pendingLeaderWaves[wave.GetProgressID()] = new LeaderWaveRecord(wave, count);
        }
    }

    private void CountBoss(int runtimeId, EnemyType type, EnemySpawnSource source, int monsterId)
    {
        if ((type & EnemyType.Boss) != 0)
        {
            m_aliveBossEnemyCount++;
        }
    }

    private void OnEnemyDie(int runtimeId, EnemyType type, EnemySpawnSource source, int monsterId)
    {
        if ((type & EnemyType.Boss) != 0)
        {
            m_aliveBossEnemyCount = Math.Max(m_aliveBossEnemyCount - 1, 0);
        }
        // Taking the id out also makes a second report of the same death count for nothing.
        if (source != EnemySpawnSource.Wave || !m_spawnedWaveLeaders.Remove(runtimeId, out var record))
        {
            return;
        }
        record.DefeatedCount++;
        if (record.IsCleared)
        {
            m_pendingLeaderWaves.Remove(record.Progress);
            m_clearedLeaderWaves.Add(record.Progress);
            // A lower wave finished late does not replace a higher one: after 5, clearing 3 leaves
            // 5 in place. NoWave lets the first one through.
            if (record.Progress > (m_lastDefeatedLeaderWave?.Progress ?? NoWave))
            {
                m_lastDefeatedLeaderWave = record;
            }
        }
    }

    private void OnLeaderDie(EnemyType type, int progress)
    {
        if ((type & (EnemyType.Elite | EnemyType.Boss)) == 0 || progress != m_currentBossOrEliteWaveProgress)
        {
            return;
        }
        // Read before the count goes down; afterwards the last death would look like a count that
        // was 0 already.
        var wasLast = m_currentBossOrEliteWaveRemainingCount <= 1;
        m_currentBossOrEliteWaveRemainingCount = Math.Max(m_currentBossOrEliteWaveRemainingCount - 1, 0);
        if (wasLast && !m_hasSentCurrentBossOrEliteWaveClear && IsCurrentWaveProgress(progress))
        {
            m_hasSentCurrentBossOrEliteWaveClear = true;
            // Ahead of the event, so that its receivers already find the shortened time.
            EndWaveSoon();
            EventManager.sendEvent(EventName.Game_Boss_Or_Elite_Wave_Clear, type, progress);
        }
    }

    private void EndWaveSoon()
    {
        var isLast = m_curWaveIndex >= m_maxStageWave;
        if (!isLast && !m_isEndlessMode && !GameData.IschallengeStage(m_curState)
            && m_waveDurationTime - m_curTime > BossOrEliteClearSkipToSeconds)
        {
            // At second 12.4 of a wave of 40 the end moves to 13 + 3 = 16. With 3 seconds or less
            // to go it stays as it is.
            m_waveDurationTime = (int)(MathF.Ceiling(m_curTime) + BossOrEliteClearSkipToSeconds);
        }
    }

    private void ForgetLeaders()
    {
        ClearLeaderRecords();
        m_clearedLeaderWaves.Clear();
    }

    /// <summary>
    /// Leaves the numbers of the cleared waves alone; only ForgetLeaders drops those too.
    /// </summary>
    private void ClearLeaderRecords()
    {
        m_pendingLeaderWaves.Clear();
        m_spawnedWaveLeaders.Clear();
        m_lastDefeatedLeaderWave = null;
        m_hasEnded = false;
    }
}
