namespace Game;

/// <summary>Shows what a battle asks in its own screens.</summary>
public sealed class UiBattleScreens : IBattleScreens
{
    private const string SettleFailedKey = "798ab482-9c77-4f1a-bee7-272d9b7f175c";
    private const string QuitKey = "551dc1bd-1a51-4cb5-ad92-c7785c7506cd";

    public bool IsResultOpen => UiManager.Instance?.IsUiValid(UiConfig.UiGameReward) == true;

    public void AskRevival(Action<IRevivalScreen> shown)
    {
        if (!HallScreens.IsThere(UiConfig.UiGameRevival))
        {
            EventManager.sendEvent(EventName.Game_Over, GameOverState.MonsterReachedGoal);
            return;
        }
        UiManager.Instance!.Show<UiBase>(UiConfig.UiGameRevival, screen => Give(screen, shown));
    }

    public void ShowResult(Action<IResultScreen> shown)
    {
        if (!HallScreens.IsThere(UiConfig.UiGameReward))
        {
            shown(new ShortResult());
            return;
        }
        UiManager.Instance!.Show<UiBase>(UiConfig.UiGameReward, screen => Give(screen, shown));
    }

    public void OfferBossReward(List<BuffBase> rewards, BuffBase debuff, Action confirm, Action cancel) => cancel();

    public void ExplainTower(TowerBase tower) =>
        UiManager.Instance!.Show<UiBase>(GameData.TowerIsDebuffTower(tower.m_towerType) ? UiConfig.UiTowerExplain3 : UiConfig.UiTowerExplain2);

    public void Say(string textKey) => UiToast.ShowText(textKey);

    public void SayWords(string text) => UiToast.ShowContent(text);

    public void ShowSettleFailed() => UiTips.ShowNotice(LocalizedUtil.Instance.StringHelper(SettleFailedKey),
        LocalizedUtil.Instance.StringHelper(QuitKey), static () => EventManager.sendEvent(EventName.System_Exit_Game));

    private static void Give<T>(UiBase? screen, Action<T> shown) where T : class
    {
        if (screen is T expected)
        {
            shown(expected);
        }
    }
}
