using System.Numerics;
using Desktop;
using Engine;
using Game;
using Window;

namespace Playthrough.Tests;

/// <summary>
/// Plays the whole program as a player would: looks for things by their names, taps, drags, types and waits. An object is named by a
/// path whose first part may lie anywhere in the scene, such as "UiHallMain/root/name", or by a field of its screen, such as
/// "UiTips:btnConfirm", which stays the same however the screen is drawn.
/// </summary>
public sealed class TestPlayer : IDisposable
{
    /// <summary>Seconds. No finger comes back sooner, and buttons take faster taps for one.</summary>
    private const double BetweenTaps = 0.15;

    /// <summary>A quarter of a pixel in a frame: buttons that only breathe stand still.</summary>
    private const float Still = 0.0125f;

    private const string Offer = "UiGameMain/picks";
    private const string FirstPick = "UiGameMain/picks/root/content/first";

    private Vector2 _finger;

    static TestPlayer() => EventManager.IsStrict = true;

    /// <param name="dataFolder">Where an earlier player has left his things; else a fresh folder.</param>
    /// <param name="prepare">Changes what is stored there before the game reads it.</param>
    /// <param name="hasAgreed">False for a player who has to be asked for his consent first.</param>
    /// <param name="skipFirstStage">False for a new player who is led into his first battle at once.</param>
    public TestPlayer(string? dataFolder = null, Action<Preferences>? prepare = null, bool hasAgreed = true, bool skipFirstStage = true) =>
        Game = new GameRun(dataFolder, preferences =>
        {
            if (hasAgreed)
            {
                preferences.Set(UIPrivacyAgreement.AgreedKey, 1);
            }
            prepare?.Invoke(preferences);
        }, skipFirstStage: skipFirstStage);

    public static string Repository { get; } = FindRepository();

    public GameRun Game { get; }

    public World World => Game.World;

    /// <summary>The running game finds itself in another edition, with the same server.</summary>
    public void UseEdition(string text)
    {
        var server = ClientEnv.GetConnUrl();
        ClientEnv.Instance = new EditorClientEnvBridge(text) { LocalServer = () => server };
    }

    /// <summary>After the host has stopped it. While it gets ready no time goes by: the game would give up its line.</summary>
    public void StartServer()
    {
        Game.Host.StartServer();
        _ = Game.Host.Server;
    }

    // ---- waiting ----

    public void Pass(double seconds) => Game.Pass(seconds);

    public void WaitUntil(Func<bool> condition, string what) => Game.WaitUntil(condition, what);

    /// <summary>Until all requests are answered, and the game no longer says that it waits.</summary>
    public void WaitForServer() => WaitUntil(() => !SocketManager.Instance.IsWaiting && Find(nameof(UiWaitFor)) == null, "the server");

    /// <summary>Until the object can be seen.</summary>
    public SceneObject WaitFor(string path)
    {
        WaitUntil(() => Find(path) is not null, $"'{path}'");
        return Find(path)!;
    }

    /// <summary>Takes the first boost of each offer, until the battle goes on.</summary>
    public void AnswerOffers()
    {
        while (Find(Offer) != null)
        {
            if (Find(FirstPick) != null)
            {
                Tap(FirstPick);
            }
            Pass(0.2);
        }
    }

    /// <summary>The cell of an item, or of a single piece by the server's id, below some object.</summary>
    public SceneObject WaitForItem(string list, int id)
    {
        ComItem? cell = null;
        WaitUntil(() => (cell = Find(list)?.GetAllBelow<ComItem>(withInactive: false).Find(item => item.GetItemID() == id)) != null, $"item {id}");
        return cell!.Object;
    }

    public void WaitForText(string text) => WaitUntil(() => Texts.Contains(text), $"the text '{text}'");

    // ---- what can be seen ----

