/*
 * Reports content that nothing uses and table columns that no code reads. Check gathers the words
 * that templates, main tables and code say, then lists the things that have a name and drops those
 * whose name is among the words or begins like one that code puts together. What is left is held
 * against kept.txt, and the rest goes to the shared Problems. ReadContent and ReadCode must run
 * before the lists are made, because Columns needs the code words and Classes the files. Matching
 * goes by words alone, so a name that is merely mentioned counts as used.
 */
using System.Text.RegularExpressions;
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>
/// Finds what no player can meet: pictures, sounds, motions, templates, texts, rows, screens and components that neither code nor other
/// content names, and values that no code reads. What is kept all the same stands in content/kept.txt, with its reason.
/// </summary>
public sealed partial class LooseEnds(Books books, ContentFolder content, SourceCode code, IEnumerable<string> wanted, Problems problems)
{
    /// <summary>
    /// Inside this class the name hides System.IO.File.
    /// </summary>
    private const string File = "kept.txt";
    private const string Column = "column";

    /// <summary>Whatever code and content say, whole and in pieces.</summary>
    private readonly HashSet<string> _words = [.. wanted];

    /// <summary>What code says, without the columns that it only declares.</summary>
    private readonly HashSet<string> _codeWords = [];

    /// <summary>How names begin that code puts together.</summary>
    private readonly HashSet<string> _beginnings = [];

    /// <summary>The file of each class.</summary>
    private readonly Dictionary<string, Place> _files = [];

    public void Check()
    {
        // Without code, much that is in use would look loose, so nothing is reported then.
        if (code.Files.Count == 0)
        {
            return;
        }
        ReadContent();
        ReadCode();
        // ToList fixes the result here, because the loop below removes from it. A beginning spares
        // each name that starts so, whether or not code ever puts that one together.
        var loose = Assets().Concat(Texts()).Concat(Rows()).Concat(Columns()).Concat(Classes())
            .Where(x => !_words.Contains(x.Name) && !_beginnings.Any(beginning => x.Name.StartsWith(beginning, StringComparison.Ordinal)))
            .ToList();
        // NAME ... : why        with * at the end for all names that begin so
        foreach (var (where, line) in content.ReadLines(File))
        {
            // The line "hero_* old_map : for later" gives the names "hero_*" and "old_map".
            foreach (var name in line.Split(" : ")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                // RemoveAll tells how many it took. Zero makes the entry needless, also when an
                // earlier entry has already covered the same names.
                if (loose.RemoveAll(x => name.EndsWith('*') ? x.Name.StartsWith(name[..^1], StringComparison.Ordinal) : x.Name == name) == 0)
                {
                    problems.Add(where, $"'{name}' is in use or gone. Take it off this list.");
                }
            }
        }
        foreach (var (where, kind, name) in loose)
        {
            problems.Add(where, kind == Column
                ? $"No code reads '{name}', so this value does nothing. Take it away, or say in {File} why it stays."
                : $"Nothing leads to the {kind} '{name}'. Use it, take it away, or say in {File} why it stays.");
        }
    }

    private IEnumerable<(Place Where, string Kind, string Name)> Assets()
    {
        // They come with their figure.
        var pieces = books.Art.Rigs.SelectMany(rig => rig.Layers.Select(rig.SpriteOf)).Concat(books.Art.Figures.SelectMany(x => x.Pieces)).ToHashSet();
        return books.Art.Sprites.Where(x => !pieces.Contains(x.Name)).Select(static x => (x.Where, "picture", x.Name))
            .Concat(books.Art.Scenes.Select(static x => (x.Where, "picture", x.Name)))
            .Concat(books.Sounds.Sounds.Select(static x => (x.Where, "sound", x.Name)))
            .Concat(books.Clips.Clips.Select(static x => (x.Where, "clip", x.Name)))
            .Concat(books.Materials.Materials.Select(static x => (x.Where, "material", x.Name)))
            .Concat(books.Templates.Templates.Select(static x => (new Place(x.File, 1), "template", x.Name)));
    }

    /// <summary>Those of screens and code; texts for the cells of tables are checked with them.</summary>
    private IEnumerable<(Place Where, string Kind, string Name)> Texts()
    {
        foreach (var file in content.Find("texts", "*.csv").Where(static file => !file.StartsWith("texts/tables/")))
        {
            List<int> lines = [];
            var records = CsvText.ParseCSV(content.ReadText(file), lines);
            // The first two records hold no texts. ParseCSV fills lines beside the records, so
            // lines[i] is where record i stands.
            for (var i = 2; i < records.Count; i++)
            {
                yield return (new Place(file, lines[i]), "text", records[i][0]);
            }
        }
    }

    private IEnumerable<(Place Where, string Kind, string Name)> Rows() => new LooseRows(books, code).Find()
        .Select(static row => (new Place(row.File, row.Line), "row", LooseRows.NameOf(row.Values)));

