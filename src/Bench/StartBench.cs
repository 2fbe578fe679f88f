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
            yield return new Measurement(
                "from the start to the first picture, saved", Enumerable.Range(0, Tries).Min(_ => TakePicture(folder)), 0.6, "s");
            yield return new Measurement(
                "content build with nothing changed", Enumerable.Range(0, Tries).Min(static _ => LookAtContent(isNewCode: false)), 0.3, "s");
            yield return new Measurement(
                "  with only the game's code changed", Enumerable.Range(0, Tries).Min(static _ => LookAtContent(isNewCode: true)), 3, "s");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Seconds until the picture is there. The game then still puts its books in order, which nobody waits for.</summary>
    private static double TakePicture(string folder)
    {
        var picture = Path.Combine(folder, "first.png");
        var start = DateTime.UtcNow;
        OtherProgram.Run(Path.Combine(AppContext.BaseDirectory, "Meadowguard"), "--frames", "1", "--picture", picture, "--data", folder);
        return (File.GetLastWriteTimeUtc(picture) - start).TotalSeconds;
    }

    private static double LookAtContent(bool isNewCode)
    {
        if (isNewCode)
        {
            // Then the program is newer than what it was last compared with.
            File.SetLastWriteTimeUtc("out/content/built", DateTime.UnixEpoch);
        }
        var start = Stopwatch.GetTimestamp();
        OtherProgram.Run("tools/content");
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