    /// <summary>Null when the object is not there or switched off.</summary>
    public SceneObject? Find(string path)
    {
        var colon = path.IndexOf(':');
        if (colon >= 0)
        {
            return Find(path[..colon])?.Get<UiBase>() is { } screen ? ReadField(screen, path[(colon + 1)..]) : null;
        }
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

    /// <summary>False for something that lies beyond the edge.</summary>
    public bool IsInView(string path) => Find(path) is { } found && PixelOf(found) is var pixel
        && pixel.X >= 0 && pixel.Y >= 0 && pixel.X < World.Screen.Width && pixel.Y < World.Screen.Height;

    /// <summary>The text on the object or on the first label below it.</summary>
    public string TextOf(string path) => WaitFor(path).GetBelow<Label>(withInactive: false)?.Text ?? "";

    public IEnumerable<string> Texts => World.FindAll<Label>().Where(static label => label.IsRunning).Select(static label => label.Text);

    // ---- what a player does ----

    /// <summary>Else he uses one finger.</summary>
    public bool UsesMouse { get; set; }

    /// <summary>Touches the middle of an object once it stands still. Fails when something else lies on top of it.</summary>
    public void Tap(string path)
    {
        Pass(BetweenTaps);
        TapNow(WaitForRest(WaitFor(path)), path);
    }

    /// <summary>Taps the cell of an item, or of a single piece by the server's id, below some object.</summary>
    public void TapItem(string list, int id)
    {
        Pass(BetweenTaps);
        TapNow(WaitForRest(WaitForItem(list, id)), $"item {id}");
    }

    /// <summary>Touches a point of the battlefield.</summary>
    public void TapField(Vector2 point)
    {
        Pass(BetweenTaps);
        var pixel = PositionTools.WorldPointToScreenPoint(point);
        TapPixel(pixel);
    }

    /// <summary>Touches the place of an object, whatever takes the touch there, such as what the guide points at.</summary>
    public void TapAt(string path) => TapAt(WaitFor(path));

    public void TapAt(SceneObject target)
    {
        Pass(BetweenTaps);
        var pixel = PixelOf(WaitForRest(target));
        LookAt(pixel);
        TapPixel(pixel);
    }

    /// <summary>Before a player presses something he sees it.</summary>
    private void LookAt(Vector2 pixel) =>
        WaitUntil(() => World.Pointers.HitAt(pixel) == null || World.Pointers.PressableAt(pixel) != null, "a look at what has just opened");

    private void TapNow(SceneObject target, string path)
    {
        // As long as the game says that it waits, a player does, too.
        WaitUntil(() => Find(nameof(UiWaitFor)) == null, "the server");
        var pixel = PixelOf(target);
        LookAt(pixel);
        var hit = World.Pointers.HitAt(pixel)?.Object;
        if (hit is null || !(hit.IsIn(target) || target.IsIn(hit)))
        {
            throw new InvalidOperationException($"'{path}' cannot be tapped: {hit?.Path ?? "nothing"} takes the touch.");
        }
        TapPixel(pixel);
    }

    /// <summary>Touches a link in a text.</summary>
    public void TapLink(string path, string linkId)
    {
        const int step = 8;
        var label = WaitForRest(WaitFor(path)).Get<Label>()!;
        var camera = label.Object.GetAbove<Canvas>()!.Camera;
        var area = label.Box!.Rect;
        for (var y = area.Min.Y; y < area.Max.Y; y += step)
        {
            for (var x = area.Min.X; x < area.Max.X; x += step)
            {
                var pixel = camera.ToScreen(label.Object.ToWorldPoint(new Vector2(x, y)));
                if (label.LinkAt(pixel, camera) == linkId)
                {
                    LookAt(pixel);
                    TapPixel(pixel);
                    return;
                }
            }
        }
        throw new InvalidOperationException($"'{path}' has no link '{linkId}'.");
    }

    /// <summary>Draws a finger from one object to another.</summary>
    public void Drag(string from, string to) => Drag(from, PixelOf(WaitFor(to)) - PixelOf(WaitFor(from)));

    /// <summary>Draws a finger over the screen, in pixels and with y upwards.</summary>
    public void Drag(string from, Vector2 way)
    {
        Hold(from, way);
        LetGo();
    }

    /// <summary>The same towards the middle, from whichever side of the screen it begins on.</summary>
    public void DragInwards(string from, Vector2 way) =>
        Drag(from, PixelOf(WaitFor(from)).X < World.Screen.Width / 2 ? way : way with { X = -way.X });

    /// <summary>A drag without lifting the finger.</summary>
    public void Hold(string from, Vector2 way)
    {
        _finger = PixelOf(WaitFor(from));
        Touch(InputKind.PointerDown, _finger);
        MoveFinger(way);
    }

    public void MoveFinger(Vector2 way)
    {
        const int steps = 10;
        var start = _finger;
        for (var step = 1; step <= steps; step++)
        {
            _finger = start + way * step / steps;
            Touch(InputKind.PointerMove, _finger);
        }
    }

    public void LetGo() => Touch(InputKind.PointerUp, _finger);

    /// <summary>Taps an input field and types into it.</summary>
    public void Type(string path, string text)
    {
        Tap(path);
        World.Input.Post(new InputEvent(InputKind.Text, Text: text));
        Pass(GameRun.Frame);
    }

    public void PressKey(Key key)
    {
        World.Input.Post(new InputEvent(InputKind.KeyDown, Key: key));
        World.Input.Post(new InputEvent(InputKind.KeyUp, Key: key));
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
    }

    private static string FindRepository()
    {
        var at = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(at.FullName, "Meadowguard.slnx")))
        {
            at = at.Parent!;
        }
        return at.FullName;
    }

    private static SceneObject? ReadField(UiBase screen, string name)
    {
        var field = AuthoredFields.Find(screen.GetType(), name) ?? throw new ArgumentException($"{screen.GetType().Name} has no field '{name}'.");
        var value = field.Info.GetValue(screen);
        return (value as SceneObject ?? (value as Component)?.Object) is { IsActive: true } found ? found : null;
    }

    /// <summary>Until it can be seen and neither moves nor grows any more. Popups begin as a mere point.</summary>
    private SceneObject WaitForRest(SceneObject target)
    {
        var corner = Vector2.Zero;
        WaitUntil(
            () =>
            {
                var before = corner;
                corner = target.ToWorldPoint(target.Box!.Rect.Min);
                return Vector2.Distance(corner, before) < Still && Vector2.Distance(corner, target.ToWorldPoint(target.Box.Rect.Max)) > Still;
            },
            $"'{target.Path}' to stand still");
        return target;
    }

    /// <summary>Touches a point of the screen, whatever lies there.</summary>
    public void TapPixel(Vector2 pixel)
    {
        Touch(InputKind.PointerDown, pixel);
        Touch(InputKind.PointerUp, pixel);
    }

    private void Touch(InputKind kind, Vector2 pixel)
    {
        World.Input.Post(new InputEvent(kind, UsesMouse ? 0 : 1, pixel));
        Pass(GameRun.Frame);
    }

    /// <summary>The middle of an object on the screen.</summary>
    public static Vector2 PixelOf(SceneObject target)
    {
        var camera = target.GetAbove<Canvas>()!.Camera;
        return camera.ToScreen(target.ToWorldPoint(target.Box!.Rect.Centre));
    }
}
