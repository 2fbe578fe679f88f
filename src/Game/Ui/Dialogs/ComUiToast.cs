/*
 * Shows one hint when a show event names this component's point, and takes it away on a hide
 * event, after a timer or when the component is disabled. Each accepted show event sets the text,
 * starts the pop-in and restarts the timer; the timer and the hide event both end in the same
 * pop-out. Only one tween and one timer are kept, so whatever starts a new one has to stop its
 * predecessor.
 */
using System.Numerics;

namespace Game;

/// <summary>A hint at a certain place of a screen. It pops up and away when the guide says so.</summary>
public sealed class ComUiToast : Component
{
    [Authored] private Label? m_text;

    /// <summary>Seconds that a hint is shown when the guide does not say.</summary>
    [Authored] private float m_liveTime = 1.5f;

    [Authored] private ComUiToastPoint point;
    [Authored] private SceneObject? m_root;
    [Authored] private int m_textSize_cn;
    [Authored] private int m_textSize_en;
    [Authored] private float m_openOvershootScale = 1.2f;
    [Authored] private float m_openOvershootDuration = 0.15f;
    [Authored] private float m_openSettleDuration = 0.1f;
    [Authored] private float m_closeDuration = 0.12f;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private Routine? m_timedHide;
    private Tween? m_visibilitySequence;

    public ComUiToastPoint Point => point;

    protected override void Created()
    {
        m_text ??= Object.GetBelow<Label>();
        SetVisible(false);
        // Being disabled does not unsubscribe, only being destroyed does; that is why OnShow also
        // asks IsRunning.
        EventManager.addEvent<ComUiToastPoint, string, float>(EventName.UI_ComUiToast_Show, OnShow, m_eventList);
        EventManager.addEvent<ComUiToastPoint>(EventName.UI_ComUiToast_Hide, OnHide, m_eventList);
    }

    protected override void Disabled()
    {
        m_timedHide?.Stop();
        SetVisible(false);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void OnShow(ComUiToastPoint shownPoint, string content, float liveTime)
    {
        if (shownPoint != point || !IsRunning)
        {
            return;
        }
        if (m_text != null)
        {
            var language = LocalizedUtil.Instance.m_CurrentLanguage;
            m_text.Text = content;
            m_text.RightToLeft = language == LanguageType.FA_IR;
            m_text.Size = language == LanguageType.ZH_CN ? m_textSize_cn : m_textSize_en;
        }
        PopIn();
        m_timedHide?.Stop();
        // A negative time takes the authored one, and 0 starts no timer, so the hint stays until
        // it is hidden from outside. With the default of 1.5, -1 gives 1.5 seconds and 3 gives 3,
        // before ReadingTime looks at the text.
        var seconds = liveTime >= 0 ? liveTime : m_liveTime;
        if (seconds > 0)
        {
            m_timedHide = StartRoutine(HideAfter(m_text == null ? seconds : ReadingTime.Of(m_text, seconds)));
        }
    }

    private void OnHide(ComUiToastPoint hiddenPoint)
    {
        if (hiddenPoint == point)
        {
            m_timedHide?.Stop();
            PopOut();
        }
    }

    private IEnumerator<Wait> HideAfter(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        PopOut();
    }

    private void PopIn()
    {
        if (m_root == null)
        {
            return;
        }
        // This also kills a pop-out that is still running, whose completion would otherwise hide
        // the new hint.
        SetVisible(true);
        // Has to come after SetVisible, which sets the scale to one.
        m_root.Scale = Vector2.Zero;
        m_visibilitySequence = World.Tweens.Sequence()
            .Append(m_root.TweenScale(m_openOvershootScale, m_openOvershootDuration).With(Ease.OutQuad))
            .Append(m_root.TweenScale(1, m_openSettleDuration).With(Ease.InQuad));
    }

    private void PopOut()
    {
        if (m_root is { ActiveSelf: true })
        {
            m_visibilitySequence?.Kill();
            // The root is deactivated only after shrinking; SetVisible then puts the scale back
            // from 0 to 1.
            m_visibilitySequence = m_root.TweenScale(0, m_closeDuration).With(Ease.InBack).OnComplete(() => SetVisible(false));
        }
    }

    private void SetVisible(bool visible)
    {
        m_visibilitySequence?.Kill();
        if (m_root != null)
        {
            m_root.SetActive(visible);
            m_root.Scale = Vector2.One;
        }
    }
}
