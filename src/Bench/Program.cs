/*
 * Runs the groups of measurements named on the command line, or all of them, prints each figure
 * and counts those over their limit. When the arguments are a play word and a folder, the process
 * instead does that one run and returns its code. Otherwise the exit code is 0 if all limits are
 * kept, 1 if any is missed and 2 for an unknown name.
 */
using System.Globalization;
using Bench;

// Figures pass between processes as text, so numbers must be written and parsed with the same
// decimal point on any machine.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

switch (args)
{
    case [HallBench.PlayWord, var folder]:
        return HallBench.Run(folder);
    case [HallBench.RestWord, var folder]:
        return HallBench.Rest(folder);
    case [EntryBench.PlayWord, var folder]:
        return EntryBench.Run(folder);
    case [SessionBench.PlayWord, var folder]:
        return SessionBench.Run(folder);
}
// Each entry builds its bench only when called, so groups that were not chosen cost no setup.
var groups = new Dictionary<string, Func<IEnumerable<Measurement>>>
{
    ["sprites"] = static () => new SpriteBench().Measure(),
    ["crowd"] = static () => new CrowdBench().Measure(),
    ["labels"] = static () => new LabelBench().Measure(),
    ["interface"] = static () => new InterfaceBench().Measure(),
    ["numbers"] = static () => new BigNumberBench().Measure(),
    ["map"] = static () => new MapBench().Measure(),
    ["events"] = static () => new EventBench().Measure(),
    ["buffs"] = static () => new BuffBench().Measure(),
    ["battle"] = static () => new BattleBench().Measure(),
    ["late"] = static () => new LateBattleBench().Measure(),
    ["shots"] = static () => new ShotBench().Measure(),
    ["marks"] = static () => new MarkBench().Measure(),
    ["tables"] = static () => new TableBench().Measure(),
    ["start"] = static () => new StartBench().Measure(),
    ["hall"] = static () => new HallBench().Measure(),
    ["entry"] = static () => new EntryBench().Measure(),
    ["session"] = static () => new SessionBench().Measure(),
    ["bag"] = static () => new BagBench().Measure(),
    ["server"] = static () => new ServerBench().Measure(),
};

// All names are checked before the first group runs, so a typing error does not surface after
// minutes of measuring.
if (args.FirstOrDefault(name => !groups.ContainsKey(name)) is { } unknown)
{
    Console.Error.WriteLine($"There is no figure '{unknown}'. There are: {string.Join(", ", groups.Keys)}.");
    return 2;
}

var missed = 0;
foreach (var name in args.Length > 0 ? args : [.. groups.Keys])
{
    try
    {
        foreach (var figure in groups[name]())
        {
            Console.WriteLine(figure);
            missed += figure.IsKept ? 0 : 1;
        }
    }
    catch (Exception error) when (error is InvalidOperationException or TimeoutException or IOException)
    {
        // What could not be measured keeps no limit, and the others are worth knowing all the same.
        Console.WriteLine($"{name}: {error.Message}");
        // A group that fails counts as one miss, on top of any figures it had already yielded.
        missed++;
    }
}
Console.WriteLine(missed == 0 ? "every limit is kept" : $"{missed} limits missed");
return missed == 0 ? 0 : 1;
