namespace Game;

/// <summary>The quests of the day, those of the week and the lasting ones. What can be claimed stands at the top.</summary>
public sealed class UiQuestList : UiBase
{
    private const int TabCount = 3;

    [Authored] private ScrollView m_list;
    [Authored] private SceneObject m_content;
    [Authored] private SceneObject m_row;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnDaily;
    [Authored] private SceneObject m_btnWeekly;
    [Authored] private SceneObject m_btnAchive;
    [Authored] private SceneObject m_btnReceiveAll;

    private Rows<UiQuest> m_rows;

    /// <summary>The tab chosen last: daily, weekly, lasting.</summary>
    private int current_index;

    private SceneObject[] Tabs => [m_btnDaily, m_btnWeekly, m_btnAchive];

    /// <summary>The tab that a push brings news for.</summary>
    public static int OpenTab => UiManager.Peek?.GetUi(UiConfig.UiQuestList) is UiQuestList list && list.IsValid() ? list.current_index : 0;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_rows = new(m_row, m_content);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnReceiveAll).SetWaitMessage(EventName.Msg_GetAllReward).OnClick(OnClickReceiveAll);
        for (var i = 0; i < TabCount; i++)
        {
            var index = i;
            ButtonEvent.Get(Tabs[i]).OnClick(() =>
            {
                current_index = index;
                Open();
            });
        }
        EventManager.addEvent<int>(EventName.UI_Quest_Update, ShowQuestByIndex, m_eventList);
    }

    /// <param name="index">News of quests that have no tab here leaves the chosen one as it is.</param>
    public void ShowQuestByIndex(int index)
    {
        UiQuest.ShowAll(m_rows, index + QuestManager.FirstTabType);
        ZyLog.Log(LogModule.Sys, $"过滤任务后剩余数量{m_rows.Shown.Count()}");
        m_btnReceiveAll.SetActive(m_rows.Shown.Any(static quest => quest.isFinish));
        SetSelectedBtn(index);
    }

    protected override void OnShow()
    {
        base.OnShow();
        Open();
        QuestManager.Instance.RequestServerUpdateQuest(current_index);
    }

    /// <summary>Begins at the top, where what can be claimed stands.</summary>
    private void Open()
    {
        ShowQuestByIndex(current_index);
        World.Layout.Rebuild(m_content);
        m_list.ShowTop();
        UiSequentialPopupAnimator.Play(m_rows.Shown.Select(static row => row.Object), interval: 0.05f);
    }

    private void SetSelectedBtn(int index)
    {
        if (index < 0 || index >= TabCount)
        {
            return;
        }
        if (IsValid())
        {
            DotSystem.Track("page_view", m_uiName, $"page{index + 1}", "", "", "");
        }
        for (var i = 0; i < TabCount; i++)
        {
            Tabs[i].Find("unSelected")!.SetActive(i != index);
        }
    }

    private void OnClickReceiveAll()
    {
        if (m_rows.Shown.FirstOrDefault(static quest => quest.isFinish) is { } claimable)
        {
            ZyLog.Log(LogModule.Sys, $"任务类型：{current_index} {claimable.m_quest.quest_type}");
            QuestManager.Instance.GetAllReward(claimable.m_quest.quest_type);
        }
        else
        {
            ZyLog.Log(LogModule.Sys, "暂时没有任务可以领取！");
        }
    }
}
