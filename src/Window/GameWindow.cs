using System.Diagnostics;
using Engine;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Window;

/// <summary>The game's window: shows draw lists, reads what the player does and keeps the pace of the frames.</summary>
public sealed unsafe class GameWindow : IGraphicsDevice, IDisposable
{
    private const double WantedFramesPerSecond = 60;

    /// <summary>SDL's name for drawing without a display.</summary>
    private const string Unseen = "offscreen";

    private readonly InputReader _input = new();
    private readonly InputMethod _inputMethod;
    private readonly Renderer _renderer;
    private readonly bool _isUnseen;
    private SDL_Window* _window;
    private SDL_GLContextState* _context;
    private string? _pictureFile;
    private bool _mustDraw = true;
    private double _secondsPerFrame = 1 / WantedFramesPerSecond;
    private long _frameStart = Stopwatch.GetTimestamp();

    /// <param name="size">Pixels of the window; null takes what fits the screen.</param>
    /// <param name="place">Where it was the last time; a given size stands above it.</param>
    /// <exception cref="NoWindowException">This machine cannot show one.</exception>
    public GameWindow(
        string title, (int Width, int Height)? size = null, DisplayUse display = DisplayUse.Needed, WindowPlace? place = null)
    {
        StartVideo(display);
        _isUnseen = SDL_GetCurrentVideoDriver() == Unseen;
        var known = size is null && place is { } last ? OnScreen(last) : (WindowPlace?)null;
        var (gl, embedded) = Open(title, size ?? (known is { } fits ? (fits.Width, fits.Height) : SizeForScreen()));
        if (known is { } at)
        {
            SDL_SetWindowPosition(_window, at.X, at.Y);
        }
        SDL_ShowWindow(_window);
        if (size is null)
        {
            MakeRoomForFrame();
        }
        _inputMethod = new InputMethod(_window);
        KeepPaceWithScreen();
        _renderer = new Renderer(gl, embedded);
    }

    public WindowPlace Place
    {
        get
        {
            int x, y, width, height;
            SDL_GetWindowPosition(_window, &x, &y);
            SDL_GetWindowSize(_window, &width, &height);
            return new WindowPlace(x, y, width, height);
        }
    }

    public bool IsClosed { get; private set; }

    /// <summary>Nobody sees what would be drawn.</summary>
    public bool IsMinimised { get; private set; }

    public void SetIcon(Sprite picture) => WindowIcon.Set(_window, picture);

    /// <summary>Saves the next frame as a PNG file.</summary>
    public void SaveNextFrame(string file) => _pictureFile = file;

    /// <summary>Tells the world its size and what happened since the last call.</summary>
    public void ReadEvents(World world)
    {
        _inputMethod.Follow(world, _input.Density);
        SDL_PumpEvents();
        ReadSize(world.Screen);
        SDL_Event happened;
        // What comes after them in SDL's numbering belongs to the sound device.
        while (SDL_PeepEvents(&happened, 1, SDL_EventAction.SDL_GETEVENT, 0, (uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED - 1) > 0)
        {
            switch (happened.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    IsClosed = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                    IsMinimised = happened.Type == SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED;
                    world.NotifyBackground(IsMinimised);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    _mustDraw = true;
                    break;
                default:
                    _input.Read(happened, world);
                    break;
            }
        }
    }

    public void Draw(DrawList list, Screen screen)
    {
        // What stands still stays on the screen by itself.
        if (!_mustDraw && _pictureFile is null && list.IsSameAsBefore())
        {
            return;
        }
        _mustDraw = false;
        _renderer.Draw(list, screen);
        if (_pictureFile is not null)
        {
            SavePicture(_pictureFile, screen);
            _pictureFile = null;
        }
        SDL_GL_SwapWindow(_window);
        if (_isUnseen)
        {
            // No screen waits for the picture, and thousands of them would pile up.
            _renderer.Finish();
        }
    }

    /// <summary>Sleeps until the next frame is due, unless the screen has already kept the pace.</summary>
    public void WaitForNextFrame()
    {
        var rest = _secondsPerFrame - Stopwatch.GetElapsedTime(_frameStart).TotalSeconds;
        if (rest > 0.001)
        {
            SDL_DelayNS((ulong)(rest * 1e9));
        }
        _frameStart = Stopwatch.GetTimestamp();
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static void StartVideo(DisplayUse display)
    {
        // The game draws the text being composed itself; the input method still shows its list of candidates.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        X11InputMethod.TakeOver();
        if (display != DisplayUse.None && SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            // Where nobody may read game pads there are none.
            SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
            return;
        }
        var reason = SDL_GetError();
        if (display == DisplayUse.Needed)
        {
            throw new NoWindowException($"The game found no display ({reason}). Start it on a desktop, or with --picture to draw without one.");
        }
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, Unseen);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new NoWindowException($"Drawing without a display is not possible here: {SDL_GetError()}. On Debian and Ubuntu: apt install libegl1 libgl1-mesa-dri.");
        }
    }

