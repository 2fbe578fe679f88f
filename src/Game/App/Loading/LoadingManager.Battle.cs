namespace Game;

// What battles need comes with the first one.
public sealed partial class LoadingManager
{
    private const float BattleProgressEnd = 0.99f;

    /// <summary>What loads the packs, and why it could not. Goes on whoever waits for it, or nobody.</summary>
    private Routine? m_battleLoad;
    private string? m_battleLoadProblem;

    /// <summary>Waits for them in the name of the player who wants to fight.</summary>
    private Routine? m_battleWait;

    /// <summary>For whoever knows that a battle comes next: loads what it needs while the player still looks at something else.</summary>
    public void PrepareBattleAssets()
    {
        if (m_battleLoad is not { IsRunning: true })
        {
            m_battleLoadProblem = null;
            m_battleLoad = StartRoutine(LoadBundles());
        }
    }

    /// <summary>One of the callbacks comes, at once when all is there already, or none when the player gives up waiting or logs out.</summary>
    public void LoadBattleAssets(Action onSuccess, Action<string> onFailed)
    {
        if (AssetBundleManager.Instance.IsBundleLoaded(AssetBundleName.Battle))
        {
            AssetBundleManager.Instance.DumpBundleUsageStats("BattleAssetsAlreadyLoaded");
            onSuccess();
            return;
        }
        m_battleWait = GlobalCoroutineManager.Instance.StartGlobalCoroutine(WaitForBattle(onSuccess, onFailed));
    }

    /// <summary>The player does not want to wait for the battle any longer.</summary>
    public void CancelLoadBattleAssets()
    {
        m_battleWait?.Stop();
        UiManager.Instance.Hide(UiConfig.WaitMask);
        HideProgressAndInfo();
        AssetBundleManager.Instance.DumpBundleUsageStats("CancelLoadBattleAssets");
        GameManager.Instance.TurnBack("battle asset load cancelled");
    }

    private IEnumerator<Wait> WaitForBattle(Action onSuccess, Action<string> onFailed)
    {
        m_uiLoading?.ShowProgressAndInfo();
        ShowBattleProgress(0);
        UiManager.Instance.Show<WaitMask>(UiConfig.WaitMask);
        PrepareBattleAssets();
        yield return Wait.Until(() => m_battleLoad is not { IsRunning: true });
        UiManager.Instance.HideIfOpen(UiConfig.WaitMask);
        if (m_battleLoadProblem is { } problem)
        {
            OnLoadFailed(ResourceLoadFailed, problem);
            onFailed(problem);
            // The hall covers the loading screen.
            UiTips.ShowNotice(ResourceLoadFailed, buttonText: "");
            yield break;
        }
        m_uiLoading?.UpdateProgress(1, null);
        AssetBundleManager.Instance.DumpBundleUsageStats("BattleAssetsLoaded");
        onSuccess();
    }

    /// <summary>The maps first: once the battles are there, one begins without waiting for anything, and nobody can leave in between.</summary>
    private IEnumerator<Wait> LoadBundles()
    {
        var bundles = AssetBundleManager.Instance;
        yield return Wait.For(bundles.LoadAssetBundle(AssetBundleName.GameMap, error: Note));
        if (bundles.IsBundleLoaded(AssetBundleName.GameMap))
        {
            yield return Wait.For(bundles.LoadAssetBundle(AssetBundleName.Battle, error: Note, progress: ShowBattleProgress));
        }

        void Note(string problem) => m_battleLoadProblem = problem;
    }

    private void ShowBattleProgress(float part) => m_uiLoading?.UpdateProgress(part * BattleProgressEnd, Text(WakingToysKey));
}
