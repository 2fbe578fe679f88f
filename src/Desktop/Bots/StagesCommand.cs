using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using Game;
using Tables;

namespace Desktop.Bots;

/// <summary>Lets bots play stages on all cores and prints how it went. A process plays one battle at a time, since a game has one world.</summary>
internal static class StagesCommand
{
    /// <summary>Asks this program to play the battles that it is told line by line.</summary>
    private const string Worker = "--worker";

    private const int UsualBattles = 100;

    public static int Run(ReadOnlySpan<string> words)
    {
        if (words is [Worker])
        {
            PlayOrders();
            return 0;
        }
        var options = Options.Read(words);
        string[] players = options.Player is { } player ? [player] : Bot.Names;
        _ = Bot.Named(players[0], seed: 0);
        var stages = options.Names.Select(ReadStage).DefaultIfEmpty().SelectMany(static stage => stage == 0 ? StageTable.Journey : [stage]).ToList();
        var battles = options.Battles ?? UsualBattles;
        ConcurrentQueue<BattleOrder> orders = new(
            from stage in stages from name in players from seed in Enumerable.Range(1, battles)
            select new BattleOrder(stage, name, stage + (options.Ahead ?? 0), seed, (options.Health ?? 100) / 100f));
        StageTable table = new(battles, from stage in stages from name in players select (stage, name));
        Console.WriteLine(StageTable.Head);
        var workers = Enumerable.Range(0, WorkerCount()).Select(_ => Task.Run(() => Command(orders, table))).ToArray();
        Task.WaitAll(workers);
        Console.WriteLine(table.Summary());
        return table.HasFaults ? 1 : 0;
    }

    private static int WorkerCount() =>
        int.TryParse(Environment.GetEnvironmentVariable("MEADOWGUARD_JOBS"), out var jobs) && jobs > 0 ? jobs : Environment.ProcessorCount;

    private static int ReadStage(string text) =>
        int.TryParse(text, out var stage) && stage > 0 ? stage : throw new FormatException($"'{text}' is no stage.");

    private static void PlayOrders()
    {
        Places.OpenContent();
        while (Console.ReadLine() is { } line)
        {
            Console.WriteLine(JsonSerializer.Serialize(BotBattle.Play(JsonSerializer.Deserialize<BattleOrder>(line))));
        }
    }

    private static void Command(ConcurrentQueue<BattleOrder> orders, StageTable table)
    {
        using var worker = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["stages", Worker])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        })!;
        while (orders.TryDequeue(out var order))
        {
            worker.StandardInput.WriteLine(JsonSerializer.Serialize(order));
            var answer = worker.StandardOutput.ReadLine() ?? throw new InvalidDataException($"A battle has crashed: {order}.");
            table.Add(JsonSerializer.Deserialize<BattleResult>(answer)!);
        }
        worker.StandardInput.Close();
        worker.WaitForExit();
    }
}
