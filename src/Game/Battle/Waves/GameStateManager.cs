/*
 * Runs the waves of a battle on a clock of its own. SetStage sorts the stage's rows, turns them
 * into GameLevelWave objects and queues them; StartState sets the clock to zero and takes the
 * first from the queue. From then on Update advances the clock, ends the running wave when its
 * time is over, starts the next and passes the time on to it. Init has to come before that, since
 * it subscribes the handler that stops the battle on Game_Over. StartWave sets up leaders and loot
 * before it announces a wave.
 */
using MessageStruct;

namespace Game;

/// <summary>
/// The clock of a battle: begins and ends the waves of the stage and lets the running one send its monsters. What it knows of leaders
/// and of loot stands in files of their own.
/// </summary>
public sealed partial class GameStateManager : Manager<GameStateManager>
{
    // Monsters of the very first camps are weaker than those of the first wave.
    private const float FirstWaveSummonerHealth = 0.65f;

    private readonly Queue<GameLevelWave> m_levelWaves = [];
    /// <summary>
    /// The id of the stage, by which StageRows finds its rows.
    /// </summary>
    private int m_curState;
    private int m_maxStageWave;
    /// <summary>
    /// Counts the waves started since SetStage: 0 before the first, 1 while it runs.
    /// </summary>
    private int m_curWaveIndex;
    private GameLevelWave? m_curWaveObj;
    private float m_curTime;
    /// <summary>
    /// The moment on m_curTime at which the wave ends, not its length. It is 0 for an endless wave
    /// or none, and below 1 Update ends nothing by it.
    /// </summary>
    private int m_waveDurationTime;
    private bool m_isEndlessMode;
    private float m_curSummonerEnemyHeadth;
    private float m_curWaveMoveSpeedModify;

    /// <summary>Seconds of game time since the first wave began.</summary>
    public float CurTime => m_curTime;

    public int WaveCount => m_maxStageWave;

    public bool IsEndlessMode => m_isEndlessMode;