    /// <summary>Those that say something, each with its first cell that does.</summary>
    private IEnumerable<(Place Where, string Kind, string Name)> Columns()
    {
        foreach (var table in books.Tables.MainTables)
        {
            List<int> lines = [];
            var records = CsvText.ParseCSV(table.Text, lines);
            foreach (var (index, column) in records[0].Index())
            {
                // Only code words count here. _words also holds the cells of the heading row
                // itself, which would make each column look used.
                if (column is nameof(CsvDataBase.ID) or RowClass.NoteColumn || _codeWords.Contains(column))
                {
                    continue;
                }
                // With "", "0" and "5" in the first three rows of values, this is 4; when no cell
                // says anything, it is -1. The search starts at 2, so a table needs its first two
                // records.
                var first = records.FindIndex(2, row => row[index].Trim() is not ("" or "0"));
                if (first > 0)
                {
                    // The table's name goes in front, so that the bare heading among _words does
                    // not hide the column in Check.
                    yield return (new Place($"tables/{table.Name}.csv", lines[first]), Column, $"{table.Name}.{column}");
                }
            }
        }
    }

    /// <summary>
    /// Identifier keeps "UiConfig.Main" in one piece, so a bare "Main" elsewhere does not count as
    /// opening that screen. A class that no file is named after gets a default place.
    /// </summary>
    private IEnumerable<(Place Where, string Kind, string Name)> Classes() => typeof(UiConfig).GetFields()
        .Where(static x => x.FieldType == typeof(UiConfigStruct))
        .Select(x => (_files.GetValueOrDefault(nameof(UiConfig)), "screen", $"{nameof(UiConfig)}.{x.Name}"))
        .Concat(typeof(UiConfig).Assembly.GetTypes()
            .Where(static x => x.IsSubclassOf(typeof(Component)) && !x.IsAbstract && !x.IsNested)
            .Select(x => (_files.GetValueOrDefault(x.Name), "component", x.Name)));

    /// <summary>
    /// Loose templates and rows are read like all others. What they name counts as used until they
    /// are gone, so taking one away can bring up more in the next run.
    /// </summary>
    private void ReadContent()
    {
        foreach (var element in books.Templates.Templates.SelectMany(static x => x.Top.DescendantsAndSelf()))
        {
            // Classes such as TileMap stand in templates as names of elements, not as text.
            _words.Add(element.Name.LocalName);
            Read(element.Value);
            foreach (var attribute in element.Attributes())
            {
                Read(attribute.Value);
            }
        }
        foreach (var cell in books.Tables.MainTables.SelectMany(static x => CsvText.ParseCSV(x.Text)).SelectMany(static x => x))
        {
            Read(cell);
        }
        _words.UnionWith(books.Art.Scenes.SelectMany(static x => x.Steps.OfType<ArtScene.Put>()).Select(static x => x.Sprite));
    }

    private void ReadCode()
    {
        foreach (var (file, text) in code.Files)
        {
            // "Foo.cs" and "Foo.Bar.cs" both give "Foo", so the parts of a class count as one and
            // do not lead to each other.
            var own = Path.GetFileName(file).Split('.')[0];
            // This comes before the exit for UiConfig, because the screens are reported at its
            // place.
            _files.TryAdd(own, new Place(file, 0));
            if (own == nameof(UiConfig))
            {
                // It names all screens and opens none.
                continue;
            }
            // No class leads to itself.
            _codeWords.UnionWith(Identifier().Matches(text)
                .Concat(Literal().Matches(text).SelectMany(static x => Word().Matches(x.Value)))
                .Select(static x => x.Value)
                .Where(x => x != own));
            _beginnings.UnionWith(Beginning().Matches(text).Select(static x => x.Groups[1].Value));
        }
        _words.UnionWith(_codeWords);
    }

    private void Read(string text)
    {
        // The whole text counts too, because a name may contain characters at which Word splits.
        _words.Add(text);
        _words.UnionWith(Word().Matches(text).Select(static x => x.Value));
    }

    /// <summary>
    /// Dots, slashes and underscores stay inside a word: "ui/icon_a:red, 5" gives "ui/icon_a",
    /// "red" and "5".
    /// </summary>
    [GeneratedRegex(@"[^\s,;""'<>=&()\[\]{}:#!?]+")]
    private static partial Regex Word();

    [GeneratedRegex(@"""[^""\n]*""")]
    private static partial Regex Literal();

    // Without properties where they are declared.
    [GeneratedRegex(@"(?:UiConfig\.)?\b\w+\b(?! \{ get)")]
    private static partial Regex Identifier();

    /// <summary>
    /// Takes the fixed start of an interpolated string up to its first hole: $"icon_{id}" gives
    /// "icon_". Three characters must stand before the last "_" or ".", so $"ab_{id}" gives
    /// nothing.
    /// </summary>
    [GeneratedRegex(@"\$""(\w{3}[\w.]*[_.])\{")]
    private static partial Regex Beginning();
}
