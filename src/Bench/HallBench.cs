using System.Diagnostics;
using Game;

namespace Bench;

/// <summary>The way from the start of the program to the hall, and what the game takes while the player only looks at it.</summary>
internal sealed class HallBench
{
    /// <summary>Makes this program play instead of measuring; the data folder follows.</summary>
    public const string PlayWord = "--play-to-the-hall";

    /// <summary>The same without drawing, which on a machine without a graphics card takes more than all the rest.</summary>
    public const string RestWord = "--rest-in-the-hall";

    /// <summary>With the pictures of the hall, which otherwise a renderer takes over.</summary>
    private const int MostMemory = 450;

    private const int Tries = 3;
    private const double SplashSeconds = 2;
    private const double SettleSeconds = 2;
    private const double RestSeconds = 4;

    public IEnumerable<Measurement> Measure()
    {
        using PlayFolder folder = new();
        // The first one makes the account and fills the caches.
        folder.Play(PlayWord);
        var ways = Enumerable.Range(0, Tries).Select(_ => folder.Play(PlayWord)).ToList();
        yield return new Measurement("from the start to the hall, without the splash", ways.Min(static way => way[0]), 3, "s");
        yield return new Measurement("  its longest frame", ways.Min(static way => way[1]), Pause.MostWhileLoading(), "ms");
        var rests = Enumerable.Range(0, Tries).Select(_ => folder.Play(RestWord)).ToList();
        yield return new Measurement("memory in the hall", rests.Min(static rest => rest[0]), MostMemory, "MB");
        yield return new Measurement("one processor while the hall rests", rests.Min(static rest => rest[1]), 10, "%");
    }

    /// <summary>Runs in a process of its own.</summary>
    public static int Run(string dataFolder)
    {
        using var process = Process.GetCurrentProcess();
        using LiveGame game = new(dataFolder);
        game.WaitFor(UiConfig.UiHallMain);
        Console.WriteLine($"{(DateTime.Now - process.StartTime).TotalSeconds - SplashSeconds} {game.LongestFrame}");
        return 0;
    }

    /// <summary>Runs in a process of its own.</summary>
    public static int Rest(string dataFolder)
    {
        using var process = Process.GetCurrentProcess();
        using LiveGame game = new(dataFolder, isDrawn: false);
        game.WaitFor(UiConfig.UiHallMain);
        // The compiler goes on improving the program for a moment.
        game.Pass(SettleSeconds);
        var processorTime = process.TotalProcessorTime;
        game.Pass(RestSeconds);
        process.Refresh();
        var load = (process.TotalProcessorTime - processorTime).TotalSeconds / RestSeconds * 100;
        Console.WriteLine($"{process.WorkingSet64 / 1e6} {load}");
        return 0;
    }
}
