namespace Game;

/// <summary>What the whole game knows of its run: server, login, scene, level caps, and the speed of game time.</summary>
public sealed class GlobalData
{
    public const int StageBase = 4000;

    // A request for the speed that was asked for last, whichever it is.
    private const int LastRequest = -1;

    /// <summary>The channel's own address replaces it at start-up.</summary>
    public static string ServerIp = "wss://localhost/ws";

    public string uuid = "";
    public int token;
    public int myUid;
    public string auth_token = "";
    public string baseUrlDot = "https://localhost/report2";

    public int maxHeroLevel = CsvExp.LastHeroLevel;
    public int maxTowerLevel = CsvExp.LastTowerLevel;
    public int maxTreatureLevel = CsvExp.LastChestLevel;
    public int maxUserLevel = 300;

    public bool isAdCheckRedPoint = true;
    public float adLoadTimeoutSeconds = 15;

    public SceneType CurScene = SceneType.Loading;

    /// <summary>The size of a map cell in units of the screen canvas.</summary>
    public float GridSize = 40;

    /// <summary>True while the battle's opening or closing zoom runs.</summary>
    public bool IsCameraShow;

    /// <summary>What the player has to read before he comes into the game, if there is anything.</summary>
    public Func<string?>? LoginNotice;

    // Switches for developers.
    public bool SkipBuff;
    public bool SkipBossReward;
    public bool GodMode;
    public bool TestPath;
    public bool TestGameStage;

    /// <summary>New players begin in the hall.</summary>
    public bool SkipFirstStage;

    public bool TestGuide;
    public int TestGuideID;

    private readonly List<SpeedState> m_speedControl = [];

    // Whoever has stopped the time.
    private readonly HashSet<object> m_holders = [];
    private SpeedState m_state = SpeedState.Normal;
    private float m_currentSpeed = 1;

    /// <summary>The numbers are codes for <see cref="Resume"/>, not an order.</summary>
    public enum SpeedState
    {
        SuperFast = -1,
        Fast = 0,
        Normal = 1,
        HalfSpeed = 2,
        Slow = 3,
        Paused = 4,
    }

    public static GlobalData Instance => GameService<GlobalData>.Get(static () => new GlobalData());

    /// <summary>Slow motion counts too.</summary>
    public bool IsPaused => m_state is SpeedState.Slow or SpeedState.Paused;

    public float CurrentSpeed => m_currentSpeed;

    public SpeedState GetSpeedState() => m_state;

    /// <summary>Forgets every other request, and every pause.</summary>
    public void SetNormalSpeed()
    {
        m_holders.Clear();
        Restart();
    }

    public void SetFastSpeed() => Request(SpeedState.Fast);

    public void SetHalfSpeed() => Request(SpeedState.HalfSpeed);

    public void SetSuperFastSpeed() => Request(SpeedState.SuperFast);

    /// <summary>During a pause it waits until the pause is over.</summary>
    public void SetSlowSpeed()
    {
        if (m_speedControl.Count == 0 || m_speedControl[^1] != SpeedState.Paused)
        {
            Request(SpeedState.Slow);
            EventManager.sendEvent(EventName.Game_Pause);
            return;
        }
        m_speedControl.Add(SpeedState.Slow);
    }

    public void Pause()
    {
        Request(SpeedState.Paused);
        EventManager.sendEvent(EventName.Game_Pause);
    }

    /// <summary>
    /// Time stands still until each of its holders has resumed it himself. What speed is asked for meanwhile comes then.
    /// </summary>
    public void Pause(object holder)
    {
        if (m_holders.Add(holder))
        {
            Apply(m_speedControl.LastOrDefault(SpeedState.Normal));
            EventManager.sendEvent(EventName.Game_Pause);
        }
    }

    public void Resume(object holder)
    {
        if (m_holders.Remove(holder))
        {
            Apply(m_speedControl.LastOrDefault(SpeedState.Normal));
        }
    }

    /// <summary>
    /// Takes back the latest request (-1), or the latest one of a <see cref="SpeedState"/>. One that lies below others goes
    /// without a change of speed.
    /// </summary>
    public void Resume(int specialResumeCode)
    {
        if (specialResumeCode != LastRequest && m_speedControl.Count > 0 && (int)m_speedControl[^1] != specialResumeCode)
        {
            var buried = m_speedControl.LastIndexOf((SpeedState)specialResumeCode);
            if (buried >= 0)
            {
                m_speedControl.RemoveAt(buried);
            }
            return;
        }
        if (m_speedControl.Count <= 1)
        {
            Restart();
            return;
        }
        m_speedControl.RemoveAt(m_speedControl.Count - 1);
        Apply(m_speedControl[^1]);
    }

    /// <summary>Changes the speed and leaves the requests alone.</summary>
    public void ApplySpeed(float speed)
    {
        m_currentSpeed = speed;
        World.Current.Clock.Speed = speed;
    }

    public static float SpeedState2Float(SpeedState state) => state switch
    {
        SpeedState.SuperFast => 3,
        SpeedState.Fast => 2,
        SpeedState.HalfSpeed => 0.5f,
        SpeedState.Slow => 0.3f,
        SpeedState.Paused => 0,
        _ => 1,
    };

    public static bool IsGuideStage(int stageId) => stageId is > StageBase and < StageBase + 1000;

    public static bool IsNormalStage(int stageId) => stageId > 0 && !IsGuideStage(stageId);

    public static int GetGuideStageToStage(int stageID) => stageID % StageBase;

    private void Restart()
    {
        m_speedControl.Clear();
        Request(SpeedState.Normal);
    }

    private void Request(SpeedState state)
    {
        m_speedControl.Add(state);
        Apply(state);
    }

    private void Apply(SpeedState state)
    {
        m_state = m_holders.Count > 0 ? SpeedState.Paused : state;
        ApplySpeed(SpeedState2Float(m_state));
    }
}
