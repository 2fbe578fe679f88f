using System.Numerics;

namespace Engine;

/// <summary>What the player holds, pressed and let go in this frame, and the events behind it in their order.</summary>
public sealed class InputState
{
    private readonly List<InputEvent> _posted = [];
    private readonly List<InputEvent> _events = [];
    private readonly List<Touch> _touches = [];
    private readonly HashSet<Key> _held = [];
    private readonly HashSet<Key> _pressed = [];
    private readonly HashSet<Key> _released = [];
    private Vector2 _stick;

    /// <summary>The events of this frame. Positions are pixels of the game's frame, y upwards.</summary>
    public IReadOnlyList<InputEvent> Events => _events;

    /// <summary>The fingers on the screen; the mouse is not among them.</summary>
    public IReadOnlyList<Touch> Touches => _touches;

    public Vector2 MousePosition { get; private set; }

    public bool MouseHeld { get; private set; }

    public bool MousePressed { get; private set; }

    public bool MouseReleased { get; private set; }

    public float Wheel { get; private set; }

    /// <summary>The text field that takes what the player types.</summary>
    public InputField? Field { get; internal set; }

    public bool IsHeld(Key key) => _held.Contains(key);

    public bool IsPressed(Key key) => _pressed.Contains(key);

    public bool IsReleased(Key key) => _released.Contains(key);

    /// <summary>-1, 0 or 1 from the arrow keys or A and D, or else how far the stick of a game pad is pushed.</summary>
    public float Horizontal => Axis(Key.Left, Key.A, Key.Right, Key.D, _stick.X);

    /// <summary>The same from the arrow keys or S and W.</summary>
    public float Vertical => Axis(Key.Down, Key.S, Key.Up, Key.W, _stick.Y);

    /// <summary>Takes part in the next frame.</summary>
    public void Post(in InputEvent input) => _posted.Add(input);

    private float Axis(Key low, Key lowLetter, Key high, Key highLetter, float stick)
    {
        var keys = (IsHeld(high) || IsHeld(highLetter) ? 1 : 0) - (IsHeld(low) || IsHeld(lowLetter) ? 1 : 0);
        return keys != 0 ? keys : stick;
    }

    internal void BeginFrame()
    {
        MousePressed = MouseReleased = false;
        Wheel = 0;
        _pressed.Clear();
        _released.Clear();
        _events.Clear();
        _touches.RemoveAll(static touch => touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled);
        for (var i = 0; i < _touches.Count; i++)
        {
            _touches[i] = _touches[i] with { Phase = TouchPhase.Stationary };
        }
        _events.AddRange(_posted);
        _posted.Clear();
        foreach (var input in _events)
        {
            Apply(input);
        }
    }

    private void Apply(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.PointerDown or InputKind.PointerMove or InputKind.PointerUp or InputKind.PointerCancel:
                if (input.Pointer == 0)
                {
                    ApplyMouse(input);
                }
                else
                {
                    ApplyTouch(input);
                }
                break;
            case InputKind.Wheel:
                Wheel += input.Position.Y;
                break;
            case InputKind.Stick:
                _stick = input.Position;
                break;
            case InputKind.KeyDown:
                if (_held.Add(input.Key))
                {
                    _pressed.Add(input.Key);
                }
                break;
            case InputKind.KeyUp:
                if (_held.Remove(input.Key))
                {
                    _released.Add(input.Key);
                }
                break;
        }
    }

    private void ApplyMouse(in InputEvent input)
    {
        MousePosition = input.Position;
        if (input.Kind == InputKind.PointerDown)
        {
            MouseHeld = MousePressed = true;
        }
        else if (input.Kind != InputKind.PointerMove && MouseHeld)
        {
            MouseHeld = false;
            MouseReleased = true;
        }
    }

    private void ApplyTouch(in InputEvent input)
    {
        var phase = input.Kind switch
        {
            InputKind.PointerDown => TouchPhase.Began,
            InputKind.PointerMove => TouchPhase.Moved,
            InputKind.PointerUp => TouchPhase.Ended,
            _ => TouchPhase.Cancelled,
        };
        for (var i = 0; i < _touches.Count; i++)
        {
            if (_touches[i].Finger == input.Pointer)
            {
                // A touch that began in this frame stays new for the watchers, wherever it moved meanwhile.
                var kept = phase == TouchPhase.Moved && _touches[i].Phase == TouchPhase.Began ? TouchPhase.Began : phase;
                _touches[i] = new Touch(input.Pointer, input.Position, kept);
                return;
            }
        }
        if (phase == TouchPhase.Began)
        {
            _touches.Add(new Touch(input.Pointer, input.Position, phase));
        }
    }
}
