using System.Numerics;

namespace Game;

/// <summary>
/// Shows a long list of records as a grid, with no more views than fit into the window and a few lines beside it. At rest it
/// glides to the nearest line.
/// </summary>
/// <remarks>Along the main axis lines follow each other; cells of a line lie along the cross axis.</remarks>
public sealed class GridRecyclableScrollView<TItem, TData>
    where TItem : Component, IScrollViewItem<TData>
{
    private readonly GridRecyclableScrollViewConfig svConfig;
    private readonly ObjectPool<TItem> pool;
    private readonly List<TItem> activeItems = [];
    private List<TData> allData = [];
    private int totalItems;
    private int mainAxisCount;
    private int visibleMainAxisCount;
    private int currentStartIndex = -1;
    private Vector2 m_cell;
    private Vector2 m_step;

    public GridRecyclableScrollView(GridRecyclableScrollViewConfig config)
    {
        svConfig = config;
        CalculateGridParameters();
        pool = new ObjectPool<TItem>(config.itemTemplate, config.content.Object, visibleMainAxisCount * CrossAxisCount);
        config.itemTemplate.SetActive(false);
        if (config.scrollRect != null)
        {
            config.scrollRect.Moved += UpdateVisibleItems;
        }
        config.lateUpdateAction = Snap;
        config.gridLayout.SwitchedOn = false;
    }

    /// <summary>The views built now. The list changes with the next scroll.</summary>
    public IReadOnlyList<TItem> ActiveItems => activeItems;

    /// <summary>Some more are built on both sides, where nobody can tap them. Also right while the screen still grows out of nothing.</summary>
    public IEnumerable<TItem> ItemsInView => activeItems.Where(item => IsInView(item.Box!));

    private bool IsHorizontal => svConfig.scrollDirection == GridRecyclableScrollViewConfig.ScrollDirection.Horizontal;

    private int CrossAxisCount => Math.Max(1, IsHorizontal ? svConfig.rows : svConfig.columns);

    private float MainAxisStep => IsHorizontal ? m_step.X : m_step.Y;

    private Edges Padding => svConfig.gridLayout.Padding;

    private Box Window => svConfig.scrollRect?.Window ?? svConfig.Box!;

    /// <summary>How far the list is scrolled: 0 at its start, up to <see cref="MaxOffset"/>.</summary>
    private float Offset
    {
        get => IsHorizontal ? -svConfig.content.Offset.X : svConfig.content.Offset.Y;
        set
        {
            var place = svConfig.content.Offset;
            svConfig.content.Offset = IsHorizontal ? place with { X = -value } : place with { Y = value };
        }
    }

    private float MaxOffset
    {
        get
        {
            var hidden = svConfig.content.Size - Window.Size;
            return Math.Max(IsHorizontal ? hidden.X : hidden.Y, 0);
        }
    }

    /// <summary>The grid keeps the caller's list; after changing it, fill the grid again.</summary>
    /// <param name="startDataIndex">The record whose line comes first in the window.</param>
    public void SetData(List<TData>? itemData, int startDataIndex = 0)
    {
        Fill(itemData);
        var line = Math.Clamp(startDataIndex / CrossAxisCount, 0, Math.Max(mainAxisCount - 1, 0));
        Offset = Math.Clamp(line * MainAxisStep, 0, MaxOffset);
        UpdateVisibleItems();
    }

    /// <summary>Stays where the list is scrolled to, as far as the new records reach.</summary>
    public void SetDataKeepPosition(List<TData>? itemData)
    {
        var before = Offset;
        Fill(itemData);
        Offset = Math.Clamp(before, 0, MaxOffset);
        UpdateVisibleItems();
    }

    private void Fill(List<TData>? itemData)
    {
        currentStartIndex = -1;
        CalculateGridParameters();
        allData = itemData ?? [];
        totalItems = allData.Count;
        mainAxisCount = (totalItems + CrossAxisCount - 1) / CrossAxisCount;
        svConfig.scrollRect?.StopMovement();
        var size = svConfig.content.Size;
        var spacing = m_step - m_cell;
        svConfig.content.Size = IsHorizontal
            ? size with { X = m_step.X * mainAxisCount - spacing.X + Padding.Across }
            : size with { Y = m_step.Y * mainAxisCount - spacing.Y + Padding.Down };
    }

    private bool IsInView(Box item)
    {
        var middle = (IsHorizontal ? item.Offset.X + m_cell.X / 2 : m_cell.Y / 2 - item.Offset.Y) - Offset;
        return middle >= 0 && middle < (IsHorizontal ? Window.Size.X : Window.Size.Y);
    }

    private void CalculateGridParameters()
    {
        m_cell = svConfig.gridLayout.Cell;
        m_step = m_cell + svConfig.gridLayout.Spacing;
        var extent = IsHorizontal ? Window.Size.X : Window.Size.Y;
        var fitting = (int)MathF.Ceiling(extent / Math.Max(MainAxisStep, 0.0001f));
        visibleMainAxisCount = Math.Max(1, fitting + 2 * svConfig.buffer);
    }

    private void UpdateVisibleItems()
    {
        var startMargin = IsHorizontal ? Padding.Left : Padding.Top;
        var first = (int)MathF.Floor((Offset - startMargin) / MainAxisStep) - svConfig.buffer;
        first = Math.Clamp(first, 0, Math.Max(mainAxisCount - visibleMainAxisCount, 0));
        if (first != currentStartIndex)
        {
            currentStartIndex = first;
            RecycleItems();
            ShowVisibleItems();
        }
    }

    private void RecycleItems()
    {
        foreach (var item in activeItems)
        {
            pool.ReturnObject(item);
        }
        activeItems.Clear();
    }

    private void ShowVisibleItems()
    {
        var end = Math.Min(currentStartIndex + visibleMainAxisCount, mainAxisCount);
        for (var line = currentStartIndex; line < end; line++)
        {
            var first = line * CrossAxisCount;
            var count = Math.Min(CrossAxisCount, totalItems - first);
            for (var i = 0; i < count; i++)
            {
                var item = pool.GetObject();
                Place(item.Box!, line, i, count);
                item.ItemDataRefresh(allData[first + i]);
                activeItems.Add(item);
            }
        }
    }

    // Each line is aligned by its own number of cells, so a short last one is centred below the others.
    private void Place(Box item, int line, int index, int count)
    {
        var window = svConfig.scrollRect?.Viewport?.Size ?? svConfig.content.Size;
        var taken = m_step * count - (m_step - m_cell);
        Vector2 place = new(Padding.Left, Padding.Top);
        if (IsHorizontal)
        {
            var free = Math.Max(0, window.Y - Padding.Down - taken.Y);
            place += new Vector2(m_step.X * line, m_step.Y * index + free * (int)svConfig.leftVerticalAlignment / 2);
        }
        else
        {
            var free = Math.Max(0, window.X - Padding.Across - taken.X);
            place += new Vector2(m_step.X * index + free * (int)svConfig.topHorizontalAlignment / 2, m_step.Y * line);
        }
        item.AnchorMin = item.AnchorMax = item.Pivot = new Vector2(0, 1);
        item.Offset = new Vector2(place.X, -place.Y);
        item.ExtraSize = m_cell;
    }

    // ---- gliding to a line ----

    private void Snap()
    {
        if (!svConfig.enableAutoSnap || totalItems <= 0 || MainAxisStep <= 0 || svConfig.IsDragging
            || svConfig.scrollRect is not { SwitchedOn: true } scroll)
        {
            return;
        }
        if (Math.Abs(IsHorizontal ? scroll.Velocity.X : scroll.Velocity.Y) > svConfig.snapVelocityThreshold)
        {
            return;
        }
        var current = Offset;
        var target = NearestLine(current);
        var way = svConfig.snapSpeed * svConfig.Clock.RealStep;
        var next = current + Math.Clamp(target - current, -way, way);
        if (Math.Abs(target - next) <= svConfig.snapOffsetThreshold)
        {
            scroll.StopMovement();
            next = target;
        }
        if (Math.Abs(next - current) > 1e-6f * Math.Max(Math.Abs(current), Math.Abs(next)))
        {
            Offset = next;
            UpdateVisibleItems();
        }
    }

    private float NearestLine(float offset)
    {
        var max = MaxOffset;
        return Math.Clamp(MathF.Round(Math.Clamp(offset, 0, max) / MainAxisStep) * MainAxisStep, 0, max);
    }
}
