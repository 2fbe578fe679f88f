namespace Game;

/// <summary>Covers the screen with a message and a countdown while somebody outside of the game decides, such as a payment service.</summary>
public sealed class ComLoading : UiBase
{
    private const string WaitingKey = "eb2c6afd-374a-47c3-a151-9e309385b5d2";
    private const float DotSeconds = 0.5f;

    [Authored] private Label m_info;
    [Authored] private Label m_waitInfo;
    [Authored] private SceneObject[] m_points;

    /// <summary>The reasons for which it is open.</summary>
    private readonly HashSet<int> m_flag = [];

    private Routine? m_countdown;

    /// <summary>Called right after the show. The same reason a second time closes it again.</summary>
    /// <param name="waitTime">Seconds of game time after which it closes by itself.</param>
    public void ShowInfo(string content, int infoFlag, int waitTime)
    {
        if (m_flag.Contains(infoFlag))
        {
            ForceExit(infoFlag);
            return;
        }
        m_flag.Add(infoFlag);
        m_info.Text = content;
        m_countdown?.Stop();
        m_countdown = StartRoutine(WaitTime(waitTime));
    }

    protected override void Created() => EventManager.addEvent<int>(EventName.System_ForceExitLoading, ForceExit, m_eventList);

    protected override void OnHide()
    {
        base.OnHide();
        // However it was closed, the next wait for the same reason is a new one.
        m_flag.Clear();
        m_countdown?.Stop();
    }

    private void ForceExit(int exitFlag)
    {
        if (IsValid() && m_flag.Remove(exitFlag))
        {
            Hide();
        }
    }

    private IEnumerator<Wait> WaitTime(int time)
    {
        float untilSecond = 0;
        float untilDot = 0;
        var dot = 0;
        while (time >= 0 || untilSecond > 0)
        {
            if (untilSecond <= 0)
            {
                untilSecond = 1;
                m_waitInfo.Text = LocalizedUtil.Instance.StringHelper(WaitingKey, time.ToString());
                time--;
            }
            if (untilDot <= 0)
            {
                untilDot = DotSeconds;
                m_points[dot].SetActive(!m_points[dot].ActiveSelf);
                dot = (dot + 1) % m_points.Length;
            }
            yield return Wait.Frame;
            untilSecond -= Clock.Step;
            untilDot -= Clock.Step;
        }
        Hide();
    }
}
