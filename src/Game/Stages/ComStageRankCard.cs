/*
 * Adds the best time, a help button and a ranking button to the base card, whose click handler
 * checks the player's level before it calls OnClickEnterGame.
 */
namespace Game;

/// <summary>The challenge: how long the player has held out, and the way to those who did better.</summary>
public sealed class ComStageRankCard : ComStageCard
{
    [Authored] private Label m_score;
    [Authored] private SceneObject m_btnHelp;
    [Authored] private SceneObject m_btnRank;

    public override void Init(int stageId)
    {
        base.Init(stageId);
        ButtonEvent.Get(m_btnHelp).OnClick(() => UiStageDrop.Show(m_curStageId));
        ButtonEvent.Get(m_btnRank).OnClick(static () => UiManager.Instance.Show(UiConfig.UiRankList));
    }

    public override void SetData()
    {
        base.SetData();
        // Without a user the label reads 0:00.
        m_score.Text = FormatTime(UserManager.Current?.GetChallengeStageProgress(m_curStageId).best_score ?? 0);
        m_energyCount.Text = $"x{CsvConfigManager.GetConfig<CsvGameStage>(m_curStageId)?.Energy}";
    }

    internal static string FormatTime(int seconds)
    {
        // Negative input counts as zero. Minutes are not carried over into hours: 125 gives 2:05
        // and 3600 gives 60:00.
        seconds = Math.Max(0, seconds);
        return $"{seconds / 60}:{seconds % 60:00}";
    }

    protected override void UpdateLocalizedContent()
    {
        base.UpdateLocalizedContent();
        m_title.Text = CsvConfigManager.GetConfig<CsvGameStage>(m_curStageId)?.ChapterName_L ?? "";
    }

    /// <summary>
    /// This card offers no difficulty to choose, so it passes 0.
    /// </summary>
    protected override void OnClickEnterGame() => EnterGame(m_curStageId, 0, StageEnterState.Normal);
}
