/*
 * Lets the player step through the difficulties from 1 up to the next one to play, then enter or
 * sweep the stage. SetData works out both upper limits and selects the highest playable difficulty
 * through Choose, which redraws all that depends on the choice. UpdateData refreshes only the
 * tickets, the advertisement sign and the gate, so the choice survives a change of items.
 */
namespace Game;

/// <summary>A stage of gold or experience at a difficulty of the player's choice. Each entry takes a ticket, the last one an advertisement too.</summary>
public sealed class ComStageSpecialCard : ComStageCard
{
    private const int m_defaultDifficulty = 1;

    [Authored] private Image m_stageBgImage;
    [Authored] private Label m_difficulty;
    [Authored] private Image m_btnLeft;
    [Authored] private Image m_btnRight;
    [Authored] private SceneObject m_btnPassGame;
    [Authored] private SceneObject m_adIcon;

    /// <summary>Shown on the highest difficulty that was cleared, with what a sweep brings.</summary>
    [Authored] private SceneObject m_clearedTextRoot;
    [Authored] private Label m_rewardScore;

    /// <summary>Shown on the highest difficulty there is.</summary>
    [Authored] private SceneObject m_unclearedTextRoot;

    private int m_curDifficulty;
    private int m_maxDifficulty;

    /// <summary>The next one to play.</summary>
    private int m_userMaxDifficulty;

    private int TicketCount => UserManager.Current?.GetItemCount(UiStageSelect.SpecialStageTicketItemId[m_curStageId]) ?? 0;

    /// <summary>
    /// With 5 as the next one to play, this holds on 4 only. While the next one is still 1 it never
    /// holds, as 0 cannot be chosen.
    /// </summary>
    private bool IsHighestCleared => m_userMaxDifficulty == m_curDifficulty + 1;

    public override void Init(int stageId)
    {
        base.Init(stageId);
        m_stageBgImage.Sprite = AssetBundleManager.Instance.GetGameStageBgSprite(stageId);
        ButtonEvent.Get(m_btnLeft.Object).OnClick(() => Choose(Math.Max(m_curDifficulty - 1, m_defaultDifficulty)));
        ButtonEvent.Get(m_btnRight.Object).OnClick(() => Choose(Math.Min(m_curDifficulty + 1, m_userMaxDifficulty)));
        ButtonEvent.Get(m_btnPassGame).OnClick(() => PassGame(m_curStageId));
    }

    public override void SetData()
    {
        m_maxDifficulty = GetMaxConfiguredDifficulty();
        // The configured maximum has to be known first. It is at least 1, so the bounds given to
        // Clamp are never reversed.
        m_userMaxDifficulty = Math.Clamp(
            UserManager.Current?.GetResourceStageDifficulty(m_curStageId) ?? m_defaultDifficulty, m_defaultDifficulty, m_maxDifficulty);
        // The base writes the title for the previous choice; Choose then replaces it.
        base.SetData();
        Choose(m_userMaxDifficulty);
    }

    public override void UpdateData()
    {
        base.UpdateData();
        m_energyCount.Text = $"{TicketCount}/{RowOf(m_defaultDifficulty)?.Limit}";
        m_adIcon.SetActive(IsOpen && RequiresAd(TicketCount));
    }

    protected override void UpdateLocalizedContent()
    {
        base.UpdateLocalizedContent();
        UpdateTitle();
    }

    protected override void OnClickEnterGame()
    {
        UpdateData();
        if (RequiresAd(TicketCount))
        {
            // The difficulty is read when the callback runs, not when the advertisement starts.
            AdManager.Instance.ShowRewardedAd(
                AdManager.Placement_StageSpecialCard, () => EnterGame(m_curStageId, m_curDifficulty, StageEnterState.WatchedAd));
        }
        else
        {
            EnterGame(m_curStageId, m_curDifficulty, StageEnterState.NotWatchedAd);
        }
    }

    /// <summary>
    /// With a threshold of 1, one ticket asks for an advertisement and two do not. Zero tickets
    /// skip it too, so the entry goes on to the price check in UiStageSelect and is turned down
    /// there.
    /// </summary>
    private bool RequiresAd(int ticketCount) => ticketCount > 0 && UiStageSelect.SpecialStageAdEnterTicketThreshold[m_curStageId] >= ticketCount;

    private CsvGameStage? RowOf(int difficulty) =>
        CsvConfigManager.GetConfig<CsvGameStage>(GameData.GetResourceBattleStageID(m_curStageId, difficulty));

    private int GetMaxConfiguredDifficulty()
    {
        var difficulty = m_defaultDifficulty;
        // Counting stops at the first gap: rows for 1, 2, 3 and 5 give 3.
        while (RowOf(difficulty + 1) != null)
        {
            difficulty++;
        }
        return difficulty;
    }

    private void Choose(int difficulty)
    {
        m_curDifficulty = difficulty;
        m_difficulty.Text = difficulty.ToString();
        UiStageSelect.ShowArrow(m_btnLeft, leadsOn: difficulty > m_defaultDifficulty);
        UiStageSelect.ShowArrow(m_btnRight, leadsOn: difficulty < m_userMaxDifficulty);
        UpdateTitle();
        m_clearedTextRoot.SetActive(IsHighestCleared);
        m_unclearedTextRoot.SetActive(difficulty >= m_maxDifficulty);
        m_btnPassGame.SetActive(IsHighestCleared);
        // A cleared choice lies below m_userMaxDifficulty and so below the maximum, which means
        // this label is filled whenever m_clearedTextRoot shows. A reward of 150 reads 300.
        if (difficulty < m_maxDifficulty)
        {
            m_rewardScore.Text = ((UserManager.Current?.GetResourceStageReward(m_curStageId) ?? 0) * 2).ToString();
        }
    }

    private void UpdateTitle() => m_title.Text = RowOf(m_curDifficulty)?.ChapterName_L ?? "";
}
