namespace Game;

// What battles need comes with the first one.
public sealed partial class LoadingManager
{
    private const float BattleProgressEnd = 0.99f;

    private bool m_battleLoadCancelled;
    private Routine? m_earlyBattleLoad;

    /// <summary>For whoever knows that a battle comes next: loads what it needs while the player still looks at something else.</summary>
    public void PrepareBattleAssets() => m_earlyBattleLoad = StartRoutine(LoadBundles());

    /// <summary>One of the callbacks comes, at once when all is there already, or none when the player gives up waiting.</summary>
    public void LoadBattleAssets(Action onSuccess, Action<string> onFailed) => StartRoutine(LoadBattle(onSuccess, onFailed));

    /// <summary>The player does not want to wait for the battle any longer.</summary>
    public void CancelLoadBattleAssets()
    {
        m_battleLoadCancelled = true;
        UiManager.Instance.Hide(UiConfig.WaitMask);
        HideProgressAndInfo();
        AssetBundleManager.Instance.DumpBundleUsageStats("CancelLoadBattleAssets");
    }

    private IEnumerator<Wait> LoadBattle(Action onSuccess, Action<string> onFailed)
    {
        var bundles = AssetBundleManager.Instance;
        if (bundles.IsBundleLoaded(AssetBundleName.Battle))
        {
            bundles.DumpBundleUsageStats("BattleAssetsAlreadyLoaded");
            onSuccess();
            yield break;
        }
        m_battleLoadCancelled = false;
        m_uiLoading?.ShowProgressAndInfo();
        ShowBattleProgress(0);
        UiManager.Instance.Show<WaitMask>(UiConfig.WaitMask);
        yield return Wait.Until(() => m_earlyBattleLoad is not { IsRunning: true });
        string? problem = null;
        yield return Wait.For(LoadBundles(message => problem = message));
        if (GameManager.Instance.EntryState != BattleEntryState.LoadingBattleAssets)
        {
            // The player has logged out meanwhile.
            yield break;
        }
        UiManager.Instance.HideIfOpen(UiConfig.WaitMask);
        if (m_battleLoadCancelled)
        {
            HideProgressAndInfo();
            m_battleLoadCancelled = false;
            bundles.DumpBundleUsageStats("BattleAssetsLoadCancelled");
            GameManager.Instance.ResetBattleEntryFlow("battle asset load cancelled");
            if (GlobalData.Instance.CurScene == SceneType.Loading)
            {
                // A new player has not been anywhere yet.
                EventManager.sendEvent(EventName.System_EnterHall);
            }
        }
        else if (problem != null)
        {
            OnLoadFailed(ResourceLoadFailed, problem);
            onFailed(problem);
            // The hall covers the loading screen.
            UiTips.ShowNotice(ResourceLoadFailed, buttonText: "");
        }
        else
        {
            m_uiLoading?.UpdateProgress(1, null);
            bundles.DumpBundleUsageStats("BattleAssetsLoaded");
            onSuccess();
        }
    }

    /// <summary>The maps first: once the battles are there, one begins without waiting for anything, and nobody can leave in between.</summary>
    private IEnumerator<Wait> LoadBundles(Action<string>? failed = null)
    {
        var bundles = AssetBundleManager.Instance;
        yield return Wait.For(bundles.LoadAssetBundle(AssetBundleName.GameMap, error: failed));
        if (bundles.IsBundleLoaded(AssetBundleName.GameMap))
        {
            yield return Wait.For(bundles.LoadAssetBundle(AssetBundleName.Battle, error: failed, progress: ShowBattleProgress));
        }
    }

    private void ShowBattleProgress(float part) => m_uiLoading?.UpdateProgress(part * BattleProgressEnd, Text(WakingToysKey));
}
