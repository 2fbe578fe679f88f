using System.Text.RegularExpressions;
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>Compares what the content has with the names that the game's code looks up, as content/wanted.txt lists them.</summary>
public sealed partial class WantedAssets(Books books, ContentFolder content, Problems problems)
{
    const string File = "wanted.txt";

    readonly Dictionary<string, List<Dictionary<string, string>>> _tables = [];

    /// <summary>For each label and kind the names that are missing.</summary>
    public IEnumerable<(string Kind, List<string> Missing)> Find()
    {
        var missing = new List<(string Kind, string Name)>();
        foreach (var (where, text) in content.ReadLines(File))
        {
            var words = Word().Matches(text).Select(x => x.Value).ToList();
            if (words.Count < 3 || !Enum.TryParse<AssetBundleName>(words[0], out var label) || FinderOf(words[1]) is not { } has)
            {
                problems.Add(where, "A wanted asset is written: LABEL picture, sound, template, clip or material, NAME ...");
                continue;
            }
            var names = words.Skip(2).SelectMany(word => Expand(where, word));
            missing.AddRange(names.Where(name => !has(label, name)).Select(name => ($"{label} {words[1]}", name)));
        }
        return missing.GroupBy(x => x.Kind).Select(x => (x.Key, x.Select(y => y.Name).Distinct().ToList()));
    }

    Func<AssetBundleName, string, bool>? FinderOf(string kind) => kind switch
    {
        "picture" => (label, name) => books.Art.Sprites.Any(x => x.Label == label && x.Name == name)
            || books.Art.Scenes.Any(x => x.Label == label && x.Name == name),
        "sound" => (label, name) => books.Sounds.Sounds.Any(x => x.Label == label && x.Name == name),
        "template" => (label, name) => books.Templates.Templates.Any(x => x.Label == label && x.Name == name),
        "clip" => (label, name) => books.Clips.Find(name)?.Label == label,
        "material" => (label, name) => books.Materials.Materials.Any(x => x.Label == label && x.Name == name),
        _ => null,
    };

    IEnumerable<string> Expand(Place where, string pattern)
    {
        var hole = Hole().Match(pattern);
        if (!hole.Success)
        {
            return [pattern];
        }
        var (before, after) = (pattern[..hole.Index], pattern[(hole.Index + hole.Length)..]);
        return ValuesOf(where, hole).Distinct().SelectMany(value => Expand(where, before + value + after));
    }

    IEnumerable<string> ValuesOf(Place where, Match hole)
    {
        if (hole.Groups["from"].Success)
        {
            var first = int.Parse(hole.Groups["from"].ValueSpan);
            return Enumerable.Range(first, int.Parse(hole.Groups["to"].ValueSpan) - first + 1).Select(x => $"{x}");
        }
        var (table, column, filter) = (hole.Groups["table"].Value, hole.Groups["column"].Value, hole.Groups["filter"].Value);
        var rows = RowsOf(table);
        if (rows.Count > 0 && !(rows[0].ContainsKey(column) && (filter.Length == 0 || rows[0].ContainsKey(filter))))
        {
            problems.Add(where, $"{hole.Value} names no column of {table}.");
            return [];
        }
        return rows.Where(row => filter.Length == 0 || row[filter] == hole.Groups["value"].Value)
            .Select(row => row[column].Trim('[', ']').Replace(',', '_'))
            .Where(value => value.Length > 0);
    }

    List<Dictionary<string, string>> RowsOf(string table)
    {
        if (!_tables.TryGetValue(table, out var rows))
        {
            var text = books.Tables.MainTables.FirstOrDefault(x => x.Name == table).Text ?? "";
            var records = CsvText.ParseCSV(text);
            rows = [.. records.Skip(2).Select(cells => records[0].Zip(cells).DistinctBy(x => x.First).ToDictionary(x => x.First, x => x.Second))];
            _tables.Add(table, rows);
        }
        return rows;
    }

    [GeneratedRegex(@"(?:\{[^}]*\}|[^\s{])+")]
    private static partial Regex Word();

    [GeneratedRegex(@"\{(?:(?<from>\d+)\.\.(?<to>\d+)|(?<table>\w+)\.(?<column>\w+)(?: (?<filter>\w+)=(?<value>[^}]*))?)\}")]
    private static partial Regex Hole();
}
