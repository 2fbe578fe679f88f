using System.Diagnostics;

namespace Bench;

/// <summary>The whole program from its start to its first picture.</summary>
sealed class StartBench
{
    const int Tries = 5;

    /// <summary>Seconds until the program has drawn one frame and ended again, the best of a few tries.</summary>
    public double Measure()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-bench-").FullName;
        try
        {
            return Enumerable.Range(0, Tries).Min(_ => Start(folder));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static double Start(string folder)
    {
        var start = Stopwatch.GetTimestamp();
        using var program = Process.Start(
            Path.Combine(AppContext.BaseDirectory, "Meadowguard"), ["--frames", "1", "--picture", Path.Combine(folder, "first.png"), "--data", folder]);
        program.WaitForExit();
        return program.ExitCode == 0
            ? Stopwatch.GetElapsedTime(start).TotalSeconds
            : throw new InvalidOperationException($"The game ended with code {program.ExitCode}.");
    }
}
