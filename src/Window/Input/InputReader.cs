/*
 * Sorts SDL events by type and posts them to the world's input as pointer, wheel, key and text
 * events. GameWindow sets Density before it passes events to Read, because mouse positions are
 * scaled by it. Fingers also get small numbers that stay the same while they touch. What has no
 * case here goes on to the game pad.
 */
using System.Numerics;
using Engine;
using SDL;

namespace Window;

/// <summary>Turns the window's events into what the player did in the game's frame.</summary>
internal sealed class InputReader
{
    // With some window managers of X11, one press arrives twice at the same instant.
    private const ulong ShortestPress = 10_000_000;

    /// <summary>
    /// The index plus 1 is the finger's number in the game; a default entry is a free slot. Slots
    /// are reused but not removed, since that would renumber the fingers behind them.
    /// </summary>
    private readonly List<SDL_FingerID> _fingers = [];
    private readonly GamePad _pad = new();
    /// <summary>
    /// Time in nanoseconds of the last left press that was let through.
    /// </summary>
    private ulong _lastPress;

    /// <summary>Pixels in one unit of the mouse's coordinates; above 1 on high-density screens.</summary>
    public float Density { get; set; } = 1;

    public void Read(in SDL_Event happened, World world)
    {
        var input = world.Input;
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                PostMouse(world, InputKind.PointerMove, happened.motion.x, happened.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                // Presses less than 10 ms after the last accepted one are dropped. A dropped press
                // leaves _lastPress alone, so a row of them cannot push the limit onwards.
                if (happened.button.timestamp - _lastPress >= ShortestPress)
                {
                    _lastPress = happened.button.timestamp;
                    PostMouse(world, InputKind.PointerDown, happened.button.x, happened.button.y);
                }
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                PostMouse(world, InputKind.PointerUp, happened.button.x, happened.button.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.Post(new InputEvent(InputKind.Wheel, Position: new Vector2(happened.wheel.x, happened.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                PostFinger(world, InputKind.PointerDown, happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                PostFinger(world, InputKind.PointerMove, happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                PostFinger(world, InputKind.PointerUp, happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                PostFinger(world, InputKind.PointerCancel, happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                PostKey(input, happened.key);
                // InputMethod stays off for password fields, so no text events are to be had there
                // and the letter is taken from the key itself. The key event goes first, the text
                // after it.
                if (happened.key.down && input.Field is { Password: true } && KeyNames.TextOf(happened.key) is { Length: > 0 } letter)
                {
                    input.Post(new InputEvent(InputKind.Text, Text: letter));
                }
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // The text becomes a string here because X11InputMethod frees its own buffers at
                // the next round of events.
                input.Post(new InputEvent(InputKind.Text, Text: happened.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                // SDL gives a start of -1 when no caret is set; it becomes 0.
                input.Post(new InputEvent(InputKind.Composing, Text: happened.edit.GetText() ?? "", Caret: Math.Max(0, happened.edit.start)));
                break;
            default:
                _pad.Read(happened, input);
                break;
        }
    }

    /// <summary>
    /// Mouse positions come in window units, so they are scaled to pixels before the screen
    /// converts them: 100 at a density of 2 is pixel 200.
    /// </summary>
    private void PostMouse(World world, InputKind kind, float x, float y) =>
        world.Input.Post(new InputEvent(kind, Position: world.Screen.FromWindow(new Vector2(x, y) * Density)));

    private void PostFinger(World world, InputKind kind, in SDL_TouchFingerEvent touch)
    {
        var screen = world.Screen;
        // SDL gives touches as fractions of the window, so its size in pixels is the factor and
        // Density plays no part: 0.5 of 1080 is pixel 540.
        var place = screen.FromWindow(new Vector2(touch.x * screen.WindowWidth, touch.y * screen.WindowHeight));
        world.Input.Post(new InputEvent(kind, NumberOf(touch.fingerID, kind), place));
    }

    // The system's numbers for fingers are large and arbitrary; the game counts them from 1.
    private int NumberOf(SDL_FingerID finger, InputKind kind)
    {
        // With fingers A and B down as 1 and 2, lifting A frees the first slot; the next finger
        // becomes 1 while B remains 2.
        var at = _fingers.IndexOf(finger);
        if (at < 0)
        {
            at = _fingers.IndexOf(default);
            if (at < 0)
            {
                at = _fingers.Count;
                _fingers.Add(default);
            }
            _fingers[at] = finger;
        }
        if (kind is InputKind.PointerUp or InputKind.PointerCancel)
        {
            // The slot is freed only after the index is found, so the closing event still carries
            // the finger's own number.
            _fingers[at] = default;
        }
        return at + 1;
    }

    /// <summary>
    /// Keys the game does not know are dropped. Repeats of a held key are not told apart and arrive
    /// as further KeyDown events.
    /// </summary>
    private static void PostKey(InputState input, in SDL_KeyboardEvent pressed)
    {
        var key = KeyNames.Of(pressed.key);
        if (key != Key.None)
        {
            var kind = pressed.down ? InputKind.KeyDown : InputKind.KeyUp;
            input.Post(new InputEvent(kind, Key: key, Modifiers: KeyNames.Of(pressed.mod)));
        }
    }
}
