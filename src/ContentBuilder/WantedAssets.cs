/*
 * Looks for the asset names that the game needs among the content's pictures, sounds, templates,
 * clips and materials, and reports what is not there. Find goes through the look-ups read from the
 * code, then through the lines of wanted.txt, whose holes in braces Expand fills from lists,
 * ranges or table columns. FinderOf gives the search for a kind, which returns the missing names,
 * or nothing when all is found. Check turns what Find returns into problems. Names is filled only
 * while Find runs, so read it after Find or Check.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>
/// Compares what the content has with the names that the game's code looks up. Most are read from the code; content/wanted.txt says which
/// names it puts together.
/// </summary>
public sealed partial class WantedAssets(Books books, ContentFolder content, SourceCode code, Problems problems)
{
    private const string File = "wanted.txt";

    /// <summary>
    /// Parsed tables by name, each row a map from column to cell. RowsOf fills it on first use,
    /// since many holes may ask for one table.
    /// </summary>
    private readonly Dictionary<string, List<Dictionary<string, string>>> _tables = [];

    /// <summary>Every name that was asked for, once it was looked for.</summary>
    public HashSet<string> Names { get; } = [];

    /// <summary>The names that are missing for each label and kind.</summary>
    public readonly record struct Group(Place Where, string Title, IReadOnlyList<string> Missing);

    public void Check()
    {
        foreach (var group in Find())
        {
            problems.Add(group.Where, $"Code looks up what is not there, {group.Title}: {string.Join(' ', group.Missing)}. "
                + "Make it, or take the name away.");
        }
    }

    public IEnumerable<Group> Find()
    {
        // The place is no part of the key and TryAdd keeps the first, so a name missing in several
        // places is reported once. Look-ups of the code come before wanted.txt and win.
        var missing = new Dictionary<(string Kind, string Name), Place>();
        foreach (var (where, label, kind, name) in code.LookUps)
        {
            Names.Add(name);
            // The kind of a look-up must be one that FinderOf knows: a null finder would throw
            // here.
            foreach (var lost in FinderOf(kind)!(label, name))
            {
                missing.TryAdd(($"{label} {kind}", lost), where);
            }
        }
        foreach (var (where, line) in content.ReadLines(File))
        {
            var words = Word().Matches(line).Select(x => x.Value).ToList();
            if (words.Count < 3 || FinderOf(words[1]) is not { } findMissing)
            {
                problems.Add(where, "A wanted asset is written: LABEL picture, sound, template, state, clip or material, NAME ...");
                continue;
            }
            if (code.Files.Count > 0)
            {
                CheckUse(where, words);
            }
            // ToList makes Expand run once. A lazy query would run again for Names and for each
            // label, and report a bad hole again each time.
            var names = words.Skip(2).SelectMany(word => Expand(where, word)).ToList();
            // 'Gate/Open+Creak' adds Gate, Open and Creak as well as the whole.
            Names.UnionWith(names.SelectMany(static name => name.Split('/', '+')).Concat(names));
            foreach (var label in Expand(where, words[0]).SelectMany(name => ReadLabel(where, name)))
            {
                foreach (var lost in names.SelectMany(name => findMissing(label, name)))
                {
                    missing.TryAdd(($"{label} {words[1]}", lost), where);
                }
            }
        }
        return missing.GroupBy(static x => (Where: x.Value, x.Key.Kind))
            .Select(static x => new Group(x.Key.Where, x.Key.Kind, [.. x.Select(static y => y.Key.Name)]));
    }

    /// <summary>The list is for names that the code puts together, and for no others.</summary>
    private void CheckUse(Place where, List<string> words)
    {
        // States are left out, as their words are made of several names. Other words are compared
        // as written, before their holes are filled.
        foreach (var word in words.Skip(2).Where(_ => words[1] != "state"))
        {
            if (code.LookUps.Any(x => x.Name == word && x.Kind == words[1] && $"{x.Label}" == words[0]))
            {
                problems.Add(where, $"The code itself names '{word}'. Take it away here.");
            }
            else if (FixedBeginning().Match(word) is { Length: > 0 } beginning && !code.HasTextFrom(beginning.Value))
            {
                problems.Add(where, $"The code has no text that begins with '{beginning.Value}'. Take '{word}' away here.");
            }
        }
    }

    private IEnumerable<AssetBundleName> ReadLabel(Place where, string name)
    {
        if (Enum.TryParse<AssetBundleName>(name, out var label))
        {
            return [label];
        }
        problems.Add(where, $"There is no label '{name}'.");
        return [];
    }

    /// <summary>
    /// Null stands for an unknown kind, which Find reports as a badly written line.
    /// </summary>
    private Func<AssetBundleName, string, IEnumerable<string>>? FinderOf(string kind) => kind switch
    {
        "picture" => Unless((label, name) => books.Art.Sprites.Any(x => x.Label == label && x.Name == name)
            || books.Art.Scenes.Any(x => x.Label == label && x.Name == name)),
        "sound" => Unless((label, name) => books.Sounds.Sounds.Any(x => x.Label == label && x.Name == name)),
        "template" => Unless((label, name) => books.Templates.Templates.Any(x => x.Label == label && x.Name == name)),
        "state" => FindMissingEvents,
        "clip" => Unless((label, name) => books.Clips.Find(name)?.Label == label),
        "material" => Unless((label, name) => books.Materials.Materials.Any(x => x.Label == label && x.Name == name)),
        _ => null,
    };

    private static Func<AssetBundleName, string, IEnumerable<string>> Unless(Func<AssetBundleName, string, bool> has) =>
        (label, name) => has(label, name) ? [] : [name];

    // [TEMPLATE/]STATE+EVENT+EVENT: an animator has such a state, or one that waits for such a number, and each of them tells the events.
    private IEnumerable<string> FindMissingEvents(AssetBundleName label, string wanted)
    {
        // Only a single slash parts a template from its state. Without one, all templates of the
        // label are searched.
        var (template, rest) = wanted.Split('/') is [var first, var second] ? (first, second) : ("", wanted);
        var templates = books.Templates.Templates.Where(x => x.Label == label && (template.Length == 0 || x.Name == template)).ToList();
        if (template.Length > 0 && templates.Count == 0)
        {
            // Its own line tells that it is missing.
            return [];
        }
        var words = rest.Split('+');
        var states = templates.SelectMany(x => x.Top.Descendants("states")).Elements()
            .Where(x => x.Attribute("name")?.Value == words[0] || x.Attribute("when")?.Value == words[0])
            .ToList();
        // With no such state the whole wanted text is missing. Otherwise each clip of the states
        // found must have each event: for 'Open+Creak' and a clip 'swing' without it, the result
        // is 'Open:swing+Creak'. The space before the event keeps it from matching the end of a
        // longer word.
        return states.Count == 0
            ? [wanted]
            : from clip in states.Select(x => x.Attribute("clip")?.Value ?? "").Distinct()
              from happening in words.Skip(1)
              where books.Clips.Find(clip) is not { } entry || !entry.Text.Contains($" {happening}")
              select $"{words[0]}:{clip}+{happening}";
    }

    /// <summary>
    /// Fills the first hole and calls itself for the rest: 'A{1..2}_{x,y}' gives A1_x, A1_y, A2_x
    /// and A2_y. Braces that Hole does not match, as in '{x}', stay as they are.
    /// </summary>
    private IEnumerable<string> Expand(Place where, string pattern)
    {
        var hole = Hole().Match(pattern);
        if (!hole.Success)
        {
            return [pattern];
        }
        var (before, after) = (pattern[..hole.Index], pattern[(hole.Index + hole.Length)..]);
        return ValuesOf(where, hole).Distinct().SelectMany(value => Expand(where, before + value + after));
    }

    private IEnumerable<string> ValuesOf(Place where, Match hole)
    {
        if (hole.Groups["list"].Success)
        {
            return hole.Groups["list"].Value.Split(',');
        }
        if (hole.Groups["from"].Success)
        {
            // Both ends count: {3..5} asks for 5 - 3 + 1 = 3 numbers from 3 on. Leading zeros are
            // lost. Range throws on a negative count, so the end must not lie far below the start.
            var first = int.Parse(hole.Groups["from"].ValueSpan);
            return Enumerable.Range(first, int.Parse(hole.Groups["to"].ValueSpan) - first + 1).Select(x => $"{x}");
        }
        var (table, column, filter) = (hole.Groups["table"].Value, hole.Groups["column"].Value, hole.Groups["filter"].Value);
        var rows = RowsOf(table);
        // The first row is enough to check, since all rows take their columns from one header. A
        // table without rows passes and yields no values.
        if (rows.Count > 0 && !(rows[0].ContainsKey(column) && (filter.Length == 0 || rows[0].ContainsKey(filter))))
        {
            problems.Add(where, $"{hole.Value} names no column of {table}.");
            return [];
        }
        // A list in a cell becomes one name part: '[1,2]' gives '1_2'. Empty cells are dropped.
        return rows.Where(row => filter.Length == 0 || row[filter] == hole.Groups["value"].Value)
            .Select(row => row[column].Trim('[', ']').Replace(',', '_'))
            .Where(value => value.Length > 0);
    }

    private List<Dictionary<string, string>> RowsOf(string table)
    {
        if (!_tables.TryGetValue(table, out var rows))
        {
            var text = books.Tables.MainTables.FirstOrDefault(x => x.Name == table).Text ?? "";
            var records = CsvText.ParseCSV(text);
            // The first record names the columns and the second is skipped, so data begins with
            // the third. Of columns with the same name the first is kept, because ToDictionary
            // would throw on the second.
            rows = [.. records.Skip(2).Select(cells => records[0].Zip(cells).DistinctBy(x => x.First).ToDictionary(x => x.First, x => x.Second))];
            _tables.Add(table, rows);
        }
        return rows;
    }

    // What stands before the first number or hole.
    [GeneratedRegex(@"^[A-Za-z]\w*?(?=-?\d|\{|$)")]
    private static partial Regex FixedBeginning();

    /// <summary>
    /// Splits at white space, but not inside braces, since a filter in a hole has a space before
    /// it.
    /// </summary>
    [GeneratedRegex(@"(?:\{[^}]*\}|[^\s{])+")]
    private static partial Regex Word();

    /// <summary>
    /// Four forms: {a,b}, {1..5}, {Table.Column} and {Table.Column Filter=value}. A list needs at
    /// least two entries.
    /// </summary>
    [GeneratedRegex(@"\{(?:(?<list>\w+(?:,\w+)+)|(?<from>\d+)\.\.(?<to>\d+)|(?<table>\w+)\.(?<column>\w+)(?: (?<filter>\w+)=(?<value>[^}]*))?)\}")]
    private static partial Regex Hole();
}
