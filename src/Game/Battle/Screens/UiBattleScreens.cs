namespace Game;

/// <summary>Shows what a battle asks in its own screens.</summary>
public sealed class UiBattleScreens : IBattleScreens
{
    private const string SettleFailedKey = "798ab482-9c77-4f1a-bee7-272d9b7f175c";
    private const string QuitKey = "551dc1bd-1a51-4cb5-ad92-c7785c7506cd";

    public void AskRevival(Action<IRevivalScreen> shown) =>
        UiManager.Instance!.Show<UiGameRevival>(UiConfig.UiGameRevival, screen => shown(screen!));

    public void ShowResult(Action<IResultScreen> shown) =>
        UiManager.Instance!.Show<UiGameReward>(UiConfig.UiGameReward, screen => shown(screen!));

    public void OfferBossReward(List<BuffBase> rewards, BuffBase debuff, Action confirm, Action cancel) =>
        UiManager.Instance!.Show<UiBossReward>(UiConfig.UiBossReward, screen => screen!.SetData(rewards, debuff, confirm, cancel));

    public void ExplainTower(TowerBase tower) => Explanations.Show(tower);

    public void Say(string textKey) => UiToast.ShowText(textKey);

    public void SayWords(string text) => UiToast.ShowContent(text);

    public void ShowSettleFailed() => UiTips.ShowNotice(LocalizedUtil.Instance.StringHelper(SettleFailedKey),
        LocalizedUtil.Instance.StringHelper(QuitKey), static () => EventManager.sendEvent(EventName.System_Exit_Game));
}
