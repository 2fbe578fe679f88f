using System.Numerics;

namespace Game;

/// <summary>Hears taps on the empty parts of a scroll view, where no cell lies.</summary>
public sealed class ScrollRectBlankClickHandler : Component
{
    private const int MouseLeftPointerId = -1;

    [Authored] private ScrollView? scrollRect;

    /// <summary>Pixels that the pointer may move in between.</summary>
    [Authored] private float maxClickMoveDistance = 10;

    /// <summary>A tap that stops a running list is no click. Below 0 any speed will do.</summary>
    [Authored] private float maxScrollVelocityForClick = 30;

    /// <summary>Nothing in the content counts as blank. The other two only matter without it.</summary>
    [Authored] private bool blockContentChildren = true;

    /// <summary>Buttons, switches and sliders do not count as blank.</summary>
    [Authored] private bool blockSelectable = true;

    /// <summary>What has a <see cref="ButtonEvent"/> does not count as blank.</summary>
    [Authored] private bool blockButtonEvent = true;

    [Authored] private Call? onBlankClick;

    private readonly List<Graphic> m_raycastResults = [];
    private bool m_isPointerDown;
    private int m_trackingPointerId;
    private Vector2 m_pointerDownPosition;

    public event Action? OnBlankClick;

    public ScrollView? TargetScrollRect
    {
        get => scrollRect;
        set => scrollRect = value;
    }

    protected override void Update()
    {
        if (scrollRect == null)
        {
            ResetPointerState();
            return;
        }
        var input = World.Input;
        if (input.Touches.Count == 0)
        {
            if (input.MousePressed)
            {
                BeginPointer(MouseLeftPointerId, input.MousePosition);
            }
            if (input.MouseReleased)
            {
                EndPointer(MouseLeftPointerId, input.MousePosition);
            }
        }
        for (var i = 0; i < input.Touches.Count; i++)
        {
            var touch = input.Touches[i];
            if (touch.Phase == TouchPhase.Began)
            {
                BeginPointer(touch.Finger, touch.Position);
            }
            else if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            {
                EndPointer(touch.Finger, touch.Position);
            }
        }
    }

    protected override void Disabled() => ResetPointerState();

    private void BeginPointer(int pointerId, Vector2 screenPosition)
    {
        if (!m_isPointerDown && World.Pointers.PressableAt(screenPosition) != null && IsCalmAt(screenPosition) && IsBlankArea(screenPosition))
        {
            m_isPointerDown = true;
            m_trackingPointerId = pointerId;
            m_pointerDownPosition = screenPosition;
        }
    }

    private void EndPointer(int pointerId, Vector2 screenPosition)
    {
        if (!m_isPointerDown || m_trackingPointerId != pointerId)
        {
            return;
        }
        var isClick = Vector2.Distance(m_pointerDownPosition, screenPosition) <= maxClickMoveDistance
            && IsCalmAt(screenPosition) && IsBlankArea(screenPosition);
        ResetPointerState();
        if (isClick)
        {
            onBlankClick?.Invoke();
            OnBlankClick?.Invoke();
        }
    }

    private bool IsCalmAt(Vector2 screenPosition)
    {
        var window = scrollRect!.Window;
        return window.Rect.Contains(PositionTools.ScreenPointToUILocalPoint(window, screenPosition))
            && (maxScrollVelocityForClick < 0 || scrollRect.Velocity.Length() <= maxScrollVelocityForClick);
    }

    /// <summary>True when the first thing that takes the touch is the scroll view itself, or something in it that may be overlooked.</summary>
    private bool IsBlankArea(Vector2 screenPosition)
    {
        World.Pointers.CollectHits(screenPosition, m_raycastResults);
        return m_raycastResults.Count > 0 && m_raycastResults[0].Object is var hit
            && (hit == scrollRect!.Object || hit == scrollRect.Window.Object || hit == scrollRect.Content?.Object
                || (!blockContentChildren && IsContentChild(hit) && !AnswersTaps(hit)));
    }

    private bool IsContentChild(SceneObject hit)
    {
        for (var above = hit.Parent; above != null; above = above.Parent)
        {
            if (above == scrollRect!.Content?.Object)
            {
                return true;
            }
        }
        return false;
    }

    private bool AnswersTaps(SceneObject hit) =>
        (blockSelectable && (hit.GetAbove<IClickHandler>() != null || hit.GetAbove<Slider>() != null))
        || (blockButtonEvent && hit.GetAbove<ButtonEvent>() != null);

    private void ResetPointerState() => m_isPointerDown = false;
}
