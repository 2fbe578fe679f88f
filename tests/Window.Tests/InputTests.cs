/*
 * Pushes made-up SDL events into the system's queue and checks what a World makes of them once a
 * GameWindow has read them. The tests fill the queue through the Push helpers, call Read, then
 * look at the world's input, at a text field or at the window. The window is 200 by 100, but the
 * game's frame in it is 50 wide and begins at 75, so positions are shifted as well as turned
 * upside down. xUnit makes a new instance for each test, which gives each its own window and
 * world.
 */
using System.Numerics;
using Engine;
using SDL;

namespace Window.Tests;

/// <summary>What the system reports, as the game hears of it.</summary>
public sealed unsafe class InputTests : IDisposable
{
    private readonly GameWindow _window = new("test", (200, 100), DisplayUse.None);
    private readonly World _world = new(new ManualTime());

    /// <summary>
    /// Takes out of the queue what opening the window may have put there, since tests count events
    /// and look at the first one.
    /// </summary>
    public InputTests() => Read();

    public void Dispose() => _window.Dispose();

    [Fact]
    public void The_mouse_counts_from_the_lower_left_corner_of_the_frame()
    {
        // Across, 85 - 75 = 10 from the frame's left edge; up, 100 - 10 = 90, because SDL counts
        // down from the top.
        PushMouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 85, 10, milliseconds: 100);
        Read();

