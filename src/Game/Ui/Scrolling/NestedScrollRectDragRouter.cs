/*
 * Decides once, when a drag begins, whether the strip keeps it or the surrounding list takes it
 * over. While the list has it, the strip's horizontal scrolling is off and later drag events are
 * passed on. The end of the drag or disabling the component gives the strip its setting back.
 */
namespace Game;

/// <summary>Hands drags that are more up and down than sideways from a horizontal strip to the list around it.</summary>
public sealed class NestedScrollRectDragRouter : Component, IDragHandler
{
    private ScrollView? m_innerScrollRect;
    private ScrollView? m_parentScrollRect;

    /// <summary>The drag that the list around the strip has taken over.</summary>
    private PointerEvent? m_redirected;

    private bool m_savedHorizontal;

    public void OnPotentialDrag(PointerEvent pointer)
    {
        CacheScrollRects();
        m_parentScrollRect?.OnPotentialDrag(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        CacheScrollRects();
        if (m_innerScrollRect == null || m_parentScrollRect == null)
        {
            return;
        }
        var way = pointer.Position - pointer.PressPosition;
        // With no distance from the press point yet, the latest movement decides the direction.
        if (way.LengthSquared() <= float.Epsilon)
        {
            way = pointer.Delta;
        }
        // A tie goes to the list: a way of (5, 5) is redirected, (6, 5) stays with the strip.
        if (Math.Abs(way.Y) >= Math.Abs(way.X))
        {
            m_redirected = pointer;
            m_savedHorizontal = m_innerScrollRect.Horizontal;
            m_innerScrollRect.Horizontal = false;
            m_innerScrollRect.StopMovement();
            m_parentScrollRect.OnBeginDrag(pointer);
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (m_redirected != null)
        {
            m_parentScrollRect?.OnDrag(pointer);
        }
    }

    public void OnEndDrag(PointerEvent pointer) => EndRedirection();

    protected override void Created() => CacheScrollRects();

    protected override void Disabled() => EndRedirection();

    private void CacheScrollRects()
    {
        m_innerScrollRect ??= Get<ScrollView>();
        // The search starts at the parent, so that it does not find the strip's own scroll view.
        m_parentScrollRect ??= Object.Parent?.GetAbove<ScrollView>();
    }

    private void EndRedirection()
    {
        if (m_redirected is not { } pointer)
        {
            return;
        }
        // Cleared first, so a second call, such as Disabled after OnEndDrag, does nothing. A
        // stored pointer also means that both scroll views were found.
        m_redirected = null;
        m_innerScrollRect!.Horizontal = m_savedHorizontal;
        m_parentScrollRect!.OnEndDrag(pointer);
    }
}
