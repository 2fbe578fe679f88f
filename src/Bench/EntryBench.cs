using System.Diagnostics;
using Desktop;
using Engine;
using Game;

namespace Bench;

/// <summary>The way from the hall onto the board, the first time and later, and what ten battles leave behind in memory.</summary>
internal sealed class EntryBench
{
    /// <summary>Makes this program play instead of measuring; the data folder follows.</summary>
    public const string PlayWord = "--play-battles";

    private const int Battles = 10;
    private const int Stage = 4001;

    public IEnumerable<Measurement> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-bench-").FullName;
        try
        {
            new Preferences(new FolderFiles(folder)).Set(UIPrivacyAgreement.AgreedKey, 1);
            var figures = HallBench.Play(PlayWord, folder);
            yield return new Measurement("from the hall onto the board, the first time", figures[0], 1.2, "s");
            yield return new Measurement("  the slowest of ten later ones", figures[1], 0.4, "s");
            yield return new Measurement("  memory that they leave behind", figures[2], 10, "MB");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Runs in a process of its own, in real time and without drawing.</summary>
    public static int Run(string dataFolder)
    {
        using var host = new GameHost(dataFolder);
        GlobalData.Instance.SkipFirstStage = true;
        Waiting.For(host.World, UiConfig.UiHallMain);
        Waiting.Pass(host.World, 2);
        var first = Visit(host.World);
        var before = GC.GetTotalMemory(forceFullCollection: true);
        var slowest = Enumerable.Range(0, Battles).Max(_ => Visit(host.World));
        Console.WriteLine($"{first} {slowest} {(GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6}");
        return 0;
    }

    // Seconds until the board is there.
    private static double Visit(World world)
    {
        var watch = Stopwatch.StartNew();
        GameManager.Instance.RequestStartStage(
            Stage, static () => EventManager.sendEvent(EventName.System_In_GameScene, Stage, 0), null, isAd: false);
        Waiting.For(world, UiConfig.UiGameMain);
        var seconds = watch.Elapsed.TotalSeconds;
        Waiting.Pass(world, 1);
        EventManager.sendEvent(EventName.System_LeaveGame);
        EventManager.sendEvent(EventName.System_EnterHall);
        Waiting.For(world, UiConfig.UiHallMain);
        Waiting.Pass(world, 0.5);
        return seconds;
    }
}
