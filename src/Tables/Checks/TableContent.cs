namespace Tables;

/// <summary>
/// All tables and texts of the content folder, checked and ready for the asset packs:
/// tables/*.csv, texts/*.csv, with more texts of screens in texts/screens/*.csv and, for the cells of the tables, texts/tables/*.csv.
/// </summary>
public sealed class TableContent
{
    private readonly List<ContentProblem> _problems = [];

    /// <param name="files">Paths within the content folder, with / between names, and their texts.</param>
    public TableContent(IEnumerable<(string Path, string Text)> files)
    {
        var folders = files.ToLookup(file => file.Path[..file.Path.LastIndexOf('/')]);
        var tables = Read(folders["tables"], RowClass.Named).ToDictionary(table => table.RowClass.Name);
        var texts = Read(folders["texts"], RowClass.Named);
        texts.AddRange(Read(folders["texts/screens"], _ => RowClass.Of(typeof(CsvLocalizedText))));
        var cellTexts = Read(folders["texts/tables"], _ => RowClass.Of(typeof(CsvLocalizedTable)));

        ReportMissingTables([.. tables.Keys, .. texts.Select(table => table.RowClass.Name)]);
        ReportEqualIds(tables.Values);
        ReferenceCheck references = new(tables);
        references.Run();
        Unnamed = [.. references.Unnamed];
        TextCheck.Run(texts);
        TextCheck.Run(cellTexts);
        CellTexts textsOfCells = new(cellTexts);
        if (tables.TryGetValue(nameof(CsvBuff), out var buffs))
        {
            BuffTextCheck.Run(buffs, textsOfCells);
        }
        if (tables.TryGetValue(nameof(CsvLevelWave), out var waves))
        {
            ReportIdleWaves(waves);
        }

        MainTables = [.. folders["tables"].Select(file => new TableText(NameOf(file.Path), file.Text))];
        TextTables =
        [
            .. texts.GroupBy(table => table.RowClass.Name, WriteTexts),
            textsOfCells.Write(tables.Values),
        ];
        ScreenTexts = texts
            .Where(table => table.RowClass.Type == typeof(CsvLocalizedText))
            .SelectMany(table => table.Rows.Select(row => table.Cell(row, nameof(LocalizedRow.Guid))))
            .ToHashSet();
        Towers = IdsOf(tables, nameof(CsvTower));
        Rows = [.. tables.Values.SelectMany(static table => table.Rows.Select(row => new ContentRow(table.File, row.Line, row.Values)))];
    }

    /// <summary>Empty when the tables can go to the players.</summary>
    public IReadOnlyList<ContentProblem> Problems => _problems;

    public IReadOnlyList<TableText> MainTables { get; }

    /// <summary>The rows of the main tables that no other table names.</summary>
    public IReadOnlyList<ContentRow> Unnamed { get; }

    /// <summary>The text tables, with the generated one for the cells of the main tables.</summary>
    public IReadOnlyList<TableText> TextTables { get; }

    /// <summary>The keys that screens may use.</summary>
    public IReadOnlySet<string> ScreenTexts { get; }

    /// <summary>The rows of <see cref="CsvTower"/> that maps may name.</summary>
    public IReadOnlySet<int> Towers { get; }

    /// <summary>Those of all main tables.</summary>
    public IReadOnlyList<ContentRow> Rows { get; }

    public static TableContent InFolder(string content)
    {
        var folders = new[] { "tables", "texts" }.Select(folder => Path.Combine(content, folder));
        return new TableContent(folders
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.csv", SearchOption.AllDirectories))
            .Order(StringComparer.Ordinal)
            .Select(file => (Path.GetRelativePath(content, file).Replace('\\', '/'), File.ReadAllText(file))));
    }

    private static HashSet<int> IdsOf(Dictionary<string, SourceTable> tables, string name) =>
        tables.TryGetValue(name, out var table) ? [.. table.Rows.Select(row => row.Values.ID)] : [];

    private static TableText WriteTexts(string name, IEnumerable<SourceTable> files)
    {
        string[] columns = [nameof(LocalizedRow.Guid), .. TextCheck.Languages];
        var rows =
            from file in files
            from row in file.Rows
            select columns.Select(column => file.Cell(row, column)).ToArray();
        return new TableText(name, CsvText.Write([columns, [.. columns.Select(_ => "string")], .. rows]));
    }

    private static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);

    private List<SourceTable> Read(IEnumerable<(string Path, string Text)> files, Func<string, RowClass?> rowClass) =>
        [.. files.Select(file => SourceTable.Read(file.Path, file.Text, rowClass(NameOf(file.Path)), _problems)).OfType<SourceTable>()];

    private void ReportMissingTables(HashSet<string> present)
    {
        // The one for the cells of the other tables is generated.
        foreach (var rowClass in RowClass.All.Where(found => found.Type != typeof(CsvLocalizedTable) && !present.Contains(found.Name)))
        {
            var folder = rowClass.Type.IsSubclassOf(typeof(LocalizedRow)) ? "texts" : "tables";
            _problems.Add(new ContentProblem($"{folder}/{rowClass.Name}.csv", 1, "the table is missing"));
        }
    }

    private static void ReportEqualIds(IEnumerable<SourceTable> tables)
    {
        foreach (var table in tables)
        {
            var known = new HashSet<int>();
            foreach (var row in table.Rows.Where(row => !known.Add(row.Values.ID)))
            {
                table.Report(row, $"the id {row.Values.ID} stands twice");
            }
        }
    }

    // One without an end has a duration below 0.
    private static void ReportIdleWaves(SourceTable waves)
    {
        foreach (var row in waves.Rows.Where(static row => row.Values is CsvLevelWave { Duration: >= 0 } wave && wave.SpawnInterval > wave.Duration))
        {
            waves.Report(row, "no monster comes: SpawnInterval is longer than Duration");
        }
    }
}
