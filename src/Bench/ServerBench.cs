using Server;

namespace Bench;

/// <summary>The local server: one player with many things, then a crowd.</summary>
internal sealed class ServerBench
{
    /// <summary>
    /// Milliseconds. It is asked for once in a visit, and tells of more things than most players ever own: 110 KB from 500 rows. A copy in
    /// memory would be faster and could be wrong.
    /// </summary>
    private const double ProfileLimit = 6;

    public IEnumerable<Measurement> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-bench-").FullName;
        try
        {
            using var server = GameServer.Start(new GameServerOptions { DataFolder = folder });
            var (profile, change) = RichPlayer.Measure(server, 500).GetAwaiter().GetResult();
            yield return new Measurement("profile of 500 items, median reply", profile.Median, ProfileLimit, "ms");
            yield return new Measurement("a change for the same player, median reply", change.Median, 0.2, "ms");

            var before = GC.GetTotalMemory(forceFullCollection: true);
            var crowd = Crowd.Measure(server.Address, 500, TimeSpan.FromMinutes(1)).GetAwaiter().GetResult();
            yield return new Measurement("500 players for a minute, 99 % of replies", crowd.Slowest1Percent, 20, "ms");
            yield return new Measurement("  memory that stayed", (GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6, 50, "MB");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
