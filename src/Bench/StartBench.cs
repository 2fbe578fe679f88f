using System.Diagnostics;

namespace Bench;

/// <summary>What a player waits for each time: the look whether the content is up to date, and the whole program up to its first picture.</summary>
internal sealed class StartBench
{
    private const int Tries = 5;

    public IEnumerable<Measurement> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-bench-").FullName;
        try
        {
            var game = Path.Combine(AppContext.BaseDirectory, "Meadowguard");
            string[] options = ["--frames", "1", "--picture", Path.Combine(folder, "first.png"), "--data", folder];
            yield return new Measurement("from the start to the first picture, saved", Run(game, options), 0.6, "s");
            yield return new Measurement("content build with nothing changed", Run("tools/content"), 0.3, "s");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>The best of a few tries in seconds.</summary>
    private static double Run(string file, params string[] arguments) => Enumerable.Range(0, Tries).Min(_ => RunOnce(file, arguments));

    private static double RunOnce(string file, string[] arguments)
    {
        var start = Stopwatch.GetTimestamp();
        OtherProgram.Run(file, arguments);
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
