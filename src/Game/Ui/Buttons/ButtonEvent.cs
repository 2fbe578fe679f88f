/*
 * Turns presses on an object into callbacks and can lock the control while an answer is awaited.
 * Get adds the component, hooks it to the object's Toggle or else to a Button, and notes the
 * resting scale. Click filters by lock and time, runs the callbacks and then may call
 * LockUntilMessage. The lock ends in UnlockWaitMessage, which is reached through the awaited
 * message, the timeout in Update, ClearWaitMessage or the disabling of the component.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// What a screen's button or toggle does: clicks with a least time between them, motion and sound under the finger, and a lock that
/// keeps a request from being sent twice.
/// </summary>
public class ButtonEvent : Component, IPressHandler
{
    public const string SoundName2 = "btnClick2";

    public string m_soundName = AudioClipName.BtnClick;

    private Action? m_onClick;
    private Func<bool>? m_onClickWithLockCheck;
    private Action? m_onClickDown;
    private Action? m_onClickUp;
    private Action<bool>? m_onValueChanged;

    // Times are seconds since the start, at any game speed.
    private double m_lastClickTime = double.NegativeInfinity;
    private readonly float m_clickInterval = 0.1f;
    /// <summary>
    /// The resting scale, from which each press and release computes its target, so repeated
    /// presses do not add up.
    /// </summary>
    private Vector2 m_scale = Vector2.One;
    private bool m_waitMessageEnabled;
    private EventName m_waitMessageName;
    private float m_waitMessageTimeout = 3;
    private bool m_isWaitingMessage;
    private double m_waitMessageStartTime;
    /// <summary>
    /// The listener outlives a single lock, so this keeps later locks from registering it again.
    /// </summary>
    private bool m_isNetMessageListenerAdded;
    private Button? m_button;
    private Toggle? m_toggle;
    private bool m_beforeLockInteractable = true;
    private ClickEffect m_clickEffect;
    private Tween? m_motion;

    public enum ClickEffect
    {
        None = 0,

        /// <summary>Grows, above its neighbours.</summary>
        Largen = 1,

        /// <summary>Shrinks.</summary>
        Reduce = 2,
    }

    private bool Interactable
    {
        // The toggle goes first because Wire hooks only one of the two. With neither, the object
        // counts as interactable.
        get => m_toggle?.Interactable ?? m_button?.Interactable ?? true;
        set
        {
            if (m_toggle != null)
            {
                m_toggle.Interactable = value;
            }
            else if (m_button != null)
            {
                m_button.Interactable = value;
            }
        }
    }

    /// <summary>Wires an object; to be called while it has its usual size.</summary>
    public static ButtonEvent Get(SceneObject obj, bool clickEffect = true)
    {
        var wired = obj.GetOrAdd<ButtonEvent>();
        wired.Wire();
        wired.m_clickEffect = clickEffect ? ClickEffect.Reduce : ClickEffect.None;
        // Taken anew on every Get: a call in the middle of a press would make the shrunken size
        // the resting one.
        wired.m_scale = obj.Scale;
        return wired;
    }

    public static ButtonEvent Get(SceneObject obj, ClickEffect effect)
    {
        // The plain Get sets Reduce, which the next line overwrites.
        var wired = Get(obj);
        wired.m_clickEffect = effect;
        return wired;
    }

    public void OnClick(Action call) => m_onClick += call;

    /// <summary>The lock only engages when one of the checks says so; without checks every click engages it.</summary>
    public void OnClick(Func<bool> check) => m_onClickWithLockCheck += check;

    public void OnClickDown(Action call) => m_onClickDown += call;

    public void OnClickUp(Action call) => m_onClickUp += call;

    public void OnValueChanged(Action<bool> call) => m_onValueChanged += call;

    /// <summary>
    /// Removal needs an equal delegate, so a caller must keep the one it added; a lambda written
    /// out again does not match.
    /// </summary>
    public void RemoveClick(Action call) => m_onClick -= call;

    public void RemoveClick(Func<bool> check) => m_onClickWithLockCheck -= check;

    public void RemoveClickDown(Action call) => m_onClickDown -= call;

    public void RemoveClickUp(Action call) => m_onClickUp -= call;

    public void RemoveValueChanged(Action<bool> call) => m_onValueChanged -= call;

    /// <summary>Empty for none.</summary>
    public void SetClickSound(string soundName) => m_soundName = soundName;

    /// <summary>From now on a click locks the button until the server's message with this id arrives, or for 3 seconds.</summary>
    public ButtonEvent SetWaitMessage(EventName messageName)
    {
        // Nothing is subscribed yet; the first click that locks does that.
        m_waitMessageName = messageName;
        m_waitMessageEnabled = true;
        return this;
    }

    /// <param name="timeout">In seconds; with 0 only the message ends the lock.</param>
    public ButtonEvent SetWaitMessage(EventName messageName, float timeout)
    {
        // A negative timeout becomes 0 and thus means no time limit. The value also stays for
        // later calls of the overload without a timeout.
        m_waitMessageTimeout = Math.Max(0, timeout);
        return SetWaitMessage(messageName);
    }

    public ButtonEvent ClearWaitMessage()
    {
        m_waitMessageEnabled = false;
        UnlockWaitMessage();
        StopListening();
        return this;
    }

    public void UnlockWaitMessage()
    {
        m_isWaitingMessage = false;
        Interactable = m_beforeLockInteractable;
    }

    public void FixScale() => Object.Scale = m_scale;

    public virtual void OnPointerDown(PointerEvent eventData)
    {
        if (m_clickEffect == ClickEffect.Largen)
        {
            Object.MoveToFront();
            MoveTo(m_scale * ButtonClickAnimDefaults.LargenScale, ButtonClickAnimDefaults.EnlargeDuration,
                ButtonClickAnimDefaults.PressEase, ButtonClickAnimDefaults.PressOvershoot);
        }
        else if (m_clickEffect == ClickEffect.Reduce)
        {
            MoveTo(m_scale * ButtonClickAnimDefaults.ReduceScale, ButtonClickAnimDefaults.ShrinkDuration,
                ButtonClickAnimDefaults.PressEase, ButtonClickAnimDefaults.PressOvershoot);
        }
        m_onClickDown?.Invoke();
    }

    public virtual void OnPointerUp(PointerEvent eventData)
    {
        if (m_clickEffect != ClickEffect.None)
        {
            // The durations are named for the direction of movement: releasing a grown button
            // shrinks it (0.08 s), releasing a shrunken one enlarges it (0.05 s).
            var seconds = m_clickEffect == ClickEffect.Largen
                ? ButtonClickAnimDefaults.ShrinkDuration
                : ButtonClickAnimDefaults.EnlargeDuration;
            MoveTo(m_scale, seconds, ButtonClickAnimDefaults.ReleaseEase, ButtonClickAnimDefaults.ReleaseOvershoot);
        }
        // The sound belongs to the release and not to Click, so it also plays when Click then
        // ignores the press as too early.
        if (!string.IsNullOrEmpty(m_soundName))
        {
            AudioManager.Instance?.PlaySound(m_soundName);
        }
        m_onClickUp?.Invoke();
    }

    protected override void Update()
    {
        if (m_isWaitingMessage && m_waitMessageTimeout > 0 && Clock.RealTime - m_waitMessageStartTime >= m_waitMessageTimeout)
        {
            UnlockWaitMessage();
        }
    }

    protected override void Disabled() => UnlockWaitMessage();

    protected override void OnDestroyed() => StopListening();

    private void Wire()
    {
        // A toggle is used as it is and gets no Button; only an object without a toggle has one
        // added.
        m_toggle = Get<Toggle>();
        if (m_toggle != null)
        {
            // Wire runs on every Get. Removing first, which does nothing if the handler is absent,
            // keeps it registered just once.
            m_toggle.Changed -= OnToggleValueChanged;
            m_toggle.Changed += OnToggleValueChanged;
            return;
        }
        m_button = Object.GetOrAdd<Button>();
        m_button.Clicked -= Click;
        m_button.Clicked += Click;
    }

    private void Click()
    {
        var now = Clock.RealTime;
        // The first click passes, since the last time starts at negative infinity.
        if (m_isWaitingMessage || now - m_lastClickTime < m_clickInterval)
        {
            return;
        }
        // Only accepted clicks move this time: of clicks at 5.00, 5.06 and 5.12 seconds the second
        // is dropped and the third runs.
        m_lastClickTime = now;
        m_onClick?.Invoke();
        if (m_onClickWithLockCheck == null)
        {
            LockUntilMessage();
            return;
        }
        var mayLock = false;
        // Invoking the combined delegate would return only the last check's answer. Here each one
        // runs, even after an earlier true, and a single true is enough to lock.
        foreach (var check in Delegate.EnumerateInvocationList(m_onClickWithLockCheck))
        {
            mayLock |= check();
        }
        if (mayLock)
        {
            LockUntilMessage();
        }
    }

    private void OnToggleValueChanged(bool isOn)
    {
        if (m_isWaitingMessage)
        {
            return;
        }
        // Runs for both directions and without the least time between clicks; only switching on
        // continues as a click.
        m_onValueChanged?.Invoke(isOn);
        if (isOn)
        {
            Click();
        }
    }

    private void LockUntilMessage()
    {
        // Without SetWaitMessage a click never locks.
        if (!m_waitMessageEnabled)
        {
            return;
        }
        ListenToMessages();
        m_isWaitingMessage = true;
        m_waitMessageStartTime = Clock.RealTime;
        // Read after the click callbacks and before the control is disabled, so a control that a
        // callback switched off stays off after unlocking.
        m_beforeLockInteractable = Interactable;
        Interactable = false;
    }

    private void OnNetMessageReceived(int messageId, object message)
    {
        // Every network message comes through here, also between locks, so both the state and the
        // id are checked.
        if (m_isWaitingMessage && messageId == (int)m_waitMessageName)
        {
            UnlockWaitMessage();
        }
    }

    private void ListenToMessages()
    {
        if (!m_isNetMessageListenerAdded)
        {
            m_isNetMessageListenerAdded = true;
            // Registered without a handler list, so StopListening has to remove it with the same
            // signature.
            EventManager.addEvent<int, object>(EventName.System_Net_MessageReceived, OnNetMessageReceived);
        }
    }

    private void StopListening()
    {
        if (m_isNetMessageListenerAdded)
        {
            m_isNetMessageListenerAdded = false;
            EventManager.removeEvent<int, object>(EventName.System_Net_MessageReceived, OnNetMessageReceived);
        }
    }

    // The release must not end before the press that it undoes.
    private void MoveTo(Vector2 scale, float seconds, Ease ease, float overshoot)
    {
        // After a quick tap the release (0.05 s) could finish before the press (0.08 s), which
        // would then leave the button at its pressed size.
        m_motion?.Kill();
        m_motion = Object.TweenScale(scale, seconds).With(ease, overshoot);
    }
}