    public override void Init()
    {
        base.Init();
        m_curTime = 0;
        m_curSummonerEnemyHeadth = 0;
        m_isEndlessMode = false;
        StopWave();
        ForgetLeaders();
        ClearTreasures();
        // The lambda has no name to unsubscribe by, so m_eventList is what can take it off again.
        EventManager.addEvent<GameOverState>(EventName.Game_Over, _ => Stop(), m_eventList);
        EventManager.addEvent(EventName.DebugStartEndlessMode, StartEndlessWave, m_eventList);
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_create, CountBoss, m_eventList);
        EventManager.addEvent<int, EnemyType, EnemySpawnSource, int>(EventName.Game_Enemy_Die, OnEnemyDie, m_eventList);
        EventManager.addEvent<EnemyType, int>(EventName.Game_Boss_Or_Elite_Die, OnLeaderDie, m_eventList);
        EventManager.addEvent<System.Numerics.Vector2, EnemySpawnSource, int>(EventName.Game_Enemy_Die_Point, DropLoot, m_eventList);
        EventManager.addEvent<int, int>(EventName.Game_Level_Wave_Start, (wave, _) => BringTreasures(wave), m_eventList);
    }

    /// <summary>Makes the waves of a stage ready, with the loot and the chests that the server has granted.</summary>
    public void SetStage(int stageId, Step[]? steps, TreasureReward[]? treasures)
    {
        m_curState = stageId;
        m_curWaveIndex = 0;
        m_isEndlessMode = false;
        StopWave();
        ForgetLeaders();
        SetLoot(steps);
        SetTreasures(treasures);
        m_levelWaves.Clear();
        GameLevelWave? wave = null;
        foreach (var row in StageRows())
        {
            // Rows arrive sorted, so a new Progress closes the wave before it. Rows with progress
            // 1, 1, 2 give two waves, the first with two rows. Init runs once a wave has its rows;
            // the last one gets it after the loop.
            if (wave?.GetProgressID() != row.Progress)
            {
                wave?.Init();
                wave = new GameLevelWave(row.Progress, row.ID);
                m_levelWaves.Enqueue(wave);
            }
            wave.AddConfig(row);
        }
        wave?.Init();
        m_maxStageWave = m_levelWaves.Count;
    }

    public void StartState()
    {
        m_curTime = 0;
        StartNextWave();
        LogStart();
    }

    public override void Destroy()
    {
        base.Destroy();
        StopWave();
        m_isEndlessMode = false;
        ForgetLeaders();
        ClearTreasures();
    }

    /// <summary>Health of the monsters that camps send now.</summary>
    public float GetSummonerEnemyHeadth() => m_curSummonerEnemyHeadth;

    public float GetSummonerEnemyMoveSpeed() => m_curWaveMoveSpeedModify;

    public bool IsCurrentWaveProgress(int waveProgress) => m_curWaveObj?.GetProgressID() == waveProgress;

    /// <summary>
    /// False on the last wave, when the queue is empty, and in an endless one.
    /// </summary>
    public bool HasNextWaveAfterCurrentWave(int waveProgress) =>
        IsCurrentWaveProgress(waveProgress) && !m_isEndlessMode && m_levelWaves.Count > 0;

    protected override void Update()
    {
        var step = Clock.Step;
        if (step > 0)
        {
            GameManager.Peek?.GetPassiveBuffController()?.Update(step);
        }
        m_curTime += step;
        // An endless wave ends the battle, not just itself. Stop hears Game_Over within this send
        // and clears m_curWaveObj, so the next frame does not send it again. An EndTime below 1
        // means no limit.
        if (m_curWaveObj is { } running && m_isEndlessMode)
        {
            if (running.EndTime >= 1 && m_curTime >= running.EndTime)
            {
                EventManager.sendEvent(EventName.Game_Over, GameOverState.EndlessTimeLimit);
                return;
            }
        }
        else if (m_curWaveObj != null && m_waveDurationTime >= 1 && m_curTime > m_waveDurationTime)
        {
            var ended = m_curWaveObj.GetProgressID();
            ZyLog.LogFormat(LogModule.Battle, "time:{0}  第{1}轮结束", Clock.Time, ended);
            EventManager.sendEvent(EventName.Game_Level_Wave_End, ended, m_maxStageWave);
            StartNextWave();
        }
        // A wave started just above gets its first update in this same frame.
        m_curWaveObj?.Update(m_curTime);
    }

    /// <summary>
    /// OrderBy is stable, so rows of one Progress keep the order in which GetConfig gives them.
    /// </summary>
    private List<CsvLevelWave> StageRows() => [.. CsvConfigManager.GetConfig(m_curState).OrderBy(row => row.Progress)];

    private void StartNextWave()
    {
        if (m_levelWaves.TryDequeue(out var next))
        {
            StartWave(next, mayBeFirst: true);
            return;
        }
        // The queue is empty: without a wave, Update only moves the clock and the buffs on.
        m_curWaveObj = null;
        m_isEndlessMode = false;
        m_waveDurationTime = 0;
    }

    private void StartWave(GameLevelWave wave, bool mayBeFirst)
    {
        m_curWaveObj = wave;
        m_curWaveIndex++;
        m_isEndlessMode = wave.IsEndless();
        m_waveDurationTime = m_isEndlessMode ? 0 : wave.EndTime;
        ExpectLeaders(wave);
        ExpectLoot(wave);
        if (m_isEndlessMode)
        {
            GameData.Instance.ResetEndlessSpawnBatchCount();
        }
        // During a boss or elite wave, camps go on with the values of the last ordinary wave.
        // m_curWaveIndex is already raised, so 1 means the first: a low health of 200 gives 130
        // there.
        if (!wave.IsBossOrEliteWave())
        {
            m_curSummonerEnemyHeadth = wave.GetLowHeadth() * (m_curWaveIndex == 1 ? FirstWaveSummonerHealth : 1);
            m_curWaveMoveSpeedModify = wave.GetMoveSpeedModify();
        }
        ZyLog.Log(LogModule.Battle, $"开始第{wave.GetProgressID()}轮", "green");
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, wave.GetProgressID(), m_maxStageWave);
        // The debug jump passes false, so it does not announce a first round even when its wave is
        // number 1.
        if (mayBeFirst && m_curWaveIndex == 1)
        {
            EventManager.sendEvent(EventName.Game_First_Round_Start);
        }
    }

    // For developers: goes straight to the wave that never ends.
    private void StartEndlessWave()
    {
        if (m_curWaveObj != null && m_isEndlessMode)
        {
            ZyLog.Log(LogModule.Battle, "当前已经是无尽模式。");
            return;
        }
        var rows = StageRows();
        if (rows.Find(row => row.Duration < 0) is not { } first)
        {
            ZyLog.Log(LogModule.Battle, "当前关卡没有配置无尽波，DebugStartEndlessMode 不生效。");
            return;
        }
        GameLevelWave wave = new(first.Progress, first.ID);
        rows.ForEach(wave.AddConfig);
        wave.Init();
        m_levelWaves.Clear();
        StartWave(wave, mayBeFirst: false);
    }

    // Which leader waves were cleared stays known, since the settlement tells the server.
    private void Stop()
    {
        StopWave();
        m_activeWaveLootStates.Clear();
        ClearLeaderRecords();
        m_hasEnded = true;
    }

    /// <summary>
    /// Leaves m_isEndlessMode alone, so after Stop it still tells which mode the battle ended in;
    /// Init, SetStage and Destroy clear it themselves.
    /// </summary>
    private void StopWave()
    {
        m_curWaveObj = null;
        m_waveDurationTime = 0;
        m_aliveBossEnemyCount = 0;
        ClearBossOrEliteWaveState();
    }

    private void LogStart()
    {
        var data = GameData.Instance;
        var stage = CsvConfigManager.GetConfig<CsvGameStage>(data.CurGameStage);
        ZyLog.Log(LogModule.Battle, $"[BattleStart] stageId={data.CurGameStage}, resourceType={GameData.GetResourceStageType(data.CurGameStage)}, "
            + $"difficulty={data.CurGameDifficulty}, map={stage?.MapPrefab}, diffHp={stage?.DiffHp ?? 0}, diffAtk={stage?.DiffAtk ?? 0}, "
            + $"waveConfigRows={StageRows().Count}, waveCount={m_maxStageWave}, firstProgress={m_curWaveObj?.GetProgressID() ?? 0}, "
            + $"endless={m_isEndlessMode}", "green");
    }
}
