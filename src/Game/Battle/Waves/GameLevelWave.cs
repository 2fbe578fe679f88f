/*
 * Turns the table lines of one wave into monsters on the board. AddConfig collects the lines and
 * Init works out the end time; after that Update compares the battle time with each line's
 * schedule and sends what is due. Each monster takes a random spawn point from a pool of free
 * ones, which is refilled once per step, so lines due together share it. Resurrected leaders use
 * the same creation path but leave the schedules untouched.
 */
using System.Numerics;

namespace Game;

/// <summary>One wave: the lines of the table that share its number. Sends the monsters that are due, each in a place of its own.</summary>
public sealed class GameLevelWave(int progress, int waveId)
{
    private const EnemyType Leaders = EnemyType.Elite | EnemyType.Boss;

    /// <summary>Monsters that come together do not stand exactly in a row.</summary>
    private static readonly Vector2 m_spawnOffset = new(0.2f, 0.2f);

    private readonly int m_waveId = waveId;
    private readonly int m_progressId = progress;
    /// <summary>
    /// Parallel to m_configs: the same index means the same line in both. Update and CountMonsters
    /// rely on it, so add to both or to neither.
    /// </summary>
    private readonly List<MonsterData> m_monsterList = [];
    private readonly List<CsvLevelWave> m_configs = [];

    // Numbers of the places that nobody has taken in this step.
    private readonly List<int> m_freePoints = [];
    private int m_time;
    /// <summary>
    /// One endless line is enough to make the whole wave endless.
    /// </summary>
    private bool m_isEndless;

    /// <summary>Second of the battle at which the wave is over.</summary>
    public int EndTime => m_time;

    /// <summary>The id of its first line.</summary>
    public int WaveID => m_waveId;

    public bool IsEndless() => m_isEndless;

    public int GetProgressID() => m_progressId;

    /// <summary>Lines of other waves are ignored.</summary>
    public void AddConfig(CsvLevelWave row)
    {
        if (row.Progress != m_progressId)
        {
            return;
        }
        MonsterData schedule = new(row);
        m_isEndless |= schedule.IsEndless;
        m_monsterList.Add(schedule);
        m_configs.Add(row);
    }

    /// <summary>Follows the last line.</summary>
    public void Init()
    {
        // Starts from 0, so a repeated call gives the same result. Lines at seconds 5, 20 and 12
        // give 20; no lines give 0.
        m_time = 0;
        foreach (var row in m_configs)
        {
            m_time = Math.Max(m_time, row.Time);
        }
    }

    public void Update(float battleTime)
    {
        // The pool is refilled at the first due line only. Refilling for each line would let two
        // lines of the same step use the same point.
        var isFirst = true;
        for (var i = 0; i < m_monsterList.Count; i++)
        {
            var schedule = m_monsterList[i];
            if (!schedule.CheckCD(battleTime) || schedule.IsSwapingEnd())
            {
                continue;
            }
            if (isFirst)
            {
                FreeAllPoints();
                isFirst = false;
            }
            Send(schedule, m_configs[i], battleTime);
        }
    }

    /// <summary>Lets these leaders come once more.</summary>
    public void SpawnResurrectedLeaders(List<CsvLevelWave>? leaders)
    {
        if (leaders is not { Count: > 0 })
        {
            return;
        }
        FreeAllPoints();
        foreach (var row in leaders)
        {
            // Batch 0 means no endless growth. The source keeps these monsters out of the loot and
            // of the leader records, which count only those of a wave.
            Create(row, 0, EnemySpawnSource.Resurrection);
        }
    }

    /// <summary>All its monsters have come. An endless wave never gets there.</summary>
    public bool IsSpawnEnd()
    {
        // A wave without lines counts as finished.
        foreach (var schedule in m_monsterList)
        {
            if (!schedule.IsSwapingEnd())
            {
                return false;
            }
        }
        return true;
    }

    public int GetSpawnMonsterCount() => CountMonsters(_ => true);

    public int GetBossOrEliteSpawnMonsterCount() => CountMonsters(static row => ((EnemyType)row.MonsterType & Leaders) != 0);

    public bool IsBossOrEliteWave() => GetBossOrEliteWaveType() != 0;

