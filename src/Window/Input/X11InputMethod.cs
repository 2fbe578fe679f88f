using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Window;

/// <summary>
/// The line to fcitx, ibus and others on X11. SDL has one of its own, but the program crashes when the input method ends before it.
/// So SDL is told that there is none, and what is composed arrives here.
/// </summary>
internal sealed unsafe partial class X11InputMethod
{
    private const string Modifiers = "XMODIFIERS";
    private const string X11 = "libX11.so.6";
    private const int KeyPress = 2;
    private const int FocusIn = 9;

    /// <summary>The input method shows what is being composed in a window of its own, at a place that it is told.</summary>
    private const nint PlacedByProgram = 0x0004 | 0x0400;

    private static string? s_wanted;
    private static X11InputMethod? s_current;

    private readonly nint _display;
    private readonly nint _window;

    /// <summary>Texts that SDL's events point to, until they are read.</summary>
    private readonly List<nint> _committed = [];

    private readonly Callback* _ended;
    private nint _context;
    private nint _fonts;
    private bool _isOn;

    private X11InputMethod(nint display, nint window)
    {
        _display = display;
        _window = window;
        _ended = (Callback*)NativeMemory.AllocZeroed((nuint)sizeof(Callback));
        _ended->Procedure = &OnEnded;
        s_current = this;
        SDL_SetX11EventHook(&OnEvent, 0);
    }

    /// <summary>To be called before SDL asks for the input method.</summary>
    public static void TakeOver()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable(Modifiers) is not { } wanted || !wanted.Contains("@im="))
        {
            return;
        }
        s_wanted = wanted;
        SDL_setenv_unsafe(Modifiers, "@im=none", 1);
        if (wanted.Contains("@im=fcitx"))
        {
            // On Wayland SDL would have found it by the same name.
            SDL_setenv_unsafe("SDL_IM_MODULE", "fcitx", 0);
        }
    }

    /// <summary>Null where the window is none of X11 or the player uses no input method.</summary>
    public static X11InputMethod? For(SDL_Window* window)
    {
        if (s_wanted is null)
        {
            return null;
        }
        // SDL has read it; from here on it is ours.
        SDL_setenv_unsafe(Modifiers, s_wanted, 1);
        var properties = SDL_GetWindowProperties(window);
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        return display != 0
            ? new X11InputMethod(display, (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0))
            : null;
    }

    public void Begin()
    {
        _isOn = true;
        if (_context == 0)
        {
            Open();
        }
        if (_context != 0)
        {
            XSetICFocus(_context);
        }
    }

    /// <summary>What is half composed is dropped.</summary>
    public void End()
    {
        _isOn = false;
        if (_context != 0)
        {
            var dropped = Xutf8ResetIC(_context);
            if (dropped != 0)
            {
                _ = XFree(dropped);
            }
            XUnsetICFocus(_context);
        }
    }

    public void MoveTo(int x, int y)
    {
        if (_context == 0)
        {
            return;
        }
        var place = (ushort)x | y << 16;
        var attributes = XVaCreateNestedList(0, Name("spotLocation"u8), (nint)(&place), 0);
        _ = XSetICValues(_context, Name("preeditAttributes"u8), attributes, 0);
        _ = XFree(attributes);
    }

    public void ForgetRead()
    {
        foreach (var text in _committed)
        {
            Marshal.FreeCoTaskMem(text);
        }
        _committed.Clear();
    }

    // Also finds an input method that was started anew.
    private void Open()
    {
        const int characters = 0;
        _ = setlocale(characters, "");
        _ = XSetLocaleModifiers("");
        var method = XOpenIM(_display, 0, 0, 0);
        if (method == 0)
        {
            return;
        }
        if (_fonts == 0)
        {
            _fonts = XCreateFontSet(_display, "*", out var missing, out _, out _);
            XFreeStringList(missing);
        }
        var place = 0;
        var attributes = XVaCreateNestedList(0, Name("spotLocation"u8), (nint)(&place), Name("fontSet"u8), _fonts, 0);
        _context = XCreateIC(
            method, Name("inputStyle"u8), PlacedByProgram, Name("clientWindow"u8), _window, Name("focusWindow"u8), _window,
            Name("preeditAttributes"u8), attributes, Name("destroyCallback"u8), (nint)_ended, 0);
        _ = XFree(attributes);
        if (_context == 0)
        {
            _ = XCloseIM(method);
        }
    }

    // The library keeps the names where they are, and literals stay there.
    private static nint Name(ReadOnlySpan<byte> literal) => (nint)Unsafe.AsPointer(ref MemoryMarshal.GetReference(literal));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnEnded(nint context, nint data, nint call)
    {
        s_current!._context = 0;
        Log.Info("The input method has ended.");
    }

    // Composed text comes as the press of a key that does not exist.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint data, nint happened)
    {
        const int room = 1024;
        var key = (KeyEvent*)happened;
        if (s_current is not { _context: not 0, _isOn: true } current)
        {
            return true;
        }
        if (key->Type == FocusIn)
        {
            // Another program had the input method meanwhile.
            XSetICFocus(current._context);
        }
        if (key->Type != KeyPress || key->KeyCode != 0)
        {
            return true;
        }
        var letters = stackalloc byte[room];
        var count = Xutf8LookupString(current._context, happened, letters, room, out _, out _);
        if (count is <= 0 or > room)
        {
            return true;
        }
        var text = Marshal.StringToCoTaskMemUTF8(Marshal.PtrToStringUTF8((nint)letters, count));
        current._committed.Add(text);
        var typed = new SDL_Event { text = new SDL_TextInputEvent { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = (byte*)text } };
        SDL_PushEvent(&typed);
        return false;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Callback
    {
        public nint Data;
        public delegate* unmanaged[Cdecl]<nint, nint, nint, void> Procedure;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct KeyEvent
    {
        public int Type;
        public nuint Serial;
        public int WasSent;
        public nint Display;
        public nuint Window, Root, Child, Time;
        public int X, Y, RootX, RootY;
        public uint State, KeyCode;
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint setlocale(int category, string name);

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XSetLocaleModifiers(string modifiers);

    [LibraryImport(X11)]
    private static partial nint XOpenIM(nint display, nint resources, nint name, nint group);

    [LibraryImport(X11)]
    private static partial int XCloseIM(nint method);

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XCreateFontSet(nint display, string names, out nint missing, out int missingCount, out nint spare);

    [LibraryImport(X11)]
    private static partial void XFreeStringList(nint list);

    [LibraryImport(X11)]
    private static partial nint XVaCreateNestedList(int unused, nint name1, nint value1, nint end);

    [LibraryImport(X11)]
    private static partial nint XVaCreateNestedList(int unused, nint name1, nint value1, nint name2, nint value2, nint end);

    [LibraryImport(X11)]
    private static partial nint XCreateIC(
        nint method, nint name1, nint value1, nint name2, nint value2, nint name3, nint value3, nint name4, nint value4,
        nint name5, nint value5, nint end);

    [LibraryImport(X11)]
    private static partial nint XSetICValues(nint context, nint name, nint value, nint end);

    [LibraryImport(X11)]
    private static partial void XSetICFocus(nint context);

    [LibraryImport(X11)]
    private static partial void XUnsetICFocus(nint context);

    [LibraryImport(X11)]
    private static partial nint Xutf8ResetIC(nint context);

    [LibraryImport(X11)]
    private static partial int Xutf8LookupString(nint context, nint happened, byte* text, int room, out nint symbol, out int status);

    [LibraryImport(X11)]
    private static partial int XFree(nint data);
}
