using System.Diagnostics;
using Desktop;
using Engine;
using Game;
using Window;

namespace Bench;

/// <summary>The whole game in real time. It draws into a window that nobody sees, and knows the longest of its frames.</summary>
internal sealed class LiveGame : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(8);

    private readonly GameWindow? _window;
    private readonly GameHost _host;
    private readonly List<(string Moment, double Milliseconds)> _longestFrames = [("on the way to the hall", 0)];

    /// <param name="isDrawn">Without drawing there is no window, and the figures are those of the game alone.</param>
    public LiveGame(string dataFolder, bool isDrawn = true)
    {
        _window = isDrawn ? new GameWindow("Meadowguard", (720, 1440), DisplayUse.None) : null;
        _host = new GameHost(dataFolder);
        // A new account would begin with its story.
        GlobalData.Instance.SkipFirstStage = true;
    }

    public World World => _host.World;

    /// <summary>In milliseconds, since the last <see cref="Begin"/>.</summary>
    public double LongestFrame => _longestFrames[^1].Milliseconds;

    /// <summary>Of each moment, in their order.</summary>
    public IReadOnlyList<(string Moment, double Milliseconds)> LongestFrames => _longestFrames;

    /// <summary>Says what the player is doing from now on.</summary>
    public void Begin(string moment) => _longestFrames.Add((moment, 0));

    public void Frame()
    {
        _window?.ReadEvents(World);
        var start = Stopwatch.GetTimestamp();
        _host.Frame(_window);
        var (moment, longest) = _longestFrames[^1];
        _longestFrames[^1] = (moment, Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds));
        if (_window is null)
        {
            Thread.Sleep(16);
        }
        _window?.WaitForNextFrame();
    }

    public void Pass(double seconds)
    {
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < seconds)
        {
            Frame();
        }
    }

    public void WaitFor(UiConfigStruct screen) => WaitUntil(() => UiManager.Peek?.IsUiValid(screen) == true, screen.name);

    /// <exception cref="TimeoutException">It does not come; the message names what is there instead.</exception>
    public void WaitUntil(Func<bool> condition, string what)
    {
        var watch = Stopwatch.StartNew();
        while (!condition())
        {
            if (watch.Elapsed > Patience)
            {
                var shown = World.FindAll<UiBase>().Where(static screen => screen.Object.IsActive).Select(static screen => screen.GetUiName());
                throw new TimeoutException($"Waited in vain for {what}. Shown: {string.Join(", ", shown)}.");
            }
            Frame();
        }
    }

    public void EnterStage(int stage) => GameManager.Instance.RequestStartStage(
        stage, () => EventManager.sendEvent(EventName.System_In_GameScene, stage, 0), null, isAd: false);

    public void Dispose()
    {
        _host.Dispose();
        _window?.Dispose();
    }
}
