using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace Desktop.Bots;

/// <summary>Plays battles on all cores. A process plays one at a time, since a game has one world.</summary>
internal static class BattleWorkers
{
    /// <summary>Asks this program to play the battles that it is told line by line.</summary>
    public const string Word = "--worker";

    /// <param name="tell">Hears each result as soon as it is there, on any thread.</param>
    public static void Play(IEnumerable<BattleOrder> orders, Action<BattleResult> tell)
    {
        ConcurrentQueue<BattleOrder> waiting = new(orders);
        Task.WaitAll([.. Enumerable.Range(0, Count()).Select(_ => Task.Run(() => Command(waiting, tell)))]);
    }

    /// <summary>What a worker does.</summary>
    public static void PlayOrders()
    {
        Places.OpenContent();
        while (Console.ReadLine() is { } line)
        {
            Console.WriteLine(JsonSerializer.Serialize(BotBattle.Play(JsonSerializer.Deserialize<BattleOrder>(line))));
        }
    }

    private static int Count() =>
        int.TryParse(Environment.GetEnvironmentVariable("MEADOWGUARD_JOBS"), out var jobs) && jobs > 0 ? jobs : Environment.ProcessorCount;

    private static void Command(ConcurrentQueue<BattleOrder> waiting, Action<BattleResult> tell)
    {
        using var worker = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["stages", Word])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            // Code that runs for seconds only is better compiled well at once than watched first: twice as many battles.
            Environment = { ["DOTNET_TieredCompilation"] = "0" },
        })!;
        while (waiting.TryDequeue(out var order))
        {
            worker.StandardInput.WriteLine(JsonSerializer.Serialize(order));
            var answer = worker.StandardOutput.ReadLine() ?? throw new InvalidDataException($"A battle has crashed: {order}.");
            tell(JsonSerializer.Deserialize<BattleResult>(answer)!);
        }
        worker.StandardInput.Close();
        worker.WaitForExit();
    }
}
