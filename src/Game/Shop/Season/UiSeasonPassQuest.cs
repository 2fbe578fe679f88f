/*
 * Lists the quests of the season and claims the finished ones together. Init makes the rows and
 * the countdown, and Refresh fills both, then and on each UI_Quest_Update. OnShow goes to the top
 * of the list and asks the server for an update, but redraws nothing itself.
 */
namespace Game;

/// <summary>The quests that bring badges for the season pass, and the time until there are new ones.</summary>
public sealed class UiSeasonPassQuest : UiBase
{
    private const int QuestType = 5;

    private const string NewQuestsKey = "448414ae-0d1f-4881-af68-a99e4c93baf4";

    [Authored] private ScrollView m_list;
    [Authored] private SceneObject questListTrans;
    [Authored] private SceneObject questItem;
    [Authored] private SceneObject mask;
    [Authored] private SceneObject receiveBtn;
    [Authored] private SceneObject closeBtn;
    [Authored] private Label countdownText;

    private Rows<UiQuest> m_rows;
    private Countdown m_countdown;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(closeBtn, mask);
        ButtonEvent.Get(receiveBtn).OnClick(ReceiveAll);
        m_rows = new(questItem, questListTrans);
        m_countdown = new(
            static () => QuestManager.Instance.Last_seasonPassQuest_countdown,
            left => countdownText.Text = LocalizedUtil.Instance.StringHelper(NewQuestsKey, TimeText.ShortWords(left)));
        EventManager.addEvent<int>(EventName.UI_Quest_Update, _ => Refresh(), m_eventList);
        // Uses m_rows and m_countdown, so both have to be made before it.
        Refresh();
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_list.ShowTop();
        // The request takes a number counted from FirstTabType, not the quest type itself.
        QuestManager.Instance.RequestServerUpdateQuest(QuestType - QuestManager.FirstTabType);
    }

    private void Refresh()
    {
        UiQuest.ShowAll(m_rows, QuestType);
        // Read after ShowAll, so that it judges the rows now on display; with none finished the
        // button is hidden.
        receiveBtn.SetActive(m_rows.Shown.Any(static quest => quest.isFinish));
        m_countdown.Start(this);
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
