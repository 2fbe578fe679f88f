/*
 * Lists the rewards of one ranking by ranges of places and counts down to its next refresh. The
 * opener calls SetRankType, which stores the type, builds the rows from the reward table and
 * starts the countdown. New ranking data restarts the countdown, because RankManager then holds a
 * new deadline.
 */
using MessageStruct;

namespace Game;

/// <summary>What the places of a ranking earn, and when it is counted anew.</summary>
public sealed class UiRankReward : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeButton;
    [Authored] private Label m_subtitle;
    [Authored] private Label m_countdown;
    [Authored] private SceneObject m_content;

    private Rows<UiRankRewardNode> m_nodes;
    private Countdown m_timer;
    private RankType m_rankType;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeButton, m_mask);
        var template = AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.HallMain, "UiRankRewardNode")!;
        m_nodes = new(template.Prototype, m_content);
        // Both functions run later, and the first reads m_rankType each time, so one countdown
        // serves whichever ranking was set last.
        m_timer = new(() => RankManager.Instance.GetRemainingRefreshTime(m_rankType), left => m_countdown.Text = TimeText.Words(left));
        EventManager.addEvent<List<RankInfo>>(EventName.UI_RankInfoChanged, OnRankInfoChanged, m_eventList);
    }

    public void SetRankType(RankType type)
    {
        m_rankType = type;
        var row = CsvConfigManager.GetConfig<CsvRankReward>((int)type);
        m_subtitle.Text = row?.RankTitle_L ?? "";
        ShowRanges(row);
        m_timer.Start(this);
    }

    private void OnRankInfoChanged(List<RankInfo> list)
    {
        // Data for another ranking does not change this deadline.
        if (IsRunning && RankManager.Instance.LastResponseRankType == m_rankType)
        {
            m_timer.Start(this);
        }
    }

    private void ShowRanges(CsvRankReward? row)
    {
        m_nodes.Clear();
        var start = 1;
        foreach (var (end, reward) in (row?.RankRange ?? []).Zip(row?.RewardId ?? []))
        {
            // The table holds only the last place of each range; the start follows from the range
            // before. Ends of 1, 3 and 10 give 1-1, 2-3 and 4-10. An end below the start, such as
            // a repeated one, would make an empty range and is passed over.
            if (end < start)
            {
                continue;
            }
            m_nodes.Add().SetData(start, end, reward);
            start = end + 1;
        }
    }
}
