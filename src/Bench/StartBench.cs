using System.Diagnostics;

namespace Bench;

/// <summary>The whole program from its start to its first picture.</summary>
sealed class StartBench
{
    const int Tries = 5;

    public IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-bench-").FullName;
        try
        {
            yield return new Figure("from the start to the first picture, saved", Enumerable.Range(0, Tries).Min(_ => Start(folder)), 0.6, "s");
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
