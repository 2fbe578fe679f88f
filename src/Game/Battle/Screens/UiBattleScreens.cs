/*
 * Passes each request of a battle on to the screen, toast or explanation that shows it. It keeps
 * no state: answers return through the callbacks handed in.
 */
namespace Game;

/// <summary>Shows what a battle asks in its own screens.</summary>
public sealed class UiBattleScreens : IBattleScreens
{
    public void AskRevival(Action<IRevivalScreen> shown) =>
        UiManager.Instance.Show<UiGameRevival>(UiConfig.UiGameRevival, screen => shown(screen));

    public void ShowResult(Action<IResultScreen> shown) =>
        UiManager.Instance.Show<UiGameReward>(UiConfig.UiGameReward, screen => shown(screen));

    /// <summary>
    /// SetData may run cancel by itself, without a press, when SkipBossReward is set.
    /// </summary>
    public void OfferBossReward(List<BuffBase> rewards, BuffBase debuff, Action confirm, Action cancel) =>
        UiManager.Instance.Show<UiBossReward>(UiConfig.UiBossReward, screen => screen.SetData(rewards, debuff, confirm, cancel));

    public void ExplainTower(TowerBase tower) => Explanations.Show(tower);

    /// <summary>
    /// Takes a text key, whereas SayWords takes text that is ready to show.
    /// </summary>
    public void Say(string textKey) => UiToast.ShowText(textKey);

    public void SayWords(string text) => UiToast.ShowContent(text);

    public void ShowSettleFailed() => MyApplication.ShowConnectionLost();
}
