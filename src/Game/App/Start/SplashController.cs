/*
 * Runs two things side by side, the loading of the Init pack and the fading in of logo and notice,
 * and goes on when both are done. WatchSceneLoad and FinishAnimation each set their flag and call
 * TrySwitchScene, which acts only on the second of these calls. The logo alone takes 2 seconds,
 * with the health notice it is 7, even if the pack is ready sooner.
 */
namespace Game;

/// <summary>Shows the logo, and a notice where one is due, while the main scene is read from the disk. Then it makes room for it.</summary>
public sealed class SplashController : Component
{
    private const float LogoSeconds = 2;
    private const float NoticeSeconds = 5;

    [Authored] private Image m_logo;
    [Authored] private Label m_healthNotice;
    [Authored] private Label m_healthAdd;
    [Authored] private string nextSceneName = "SampleScene";
    /// <summary>
    /// White with no opacity, so the tweens to white change only how much is seen, not the hue.
    /// </summary>
    [Authored] private Colour m_transparent = new(1, 1, 1, 0);

    private bool isAnimationFinished;
    private bool isSceneLoaded;
    private PackLoad sceneLoadingOp;

    protected override void Created() => m_logo.Colour = m_healthNotice.Colour = m_healthAdd.Colour = m_transparent;

    protected override void Started()
    {
        sceneLoadingOp = AssetPacks.Current.Open(nameof(AssetBundleName.Init))!.Load();
        StartRoutine(WatchSceneLoad());
        if (ClientEnv.GetHealthyGamingAdvice())
        {
            CsvConfigManager.Instance.LoadLocalizedTable(null, LocalizedUtil.Instance.PrepareTextOnly, null);
        }
        m_logo.TweenColour(Colour.White, LogoSeconds).OnComplete(ShowNotice);
    }

    private IEnumerator<Wait> WatchSceneLoad()
    {
        yield return Wait.Until(() => sceneLoadingOp.IsDone);
        isSceneLoaded = true;
        TrySwitchScene();
    }

    private void ShowNotice()
    {
        m_logo.Colour = m_transparent;
        if (!ClientEnv.GetHealthyGamingAdvice())
        {
            FinishAnimation();
            return;
        }
        // Both labels fade for the same time, but only one of them reports the end, so
        // FinishAnimation runs once.
        m_healthNotice.TweenColour(Colour.White, NoticeSeconds).OnComplete(FinishAnimation);
        m_healthAdd.TweenColour(Colour.White, NoticeSeconds);
    }

    private void FinishAnimation()
    {
        isAnimationFinished = true;
        TrySwitchScene();
    }

    private void TrySwitchScene()
    {
        if (isAnimationFinished && isSceneLoaded)
        {
            // The parent is taken before the splash object is destroyed, because the main scene is
            // made in the same place.
            var canvas = Object.Parent;
            Object.Destroy();
            // Nothing can connect before it knows the server.
            _ = ChannelManager.Instance;
            AssetPacks.Current.Find<Template>(nextSceneName)!.Make(canvas, active: true);
        }
    }
}
