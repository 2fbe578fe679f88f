namespace Game;

/// <summary>What the whole game knows of its run: server, login, scene, level caps, and the speed of game time.</summary>
public sealed class GlobalData
{
    public const int StageBase = StageIds.Lessons;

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

    /// <summary>New players begin in the hall, and no offer stands in the way there.</summary>
    public bool SkipFirstStage;

    public bool TestGuide;
    public int TestGuideID;

    // Whoever holds the time, and whether he slows or stops it.
    private readonly Dictionary<object, SpeedState> m_holders = [];

    // What the player has chosen.
    private SpeedState m_speed = SpeedState.Normal;
    private SpeedState m_state = SpeedState.Normal;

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

    /// <summary>How many times faster than the player's time the game's time runs.</summary>
    public float CurrentSpeed { get; private set; } = 1;

    public SpeedState GetSpeedState() => m_state;

    /// <summary>Whoever holds the time has to let go of it, too.</summary>
    public void SetNormalSpeed()
    {
        m_holders.Clear();
        Choose(SpeedState.Normal);
    }

    public void SetFastSpeed() => Choose(SpeedState.Fast);

    public void SetHalfSpeed() => Choose(SpeedState.HalfSpeed);

    public void SetSuperFastSpeed() => Choose(SpeedState.SuperFast);

    /// <summary>Slow motion until the holder resumes. A pause of somebody else stands above it.</summary>
    public void SetSlowSpeed(object holder) => Hold(holder, SpeedState.Slow);

    /// <summary>Time stands still until each of its holders has resumed it himself. What speed is chosen meanwhile comes then.</summary>
    public void Pause(object holder) => Hold(holder, SpeedState.Paused);

    public void Resume(object holder)
    {
        if (m_holders.Remove(holder))
        {
            Apply();
        }
    }

    /// <summary>Changes the speed until the next change of who holds the time or what the player has chosen.</summary>
    public void ApplySpeed(float speed)
    {
        CurrentSpeed = speed;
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

    public static bool IsGuideStage(int stageId) => StageIds.IsLesson(stageId);

    public static bool IsNormalStage(int stageId) => stageId > 0 && !IsGuideStage(stageId);

    /// <summary>The stage of the journey in whose place a lesson stands.</summary>
    public static int GetGuideStageToStage(int stageID) => stageID % StageBase;

    private void Choose(SpeedState state)
    {
        m_speed = state;
        Apply();
    }

    private void Hold(object holder, SpeedState state)
    {
        // Some ask again in every frame.
        if (m_holders.TryGetValue(holder, out var held) && held == state)
        {
            return;
        }
        m_holders[holder] = state;
        Apply();
        // Slow motion waits for the end of a pause.
        if (m_state == state)
        {
            EventManager.sendEvent(EventName.Game_Pause);
        }
    }

    private void Apply()
    {
        m_state = m_speed;
        foreach (var held in m_holders.Values)
        {
            m_state = m_state == SpeedState.Paused ? m_state : held;
        }
        ApplySpeed(SpeedState2Float(m_state));
    }
}
