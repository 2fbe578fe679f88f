using System.Numerics;

namespace Engine;

/// <summary>Turns the player's touches into presses, clicks and drags of interface objects, and hands what he types to the text field.</summary>
public sealed class Pointers(World world)
{
    /// <summary>Pixels that a pointer must travel before a press becomes a drag.</summary>
    public const float DragThreshold = 10;

    private readonly List<Canvas> _canvases = [];
    private readonly List<PointerEvent> _down = [];
    private readonly Stack<PointerEvent> _spare = new();
    private readonly List<Graphic> _hits = [];
    private Vector2 _windowCorner;

    /// <summary>True while a button answers its click, whether by a finger, the mouse or a key. Whoever goes on to something else ends it.</summary>
    public bool IsClicking { get; set; }

    internal void Add(Canvas canvas) => _canvases.Add(canvas);

    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    /// <summary>Everything that takes a touch at a pixel of the screen, the front-most first.</summary>
    public void CollectHits(Vector2 pixel, List<Graphic> hits)
    {
        hits.Clear();
        for (var i = _canvases.Count - 1; i >= 0; i--)
        {
            _canvases[i].CollectHits(pixel, hits);
        }
    }

    /// <summary>The front-most thing that takes a touch at a pixel of the screen.</summary>
    public Graphic? HitAt(Vector2 pixel)
    {
        CollectHits(pixel, _hits);
        return _hits.Count > 0 ? _hits[0] : null;
    }

    /// <summary>What a press at a pixel of the screen would reach at this moment.</summary>
    public Graphic? PressableAt(Vector2 pixel)
    {
        var hit = HitAt(pixel);
        for (var at = hit?.Object; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (component is IPressGuard { TakesPresses: false } && component.IsRunning)
                {
                    return null;
                }
            }
        }
        return hit;
    }

    internal void Run()
    {
        KeepPlaces();
        var events = world.Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
            var input = events[i];
            switch (input.Kind)
            {
                case InputKind.PointerDown:
                    Press(input);
                    break;
                case InputKind.PointerMove when Find(input.Pointer) is { } pointer:
                    Move(pointer, input.Position);
                    break;
                case InputKind.PointerUp when Find(input.Pointer) is { } pointer:
                    Move(pointer, input.Position);
                    Release(pointer, mayClick: true);
                    break;
                case InputKind.PointerCancel when Find(input.Pointer) is { } pointer:
                    Release(pointer, mayClick: false);
                    break;
                case InputKind.Wheel:
                    var turned = FindAbove<IWheelHandler>(HitAt(world.Input.MousePosition));
                    Send(turned, input.Position.Y, static (IWheelHandler handler, float steps) => handler.OnWheel(steps));
                    break;
                case InputKind.KeyDown or InputKind.Text or InputKind.Composing:
                    Send(world.Input.Field?.Object, input, static (InputField field, InputEvent typed) => field.Take(typed));
                    break;
            }
        }
    }

    // When the window changes its size, who holds something stays at the same pixel of it, and that is another one of the frame.
    private void KeepPlaces()
    {
        var corner = world.Screen.FromWindow(Vector2.Zero);
        foreach (var down in _down)
        {
            down.Position += corner - _windowCorner;
            down.PressPosition += corner - _windowCorner;
        }
        _windowCorner = corner;
    }

    private PointerEvent? Find(int pointer)
    {
        foreach (var down in _down)
        {
            if (down.Pointer == pointer)
            {
                return down;
            }
        }
        return null;
    }

    private void Press(in InputEvent input)
    {
        if (Find(input.Pointer) is { } lost)
        {
            // Its release went astray, for example outside of the window.
            Release(lost, mayClick: false);
        }
        var hit = PressableAt(input.Position);
        if (world.Input.Field is { } field && field.Object != hit?.Object)
        {
            Send(field.Object, false, static (InputField field, bool _) => field.Deselect());
        }
        if (hit is null)
        {
            return;
        }
        var pointer = _spare.Count > 0 ? _spare.Pop() : new PointerEvent();
        pointer.Pointer = input.Pointer;
        pointer.Position = pointer.PressPosition = input.Position;
        pointer.Delta = Vector2.Zero;
        pointer.IsDragging = false;
        pointer.Hit = hit;
        pointer.Camera = hit.Object.GetAbove<Canvas>()!.Camera;
        pointer.Pressed = FindAbove<IPressHandler>(hit);
        pointer.Clickable = FindAbove<IClickHandler>(hit);
        pointer.Dragged = FindAbove<IDragHandler>(hit);
        _down.Add(pointer);
        Send(pointer.Pressed, pointer, static (IPressHandler handler, PointerEvent pointer) => handler.OnPointerDown(pointer));
        Send(pointer.Dragged, pointer, static (IDragHandler handler, PointerEvent pointer) => handler.OnPotentialDrag(pointer));
    }

    private static void Move(PointerEvent pointer, Vector2 position)
    {
        if (position == pointer.Position)
        {
            return;
        }
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        if (pointer.Dragged is null)
        {
            return;
        }
        if (!pointer.IsDragging)
        {
            if (Vector2.Distance(position, pointer.PressPosition) < DragThreshold)
            {
                return;
            }
            BeginDrag(pointer);
        }
        Send(pointer.Dragged, pointer, static (IDragHandler handler, PointerEvent pointer) => handler.OnDrag(pointer));
    }

    private static void BeginDrag(PointerEvent pointer)
    {
        pointer.IsDragging = true;
        pointer.Clickable = null;
        if (pointer.Pressed != pointer.Dragged)
        {
            // The list takes over the press that began on one of its buttons.
            LetGo(pointer);
        }
        Send(pointer.Dragged, pointer, static (IDragHandler handler, PointerEvent pointer) => handler.OnBeginDrag(pointer));
    }

    private static void LetGo(PointerEvent pointer)
    {
        var pressed = pointer.Pressed;
        pointer.Pressed = null;
        Send(pressed, pointer, static (IPressHandler handler, PointerEvent pointer) => handler.OnPointerUp(pointer));
    }

    private void Release(PointerEvent pointer, bool mayClick)
    {
        _down.Remove(pointer);
        var clickable = pointer.Clickable;
        var isClick = mayClick && clickable is not null && FindAbove<IClickHandler>(HitAt(pointer.Position)) == clickable;
        LetGo(pointer);
        if (isClick)
        {
            Send(clickable, pointer, static (IClickHandler handler, PointerEvent pointer) => handler.OnPointerClick(pointer));
        }
        if (pointer.IsDragging)
        {
            Send(pointer.Dragged, pointer, static (IDragHandler handler, PointerEvent pointer) => handler.OnEndDrag(pointer));
        }
        pointer.Hit = null;
        pointer.Clickable = pointer.Dragged = null;
        _spare.Push(pointer);
    }

    private static SceneObject? FindAbove<T>(Graphic? hit) where T : class
    {
        for (var at = hit?.Object; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (component is T && component.IsRunning)
                {
                    return at;
                }
            }
        }
        return null;
    }

    // By index, since handlers may add or remove components. One handler's fault must not cost the others their event.
    private static void Send<T, TArgument>(SceneObject? target, TArgument argument, Action<T, TArgument> call) where T : class
    {
        if (!target.IsAlive())
        {
            return;
        }
        for (var i = 0; i < target.Components.Length; i++)
        {
            var component = target.Components[i];
            if (component is not T handler || !component.SwitchedOn)
            {
                continue;
            }
            try
            {
                call(handler, argument);
            }
            catch (Exception error)
            {
                Log.Error(error, component);
            }
        }
    }
}
