using System.Numerics;

namespace Engine;

/// <summary>
/// Moves its content behind a window: by drag, with a run-out after the release, and by wheel. At the ends the content gives way
/// and springs back. Its drag handlers may also be called by others who hand a drag on.
/// </summary>
public sealed class ScrollView : Component, IDragHandler, IWheelHandler
{
    /// <summary>The part of the speed that is left one second after the release.</summary>
    private const float RunOut = 0.135f;

    /// <summary>How fast the content springs back from beyond an end.</summary>
    private const float Spring = 14;

    /// <summary>How far the content follows a drag beyond an end, in relation to the window.</summary>
    private const float Stretch = 0.55f;

    private const float UnitsPerWheelStep = 120;

    /// <summary>Slower than this, in units a second, counts as rest.</summary>
    private const float Rest = 1;

    [Authored] private Box? _content;
    [Authored] private Box? _viewport;
    [Authored] private bool _horizontal;
    [Authored] private bool _vertical = true;

    private int _pointer = -1;
    private Vector2 _dragStart;
    private Vector2 _contentStart;
    private Vector2 _lastOffset;
    private Vector2 _reportedOffset;

    /// <summary>Raised once a frame when the content has moved, whatever moved it.</summary>
    public event Action? Moved;

    public Box? Content { get => _content; set => _content = value; }

    public Box? Viewport { get => _viewport; set => _viewport = value; }

    /// <summary>What the content is seen through: the viewport or, without one, the object's own rectangle.</summary>
    public Box Window => _viewport ?? Box!;

    public bool Horizontal { get => _horizontal; set => _horizontal = value; }

    public bool Vertical { get => _vertical; set => _vertical = value; }

    /// <summary>Units a second of menu time.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragging => _pointer >= 0;

    /// <summary>Whether there is more content than the window shows.</summary>
    public bool HasMore => _content is not null && Range() is var (least, most) && OnlyOpen(most - least) != Vector2.Zero;

    public void StopMovement() => Velocity = Vector2.Zero;

    /// <summary>Back to where a list begins, whatever the player did there before.</summary>
    public void ShowTop()
    {
        StopMovement();
        Position = Vector2.UnitY;
    }

    /// <summary>The place of the window over the content, from 0 to 1: from where one begins to read, and bottom to top.</summary>
    public Vector2 Position
    {
        get => new(IsSwapped ? 1 - PositionAlong(Axis.Across) : PositionAlong(Axis.Across), PositionAlong(Axis.Down));
        set
        {
            if (_content is null)
            {
                return;
            }
            var (least, most) = Range();
            var share = IsSwapped ? value with { X = 1 - value.X } : value;
            _content.Offset += ToOffset(OnlyOpen(most + (least - most) * share));
            StopMovement();
        }
    }

    private float PositionAlong(Axis axis)
    {
        var (least, most) = Range();
        var way = most.Along(axis) - least.Along(axis);
        return way <= 0 ? 1 : Math.Clamp(most.Along(axis) / way, 0, 1);
    }

    protected override void Created() => HitArea.Ensure(Object);

    protected override void Enabled()
    {
        if (_content is not null)
        {
            _lastOffset = _reportedOffset = _content.Offset;
        }
    }

    protected override void Disabled()
    {
        _pointer = -1;
        StopMovement();
    }

    // ---- drags and wheel ----

