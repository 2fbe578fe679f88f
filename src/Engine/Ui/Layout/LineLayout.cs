/*
 * Lines children up along the axis that Line names and sets them beside each other's edge on the
 * other axis. Size queries go through Wanted and placement through Arrange, once per axis; both
 * first refill the shared child list, which the length and spacing helpers only read. Arrange then
 * hands over to ArrangeAlong or ArrangeBeside, and both place each child through Put.
 */
namespace Engine;

/// <summary>Puts the children one after another.</summary>
public abstract class LineLayout : LayoutGroup
{
    [Authored] private float _spacing;
    [Authored] private bool _controlWidth;
    [Authored] private bool _controlHeight;
    [Authored] private bool _expandWidth;
    [Authored] private bool _expandHeight;
    [Authored] private bool _scaleWidth;
    [Authored] private bool _scaleHeight;
    [Authored] private bool _reversed;

    private readonly List<Box> _children = [];

    private protected abstract Axis Line { get; }

    public float Spacing { get => _spacing; set => Change(ref _spacing, value); }

    /// <summary>Gives the children the width they ask for; otherwise they keep their own.</summary>
    public bool ControlWidth { get => _controlWidth; set => Change(ref _controlWidth, value); }

    public bool ControlHeight { get => _controlHeight; set => Change(ref _controlHeight, value); }

    /// <summary>Spreads the children over the whole width; with <see cref="ControlWidth"/> they grow to fill it.</summary>
    public bool ExpandWidth { get => _expandWidth; set => Change(ref _expandWidth, value); }

    public bool ExpandHeight { get => _expandHeight; set => Change(ref _expandHeight, value); }

    /// <summary>Lets a child that is scaled up or down take as much room as one sees.</summary>
    public bool ScaleWidth { get => _scaleWidth; set => Change(ref _scaleWidth, value); }

    public bool ScaleHeight { get => _scaleHeight; set => Change(ref _scaleHeight, value); }

    /// <summary>Puts the last child first.</summary>
    public bool Reversed { get => _reversed; set => Change(ref _reversed, value); }

    public override float PreferredWidth => Wanted(Axis.Across);

    public override float PreferredHeight => Wanted(Axis.Down);

    public override void SetLayoutHorizontal() => Arrange(Axis.Across);

    public override void SetLayoutVertical() => Arrange(Axis.Down);

    private bool Controls(Axis axis) => axis == Axis.Across ? _controlWidth : _controlHeight;

    private bool Expands(Axis axis) => axis == Axis.Across ? _expandWidth : _expandHeight;

    /// <summary>
    /// A factor of 1 makes a scaled child count with its unscaled size when the switch for this
    /// axis is off.
    /// </summary>
    private float Scale(Box child, Axis axis) => (axis == Axis.Across ? _scaleWidth : _scaleHeight) ? child.Object.Scale.Along(axis) : 1;

    /// <summary>
    /// Measured after scaling: a child that asks for 100 at a counted scale of 0.5 takes 50 in the
    /// line.
    /// </summary>
    private float Length(Box child, Axis axis) =>
        (Controls(axis) ? LayoutSize.Wanted(child, axis) : child.Size.Along(axis)) * Scale(child, axis);

    private float Wanted(Axis axis)
    {
        CollectChildren(_children);
        return Padding.Along(axis) + (axis == Line ? TotalLength(axis) + TotalSpacing : GreatestLength(axis));
    }

    /// <summary>
    /// Three children at spacing 10 need 20; the lower limit keeps an empty line from subtracting
    /// one spacing.
    /// </summary>
    private float TotalSpacing => _spacing * Math.Max(_children.Count - 1, 0);

    private float TotalLength(Axis axis)
    {
        var total = 0f;
        foreach (var child in _children)
        {
            total += Length(child, axis);
        }
        return total;
    }

    private float GreatestLength(Axis axis)
    {
        var greatest = 0f;
        foreach (var child in _children)
        {
            greatest = Math.Max(greatest, Length(child, axis));
        }
        return greatest;
    }

    private void Arrange(Axis axis)
    {
        CollectChildren(_children);
        var room = Box!.Size.Along(axis) - Padding.Along(axis);
        if (axis == Line)
        {
            ArrangeAlong(axis, room);
        }
        else
        {
            ArrangeBeside(axis, room);
        }
    }

    private void ArrangeAlong(Axis axis, float room)
    {
        var total = TotalLength(axis);
        var free = room - total - TotalSpacing;
        // Children that are given their size share what is missing, too.
        var squeeze = Controls(axis) && free < 0 && total > 0 ? Math.Max(0, (total + free) / total) : 1;
        // Must follow the squeeze, which needs the negative value. With room 200, lengths of 300
        // and spacing of 20, free is -120 and squeeze 0.6, so the children take 180 and the
        // spacing the rest.
        free = Math.Max(0, free);
        var shares = 0f;
        foreach (var child in _children)
        {
            shares += Share(child, axis);
        }
        // Once any child takes a share, the free room goes into the slots and none is left for
        // alignment. Otherwise 60 free and centred children start 30 after the padding.
        var at = Padding.Before(axis) + (shares > 0 ? 0 : free * Align.ShareBefore(axis));
        for (var i = 0; i < _children.Count; i++)
        {
            var child = _children[_reversed ? _children.Count - 1 - i : i];
            var length = Length(child, axis) * squeeze;
            // With 90 free and shares of 1 and 2, the slots grow by 30 and 60.
            var slot = length + (shares > 0 ? free * Share(child, axis) / shares : 0);
            Put(child, axis, at, slot, length);
            at += slot + _spacing;
        }
    }

    /// <summary>
    /// Expanding gives every child an equal share and overrules LayoutSize.Share, which counts only
    /// where this layout controls the size.
    /// </summary>
    private float Share(Box child, Axis axis) => Expands(axis) ? 1 : Controls(axis) ? child.Object.Get<LayoutSize>()?.Share ?? 0 : 0;

    private void ArrangeBeside(Axis axis, float room)
    {
        foreach (var child in _children)
        {
            // A controlled child is cut down to the room; one that keeps its own size may reach
            // beyond it.
            var length = Controls(axis) ? Math.Min(Length(child, axis), room) : Length(child, axis);
            Put(child, axis, Padding.Before(axis), room, length, fills: Expands(axis));
        }
    }

    /// <summary>
    /// Slot and length are in scaled units, but the box is given its size before scaling, hence the
    /// divisions: a slot of 50 at scale 0.5 makes a size of 100. Scale 0 yields size 0 instead of
    /// dividing by zero.
    /// </summary>
    private void Put(Box child, Axis axis, float at, float slot, float length, bool fills = true)
    {
        var scale = Scale(child, axis);
        if (!Controls(axis))
        {
            // The size stays untouched and only the position moves: a length of 60 centred in a
            // slot of 100 starts 20 in.
            child.PlaceFromTopLeft(axis, at + (slot - length) * Align.ShareBefore(axis), child.Size.Along(axis), scale);
        }
        else if (fills)
        {
            child.PlaceFromTopLeft(axis, at, scale == 0 ? 0 : slot / scale, scale);
        }
        else
        {
            child.PlaceFromTopLeft(axis, at + (slot - length) * Align.ShareBefore(axis), scale == 0 ? 0 : length / scale, scale);
        }
    }
}
