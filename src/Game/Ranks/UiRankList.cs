/*
 * Shows one ranking at a time and asks for it anew whenever the window opens or another toggle is
 * chosen. RequestCurrentRank puts up the loading text and calls RankManager; the answer comes back
 * as the event UI_RankInfoChanged, and Show then swaps the loading text for the rows.
 * m_currentRankType links the two halves: it says what to ask for and which answer may be shown.
 * The last entry of an answer goes to the row below the list, the others into the list.
 */
using MessageStruct;

namespace Game;

/// <summary>The rankings, one at a time, with the player's own place below.</summary>
public sealed class UiRankList : UiBase
{
    private const string LoadingKey = "8d7ec31f-0731-474e-9226-5d96ff9740ca";
    private const int MostDots = 3;

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private GridRecyclableScrollViewConfig m_scrollViewConfig;
    [Authored] private UiRank m_selfRank;
    [Authored] private SceneObject m_btnRankReward;
    [Authored] private Label m_loading;

    /// <summary>In the order of <see cref="RankType"/>.</summary>
    [Authored] private List<Toggle> m_rankToggles = [];

    /// <summary>Seconds for each dot behind the word.</summary>
    [Authored] private float m_speed = 0.2f;

    private GridRecyclableScrollView<UiRank, UiRankViewData> m_rankScrollView;
    private Routine? m_loadingRoutine;
    private RankType m_currentRankType;

    private bool HasRewards => CsvConfigManager.GetConfig<CsvRankReward>((int)m_currentRankType) != null;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_rankScrollView = new(m_scrollViewConfig);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnRankReward).OnClick(OpenRankReward);
        for (var i = 0; i < m_rankToggles.Count; i++)
        {
            // Declared inside the loop so that each handler keeps its own type; the loop variable
            // itself is shared and would have moved on by the time of a click.
            var type = (RankType)i;
            ButtonEvent.Get(m_rankToggles[i].Object).OnValueChanged(isOn =>
            {
                // Ignores a toggle being switched off, and one whose ranking is already chosen, so
                // a change of tab sends a single request.
                if (isOn && type != m_currentRankType)
                {
                    m_currentRankType = type;
                    RequestCurrentRank();
                }
            });
        }
        EventManager.addEvent<List<RankInfo>>(EventName.UI_RankInfoChanged, Show, m_eventList);
    }

    protected override void OnShow()
    {
        base.OnShow();
        RequestCurrentRank();
    }

    private void RequestCurrentRank()
    {
        m_btnRankReward.SetActive(HasRewards);
        ShowAction(loading: true);
        RankManager.Instance.GetRankInfo(m_currentRankType);
    }

    private void OpenRankReward() =>
        UiManager.Instance.Show<UiRankReward>(UiConfig.UiRankReward, popup => popup.SetRankType(m_currentRankType));

    private void ShowAction(bool loading)
    {
        m_scrollViewConfig.Object.SetActive(!loading);
        m_selfRank.Object.SetActive(!loading);
        m_loading.Object.SetActive(loading);
        // The old routine must end first, or two of them would write to the same label at
        // different steps.
        m_loadingRoutine?.Stop();
        m_loadingRoutine = loading ? StartRoutine(CountDots()) : null;
    }

    private IEnumerator<Wait> CountDots()
    {
        var text = LocalizedUtil.Instance.StringHelper(LoadingKey);
        // Runs 0, 1, 2, 3 and back to 0, since (3 + 1) % 4 is 0. The loop has no end of its own;
        // ShowAction stops it.
        for (var dots = 0; ; dots = (dots + 1) % (MostDots + 1))
        {
            m_loading.Text = text + new string('.', dots);
            yield return Wait.Seconds(m_speed);
        }
    }

    /// <summary>The last row is the player's own.</summary>
    private void Show(List<RankInfo> list)
    {
        // An answer may arrive after the player has moved to another toggle. RankManager sets the
        // type before it sends the event, so the comparison already refers to this list.
        if (RankManager.Instance.LastResponseRankType != m_currentRankType)
        {
            return;
        }
        ShowAction(loading: false);
        // Entries without a place are numbered by their position, so the first gets 1. The change
        // is made on a copy, and the received list keeps its values.
        m_rankScrollView.SetData(
        [
            .. list.SkipLast(1).Select((info, index) =>
                new UiRankViewData(m_currentRankType, info.rank > 0 ? info : info with { rank = index + 1 })),
        ]);
        UiSequentialPopupAnimator.Play(m_rankScrollView.ActiveItems.Select(static row => row.Object), interval: 0.05f);
        SetSelfRank(list.LastOrDefault());
    }

    private void SetSelfRank(RankInfo info)
    {
        // An own entry without a valid uid takes id, name and level from the current user. Place
        // and score stay as they came, so a place of 0 still shows the words for no place.
        if (info.uid <= 0 && UserManager.Current is { } user)
        {
            info = info with { uid = user.UserId, name = user.Name, level = user.GetLevel() };
        }
        m_selfRank.SetData(m_currentRankType, info);
    }
}
