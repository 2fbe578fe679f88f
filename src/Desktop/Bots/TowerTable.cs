/*
 * Writes two Markdown tables from battle results: the best towers of each stage, then each tower
 * against the average of its rarity. Both rest on RatesOf, which counts a tower once for each
 * battle it stood in and treats the same tower at another rarity as a separate entry. The two
 * methods append to one shared StringBuilder, so their order is the order of the tables.
 */
using System.Globalization;
using System.Text;

namespace Desktop.Bots;

/// <summary>Shows with which towers battles were won: in each stage, and beside other towers of their rarity.</summary>
/// <param name="results">Stage by stage.</param>
internal sealed class TowerTable(IEnumerable<BattleResult> results)
{
    /// <summary>Fewer battles say nothing about a tower.</summary>
    private const int LeastCount = 10;

    private const int Best = 3;

    private readonly StringBuilder _text = new();

    /// <summary>
    /// Won is a percentage from 0 to 100, not a share.
    /// </summary>
    private readonly record struct Rate(string Tower, int Rarity, double Won);

    public override string ToString()
    {
        // Without this a second call would repeat the text of the first.
        _text.Clear();
        ShowStages();
        ShowTowers();
        return _text.ToString();
    }

    private void ShowStages()
    {
        _text.AppendLine().AppendLine("| stage | towers that won most often |").AppendLine("|---|---|");
        HashSet<string> before = [];
        // Groups come in the order in which their stages first appear in the results, so "before"
        // means the stage one row up.
        foreach (var stage in results.GroupBy(static result => result.Order.Stage))
        {
            var best = RatesOf(stage).Take(Best).ToList();
            var names = best.Select(static rate => rate.Tower).ToHashSet();
            var words = best.Count < Best ? "too few battles" : string.Join(", ", best.Select(static rate => $"{rate.Tower} {rate.Won:0}"));
            // Compares sets, so the same three towers in another order still count as the same. A
            // tower listed at two rarities leaves fewer than three names, and then the remark is
            // omitted.
            _text.AppendLine($"| {stage.Key} | {words}{(names.Count == Best && names.SetEquals(before) ? " (the same as before)" : "")} |");
            before = names;
        }
    }

    private void ShowTowers()
    {
        _text.AppendLine().AppendLine("| tower | rarity | won % | beside the average of its rarity |").AppendLine("|---|---|---|---|");
        var lines = RatesOf(results).GroupBy(static rate => rate.Rarity).SelectMany(static rarity =>
        {
            // Each tower weighs the same here, however many battles it has. Rates of 60 and 40
            // average 50 and give +20 and -20; an average of zero gives 0.
            var average = rarity.Average(static rate => rate.Won);
            return rarity.Select(rate => (Rate: rate, Part: average > 0 ? 100 * rate.Won / average - 100 : 0));
        });
        // The weakest beside its own rarity comes first, with all rarities mixed.
        foreach (var (rate, part) in lines.OrderBy(static line => line.Part))
        {
            _text.AppendLine(string.Create(CultureInfo.InvariantCulture, $"| {rate.Tower} | {rate.Rarity} | {rate.Won:0} | {part:+0;-0;0} % |"));
        }
    }

    // In how many of a hundred battles with it the player won, the best first.
    private static IEnumerable<Rate> RatesOf(IEnumerable<BattleResult> results) => results
        .SelectMany(static result => result.Towers.Select(tower => (Tower: tower, result.IsWon)))
        .GroupBy(static one => one.Tower, static one => one.IsWon ? 100.0 : 0)
        .Where(static tower => tower.Count() >= LeastCount)
        .Select(static tower => new Rate(tower.Key.Key, tower.Key.Value, tower.Average()))
        .OrderByDescending(static rate => rate.Won).ThenBy(static rate => rate.Tower, StringComparer.Ordinal);
}