    public void OnPotentialDrag(PointerEvent pointer) => StopMovement();

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (_content is null || _pointer >= 0)
        {
            return;
        }
        _pointer = pointer.Pointer;
        _dragStart = InViewport(pointer);
        _contentStart = _lastOffset = _content.Offset;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (_content is null || pointer.Pointer != _pointer)
        {
            return;
        }
        _content.Offset = _contentStart;
        var way = OnlyOpen(InViewport(pointer) - _dragStart);
        var (least, most) = Range();
        var inRange = Vector2.Clamp(way, Vector2.Min(least, Vector2.Zero), Vector2.Max(most, Vector2.Zero));
        _content.Offset = _contentStart + ToOffset(inRange + GiveWay(way - inRange));
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (pointer.Pointer == _pointer)
        {
            _pointer = -1;
        }
    }

    public void OnWheel(float steps)
    {
        if (!_vertical && Object.Parent?.GetAbove<ScrollView>() is { _vertical: true } list)
        {
            // A strip within a list must not catch the wheel that turns the list.
            list.OnWheel(steps);
            return;
        }
        if (_content is null)
        {
            return;
        }
        StopMovement();
        var way = _vertical ? new Vector2(0, -steps * UnitsPerWheelStep) : new Vector2(steps * UnitsPerWheelStep, 0);
        var (least, most) = Range();
        _content.Offset += ToOffset(OnlyOpen(Vector2.Clamp(way, least, most)));
    }

    private bool IsSwapped => _content?.Object.Parent?.Box is { IsSwapped: true };

    // And back: offsets count from the other side where sides are swapped.
    private Vector2 ToOffset(Vector2 way) => IsSwapped ? way with { X = -way.X } : way;

    private Vector2 InViewport(PointerEvent pointer) => Window.Object.ToLocal(pointer.Camera.ToWorld(pointer.Position));

    private Vector2 OnlyOpen(Vector2 way) => new(_horizontal ? way.X : 0, _vertical ? way.Y : 0);

    // Ever less the further the finger pulls.
    private Vector2 GiveWay(Vector2 beyond)
    {
        var window = Window.Size;
        return new Vector2(GiveWay(beyond.X, window.X), GiveWay(beyond.Y, window.Y));
    }

    private static float GiveWay(float beyond, float window) =>
        beyond == 0 || window <= 0 ? 0 : beyond * Stretch * window / (window + Math.Abs(beyond) * Stretch);

    /// <summary>
    /// How far the content may move from where it is: to its last position and to its first one. Content smaller than the window
    /// rests where its pivot says.
    /// </summary>
    private (Vector2 Least, Vector2 Most) Range()
    {
        var window = Window.Rect;
        var content = _content!;
        var scale = content.Object.Scale;
        var size = content.Size * scale;
        var corner = content.LocalPosition - content.ShownPivot * size;
        var first = window.Min - corner;
        var last = window.Max - (corner + size);
        var rest = first + (last - first) * content.ShownPivot;
        return (
            new Vector2(size.X > window.Width ? last.X : rest.X, size.Y > window.Height ? last.Y : rest.Y),
            new Vector2(size.X > window.Width ? first.X : rest.X, size.Y > window.Height ? first.Y : rest.Y));
    }

    // ---- movement ----

    protected override void LateUpdate()
    {
        if (_content is null)
        {
            return;
        }
        var step = Clock.RealStep;
        if (step > 0)
        {
            if (IsDragging)
            {
                // Smoothed over a few frames, so that one stray event does not decide the run-out.
                Velocity = Vector2.Lerp(Velocity, ToOffset(_content.Offset - _lastOffset) / step, Math.Min(1, step * 15));
            }
            else
            {
                RunOn(step);
            }
        }
        _lastOffset = _content.Offset;
        if (_reportedOffset != _content.Offset)
        {
            _reportedOffset = _content.Offset;
            Moved?.Invoke();
        }
    }

    private void RunOn(float step)
    {
        var (least, most) = Range();
        var velocity = Velocity;
        var way = Vector2.Zero;
        if (_horizontal)
        {
            (way.X, velocity.X) = RunOn(least.X, most.X, velocity.X, step);
        }
        if (_vertical)
        {
            (way.Y, velocity.Y) = RunOn(least.Y, most.Y, velocity.Y, step);
        }
        Velocity = velocity;
        if (way != Vector2.Zero)
        {
            _content!.Offset += ToOffset(way);
        }
    }

    private static (float Way, float Velocity) RunOn(float least, float most, float velocity, float step)
    {
        // Beyond an end: the distance still to go back.
        var back = least > 0 ? least : most < 0 ? most : 0;
        if (Math.Abs(back) > 0.01f)
        {
            var fade = MathF.Exp(-Spring * step);
            var push = velocity - Spring * back;
            var left = (-back + push * step) * fade;
            return (left + back, (push - Spring * (-back + push * step)) * fade);
        }
        if (back != 0 || velocity == 0)
        {
            return (back, back != 0 ? 0 : velocity);
        }
        velocity *= MathF.Pow(RunOut, step);
        return Math.Abs(velocity) < Rest ? (0, 0) : (velocity * step, velocity);
    }
}
