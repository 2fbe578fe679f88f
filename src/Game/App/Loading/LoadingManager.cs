/*
 * Load runs a chain of stages, each started by the success callback of the one before: config
 * tables, language texts, then the startup bundles. Tables move the bar from 0 to 0.5 and bundles
 * from 0.5 to 0.99; it is told 1 only after the caller's callback has returned. A failed stage
 * goes to OnLoadFailed, which shows the message and, given a retry action, offers to repeat that
 * stage with the same callback. The loading screen is optional here: without it the loads still
 * run.
 */
namespace Game;

/// <summary>Runs the long loads of the game and shows on the loading screen how far they are.</summary>
public sealed partial class LoadingManager : Component
{
    // What the player reads before there are texts.
    private const string ConfigLoadFailedMessage = "配置加载失败，请检查网络后重启游戏";
    private const string ResourceLoadFailedMessage = "资源加载失败，请检查网络后重启游戏";
    private const string ConfigLoadFailedKey = "3558311c-b661-40e5-9738-d0d3babca635";
    private const string ResourceLoadFailedKey = "da5f751d-ff2a-4d19-ac15-0c413eef1342";
    private const string LanguageReadyKey = "5fe40176-2479-4f88-9d85-36984c656220";
    private const string WakingToysKey = "2ea8d798-ff08-4958-83cb-456cfdc09ef5";
    private const string AllAwakeKey = "ff12138b-999c-4e21-bcef-3313beac5d2f";
    private const float ConfigProgressStart = 0;
    private const float ConfigProgressEnd = 0.5f;
    private const float AssetProgressStart = 0.5f;
    /// <summary>
    /// Stays below 1 because starting the UI and running the caller's callback still follow the
    /// last bundle.
    /// </summary>
    private const float AssetProgressEnd = 0.99f;

    private static readonly AssetBundleName[] m_startupBundles =
        [AssetBundleName.UiPrefab, AssetBundleName.Material, AssetBundleName.Audio, AssetBundleName.Common, AssetBundleName.HallMain];

    private static LoadingManager? instance;

    [Authored] private UiLoading? m_uiLoading;

    /// <summary>
    /// Chosen at each read, so a failure before the texts are ready shows the built-in sentence and
    /// a later one the localized text.
    /// </summary>
    private static string ConfigLoadFailed => LocalizedUtil.Instance.IsTextReady ? Text(ConfigLoadFailedKey) : ConfigLoadFailedMessage;

    private static string ResourceLoadFailed => LocalizedUtil.Instance.IsTextReady ? Text(ResourceLoadFailedKey) : ResourceLoadFailedMessage;

    public static LoadingManager Instance => SceneService.Get(ref instance, "LoadingManager");

    public void Init() => m_uiLoading?.Show();

    /// <summary>Loads what the hall needs; the callback runs when all is there.</summary>
    public void Load(Action? callback)
    {
        // MyApplication hides the bar while it asks for the client config, so it has to be brought
        // back here.
        m_uiLoading?.ShowProgressAndInfo();
        // Null empties the text line; a retry also comes through here and would otherwise keep the
        // old failure message.
        m_uiLoading?.UpdateProgress(0, null);
        World.Fonts.ReadAhead();
        CsvConfigManager.Instance.Load(
            (done, total) => m_uiLoading?.UpdateProgress(RemapProgress(done, total, ConfigProgressStart, ConfigProgressEnd), null),
            () =>
            {
                m_uiLoading?.UpdateProgress(ConfigProgressEnd, null);
                LoadLanguage(callback);
            },
            message => OnLoadFailed(ConfigLoadFailed, message, () => Load(callback)));
    }

    /// <summary>
    /// The retry repeats only this stage and what follows it; the config tables are not loaded
    /// again.
    /// </summary>
    private void LoadLanguage(Action? callback) =>
        LocalizedUtil.Instance.Init(
            () =>
            {
                m_uiLoading?.UpdateProgress(ConfigProgressEnd, Text(LanguageReadyKey));
                LoadStartupAssets(callback);
            },
            message => OnLoadFailed(ResourceLoadFailed, message, () => LoadLanguage(callback)));

    public void LoadStartupAssets(Action? callback)
    {
        var bundles = AssetBundleManager.Instance;
        StartRoutine(bundles.LoadAssetBundle(
            m_startupBundles,
            loaded =>
            {
                // A null list arrives through the success callback, so it must be caught before
                // the UI starts. No retry action is passed on this path.
                if (loaded == null)
                {
                    OnLoadFailed(ResourceLoadFailed, "startup bundle list returned null");
                    return;
                }
                ZyLog.Log(LogModule.Sys, "<color=green>所有资源加载完毕</color>");
                bundles.DumpBundleUsageStats("StartupAssetsLoaded");
                DotSystem.Track("app_start");
                // Done before the callback, so that what the caller starts next, such as the
                // login, finds the UI initialized.
                UiManager.Instance.Init();
                callback?.Invoke();
                // The callback has returned by now, but what it began, such as a login, may still
                // be under way.
                m_uiLoading?.UpdateProgress(1, Text(AllAwakeKey));
            },
            (done, total) => m_uiLoading?.UpdateProgress(
                RemapProgress(done, total, AssetProgressStart, AssetProgressEnd), Text(WakingToysKey)),
            message => OnLoadFailed(ResourceLoadFailed, message, () => LoadStartupAssets(callback))));
    }

    /// <summary>
    /// Maps a count onto a share of the bar: 3 of 10 between 0.5 and 0.99 gives 0.5 + 0.49 * 0.3 =
    /// 0.647. A total below 1 gives the start and avoids a division by zero; 12 of 10 is held at
    /// the end. The cast matters, as integer division would stay at 0 until the last item.
    /// </summary>
    public static float RemapProgress(int progress, int total, float start, float end) =>
        total < 1 ? start : start + (end - start) * Math.Clamp((float)progress / total, 0, 1);

    /// <summary>Leaves the message on the loading screen.</summary>
    /// <param name="again">The way on, which the player is offered. Without it there is none but a new start.</param>
    public void OnLoadFailed(string userMessage, string detail, Action? again = null)
    {
        var line = $"[LoadingManager] {userMessage}. detail={detail}";
        ZyLog.LogError(LogModule.Asset, line);
        ZyLog.LogError(LogModule.Sys, line);
        // Failures also come from MyApplication while bar and text are hidden; the message would
        // then not be seen.
        m_uiLoading?.ShowProgressAndInfo();
        m_uiLoading?.UpdateProgress(0, userMessage);
        if (again != null)
        {
            MyApplication.OfferAgain(userMessage, again);
        }
    }

    public void ShowConfigLoadFailed(string detail, Action? again = null) => OnLoadFailed(ConfigLoadFailed, detail, again);

    public void HideProgressAndInfo() => m_uiLoading?.HideProgressAndInfo();

    public void LoadOver()
    {
        m_uiLoading?.Hide();
        AssetBundleManager.Instance.DumpBundleUsageStats("LoadOver");
    }

    private static string Text(string key) => LocalizedUtil.Instance.StringHelper(key);
}
