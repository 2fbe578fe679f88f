/*
 * Shows the figures of a battle and runs three routines for the times among them: the battle
 * clock, the hero's return and the next wave. Each has a field that holds its routine, and each
 * start stops the one before, so that two never write to the same label. The setters only display
 * what they are given.
 */
namespace Game;

/// <summary>The bar at the top of a battle: time, wave, monsters, and how the hero is. Its times are those of the game.</summary>
public sealed class UiGameMain_Progress : Component
{
    private const string LevelKey = "cecdd8ec-8c47-4855-8175-38536850ae6d";
    private const string NextWaveKey = "90dc4ee0-1b23-4b49-a036-d50a2ee560d4";

    /// <summary>
    /// With MaxSeconds this is where the clock comes to rest: after 59:59 it shows 59:60 and counts
    /// no further.
    /// </summary>
    private const int MaxMinutes = 59;
    private const int MaxSeconds = 60;

    [Authored] private Label m_time;
    [Authored] private Label m_wave;
    [Authored] private Label m_enemyCount;
    [Authored] private Label m_level;
    [Authored] private Image m_roleHead;
    [Authored] private SceneObject m_deadmask;
    [Authored] private Label m_countdownText;
    [Authored] private Label m_nextWaveCountdownText;
    [Authored] private Image m_roleHealth;

    private Routine? m_timer;
    private Routine? m_roleCountDown;
    private Routine? m_nextWaveCountDown;

    public void SetWave(int curWave, int maxWave) => m_wave.Text = $"{curWave}/{maxWave}";

    public void SetEnemyCount(int count)
    {
        // Twelve characters hold any int, since the longest, -2147483648, has eleven. Writing from
        // the stack spares a string for each change.
        Span<char> text = stackalloc char[12];
        count.TryFormat(text, out var length);
        m_enemyCount.Write(text[..length]);
    }

    public void SetLevel(int level) => m_level.Text = LocalizedUtil.Instance.StringHelper(LevelKey, level.ToString());

    public void SetRoleHead() => m_roleHead.Sprite = RoleManager.Instance.GetRoleIcon();

    public void SetRoleHealth(float ratio) => m_roleHealth.Fill = ratio;

    public void SetTime(int minutes, int seconds)
    {
        Span<char> text = stackalloc char[12];
        text.TryWrite($"{minutes:D2}:{seconds:D2}", out var length);
        m_time.Write(text[..length]);
    }

    public void StartTimer()
    {
        StopTimer();
        m_timer = StartRoutine(Count());
    }

    public void StopTimer() => m_timer?.Stop();

    /// <summary>The hero is beaten and comes back after so many seconds.</summary>
    public void StartRoleCountDown(float seconds)
    {
        StopRoleCountDown();
        // Has to follow the stop above, which hides the mask.
        m_deadmask.SetActive(true);
        // Fractions are cut off: 5.8 seconds count from 5, and less than one second shows no
        // number at all.
        m_roleCountDown = StartRoutine(CountDownRole((int)seconds));
    }

    public void StopRoleCountDown()
    {
        m_roleCountDown?.Stop();
        m_deadmask.SetActive(false);
    }

    /// <summary>Leaders were beaten before their time: the next wave comes when it is over.</summary>
    public void StartNextWaveCountDown(int waveProgress)
    {
        StopNextWaveCountDown();
        m_nextWaveCountDown = StartRoutine(CountDownNextWave(waveProgress));
    }

    public void StopNextWaveCountDown()
    {
        m_nextWaveCountDown?.Stop();
        // A routine that is stopped does not reach its own last line, so the text must be hidden
        // here.
        m_nextWaveCountdownText.Object.SetActive(false);
    }

    protected override void Created() => m_time.Text = m_wave.Text = m_enemyCount.Text = "";

    private IEnumerator<Wait> Count()
    {
        // Every wait is measured from this moment. If the clock began at 100 and the time is
        // 104.02 when second 4 is shown, the wait is 100 + 4 + 1 - 104.02 = 0.98 seconds.
        var began = Clock.Time;
        for (var seconds = 0; seconds < 3600; seconds++)
        {
            SetTime(seconds / 60, seconds % 60);
            // Each wait lasts up to a frame longer, which would add up.
            yield return Wait.Seconds((float)(began + seconds + 1 - Clock.Time));
        }
        SetTime(MaxMinutes, MaxSeconds);
    }

    private IEnumerator<Wait> CountDownRole(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            m_countdownText.Text = seconds.ToString();
            yield return Wait.Seconds(1);
        }
        m_deadmask.SetActive(false);
    }

    private IEnumerator<Wait> CountDownNextWave(int waveProgress)
    {
        // The time left is asked anew each second, so the display cannot drift from the game. The
        // loop ends when another wave is current or no remaining time can be had.
        while (GameStateManager.Instance.IsCurrentWaveProgress(waveProgress)
            && GameStateManager.Instance.TryGetCurrentBossOrEliteWaveRemainingTime(waveProgress, out var left))
        {
            // Rounded up, so 2.3 seconds read as 3 and 0 does not appear while time is left.
            m_nextWaveCountdownText.Text = LocalizedUtil.Instance.StringHelper(NextWaveKey, ((int)MathF.Ceiling(left)).ToString());
            m_nextWaveCountdownText.Object.SetActive(true);
            yield return Wait.Seconds(1);
        }
        m_nextWaveCountdownText.Object.SetActive(false);
    }
}
