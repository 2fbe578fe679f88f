using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of an interface object. Anchors are fractions of the parent's rectangle; size and offset are independent
/// numbers, from which the rectangle follows at once.
/// </summary>
public sealed class Box : Component
{
    [Authored] private Vector2 _anchorMin = new(0.5f, 0.5f);
    [Authored] private Vector2 _anchorMax = new(0.5f, 0.5f);
    [Authored] private Vector2 _pivot = new(0.5f, 0.5f);
    [Authored] private Vector2 _offset;
    [Authored] private Vector2 _extraSize = new(100, 100);
    [Authored] private Sides _sides;

    // The running components that change how everything at and below this object is drawn and touched.
    internal CanvasGroup? Group;
    internal Mask? Mask;
    internal CanvasLayer? Layer;

    internal bool IsMarked;

    public Vector2 AnchorMin { get => _anchorMin; set => Change(ref _anchorMin, value, changesSize: true); }

    public Vector2 AnchorMax { get => _anchorMax; set => Change(ref _anchorMax, value, changesSize: true); }

    /// <summary>The point of the rectangle that offset, turn and scale refer to, from its lower left corner.</summary>
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value, changesSize: false); }

    /// <summary>From the anchor point to the pivot.</summary>
    public Vector2 Offset { get => _offset; set => Change(ref _offset, value, changesSize: false); }

    /// <summary>Added to the size that the anchors span.</summary>
    public Vector2 ExtraSize { get => _extraSize; set => Change(ref _extraSize, value, changesSize: true); }

    private Box? ParentBox => Object.Parent?.Box;

    public Vector2 Size
    {
        get => _anchorMin == _anchorMax || ParentBox is null ? _extraSize : ParentBox.Size * (_anchorMax - _anchorMin) + _extraSize;
        set => ExtraSize = value - AnchorSpan;
    }

    private Vector2 AnchorSpan => ParentBox is null ? Vector2.Zero : ParentBox.Size * (_anchorMax - _anchorMin);

    /// <summary>The rectangle in the object's own units, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            var corner = -ShownPivot * size;
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    /// <summary>What becomes of left and right for all that lies in this box, where one reads from right to left.</summary>
    public Sides Sides { get => _sides; set => _sides = value; }

    /// <summary>True while what lies in this box has changed sides: left is right, in places and in texts.</summary>
    public bool IsSwapped => World.ReadsFromRight && Swaps;

    private bool Swaps
    {
        get
        {
            var box = this;
            while (box is { _sides: Sides.AsAround })
            {
                box = box.ParentBox;
            }
            return box?._sides == Sides.Swap;
        }
    }

    /// <summary>Covers the parent, whatever its size.</summary>
    public void FillParent() => (AnchorMin, AnchorMax, Offset, ExtraSize) = (Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);

    internal Vector2 LocalPosition => OnItsSide(AnchorPoint + _offset);

    internal void MoveTo(Vector2 localPosition) => Offset = OnItsSide(localPosition) - AnchorPoint;

    /// <summary>The pivot where one sees it.</summary>
    internal Vector2 ShownPivot => ParentBox is { IsSwapped: true } ? _pivot with { X = 1 - _pivot.X } : _pivot;

    // The way there is also the way back.
    private Vector2 OnItsSide(Vector2 place)
    {
        if (ParentBox is not { IsSwapped: true } parent)
        {
            return place;
        }
        var area = parent.Rect;
        return place with { X = 2 * area.X + area.Width - place.X };
    }

    private Vector2 AnchorPoint
    {
        get
        {
            if (ParentBox is not { } parent)
            {
                return Vector2.Zero;
            }
            var area = parent.Rect;
            return area.Min + area.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
        }
    }

    private void Change(ref Vector2 field, Vector2 value, bool changesSize)
    {
        if (field == value)
        {
            return;
        }
        field = value;
        Object.MarkPlacement();
        if (changesSize)
        {
            MarkLayout();
        }
    }

    /// <summary>Asks for a new layout of whatever arranges this box or lies in it, at the end of the frame.</summary>
    public void MarkLayout() => World.Layout.Mark(this);

    // The layout's own changes ask for no further layout: it goes on to the children by itself.

    internal void Resize(Axis axis, float size)
    {
        var extra = _extraSize.With(axis, size - AnchorSpan.Along(axis));
        if (_extraSize != extra)
        {
            _extraSize = extra;
            Object.MarkPlacement();
        }
    }

    /// <summary>Anchors the box to the upper left corner of its parent and puts it at a distance from there.</summary>
    internal void PlaceFromTopLeft(Axis axis, float distance, float size, float scale = 1)
    {
        var anchor = axis == Axis.Across ? 0 : 1;
        var toPivot = axis == Axis.Across ? distance + _pivot.X * size * scale : -(distance + (1 - _pivot.Y) * size * scale);
        var anchorMin = _anchorMin.With(axis, anchor);
        var anchorMax = _anchorMax.With(axis, anchor);
        var offset = _offset.With(axis, toPivot);
        var extra = _extraSize.With(axis, size);
        if (_anchorMin == anchorMin && _anchorMax == anchorMax && _offset == offset && _extraSize == extra)
        {
            return;
        }
        (_anchorMin, _anchorMax, _offset, _extraSize) = (anchorMin, anchorMax, offset, extra);
        Object.MarkPlacement();
    }
}
