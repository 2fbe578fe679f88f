using System.Numerics;

namespace Game;

/// <summary>
/// A finger that shows how to drag: over the field to walk, until the player does it, or from a card of the hand upwards. All touches
/// go through. Time stands still until the player has read what is new to him and begins to move.
/// </summary>
public sealed class UiFingerHelper : UiBase
{
    private const string WalkTextKey = "050759bb-44a9-47ef-bfaf-9a9eddabd63a";
    private const string DefaultDragStateName = "AC_UiFingerHelper_DragLoop";
    private const string DragUpStateName = "AC_UiFingerHelper_DragUp";
    private const float GuideTextFadeDuration = 0.3f;

    /// <summary>In pixels. A finger is never quite still.</summary>
    private const float CloseDragThreshold = 2;

    /// <summary>So many seconds of dragging are no accident.</summary>
    private const float CloseHoldDuration = 0.2f;

    private static readonly Vector2 TowerCardGuideTextAnchoredPosition = new(0, -407);

    [Authored] private Box m_textRoot;
    [Authored] private Label m_text;
    [Authored] private Box m_finger;
    [Authored] private Box m_joyStick;
    [Authored] private Animator m_animator;

    private Vector2 m_fingerDefaultAnchoredPosition;
    private Vector2 m_textRootDefaultAnchoredPosition;

    private Vector2? m_pressedAt;
    private float m_holdElapsed;
    private float m_wordsShownFor;

    /// <summary>Who was on the move before he could see the hint does not answer it with that. It stays until he can have read it.</summary>
    private bool m_isOldDrag;

    private bool m_isGameOver;

    /// <summary>The player shall walk, and the hint goes as soon as he does.</summary>
    private bool m_canCloseOnPointerSlide;

    private bool m_isLesson;

    /// <summary>The words about cards that the player has read in this battle.</summary>
    private string m_wordsRead = "";

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        (m_fingerDefaultAnchoredPosition, m_textRootDefaultAnchoredPosition) = (m_finger.Offset, m_textRoot.Offset);
        EventManager.addEvent<GameOverState>(EventName.Game_Over, OnGameOver, m_eventList);
        EventManager.addEvent<int, int>(EventName.System_In_GameScene, (_, _) => (m_isGameOver, m_wordsRead) = (false, ""), m_eventList);
        EventManager.addEvent(EventName.Game_Start, () => m_isGameOver = false, m_eventList);
    }

    /// <summary>Points at a card of the hand and at the field above it.</summary>
    /// <param name="isLesson">Nothing goes on before the player has the card in his hand.</param>
    public void ShowTowerCardDragUp(Box card, string guideText, bool isLesson = false)
    {
        (m_canCloseOnPointerSlide, m_isLesson) = (false, isLesson);
        World.Layout.Rebuild(card.Object.Parent!);
        m_finger.Offset = card.AreaIn(m_finger.Object.Parent!).Centre;
        m_textRoot.Offset = TowerCardGuideTextAnchoredPosition;
        Say(guideText);
        SetHintVisible(true);
        m_joyStick.Object.SetActive(false);
        m_animator.Play(DragUpStateName);
        HoldTime(isLesson || guideText != m_wordsRead);
    }

    /// <summary>The player has a card in his hand.</summary>
    public void HideFingerVisual()
    {
        GoOn();
        m_finger.Object.SetActive(false);
        m_joyStick.Object.SetActive(false);
    }

    public void HideGuideText() => m_textRoot.Object.SetActive(false);

    public void HideGuideVisuals()
    {
        SetHintVisible(false);
        UiManager.Instance.Hide(m_uiConfig);
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_pressedAt = null;
        m_canCloseOnPointerSlide = true;
        m_finger.Offset = m_fingerDefaultAnchoredPosition;
        m_textRoot.Offset = m_textRootDefaultAnchoredPosition;
        Say(LocalizedUtil.Instance.StringHelper(WalkTextKey));
        SetHintVisible(true);
        m_animator.Play(DefaultDragStateName);
        HoldTime(true);
    }

    protected override void OnHide()
    {
        base.OnHide();
        HoldTime(false);
    }

    protected override void Update()
    {
        var isCovered = GlobalData.Instance.CurScene == SceneType.Game && IsFieldCovered();
        Object.GetOrAdd<CanvasGroup>().Alpha = isCovered ? 0 : 1;
        if (m_isGameOver)
        {
            // It came after the end, when no drag closes it any more.
            UiManager.Instance.Hide(m_uiConfig);
            return;
        }
        var isMoving = !isCovered && IsMoving();
        m_wordsShownFor += Clock.RealStep;
        m_isOldDrag = isMoving && (!Get<FirstGlance>()!.IsOver || (m_isOldDrag && m_wordsShownFor < ReadingTime.Of(m_text, 0)));
        var isWalking = isMoving && !m_isOldDrag;
        m_pressedAt = isCovered ? null : m_pressedAt;
        m_holdElapsed = isWalking ? m_holdElapsed + Clock.RealStep : 0;
        var isSure = m_holdElapsed >= CloseHoldDuration;
        if (m_canCloseOnPointerSlide)
        {
            SetHintVisible(!isWalking);
            HoldTime(!isWalking);
            if (isSure)
            {
                UiManager.Instance.Hide(m_uiConfig);
                GuideManager.Instance.NotifyGameEvent(GuideManager.FingerHelperCompleteEventKey);
            }
        }
        else if (isSure && !m_isLesson)
        {
            GoOn();
        }
    }

    private void GoOn()
    {
        m_wordsRead = m_text.Text;
        HoldTime(false);
    }

    private void HoldTime(bool isHeld)
    {
        if (isHeld)
        {
            GlobalData.Instance.Pause(this);
        }
        else
        {
            GlobalData.Instance.Resume(this);
        }
    }

    /// <summary>An offer or the pause lies over it: then the player has no hand free for the hint.</summary>
    private bool IsFieldCovered()
    {
        var middle = m_joyStick.Object.Parent!.ToWorldPoint(m_joyStick.Offset);
        return World.Pointers.HitAt(Object.GetAbove<Canvas>()!.Camera.ToScreen(middle)) is { } hit && hit.Object.Get<JoyStick>() == null;
    }

    /// <summary>By the first finger, the mouse or the keys.</summary>
    private bool IsMoving()
    {
        var input = World.Input;
        if (input.Horizontal != 0 || input.Vertical != 0)
        {
            return true;
        }
        Vector2? position = input.Touches is [{ Phase: not (TouchPhase.Ended or TouchPhase.Cancelled) } touch, ..] ? touch.Position
            : input.MouseHeld ? input.MousePosition
            : null;
        m_pressedAt = position == null ? null : m_pressedAt ?? position;
        return position is { } now && Vector2.Distance(m_pressedAt!.Value, now) >= CloseDragThreshold;
    }

    private void Say(string text)
    {
        m_text.Text = text;
        m_wordsShownFor = 0;
        World.Tweens.Kill(m_text);
        m_text.Colour = m_text.Colour.WithAlpha(0);
        m_text.TweenAlpha(1, GuideTextFadeDuration).With(Ease.Linear);
    }

    private void SetHintVisible(bool isVisible)
    {
        m_textRoot.Object.SetActive(isVisible);
        m_finger.Object.SetActive(isVisible);
        m_joyStick.Object.SetActive(isVisible);
    }

    private void OnGameOver(GameOverState state)
    {
        m_isGameOver = true;
        if (IsValid())
        {
            UiManager.Instance.Hide(m_uiConfig);
        }
    }
}
