using System.Diagnostics;
using System.Numerics;
using Desktop;
using Engine;
using Game;
using Window;

namespace Playthrough.Tests;

/// <summary>
/// Plays the whole program without a window, as a player would: looks for things by their names, taps, drags, types and waits.
/// An object is named by a path whose first part may lie anywhere in the scene, such as "UiHallMain/root/name".
/// </summary>
public sealed class TestPlayer : IDisposable
{
    const double Frame = 1 / 60.0;
    const int PatienceSeconds = 30;

    readonly ManualTime _time;
    readonly bool _ownsFolder;

    /// <param name="dataFolder">Where an earlier player has left his things; else a fresh folder.</param>
    public TestPlayer(string? dataFolder = null, ManualTime? time = null)
    {
        _ownsFolder = dataFolder is null;
        DataFolder = dataFolder ?? Directory.CreateTempSubdirectory("play-").FullName;
        _time = time ?? new ManualTime(DateTimeOffset.UtcNow);
        Game = new GameHost(DataFolder, _time);
    }

    public GameHost Game { get; }

    public string DataFolder { get; }

    public World World => Game.World;

    // ---- time ----

    /// <summary>Lets game time pass, whatever the server does meanwhile.</summary>
    public void Pass(double seconds)
    {
        for (var left = (int)Math.Ceiling(seconds / Frame); left > 0; left--)
        {
            _time.Advance(Frame);
            World.Frame(null);
        }
    }

    /// <summary>
    /// Runs frames as fast as they go until the condition holds. While the server is at work, game time runs no faster than real time,
    /// so that no reply comes late.
    /// </summary>
    public void WaitUntil(Func<bool> condition, string what)
    {
        var patience = Stopwatch.StartNew();
        var last = patience.Elapsed;
        while (!condition())
        {
            if (patience.Elapsed.TotalSeconds > PatienceSeconds)
            {
                throw new TimeoutException($"Waited in vain for {what}. Shown: {string.Join(", ", ShownScreens())}.");
            }
            if (SocketManager.Instance.IsWaiting)
            {
                Thread.Sleep(1);
                _time.Advance(Math.Min((patience.Elapsed - last).TotalSeconds, Frame));
            }
            else
            {
                _time.Advance(Frame);
            }
            last = patience.Elapsed;
            World.Frame(null);
        }
    }

    /// <summary>Until the object can be seen.</summary>
    public SceneObject WaitFor(string path)
    {
        WaitUntil(() => Find(path) is not null, $"'{path}'");
        return Find(path)!;
    }

    public void WaitForText(string text) => WaitUntil(() => Texts().Contains(text), $"the text '{text}'");

    // ---- what can be seen ----

    /// <summary>Null when the object is not there or switched off.</summary>
    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        var first = slash < 0 ? path : path[..slash];
        return FindIn(World.Roots);

        SceneObject? FindIn(IReadOnlyList<SceneObject> objects)
        {
            foreach (var at in objects)
            {
                if (!at.IsActive)
                {
                    continue;
                }
                if (at.Name == first && (slash < 0 ? at : at.Find(path.AsSpan(slash + 1))) is { IsActive: true } found)
                {
                    return found;
                }
                if (FindIn(at.Children) is { } below)
                {
                    return below;
                }
            }
            return null;
        }
    }

    /// <summary>The text on the object or on the first label below it.</summary>
    public string Text(string path) => Find(path)?.GetBelow<Label>(withInactive: false)?.Text ?? "";

    public IEnumerable<string> Texts() =>
        World.FindAll<Label>().Where(static label => label.IsRunning).Select(static label => label.Text);

    public IEnumerable<string> ShownScreens() =>
        World.FindAll<UiBase>().Where(static screen => screen.Object.IsActive).Select(static screen => screen.GetUiName());

    // ---- what a player does ----

    /// <summary>Touches the middle of an object. Fails when something else lies on top of it.</summary>
    public void Tap(string path)
    {
        var target = WaitFor(path);
        var pixel = PixelOf(target);
        if (World.Pointers.HitAt(pixel)?.Object is not { } hit || !(IsBelow(hit, target) || IsBelow(target, hit)))
        {
            throw new InvalidOperationException($"'{path}' cannot be tapped: {World.Pointers.HitAt(pixel)?.Object.Path ?? "nothing"} takes the touch.");
        }
        Touch(InputKind.PointerDown, pixel);
        Touch(InputKind.PointerUp, pixel);
    }

    /// <summary>Draws a finger from one object to another.</summary>
    public void Drag(string from, string to) => Drag(from, PixelOf(WaitFor(to)) - PixelOf(WaitFor(from)));

    /// <summary>Draws a finger over the screen, in pixels and with y upwards.</summary>
    public void Drag(string from, Vector2 way)
    {
        const int steps = 10;
        var start = PixelOf(WaitFor(from));
        Touch(InputKind.PointerDown, start);
        for (var step = 1; step <= steps; step++)
        {
            Touch(InputKind.PointerMove, start + way * step / steps);
        }
        Touch(InputKind.PointerUp, start + way);
    }

    /// <summary>Taps an input field and types into it.</summary>
    public void Type(string path, string text)
    {
        Tap(path);
        World.Input.Post(new InputEvent(InputKind.Text, Text: text));
        Pass(Frame);
    }

    // ---- pictures ----

    /// <summary>Draws what the player sees now.</summary>
    public void SavePicture(string file)
    {
        using var window = new GameWindow("Playthrough", (720, 1440), DisplayUse.None);
        window.ReadEvents(World);
        window.SaveNextFrame(file);
        World.Frame(window);
    }

    /// <summary>After a failed test a picture of the last moment lies in out/playthrough.</summary>
    public void Dispose()
    {
        if (TestContext.Current.TestState?.Result == TestResult.Failed)
        {
            SavePicture(Path.Combine(Repository, "out", "playthrough", $"{TestContext.Current.TestMethod!.MethodName}.png"));
        }
        Game.Dispose();
        if (_ownsFolder)
        {
            Directory.Delete(DataFolder, recursive: true);
        }
    }

    static string Repository
    {
        get
        {
            var at = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(at.FullName, "Meadowguard.slnx")))
            {
                at = at.Parent!;
            }
            return at.FullName;
        }
    }

    void Touch(InputKind kind, Vector2 pixel)
    {
        World.Input.Post(new InputEvent(kind, 1, pixel));
        Pass(Frame);
    }

    static Vector2 PixelOf(SceneObject target)
    {
        var camera = target.GetAbove<Canvas>()!.Camera;
        return camera.ToScreen(target.ToWorldPoint(target.Box!.Rect.Centre));
    }

    static bool IsBelow(SceneObject? at, SceneObject top)
    {
        while (at is not null && at != top)
        {
            at = at.Parent;
        }
        return at is not null;
    }
}
