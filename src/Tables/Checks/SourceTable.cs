/*
 * Turns the text of one CSV file into typed rows and gathers what is wrong with it on the way.
 * Read parses the text, checks the two header records, then converts the others cell by cell
 * through the columns of the row class. Problems go into a list that the caller hands in and
 * shares between tables, so a table can come back with rows and problems alike. Later checks add
 * to that list through Report and read raw cells through Cell.
 */
namespace Tables;

/// <summary>A table as its file has it. Reading reports every cell that the game could not use.</summary>
internal sealed class SourceTable
{
    /// <summary>
    /// The names that the second line of a file must use, also handed to the converter. Looking up
    /// a column type without an entry throws, so a new type needs one here.
    /// </summary>
    private static readonly Dictionary<Type, string> _typeNames = new()
    {
        [typeof(string)] = "string",
        [typeof(int)] = "int",
        [typeof(long)] = "long",
        [typeof(float)] = "float",
        [typeof(bool)] = "bool",
        [typeof(string[])] = "string[]",
        [typeof(int[])] = "int[]",
        [typeof(float[])] = "float[]",
        [typeof(int[][])] = "int[][]",
        [typeof(System.Numerics.Vector2)] = "vector2",
    };

    private readonly List<ContentProblem> _problems;
    private readonly List<SourceRow> _rows = [];
    private string[] _columns = [];

    private SourceTable(string file, RowClass rowClass, List<ContentProblem> problems)
    {
        File = file;
        RowClass = rowClass;
        _problems = problems;
    }

    public string File { get; }

    public RowClass RowClass { get; }

    public IReadOnlyList<SourceRow> Rows => _rows;

    /// <summary>Null when nothing of the file can be used.</summary>
    public static SourceTable? Read(string file, string text, RowClass? rowClass, List<ContentProblem> problems)
    {
        if (rowClass == null)
        {
            problems.Add(new ContentProblem(file, 1, "no table has this name"));
            return null;
        }
        // Made outside the try so that the handler can name the last line noted before parsing
        // failed.
        var lines = new List<int>();
        try
        {
            var table = new SourceTable(file, rowClass, problems);
            table.ReadRecords(CsvText.ParseCSV(text, lines), lines);
            return table;
        }
        catch (FormatException e)
        {
            problems.Add(new ContentProblem(file, lines[^1], e.Message));
            return null;
        }
    }

    public void Report(SourceRow row, string message) => _problems.Add(new ContentProblem(File, row.Line, message));

    /// <summary>The cell as written; empty when the table has no such column.</summary>
    public string Cell(SourceRow row, string column)
    {
        var index = Array.IndexOf(_columns, column);
        return index >= 0 && index < row.Cells.Length ? row.Cells[index].Trim() : "";
    }

    private void ReadRecords(List<string[]> records, List<int> lines)
    {
        if (records.Count < 2 || records[0].Length != records[1].Length)
        {
            // The table is still returned, only without rows, so it is not reported as missing
            // too.
            _problems.Add(new ContentProblem(File, 1, "the first two lines must name each column and its type"));
            return;
        }
        _columns = [.. records[0].Select(name => name.Trim())];
        CheckColumns(records[1]);
        for (var i = 2; i < records.Count; i++)
        {
            ReadRow(records[i], lines[i]);
        }
    }

    private void CheckColumns(string[] types)
    {
        HashSet<string> known = [];
        // Add is false from the second time on: ID, Name, Name gives one report. The note column
        // may repeat.
        foreach (var name in _columns.Where(name => name != RowClass.NoteColumn && !known.Add(name)))
        {
            _problems.Add(new ContentProblem(File, 1, $"column {name} stands twice"));
        }
        // Names and types are matched by index, which the equal lengths checked in ReadRecords
        // allow. Case and outer spaces of a type do not matter: Int[] passes as int[].
        for (var i = 0; i < _columns.Length; i++)
        {
            var column = RowClass.Find(_columns[i]);
            if (column == null && _columns[i] != RowClass.NoteColumn)
            {
                _problems.Add(new ContentProblem(File, 1, $"{RowClass.Name} has no column {_columns[i]}"));
            }
            else if (column != null && types[i].Trim().ToLowerInvariant() != _typeNames[column.Type])
            {
                _problems.Add(new ContentProblem(File, 2, $"column {column.Name} holds {_typeNames[column.Type]}, not {types[i]}"));
            }
        }
    }

    private void ReadRow(string[] cells, int line)
    {
        var row = new SourceRow(line, cells, RowClass.NewRow());
        if (cells.Length != _columns.Length)
        {
            // Such a row stays out of Rows, so later checks do not see it and cells that name it
            // can be reported in turn.
            Report(row, $"{cells.Length} cells for {_columns.Length} columns");
            return;
        }
        _rows.Add(row);
        for (var i = 0; i < cells.Length; i++)
        {
            if (RowClass.Find(_columns[i]) is { } column)
            {
                ReadCell(row, column, cells[i]);
            }
        }
    }

    private void ReadCell(SourceRow row, Column column, string cell)
    {
        try
        {
            Cells.TryConvert(_typeNames[column.Type], cell, column.Type, new RowLog(this, row), out var value);
            column.Set(row.Values, value);
        }
        catch (FormatException e)
        {
            // The row stays in Rows, and the property keeps what NewRow gave it.
            Report(row, $"{column.Name}: {e.Message}, not {cell}");
        }
    }

    /// <summary>
    /// Ties the converter's messages to one row; warnings become problems just as errors do.
    /// </summary>
    private sealed class RowLog(SourceTable table, SourceRow row) : ITableLog
    {
        public void Warn(string message) => table.Report(row, message);

        public void Error(string message) => table.Report(row, message);
    }
}
