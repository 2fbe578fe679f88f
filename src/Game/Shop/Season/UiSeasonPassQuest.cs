namespace Game;

/// <summary>The quests that bring badges for the season pass, and the time until there are new ones.</summary>
public sealed class UiSeasonPassQuest : UiBase
{
    private const int QuestType = 5;

    private const string NewQuestsKey = "448414ae-0d1f-4881-af68-a99e4c93baf4";
    private const string DaysKey = "8a5c047f-255e-4eaf-83ba-44fd2b278f1a";
    private const string HoursKey = "f573bcfe-0f80-48bc-885c-a9f5dbd51691";
    private const string MinutesKey = "c2647ec9-bd08-4e32-a91f-184b561b4a21";

    [Authored] private ScrollView m_list;
    [Authored] private SceneObject questListTrans;
    [Authored] private SceneObject questItem;
    [Authored] private SceneObject mask;
    [Authored] private SceneObject receiveBtn;
    [Authored] private SceneObject closeBtn;
    [Authored] private Label countdownText;

    private Rows<UiQuest> m_rows;
    private Routine? m_countdown;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(closeBtn, mask);
        ButtonEvent.Get(receiveBtn).OnClick(ReceiveAll);
        m_rows = new(questItem, questListTrans);
        EventManager.addEvent<int>(EventName.UI_Quest_Update, _ => Refresh(), m_eventList);
        Refresh();
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_list.ShowTop();
        RefreshCountdown();
        QuestManager.Instance.RequestServerUpdateQuest(QuestType - QuestManager.FirstTabType);
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_countdown?.Stop();
    }

    private static string FormatCountdown(long seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        var (minutes, rest) = (time.Minutes.ToString(), time.Seconds.ToString());
        return time switch
        {
            { Days: > 0 } => LocalizedUtil.Instance.StringHelper(DaysKey, time.Days.ToString(), time.Hours.ToString(), minutes, rest),
            { Hours: > 0 } => LocalizedUtil.Instance.StringHelper(HoursKey, time.Hours.ToString(), minutes, rest),
            _ => LocalizedUtil.Instance.StringHelper(MinutesKey, minutes, rest),
        };
    }

    private void Refresh()
    {
        UiQuest.ShowAll(m_rows, QuestType);
        receiveBtn.SetActive(m_rows.Shown.Any(static quest => quest.isFinish));
        RefreshCountdown();
    }

    private void RefreshCountdown()
    {
        m_countdown?.Stop();
        if (Object.IsActive)
        {
            m_countdown = StartRoutine(CountDown(QuestManager.Instance.Last_seasonPassQuest_countdown));
        }
    }

    private IEnumerator<Wait> CountDown(long seconds)
    {
        for (var left = Math.Max(0, seconds); ; left--)
        {
            countdownText.Text = LocalizedUtil.Instance.StringHelper(NewQuestsKey, FormatCountdown(left));
            if (left == 0)
            {
                yield break;
            }
            yield return Wait.Seconds(1);
        }
    }

    private void ReceiveAll()
    {
        foreach (var quest in m_rows.Shown.Where(static quest => quest.isFinish))
        {
            QuestManager.Instance.GetAllReward(quest.m_quest.quest_type);
        }
        Hide();
    }
}