    /// <summary>The higher rank of its leaders as a value of <see cref="EnemyType"/>, or 0.</summary>
    public int GetBossOrEliteWaveType()
    {
        var highest = 0;
        foreach (var row in m_configs)
        {
            // Compares whole values, where GetBossOrEliteSpawnMonsterCount tests single flags.
            if (row.MonsterType is (int)EnemyType.Elite or (int)EnemyType.Boss)
            {
                highest = Math.Max(highest, row.MonsterType);
            }
        }
        return highest;
    }

    public float GetLowHeadth()
    {
        // Without lines the result stays float.MaxValue.
        var lowest = float.MaxValue;
        foreach (var row in m_configs)
        {
            lowest = Math.Min(lowest, row.MonsterHealth);
        }
        return lowest;
    }

    /// <summary>
    /// The first line speaks for the whole wave, so at least one must have been added.
    /// </summary>
    public float GetMoveSpeedModify() => m_configs[0].MonsterSpeed;

    private void Send(MonsterData schedule, CsvLevelWave row, float battleTime)
    {
        schedule.SetLastTime(battleTime);
        // The last batch is cut to what is still missing: with 5 per batch, 12 in all and 10
        // already sent, 2 come. Endless lines have no such limit.
        var count = schedule.IsEndless ? schedule.SwapCount : Math.Min(schedule.SwapCount, schedule.MaxCount - schedule.Count);
        if (count <= 0)
        {
            return;
        }
        // Drawn once for the whole batch, so its monsters share one number and grow equally
        // strong. It comes after the check above, so that an empty batch uses up no number.
        var batch = schedule.IsEndless ? GameData.Instance.NextEndlessSpawnBatchCount() : 0;
        for (var i = 0; i < count; i++)
        {
            schedule.AddCount();
            Create(row, batch, EnemySpawnSource.Wave);
        }
    }

    private void Create(CsvLevelWave row, int batch, EnemySpawnSource source)
    {
        var stage = CsvConfigManager.GetConfig<CsvGameStage>(GameData.Instance.CurGameStage);
        MonsterManager.Instance.CreateMonster(row, stage, TakePoint(row), batch, source);
    }

    private Vector2 TakePoint(CsvLevelWave row)
    {
        var points = GameData.GetEnemyGroundSwapPoints(GameData.Instance.CurGameStage);
        if (points.Length == 0)
        {
            ZyLog.LogError(LogModule.Battle, $"第{m_progressId}轮没有配置刷怪点。MonsterID:{row.MonsterID}");
            return Vector2.Zero;
        }
        // More monsters than points in one step: with 3 points the fourth monster refills the
        // pool, and places are used again from there on.
        if (m_freePoints.Count == 0)
        {
            ZyLog.LogError(LogModule.Battle, $"第{m_progressId}轮同一批次刷怪总数超过刷怪点数量，本次刷新开始复用刷怪点。MonsterID:{row.MonsterID}");
            FreeAllPoints();
        }
        var place = Chance.Rules.Below(m_freePoints.Count);
        var point = points[m_freePoints[place]];
        // Taking the number out is what keeps the next monster off this point. From 0, 1, 2 with
        // place 1 drawn, 0 and 2 remain.
        m_freePoints.RemoveAt(place);
        var x = Chance.Rules.Between(-m_spawnOffset.X, m_spawnOffset.X);
        return point + new Vector2(x, Chance.Rules.Between(-m_spawnOffset.Y, m_spawnOffset.Y));
    }

    private void FreeAllPoints()
    {
        m_freePoints.Clear();
        // Holds indexes into the stage's points, not positions; TakePoint looks them up in the
        // same array.
        var count = GameData.GetEnemyGroundSwapPoints(GameData.Instance.CurGameStage).Length;
        for (var i = 0; i < count; i++)
        {
            m_freePoints.Add(i);
        }
    }

    private int CountMonsters(Func<CsvLevelWave, bool> which)
    {
        var count = 0;
        for (var i = 0; i < m_configs.Count; i++)
        {
            if (which(m_configs[i]))
            {
                // Adds the planned totals, whether or not the monsters have come yet.
                count += m_monsterList[i].MaxCount;
            }
        }
        return count;
    }
}
