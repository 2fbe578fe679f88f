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
        while (UiManager.Instance?.IsUiValid(UiConfig.UiHallMain) != true)
        {
            Frame(host.World);
        }
        var start = (DateTime.Now - process.StartTime).TotalSeconds - SplashSeconds;

        // The compiler goes on improving the program for a moment.
        RunFor(host.World, SettleSeconds);
        var processorTime = process.TotalProcessorTime;
        RunFor(host.World, RestSeconds);
        process.Refresh();
        var load = (process.TotalProcessorTime - processorTime).TotalSeconds / RestSeconds * 100;
        Console.WriteLine($"{start} {process.WorkingSet64 / 1e6} {load}");
        return 0;
    }

    public static void RunFor(World world, double seconds)
    {
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < seconds)
        {
            Frame(world);
        }
    }

    public static void Frame(World world)
    {
        world.Frame(null);
        Thread.Sleep(16);
    }

    /// <summary>Starts this program anew to play what the word says, and reads its figures.</summary>
    public static double[] Play(string word, string folder)
    {
        using var program = Process.Start(
            new ProcessStartInfo(Environment.ProcessPath!, [word, folder]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        program.ErrorDataReceived += static (_, _) => { };
        program.BeginErrorReadLine();
        var answer = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return program.ExitCode == 0
            ? [.. answer.Split(' ').Select(double.Parse)]
            : throw new InvalidOperationException($"The game ended with code {program.ExitCode}.");
    }
}
