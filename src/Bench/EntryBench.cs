using System.Diagnostics;
using Game;
using Tables;

namespace Bench;

/// <summary>The way from the hall onto the board, the first time and later, and what ten battles leave behind in memory.</summary>
internal sealed class EntryBench
{
    /// <summary>Makes this program play instead of measuring; the data folder follows.</summary>
    public const string PlayWord = "--play-battles";

    private const int Battles = 10;
    private const int Stage = StageIds.FirstLesson;

    public IEnumerable<Measurement> Measure()
    {
        using PlayFolder folder = new();
        var figures = folder.Play(PlayWord);
        yield return new Measurement("from the hall onto the board, the first time", figures[0], 1.2, "s");
        yield return new Measurement("  the slowest of ten later ones", figures[1], 0.4, "s");
        yield return new Measurement("  the longest frame of these ten", figures[2], Pause.MostLater(), "ms");
        yield return new Measurement("  memory that they leave behind", figures[3], 10, "MB");
    }

    /// <summary>Runs in a process of its own.</summary>
    public static int Run(string dataFolder)
    {
        using LiveGame game = new(dataFolder);
        game.WaitFor(UiConfig.UiHallMain);
        game.Pass(2);
        var first = Visit(game);
        var before = GC.GetTotalMemory(forceFullCollection: true);
        game.Begin("in later battles");
        var slowest = Enumerable.Range(0, Battles).Max(_ => Visit(game));
        Console.WriteLine($"{first} {slowest} {game.LongestFrame} {(GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6}");
        return 0;
    }

    // Seconds until the board is there.
    private static double Visit(LiveGame game)
    {
        var watch = Stopwatch.StartNew();
        game.EnterStage(Stage);
        game.WaitFor(UiConfig.UiGameMain);
        var seconds = watch.Elapsed.TotalSeconds;
        game.Pass(1);
        EventManager.sendEvent(EventName.System_LeaveGame);
        EventManager.sendEvent(EventName.System_EnterHall);
        game.WaitFor(UiConfig.UiHallMain);
        game.Pass(0.5);
        return seconds;
    }
}
