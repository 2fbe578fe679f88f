/*
 * Draws one quest as a row with text, progress, reward and buttons. ShowAll picks and sorts the
 * quests of a type and calls Init on each row, which asks QuestManager for the present step and
 * sets every part from it. The claim button sends the quest's id back to QuestManager, and the
 * move button jumps to the page named by the step's template. A language change redraws only the
 * quest text, from the step that Init stored.
 */
namespace Game;

/// <summary>A quest with its reward, and the button that claims it or leads to where it can be done.</summary>
public class UiQuest : Component, ILocalizedScript
{
    [Authored] private Label m_textQuestInfo;
    [Authored] private Image m_progressBar;
    [Authored] private Label m_questProgress;
    [Authored] private SceneObject m_btnQuestReceive;
    [Authored] private SceneObject m_btnQuestMove;

    /// <summary>Lights up while the reward waits.</summary>
    [Authored] private SceneObject m_finishBg;
    [Authored] private SceneObject? m_redDot;
    [Authored] private ComItem m_comItem;

    /// <summary>Names the reward once it was claimed.</summary>
    [Authored] private Label? m_paid;

    /// <summary>
    /// Init can run again on the same row; this keeps the click handlers from being bound a second
    /// time.
    /// </summary>
    private bool m_buttonEventsBound;

    /// <summary>
    /// A copy taken by Init; later news from the server shows only after another Init.
    /// </summary>
    public Quest m_quest { get; private set; }

    public CsvQuest m_csvQuest { get; private set; } = new();

    /// <summary>The reward waits.</summary>
    public bool isFinish { get; private set; }

    /// <summary>Where the quest stands in a list: what can be claimed, what goes on, what is done.</summary>
    public static int GetQuestWeight(CsvQuest row) => QuestManager.Instance.GetQuest(row) switch
    {
        (false, _) => 2,
        (true, { IsClaimable: true }) => 0,
        _ => 1,
    };

    /// <summary>The quests of a type, what can be claimed first.</summary>
    public static void ShowAll(Rows<UiQuest> rows, int questType) => rows.Show(
        CsvConfigManager.GetConfig<CsvQuest>().Where(row => row.QuestType == questType).OrderBy(GetQuestWeight).ThenBy(static row => row.ID),
        static (quest, row) => quest.Init(row));

    public virtual void OnLanguageChanged(LanguageType type) => RefreshQuestInfoText();

    public virtual void Init(CsvQuest row)
    {
        BindButtons();
        m_csvQuest = row;
        (var active, m_quest) = QuestManager.Instance.GetQuest(row);
        // An inactive quest comes back with all numbers at zero, so the last step is shown
        // instead, with full progress such as 5/5.
        if (!active)
        {
            m_quest = QuestManager.GetFinishedQuestInfo(row);
        }
        // The check on active matters: a finished quest has progress equal to its value and would
        // otherwise count as claimable again.
        isFinish = active && m_quest.IsClaimable;
        RefreshQuestInfoText();
        RefreshRewardInfo();
        // Needs RefreshRewardInfo to have run, since the name is read from the item shown in
        // m_comItem.
        if (m_paid != null)
        {
            m_paid.Text = m_comItem.GetCsvItem()?.Name_L ?? "";
        }
        m_questProgress.Text = $"{m_quest.progress}/{m_quest.value}";
        // The cast keeps 3 of 4 at 0.75 where whole numbers would give 0, and Math.Max avoids
        // dividing by zero when the step has no value.
        m_progressBar.Fill = (float)m_quest.progress / Math.Max(m_quest.value, 1);
        // A claimable quest shows the claim button, one in progress the move button, and a
        // finished one neither.
        m_btnQuestReceive.SetActive(isFinish);
        m_btnQuestMove.SetActive(active && !isFinish);
        m_finishBg.SetActive(isFinish);
        m_redDot?.SetActive(isFinish);
    }

    public void OnClickQuestReceive() => QuestManager.Instance.GetReward(m_quest.quest_id);

    public void OnClickQuestMove()
    {
        ZyLog.Log(LogModule.Sys, "移动！");
        // A missing template leads to page number 0.
        PageJumpUtil.Instance.JumpTo(CsvConfigManager.GetConfig<CsvQuestTemplate>(m_quest.quest_template_id)?.PageJump ?? 0);
    }

    private void BindButtons()
    {
        if (m_buttonEventsBound)
        {
            return;
        }
        m_buttonEventsBound = true;
        ButtonEvent.Get(m_btnQuestReceive).SetWaitMessage(EventName.Msg_GetReward).OnClick(OnClickQuestReceive);
        ButtonEvent.Get(m_btnQuestMove).OnClick(OnClickQuestMove);
    }

    /// <summary>
    /// Puts the step's value in the place of {0}: "Win {0} battles" with 5 reads "Win 5 battles".
    /// </summary>
    private void RefreshQuestInfoText() => m_textQuestInfo.Text = FastFormatter.FastFormat(m_quest.info, [m_quest.value]);

    private void RefreshRewardInfo()
    {
        // Only the first reward entry is shown, and it needs at least two numbers: [101, 5] calls
        // ShowGift(101, 0, 5), and [101, 5, 2] calls ShowGift(101, 2, 5).
        if (CsvConfigManager.GetConfig<CsvReward>(m_quest.reward_id)?.ItemList is [[var item, var count, .. var more], ..])
        {
            m_comItem.ShowGift(item, more.FirstOrDefault(), count);
        }
    }
}
