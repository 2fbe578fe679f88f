using Engine;
using SDL;
using static SDL.SDL3;

namespace Window;

/// <summary>
/// The system's input method. It is on only while a text field has the focus, since it swallows keys that mean something else
/// elsewhere, and never for passwords: it shows and remembers what is typed.
/// </summary>
internal sealed unsafe class InputMethod(SDL_Window* window)
{
    private readonly X11InputMethod? _x11 = X11InputMethod.For(window);
    private InputField? _field;
    private Rect _caret;

    public void Follow(World world, float density)
    {
        _x11?.ForgetRead();
        var field = world.Input.Field is { Password: false } typing ? typing : null;
        if (field != _field)
        {
            // What was half composed for another field is dropped.
            SDL_ClearComposition(window);
            SDL_StopTextInput(window);
            _x11?.End();
            _caret = default;
        }
        if (field is not null && field != _field)
        {
            SDL_StartTextInput(window);
            _x11?.Begin();
        }
        _field = field;
        if (field is not null && field.CaretOnScreen() is var caret && caret != _caret)
        {
            _caret = caret;
            var screen = world.Screen;
            var place = new SDL_Rect
            {
                x = (int)((caret.X + screen.Left) / density),
                y = (int)((screen.Height - caret.Y - caret.Height) / density),
                w = (int)(caret.Width / density),
                h = (int)(caret.Height / density),
            };
            SDL_SetTextInputArea(window, &place, 0);
            _x11?.MoveTo(place.x, place.y + place.h);
        }
    }
}
