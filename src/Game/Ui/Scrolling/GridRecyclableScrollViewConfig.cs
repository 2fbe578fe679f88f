namespace Game;

/// <summary>The settings of a <see cref="GridRecyclableScrollView{TItem, TData}"/>. Stands on the scroll view's own object.</summary>
public sealed class GridRecyclableScrollViewConfig : Component, IDragHandler
{
    public ScrollView? scrollRect;

    /// <summary>Anchored to the upper edge of the window or, in a horizontal grid, to its left edge.</summary>
    public Box content;

    public SceneObject itemTemplate;

    /// <summary>Gives the cell size, spacing and inner margins; the grid places the views itself.</summary>
    public GridLayout gridLayout;

    public ScrollDirection scrollDirection;

    /// <summary>Cells in a row of a vertical grid.</summary>
    public int columns = 3;

    /// <summary>Cells in a column of a horizontal grid.</summary>
    public int rows = 1;

    /// <summary>Lines kept ready beyond each end of the window.</summary>
    public int buffer = 1;

    public TopHorizontalAlignment topHorizontalAlignment;
    public LeftVerticalAlignment leftVerticalAlignment;

    public bool enableAutoSnap = true;

    /// <summary>Units a second, at any game speed.</summary>
    public float snapSpeed = 210;

    /// <summary>The list glides to a line once it scrolls no faster than this.</summary>
    public float snapVelocityThreshold = 200;

    public float snapOffsetThreshold = 1;

    [Runtime] public Action? lateUpdateAction;

    public enum ScrollDirection
    {
        Vertical = 0,
        Horizontal = 1,
    }

    public enum TopHorizontalAlignment
    {
        LeftTop = 0,
        CenterTop = 1,
        RightTop = 2,
    }

    public enum LeftVerticalAlignment
    {
        TopLeft = 0,
        CenterLeft = 1,
        BottomLeft = 2,
    }

    public bool IsDragging { get; private set; }

    public void OnBeginDrag(PointerEvent pointer) => IsDragging = true;

    public void OnDrag(PointerEvent pointer)
    {
    }

    public void OnEndDrag(PointerEvent pointer) => IsDragging = false;

    protected override void LateUpdate() => lateUpdateAction?.Invoke();

    protected override void Disabled() => IsDragging = false;
}
