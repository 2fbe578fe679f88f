using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of an interface object. Anchors are fractions of the parent's rectangle; size and offset are independent
/// numbers, from which the rectangle follows at once.
/// </summary>
public sealed class Box : Component
{
    [Authored] Vector2 _anchorMin = new(0.5f, 0.5f);
    [Authored] Vector2 _anchorMax = new(0.5f, 0.5f);
    [Authored] Vector2 _pivot = new(0.5f, 0.5f);
    [Authored] Vector2 _offset;
    [Authored] Vector2 _extraSize = new(100, 100);

    // The running components that change how everything at and below this object is drawn and touched.
    internal CanvasGroup? Group;
    internal Mask? Mask;
    internal CanvasLayer? Layer;

    public Vector2 AnchorMin { get => _anchorMin; set => Change(ref _anchorMin, value); }

    public Vector2 AnchorMax { get => _anchorMax; set => Change(ref _anchorMax, value); }

    /// <summary>The point of the rectangle that offset, turn and scale refer to, from its lower left corner.</summary>
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value); }

    /// <summary>From the anchor point to the pivot.</summary>
    public Vector2 Offset { get => _offset; set => Change(ref _offset, value); }

    /// <summary>Added to the size that the anchors span.</summary>
    public Vector2 ExtraSize { get => _extraSize; set => Change(ref _extraSize, value); }

    Box? ParentBox => Object.Parent?.Box;

    public Vector2 Size
    {
        get => _anchorMin == _anchorMax || ParentBox is null ? _extraSize : ParentBox.Size * (_anchorMax - _anchorMin) + _extraSize;
        set => ExtraSize = value - (ParentBox is null ? Vector2.Zero : ParentBox.Size * (_anchorMax - _anchorMin));
    }

    /// <summary>The rectangle in the object's own units, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            return new Rect(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    internal Vector2 LocalPosition => AnchorPoint + _offset;

    internal void MoveTo(Vector2 localPosition) => Offset = localPosition - AnchorPoint;

    Vector2 AnchorPoint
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

    void Change(ref Vector2 field, Vector2 value)
    {
        if (field != value)
        {
            field = value;
            Object.MarkPlacement();
            MarkLayout();
        }
    }

    /// <summary>Asks for a new layout of whatever arranges this box, at the end of the frame.</summary>
    public void MarkLayout() => World.Layout.Mark(this);
}