        Assert.Equal(new Vector2(10, 90), _world.Input.MousePosition);
        Assert.True(_world.Input.MousePressed);
        Assert.Empty(_world.Input.Touches);
    }

    [Fact]
    public void A_press_that_arrives_twice_at_the_same_instant_counts_once()
    {
        PushMouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 85, 10, milliseconds: 100);
        // One millisecond after the first press, at the same spot, this is taken for the same
        // press. The one at 200 counts again, which makes two.
        PushMouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 85, 10, milliseconds: 101);
        PushMouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 85, 10, milliseconds: 200);
        Read();

        Assert.Equal(2, _world.Input.Events.Count);
    }

    [Fact]
    public void Fingers_count_from_one_and_free_numbers_are_given_again()
    {
        // 9000 gets 1 and 9001 gets 2. Lifting 9000 still reports 1 and frees it, so 9002 takes 1,
        // while 9001 keeps 2 when it moves.
        PushFinger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 9000);
        PushFinger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 9001);
        PushFinger(SDL_EventType.SDL_EVENT_FINGER_UP, 9000);
        PushFinger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 9002);
        PushFinger(SDL_EventType.SDL_EVENT_FINGER_MOTION, 9001);
        Read();

        Assert.Equal([1, 2, 1, 1, 2], _world.Input.Events.Select(x => x.Pointer));
        Assert.Equal(new Vector2(25, 50), _world.Input.Events[0].Position);
    }

    [Fact]
    public void The_left_stick_of_a_game_pad_moves_the_hero_like_the_keys()
    {
        // Without this hint SDL holds back joystick input while the program's window has no focus,
        // as may happen in a test run.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);
        Assert.True(SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD));
        SDL_VirtualJoystickDesc plan = new() { version = (uint)sizeof(SDL_VirtualJoystickDesc), type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD, naxes = 6, nbuttons = 15 };
        var pad = SDL3.SDL_AttachVirtualJoystick(&plan);
        Read();
        var stick = SDL3.SDL_GetJoystickFromID(pad);

        // 16383 of 32767 rounds to 0.5, and SDL's negative y means up. Half stays half, so the
        // dead zone checked next does not stretch the values beyond it.
        Assert.Equal(new Vector2(0.5f, 1), Push(short.MaxValue / 2, short.MinValue));
        Assert.Equal(Vector2.Zero, Push(2000, -2000));
        // The stick is fully to the right when the pad goes, so a value kept from the last reading
        // would show.
        Push(short.MaxValue, 0);
        SDL3.SDL_DetachVirtualJoystick(pad);
        Read();
        Assert.Equal(0, _world.Input.Horizontal);
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);

        Vector2 Push(short x, short y)
        {
            SDL3.SDL_SetJoystickVirtualAxis(stick, 0, x);
            SDL3.SDL_SetJoystickVirtualAxis(stick, 1, y);
            Read();
            Read();
            return new(MathF.Round(_world.Input.Horizontal, 2), MathF.Round(_world.Input.Vertical, 2));
        }
    }

    [Fact]
    public void Keys_and_closing_the_window_arrive()
    {
        Push(new SDL_Event
        {
            key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_Q, mod = SDL_Keymod.SDL_KMOD_LCTRL, down = true },
        });
        Push(new SDL_Event { quit = new SDL_QuitEvent { type = SDL_EventType.SDL_EVENT_QUIT } });
        Read();

        Assert.Equal(new InputEvent(InputKind.KeyDown, Key: Key.Q, Modifiers: KeyModifiers.Control), _world.Input.Events[0]);
        Assert.True(_window.IsClosed);
    }

    [Fact]
    public void Input_methods_are_on_for_words_but_never_for_passwords()
    {
        var canvas = new SceneObject("canvas", world: _world).Add<Canvas>();
        var name = AddField(canvas, isPassword: false);
        var password = AddField(canvas, isPassword: true);
        Assert.False(IsTyping());

        name.Select();
        Read();
        Read();
        Assert.True(IsTyping());
        // The list of candidates stands at the caret: in the middle of the frame, which is 50 pixels wide and begins at 75.
        SDL_Rect place;
        SDL3.SDL_GetTextInputArea(Window, &place, null);
        Assert.InRange(place.x, 98, 101);
        Assert.InRange(place.y, 45, 50);

        password.Select();
        Read();
        Assert.False(IsTyping());
        // With text input off the characters have to come from the keys: Shift and A give A, the
        // keypad gives 7 only with num lock, and Ctrl+A and Return add nothing.
        PushKey(SDL_Scancode.SDL_SCANCODE_A, SDL_Keymod.SDL_KMOD_LSHIFT);
        PushKey(SDL_Scancode.SDL_SCANCODE_A, SDL_Keymod.SDL_KMOD_LCTRL);
        PushKey(SDL_Scancode.SDL_SCANCODE_KP_7, SDL_Keymod.SDL_KMOD_NUM);
        PushKey(SDL_Scancode.SDL_SCANCODE_KP_7, SDL_Keymod.SDL_KMOD_NONE);
        PushKey(SDL_Scancode.SDL_SCANCODE_RETURN, SDL_Keymod.SDL_KMOD_NONE);
        Read();
        Assert.Equal(("A7", ""), (password.Text, name.Text));
    }

    private InputField AddField(Canvas canvas, bool isPassword)
    {
        var template = new TemplateReader(new NoAssets(), _world).Read("field", """
            <Object size="400 60"><InputField label="#text"/><Object name="text"><Label/></Object></Object>
            """)!;
        var field = template.Make(canvas.Object, active: true).Get<InputField>()!;
        field.Password = isPassword;
        return field;
    }

    private sealed class NoAssets : IAssetFinder
    {
        public object? Find(Type type, string name) => null;
    }

    private static SDL_Window* Window
    {
        get
        {
            // SDL allocates this list and the caller frees it. That leaves the windows alone, but
            // the first pointer must be taken out before.
            var windows = SDL3.SDL_GetWindows(null);
            var first = windows[0];
            SDL3.SDL_free((nint)windows);
            return first;
        }
    }

    private static bool IsTyping() => SDL3.SDL_TextInputActive(Window);

    /// <summary>
    /// Events go in before the step so that the step can see them. What the step changes can reach
    /// ReadEvents only in the next Read.
    /// </summary>
    private void Read()
    {
        _window.ReadEvents(_world);
        _world.Step();
    }

    private static void PushMouse(SDL_EventType type, float x, float y, ulong milliseconds) => Push(new SDL_Event
    {
        button = new SDL_MouseButtonEvent { type = type, timestamp = milliseconds * 1_000_000, button = 1, down = true, x = x, y = y },
    });

    /// <summary>
    /// Sets the scancode and leaves the keycode at zero, so the character has to be worked out from
    /// the key's place and the modifiers.
    /// </summary>
    private static void PushKey(SDL_Scancode key, SDL_Keymod modifiers) => Push(new SDL_Event
    {
        key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = key, mod = modifiers, down = true },
    });

    /// <summary>
    /// SDL gives a finger's place as a fraction of the window: the middle is (100, 50), which is
    /// (25, 50) in the frame.
    /// </summary>
    private static void PushFinger(SDL_EventType type, ulong finger) => Push(new SDL_Event
    {
        tfinger = new SDL_TouchFingerEvent { type = type, fingerID = (SDL_FingerID)finger, x = 0.5f, y = 0.5f },
    });

    /// <summary>
    /// SDL_PushEvent copies the event, so a pointer to the parameter is enough.
    /// </summary>
    private static void Push(SDL_Event happened) => Assert.True(SDL3.SDL_PushEvent(&happened));
}
