using System.Diagnostics;
using Desktop;
using Engine;
using Game;

namespace Bench;

/// <summary>The way from the start of the program to the hall, and what the game takes while the player only looks at it.</summary>
internal sealed class HallBench
{
    /// <summary>Makes this program play instead of measuring; the data folder follows.</summary>
    public const string PlayWord = "--play-to-the-hall";

    private const int Tries = 3;
    private const double SplashSeconds = 2;
    private const double SettleSeconds = 2;
    private const double RestSeconds = 4;

    public IEnumerable<Measurement> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-bench-").FullName;
        try
        {
            new Preferences(new FolderFiles(folder)).Set(UIPrivacyAgreement.AgreedKey, 1);

            // The first one makes the account and fills the caches.
            Play(PlayWord, folder);
            var runs = Enumerable.Range(0, Tries).Select(_ => Play(PlayWord, folder)).ToList();
            yield return new Measurement("from the start to the hall, without the splash", runs.Min(static run => run[0]), 3, "s");
            yield return new Measurement("memory in the hall", runs.Min(static run => run[1]), 400, "MB");
            yield return new Measurement("one processor while the hall rests", runs.Min(static run => run[2]), 10, "%");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Runs in a process of its own, in real time and without drawing.</summary>
    public static int Run(string dataFolder)
    {
        using var process = Process.GetCurrentProcess();
        using var host = new GameHost(dataFolder);
        // A new account would begin with its story.
        GlobalData.Instance.SkipFirstStage = true;
        Waiting.For(host.World, UiConfig.UiHallMain);
        var start = (DateTime.Now - process.StartTime).TotalSeconds - SplashSeconds;

        // The compiler goes on improving the program for a moment.
        Waiting.Pass(host.World, SettleSeconds);
        var processorTime = process.TotalProcessorTime;
        Waiting.Pass(host.World, RestSeconds);
        process.Refresh();
        var load = (process.TotalProcessorTime - processorTime).TotalSeconds / RestSeconds * 100;
        Console.WriteLine($"{start} {process.WorkingSet64 / 1e6} {load}");
        return 0;
    }

    /// <summary>Starts this program anew to play what the word says, and reads its figures.</summary>
    public static double[] Play(string word, string folder) =>
        [.. OtherProgram.Run(Environment.ProcessPath!, word, folder).Split(' ').Select(double.Parse)];
}
