namespace Game;

// What battles need comes with the first one.
public sealed partial class LoadingManager
{
    private const float BattleProgressEnd = 0.99f;

    private bool m_battleLoadCancelled;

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
        var text = Text(WakingToysKey);
        m_uiLoading?.ShowProgressAndInfo();
        m_uiLoading?.UpdateProgress(0, text);
        UiManager.Instance.Show<WaitMask>(UiConfig.WaitMask);
        string? problem = null;
        yield return Wait.For(bundles.LoadAssetBundle(
            AssetBundleName.Battle,
            bundle => problem ??= bundle == null ? "battle bundle returned null" : null,
            message => problem = message,
            part => m_uiLoading?.UpdateProgress(part * BattleProgressEnd, text)));
        UiManager.Instance.Hide(UiConfig.WaitMask);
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
}