    /// <summary>OpenGL 3.3, or OpenGL ES 3.0 on small boards, which needs a window of its own.</summary>
    private (GL Gl, bool Embedded) Open(string title, (int Width, int Height) size)
    {
        foreach (var embedded in (ReadOnlySpan<bool>)[false, true])
        {
            var profile = embedded ? SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_ES : SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE;
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)profile);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, embedded ? 0 : 3);
            const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
                | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
            _window = SDL_CreateWindow(title, size.Width, size.Height, flags);
            if (_window is null)
            {
                continue;
            }
            _context = SDL_GL_CreateContext(_window);
            if (_context is not null)
            {
                return (GL.GetApi(name => SDL_GL_GetProcAddress(name)), embedded);
            }
            SDL_DestroyWindow(_window);
        }
        var reason = SDL_GetError();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        throw new NoWindowException($"OpenGL 3.3 or OpenGL ES 3.0 is missing here ({reason}). On Debian and Ubuntu: apt install libegl1 libgl1 libgl1-mesa-dri.");
    }

    // A screen of 60 or 75 pictures a second sets the pace itself, of a faster one every second or third picture is used.
    private void KeepPaceWithScreen()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        if (mode is null || mode->refresh_rate <= 0)
        {
            return;
        }
        var interval = Math.Max(1, (int)Math.Round(mode->refresh_rate / WantedFramesPerSecond));
        if (SDL_GL_SetSwapInterval(interval))
        {
            _secondsPerFrame = interval / mode->refresh_rate;
        }
    }

    /// <summary>A window has its frame only once it is shown. Without its title bar nobody could move it.</summary>
    private void MakeRoomForFrame()
    {
        int top, left, bottom, right;
        SDL_SyncWindow(_window);
        if (!SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right))
        {
            return;
        }
        var place = Place;
        var whole = OnScreen(new WindowPlace(place.X - left, place.Y - top, place.Width + left + right, place.Height + top + bottom));
        SDL_SetWindowSize(_window, whole.Width - left - right, whole.Height - top - bottom);
        SDL_SetWindowPosition(_window, whole.X + left, whole.Y + top);
    }

    /// <summary>The same place, or the nearest one when that screen is smaller now or gone.</summary>
    private static WindowPlace OnScreen(WindowPlace place)
    {
        var wanted = new SDL_Rect { x = place.X, y = place.Y, w = place.Width, h = place.Height };
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(&wanted), &room))
        {
            return place;
        }
        var (width, height) = (Math.Min(place.Width, room.w), Math.Min(place.Height, room.h));
        return new WindowPlace(
            Math.Clamp(place.X, room.x, room.x + room.w - width), Math.Clamp(place.Y, room.y, room.y + room.h - height), width, height);
    }

    private static (int, int) SizeForScreen()
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room))
        {
            return (720, 1440);
        }
        // Room for the title bar and the system's own bars.
        var height = (int)(room.h * 0.9f);
        return (height / 2, height);
    }

    private void ReadSize(Screen screen)
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        _mustDraw |= width != screen.WindowWidth || height != screen.WindowHeight;
        screen.Resize(width, height);
        _input.Density = SDL_GetWindowPixelDensity(_window);
    }

    private void SavePicture(string file, Screen screen)
    {
        var (width, height) = (screen.WindowWidth, screen.WindowHeight);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        fixed (byte* pixels = _renderer.ReadPixels(width, height))
        {
            var surface = SDL_CreateSurfaceFrom(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)pixels, width * 4);
            var saved = SDL_SavePNG(surface, file);
            var reason = SDL_GetError();
            SDL_DestroySurface(surface);
            if (!saved)
            {
                throw new IOException($"The picture '{file}' could not be written: {reason}");
            }
        }
    }
}
