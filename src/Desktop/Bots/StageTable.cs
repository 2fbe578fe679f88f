/*
 * Collects battle results by stage and player and prints a Markdown row for each line, in the
 * order the constructor was given. Add files a result, prints the lines that are now due and
 * reports faults to the error stream. Summary draws on all results at once, so it belongs after
 * the last Add and needs at least one result for each line.
 */
using System.Globalization;

namespace Desktop.Bots;

/// <summary>Gathers battles and prints the lines in their order, each as soon as all its battles are there.</summary>
internal sealed class StageTable(int battles, IEnumerable<(int Stage, string Player)> lines)
{
    public const string Head = """
        # How bots fare in the stages

        `tools/stages > docs/stages.md` makes this page; `tools/stages --help` explains the columns.

        | stage | player | battles | won % | wave | minutes | monsters | felt % | how far each wave came |
        |---|---|---|---|---|---|---|---|---|
        """;

    /// <summary>Fewer say nothing about a boost.</summary>
    private const int LeastCount = 10;

    /// <summary>Words of a summary, from each end.</summary>
    private const int Extremes = 8;

    /// <summary>
    /// A height from 0 to 1 is multiplied by 7 and cut to an index: 0.5 gives 3, the fourth block,
    /// and only a full 1 gives the last.
    /// </summary>
    private const string Heights = "▁▂▃▄▅▆▇█";

    private readonly List<(int Stage, string Player)> _lines = [.. lines];
    private readonly Dictionary<(int Stage, string Player), List<BattleResult>> _results = [];
    private int _printed;

    /// <summary>A battle stood still or had errors in its log.</summary>
    public bool HasFaults { get; private set; }

    public void Add(BattleResult result)
    {
        // Covers the results, the count of printed lines and the output together, so that calls
        // from several threads cannot print a line twice or out of order.
        lock (_results)
        {
            var key = (result.Order.Stage, result.Order.Player);
            _results.TryAdd(key, []);
            _results[key].Add(result);
            // A line that is full early waits for those before it; the battle that fills the first
            // may then print several. The count must match exactly: a line given more battles
            // before its turn would hold up itself and all after it.
            while (_printed < _lines.Count && _results.TryGetValue(_lines[_printed], out var results) && results.Count == battles)
            {
                Console.WriteLine(LineOf(results));
                _printed++;
            }
            if (result.IsStuck || result.Problems.Count > 0)
            {
                HasFaults = true;
                Console.Error.WriteLine($"{result.Order}: {(result.IsStuck ? "never ended; " : "")}{string.Join("; ", result.Problems)}");
            }
        }
    }

    /// <summary>What all battles together say.</summary>
    public string Summary()
    {
        var all = _lines.SelectMany(line => _results[line]).ToList();
        // Sums first, so long battles weigh more: 600 seconds played in 10 and 600 in 30 give 30,
        // not the mean of 60 and 20.
        var speed = all.Sum(static result => result.Seconds) / all.Sum(static result => result.RealSeconds);
        // Each offer counts 100 if picked and 0 if refused, so the average is a percentage: 3
        // picked of 12 give 25.
        var boosts = all.SelectMany(static result => result.Picked.Select(name => (Name: name, IsPicked: true)).Concat(result.Refused.Select(name => (Name: name, IsPicked: false))))
            .GroupBy(static offer => offer.Name).Where(static group => group.Count() >= LeastCount)
            .Select(static group => (Name: group.Key, Rate: group.Average(static offer => offer.IsPicked ? 100.0 : 0))).OrderByDescending(static boost => boost.Rate).ToList();
        // Parts are taken within each battle, so all battles weigh alike. A name is averaged only
        // over battles that list it, so the rates may add up to more than 100. Battles without
        // damage would divide by zero.
        var damage = all.Where(static result => result.Damage.Values.Sum() > 0)
            .SelectMany(static result => result.Damage.Select(entry => (entry.Key, Part: 100 * entry.Value / result.Damage.Values.Sum())))
            .GroupBy(static entry => entry.Key).Select(static group => (Name: group.Key, Rate: group.Average(static entry => entry.Part)))
            .OrderByDescending(static entry => entry.Rate).ToList();
        return $"""
            {new TowerTable(all)}
            Damage: {Words(damage, damage.Count)}
            Picked: {Words(boosts, Extremes)}
            Battles ran {speed:0} times as fast as on the screen.
            """;
    }

    private static string LineOf(List<BattleResult> results)
    {
        var won = results.Where(static result => result.IsWon).ToList();
        var order = results[0].Order;
        return string.Create(CultureInfo.InvariantCulture, $"| {order.Stage} | {order.Player} | {results.Count} | {100.0 * won.Count / results.Count:0} "
            + $"| {Median(results, static result => result.Wave):0} | {Median(results, static result => result.Seconds / 60):0.0} "
            + $"| {Median(results, static result => result.Peak):0} | {(won.Count == 0 ? 0 : won.Average(static result => result.Advances[^1] > 0.5f ? 100.0 : 0)):0} "
            + $"| {Rhythm(won.Count == 0 ? results : won)} |");
    }

    // One column for each wave, as high as half of the battles saw it come.
    private static string Rhythm(List<BattleResult> results) => string.Concat(Enumerable.Range(0, results[0].Advances.Length)
        .Select(wave => Heights[(int)(Math.Clamp(Median(results, result => result.Advances[wave]), 0, 1) * (Heights.Length - 1))]));

    /// <summary>
    /// The upper middle for an even count: of 1, 2, 3, 4 it takes 3. The list must not be empty.
    /// </summary>
    private static double Median(List<BattleResult> results, Func<BattleResult, double> value) =>
        results.Select(value).Order().ElementAt(results.Count / 2);

    /// <summary>
    /// Expects sorted rates. Of 20 with 8 extremes the middle four drop out; up to 16 all are
    /// shown, each once.
    /// </summary>
    private static string Words(List<(string Name, double Rate)> rates, int extremes) => string.Join(", ",
        rates.Where((_, place) => place < extremes || place >= rates.Count - extremes).Select(static rate => $"{rate.Name} {rate.Rate:0}"));
}
