using System.Numerics;

namespace Game;

/// <summary>A screen: how it appears and leaves, and whether another screen of its layer covers it.</summary>
public abstract class UiBase : Component
{
    private const float SlideSeconds = 0.5f;
    private const float PopOutSeconds = 0.2f;

    /// <summary>So long the second click of a double click that opened the screen may take.</summary>
    private const double DoubleClickSeconds = 0.4;

    /// <summary>The events that the screen hears, until its end.</summary>
    protected readonly EventManager.EventHandlerList m_eventList = [];

    protected string m_uiName = "";
    protected SceneObject? m_root;
    protected UiViewType m_uiViewType;
    protected UiConfigStruct m_uiConfig;
    private bool m_isLostFocus;
    private bool m_canLostFocus = true;
    private double m_shownAt;

    /// <summary>Grows and shrinks when the screen pops.</summary>
    private SceneObject PopTarget => m_root ?? Object;

    /// <summary>Prepares a freshly loaded screen, which stays hidden until it is shown. Overrides call it first.</summary>
    public virtual void Init(UiConfigStruct config)
    {
        m_uiName = config.name;
        m_uiViewType = config.type;
        m_uiConfig = config;
        m_root = Object.Find("root");
        m_isLostFocus = false;
        m_canLostFocus = config.canLostFocus;
        SetVisible(false);
    }

    public void Show(UiActionType action = UiActionType.Empty)
    {
        if (action == UiActionType.Empty)
        {
            action = m_uiConfig.actionType;
        }
        m_isLostFocus = false;
        m_shownAt = Clock.RealTime;
        Get<FirstGlance>()?.Begin();
        SetVisible(true);
        OnShow();
        switch (action)
        {
            case UiActionType.Empty:
                FinishShow();
                break;
            case UiActionType.ToRight:
            case UiActionType.ToLeft:
                Slide(action, FinishShow);
                break;
            case UiActionType.Pop:
                PopIn(FinishShow);
                break;
            case UiActionType.Anything:
                OnAnythingActionShow(FinishShow);
                break;
            default:
                ZyLog.LogError(LogModule.Sys, "UiActionType is not define");
                break;
        }
    }

    /// <summary>Without an action the screen is gone when this returns.</summary>
    public void Hide(UiActionType action = UiActionType.Empty)
    {
        if (!IsValid() && !m_isLostFocus)
        {
            // The player has closed it before the answer came that closes it, too.
            return;
        }
        // What opens because this one closes, nobody has asked for.
        World.Pointers.IsClicking = false;
        m_isLostFocus = false;
        if (this is IUiShowActionEndAnimation animation)
        {
            animation.StopShowActionEndAnimation();
        }
        OnHide();
        World.Tweens.Kill(PopTarget);
        switch (action)
        {
            case UiActionType.Empty:
                PopTarget.Scale = Vector2.One;
                FinishHide();
                break;
            case UiActionType.ToRight:
            case UiActionType.ToLeft:
                Slide(action, FinishHide);
                break;
            case UiActionType.Pop:
                HidePop(FinishHide);
                break;
            case UiActionType.Anything:
                OnAnythingActionHide(FinishHide);
                break;
            default:
                ZyLog.LogError(LogModule.Sys, "UiActionType is not define");
                break;
        }
    }

    public void SetVisible(bool visible) => Object.SetActive(visible);

    /// <summary>True while the screen is shown.</summary>
    public bool IsValid() => this.IsAlive() && Object.ActiveSelf;

    public string GetUiName() => m_uiName;

    public void SetParent(SceneObject parent, int siblingIndex)
    {
        Object.SetParent(parent);
        UpdateSiblingIndex(siblingIndex);
    }

    public void UpdateSiblingIndex(int siblingIndex) => Object.SiblingIndex = siblingIndex;

    /// <summary>True while a later screen of the layer covers this one.</summary>
    public bool IsLostFocus() => m_isLostFocus;

    public bool CanLostFocus() => m_canLostFocus;

    public void GetFocus()
    {
        m_isLostFocus = false;
        SetVisible(true);
        PopTarget.Scale = Vector2.One;
    }

    public void LostFocus()
    {
        SetVisible(false);
        m_isLostFocus = true;
    }

    /// <summary>It does not come back when what covers it goes.</summary>
    public void ForgetFocus() => m_isLostFocus = false;

    /// <summary>Lets the guide find a part of the screen. Screens override it for parts without a fixed path.</summary>
    public virtual SceneObject? FindGuideTarget(string path) => string.IsNullOrEmpty(path) ? null : Object.Find(path);

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    /// <summary>Wires what closes the screen: its button, and the dark sheet around the screen.</summary>
    protected void CloseBy(SceneObject button, SceneObject mask)
    {
        ButtonEvent.Get(button).OnClick(() => Hide());
        OnClickMask(mask, () => Hide());
    }

    /// <summary>Wires the dark sheet alone. It takes no click while the screen still opens.</summary>
    protected void OnClickMask(SceneObject mask, Action action) => ButtonEvent.Get(mask, clickEffect: false).OnClick(() =>
    {
        if (Clock.RealTime - m_shownAt >= DoubleClickSeconds)
        {
            action();
        }
    });

    protected virtual void HidePop(Action? call)
    {
        var shrink = PopTarget.TweenScale(0, PopOutSeconds);
        if (call != null)
        {
            shrink.OnComplete(call);
        }
    }

    protected virtual void OnShowActionEnd()
    {
    }

    protected virtual void OnHideActionEnd()
    {
    }

    /// <summary>Overrides call it for the sound and the page view.</summary>
    protected virtual void OnShow()
    {
        DotSystem.Track("page_view", m_uiName, "", "", "", "");
        AudioManager.Instance?.PlaySound("ui_pop");
    }

    protected virtual void OnHide()
    {
    }

    /// <summary>The screen's own way to appear; it calls back when it has ended.</summary>
    protected virtual void OnAnythingActionShow(Action? call) => call?.Invoke();

    protected virtual void OnAnythingActionHide(Action? call) => call?.Invoke();

    private void FinishShow()
    {
        OnShowActionEnd();
        if (this is IUiShowActionEndAnimation animation)
        {
            animation.PlayShowActionEndAnimation();
        }
        EventManager.sendEvent(EventName.System_UI_Show, m_uiConfig);
    }

    private void FinishHide()
    {
        SetVisible(false);
        OnHideActionEnd();
        EventManager.sendEvent(EventName.System_UI_Hide, m_uiConfig);
    }

    private void PopIn(Action call)
    {
        var target = PopTarget;
        target.Scale = Vector2.Zero;
        World.Tweens.Sequence()
            .Append(target.TweenScale(m_uiConfig.popOvershootScale, 0.04f).With(Ease.OutQuad))
            .Append(target.TweenScale(1, 0.08f).With(Ease.InQuad))
            .OnComplete(call)
            .For(target);
    }

    private void Slide(UiActionType from, Action call)
    {
        var width = Object.Box!.Size.X;
        Object.Position = new Vector2(from == UiActionType.ToRight ? width : -width, 0);
        Object.TweenX(0, SlideSeconds).OnComplete(call);
    }
}
