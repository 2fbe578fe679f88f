/*
 * The screen keeps a target progress, set by UpdateProgress, and a displayed one, which Update
 * moves toward the target each frame and SetDisplayProgress writes to the slider and the percent
 * label. Show puts both back to 0 before a new load. Created connects the buttons and listens for
 * closing windows until OnDestroyed. Opening the settings hides a login panel that is up and sets
 * m_restoreLoginAfterSettingClose; OnUiHide uses that flag to bring the panel back.
 */
using System.Globalization;

namespace Game;

/// <summary>The loading screen. It belongs to the main scene; its bar glides to the progress it is told.</summary>
public sealed class UiLoading : Component, ILocalizedScript
{
    /// <summary>
    /// Lowest speed, in bar lengths per unit of Clock.RealStep. Without it the bar would slow down
    /// more and more as it neared its target.
    /// </summary>
    private const float ProgressMinSpeed = 0.08f;
    /// <summary>
    /// Replaces the lower minimum once the target is 1, so a finished load fills the bar sooner.
    /// </summary>
    private const float ProgressCompleteMinSpeed = 0.35f;
    private const float ProgressMaxSpeed = 15;
    /// <summary>
    /// This close, the bar takes the target value itself, which lets Update come to rest.
    /// </summary>
    private const float ProgressSnapDistance = 0.001f;

    [Authored] private Slider? m_progress;
    [Authored] private Label m_progressInfo;
    [Authored] private Label m_progressPercent;
    [Authored] private SceneObject? m_healthyGamingTips;
    [Authored] private SceneObject? m_ageGrading;
    [Authored] private SceneObject? m_BtnCustomerService;
    [Authored] private SceneObject? m_BtnSetting;
    [Authored] private Image? m_logo;

    /// <summary>The name of the game, one for each <see cref="LanguageType"/>.</summary>
    [Authored] private Sprite?[] m_logos = [];

    /// <summary>
    /// Collects what Created subscribes, so that OnDestroyed can remove it and no event reaches a
    /// destroyed screen.
    /// </summary>
    private readonly EventManager.EventHandlerList m_eventList = [];
    private float m_targetProgress;
    private float m_displayProgress;

    /// <summary>The login screen made room for the settings and comes back after them.</summary>
    private bool m_restoreLoginAfterSettingClose;

    public void Show()
    {
        ZyLog.Log(LogModule.Tmp, "<color=blue>UiLoading Show: Sending UI_Loading_Show event</color>");
        EventManager.sendEvent(EventName.UI_Loading_Show);
        Object.SetActive(true);
        m_targetProgress = 0;
        // Set directly, not only through the target; otherwise the bar would glide back from where
        // the last load left it.
        SetDisplayProgress(0);
        m_progressInfo.Text = "";
        m_healthyGamingTips?.SetActive(ClientEnv.GetHealthyGamingAdvice());
        m_ageGrading?.SetActive(ClientEnv.GetAgeGrading());
        OnLanguageChanged(LocalizedUtil.Instance.m_CurrentLanguage);
    }

    public void OnLanguageChanged(LanguageType type)
    {
        if (m_logo != null)
        {
            // The language value is the index into m_logos. A value outside the array or an empty
            // slot gives null, and the present logo stays.
            m_logo.Sprite = m_logos.ElementAtOrDefault((int)type) ?? m_logo.Sprite;
        }
    }

    public void Hide()
    {
        ZyLog.Log(LogModule.Tmp, "<color=blue>UiLoading Hide: Sending UI_Loading_Hide event</color>");
        EventManager.sendEvent(EventName.UI_Loading_Hide);
        Object.SetActive(false);
        // Settings that are still open close over the hall.
        m_restoreLoginAfterSettingClose = false;
    }

    /// <summary>The bar follows in the next frames.</summary>
    public void UpdateProgress(float progress, string? info)
    {
        // The target may lie below what is shown, as after a failure, which sets 0; the bar then
        // glides backwards.
        m_targetProgress = Math.Clamp(progress, 0, 1);
        m_progressInfo.Text = info ?? "";
    }

    public void SetDisplayProgress(float progress)
    {
        m_displayProgress = Math.Clamp(progress, 0, 1);
        if (m_progress != null)
        {
            m_progress.Value = m_displayProgress;
        }
        // Rounding to two places removes float noise: 0.647 reads "64.7%". The invariant culture
        // keeps the decimal point the same in all languages.
        var percent = Math.Round((double)(m_displayProgress * 100), 2);
        m_progressPercent.Text = percent.ToString(CultureInfo.InvariantCulture) + "%";
    }

    public void HideProgressAndInfo() => SetProgressAndInfoActive(false);

    public void ShowProgressAndInfo() => SetProgressAndInfoActive(true);

    protected override void Created()
    {
        if (m_BtnCustomerService != null)
        {
            ButtonEvent.Get(m_BtnCustomerService, ButtonEvent.ClickEffect.Reduce).OnClick(OnClickCustomerService);
        }
        if (m_BtnSetting != null)
        {
            ButtonEvent.Get(m_BtnSetting, ButtonEvent.ClickEffect.Reduce).OnClick(OnClickSetting);
        }
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Hide, OnUiHide, m_eventList);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    protected override void Update()
    {
        // Exact comparison of floats works here because the last step assigns the target itself.
        // Without a slider nothing glides, and the percent label stays as it was.
        if (m_progress == null || m_displayProgress == m_targetProgress)
        {
            return;
        }
        var distance = Math.Abs(m_targetProgress - m_displayProgress);
        var minSpeed = m_targetProgress >= 1 ? ProgressCompleteMinSpeed : ProgressMinSpeed;
        // The farther the target, the faster the bar: at distance 0.5 with the minimum 0.08 the
        // speed is 0.08 + 14.92 * 0.5 = 7.54, so a RealStep of 0.02 moves it by about 0.15.
        var step = float.Lerp(minSpeed, ProgressMaxSpeed, Math.Min(distance, 1)) * Clock.RealStep;
        // A step that would reach or pass the target lands on it; otherwise the bar could swing
        // around it.
        SetDisplayProgress(distance <= ProgressSnapDistance || distance <= step
            ? m_targetProgress
            : m_displayProgress + Math.Sign(m_targetProgress - m_displayProgress) * step);
    }

    private static void OnClickCustomerService()
    {
        if (!CustomerServiceBridge.OpenGuest())
        {
            UiToast.ShowText(CommonTextKeys.NoCustomerService);
        }
    }

    private void OnClickSetting()
    {
        // The flag is set only when a login panel was up, so closing settings opened at another
        // time does not bring one up.
        if (LoginUiHelper.IsLoginUiValid())
        {
            m_restoreLoginAfterSettingClose = true;
            LoginUiHelper.HideLoginPanel();
        }
        UiManager.Instance.Show<UiSetting>(UiConfig.UiSetting);
    }

    private void OnUiHide(UiConfigStruct config)
    {
        // The event reports other windows too, so the name is compared. The flag is cleared first
        // and serves for one closing.
        if (m_restoreLoginAfterSettingClose && config.name == UiConfig.UiSetting.name)
        {
            m_restoreLoginAfterSettingClose = false;
            LoginUiHelper.ShowLoginPanel();
        }
    }

    private void SetProgressAndInfoActive(bool active)
    {
        m_progress?.Object.SetActive(active);
        m_progressInfo.Object.SetActive(active);
    }
}
