/*
 * Maps SDL key codes and modifier bits to the game's own, and works out what a key press would
 * write. InputReader uses the two Of methods for key events, and TextOf for password fields, where
 * no input method delivers text.
 */
using System.Text;
using Engine;
using SDL;

namespace Window;

/// <summary>Translates the system's keys into the ones the game knows.</summary>
internal static class KeyNames
{
    /// <summary>
    /// Letters, digits and function keys are mapped by their distance from the first, so Key must
    /// list each of these groups without gaps and in SDL's order: C is 2 behind A and gives Key.A +
    /// 2.
    /// </summary>
    public static Key Of(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(key - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.Digit0 + (int)(key - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(key - SDL_Keycode.SDLK_F1),
        _ => Key.None,
    };

    /// <summary>
    /// Each SDL mask covers the left and the right key, so one set bit is enough.
    /// </summary>
    public static KeyModifiers Of(SDL_Keymod modifiers) =>
        ((modifiers & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
        | ((modifiers & SDL_Keymod.SDL_KMOD_CTRL) != 0 ? KeyModifiers.Control : 0)
        | ((modifiers & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0);

    /// <summary>What a key writes by itself, without an input method.</summary>
    public static string TextOf(in SDL_KeyboardEvent pressed)
    {
        // Follows the order of SDL's scancodes from KP_DIVIDE on; the line break holds the place
        // of Enter.
        const string numberPad = "/*-+\n1234567890.";
        // Right Alt is left out, since many layouts write characters with it.
        const SDL_Keymod commands = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_LALT | SDL_Keymod.SDL_KMOD_GUI;
        if ((pressed.mod & commands) != 0)
        {
            return "";
        }
        var onPad = pressed.scancode - SDL_Scancode.SDL_SCANCODE_KP_DIVIDE;
        // The four operators write at all times, the rest only with Num Lock: keypad 7 lies 11
        // behind KP_DIVIDE and finds '7'. Other keys ask the layout, with Shift and the like
        // applied.
        var letter = onPad >= 0 && onPad < numberPad.Length
            ? onPad < 4 || (pressed.mod & SDL_Keymod.SDL_KMOD_NUM) != 0 ? numberPad[onPad] : 0
            : (int)SDL3.SDL_GetKeyFromScancode(pressed.scancode, pressed.mod, false);
        // Arrows and other keys without a character have codes beyond Unicode, and Enter or
        // Backspace are control characters; both give an empty text.
        return Rune.IsValid(letter) && !Rune.IsControl(new Rune(letter)) ? char.ConvertFromUtf32(letter) : "";
    }
}
