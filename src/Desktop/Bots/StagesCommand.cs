/*
 * Turns the words of a command into stages and has bots play them in one of two ways. The usual
 * way plays each stage with each bot over the same seeds, gathers the results in a StageTable and
 * prints it. The other way runs a HealthSearch per stage through several rounds and prints the
 * factor each has reached. Both give their battles to BattleWorkers.Play and take the results back
 * through a callback.
 */
using System.Globalization;
using Engine;
using Tables;

namespace Desktop.Bots;

/// <summary>Lets bots play stages and prints how it went, or how healthy the monsters should be.</summary>
internal static class StagesCommand
{
    private const int UsualBattles = 100;

    public static int Run(ReadOnlySpan<string> words)
    {
        // Matches only when this is the single word, and is tested first so that Options does not
        // read it.
        if (words is [BattleWorkers.Word])
        {
            BattleWorkers.PlayOrders();
            return 0;
        }
        var options = Options.Read("stages", words);
        var stages = Choose(options.Names);
        if (options.Fit)
        {
            Fit(stages);
            return 0;
        }
        var players = options.Player is { } player ? [player] : Bot.Names;
        _ = Bot.Named(players[0], seed: 0);
        var battles = options.Battles ?? UsualBattles;
        StageTable table = new(battles, from stage in stages from name in players select (stage, name));
        Console.WriteLine(StageTable.Head);
        // Two stages, three bots and 100 battles make 600 orders, with seeds 1 to 100 for each
        // pair. Health is given in percent: 80 becomes 0.8, and none becomes 1.
        BattleWorkers.Play(
            from stage in stages
            from name in players
            from seed in Enumerable.Range(1, battles)
            select new BattleOrder(stage, name, StageAccount.StageFor(stage) + (options.Ahead ?? 0), seed, (options.Health ?? 100) / 100f), table.Add);
        Console.WriteLine(table.Summary());
        return table.HasFaults ? 1 : 0;
    }

    /// <summary>The stages of these names; without any, a player's whole way from the first lesson to the last night.</summary>
    private static List<int> Choose(List<string> names)
    {
        Places.OpenContent();
        var table = CsvText.ParseCSV(((TextAsset)AssetPacks.Current.Open("CsvConfig")!.Find(nameof(CsvGameStage))!).Text);
        // The first two rows are skipped because their first cell is not parsed as a stage number.
        var all = table.Skip(2).Select(static cells => int.Parse(cells[0])).ToList();
        return names.Count == 0
            ? [.. all.Where(StageIds.IsLesson), .. all.Where(StageIds.IsJourney)]
            : names.ConvertAll(name => int.TryParse(name, out var stage) && all.Contains(stage) ? stage : throw new FormatException($"There is no stage '{name}'."));
    }

    private static void Fit(List<int> stages)
    {
        // A stage named twice would be a duplicate key, hence Distinct. Stages that HealthSearch
        // cannot handle drop out without a line.
        var searches = stages.Distinct().Where(HealthSearch.CanFind).ToDictionary(static stage => stage, static stage => new HealthSearch(stage));
        for (var round = 0; round < HealthSearch.Rounds; round++)
        {
            // ToList asks each search for its whole round before any result of that round is
            // added.
            BattleWorkers.Play(searches.Values.SelectMany(static search => search.NextRound()).ToList(), result =>
            {
                lock (searches)
                {
                    searches[result.Order.Stage].Add(result);
                }
            });
        }
        foreach (var search in searches.Values)
        {
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{search.Stage},{search.Factor:0.00}"));
        }
    }
}
