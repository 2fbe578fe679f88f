using System.Numerics;

namespace Game;

/// <summary>Hands drags that are more up and down than sideways from a horizontal strip to the list around it.</summary>
public sealed class NestedScrollRectDragRouter : Component, IDragHandler
{
    private ScrollView? m_innerScrollRect;
    private ScrollView? m_parentScrollRect;
    private bool m_redirectToParent;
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
        if (way.LengthSquared() <= float.Epsilon)
        {
            way = pointer.Delta;
        }
        if (Math.Abs(way.Y) >= Math.Abs(way.X))
        {
            m_redirectToParent = true;
            m_savedHorizontal = m_innerScrollRect.Horizontal;
            m_innerScrollRect.Horizontal = false;
            m_innerScrollRect.StopMovement();
            m_parentScrollRect.OnBeginDrag(pointer);
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (m_redirectToParent)
        {
            m_parentScrollRect?.OnDrag(pointer);
        }
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (m_redirectToParent)
        {
            m_parentScrollRect?.OnEndDrag(pointer);
            RestoreInnerScrollRect();
        }
    }

    protected override void Created() => CacheScrollRects();

    protected override void Disabled() => RestoreInnerScrollRect();

    private void CacheScrollRects()
    {
        m_innerScrollRect ??= Get<ScrollView>();
        m_parentScrollRect ??= Object.Parent?.GetAbove<ScrollView>();
    }

    private void RestoreInnerScrollRect()
    {
        if (m_redirectToParent && m_innerScrollRect != null)
        {
            m_innerScrollRect.Horizontal = m_savedHorizontal;
        }
        m_redirectToParent = false;
    }
}
