namespace Game;

/// <summary>Runs the long loads of the game.</summary>
public sealed class LoadingManager : Component
{
    private static LoadingManager? instance;

    public static LoadingManager Instance
    {
        get
        {
            if (!instance.IsAlive() || instance.World != World.Current)
            {
                instance = World.Current.FindAll<LoadingManager>().FirstOrDefault()
                    ?? new SceneObject("LoadingManager").Add<LoadingManager>();
            }
            return instance;
        }
    }

    /// <summary>The player does not want to wait for the battle any longer.</summary>
    public bool IsBattleLoadCancelled { get; private set; }

    public void CancelLoadBattleAssets()
    {
        IsBattleLoadCancelled = true;
        UiManager.Instance?.Hide(UiConfig.WaitMask);
        AssetBundleManager.Instance.DumpBundleUsageStats("CancelLoadBattleAssets");
    }
}
