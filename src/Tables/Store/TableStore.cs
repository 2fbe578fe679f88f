namespace Tables;

/// <summary>All tables of a program, found by row class.</summary>
public sealed partial class TableStore(ITableLog log)
{
    private readonly Dictionary<string, Table> _tables = [];
    private readonly TableReader _reader = new(log);

    /// <summary>Reads tables until one cannot be read; the error then names it, and those before it stay.</summary>
    public void Load(IEnumerable<TableText> texts)
    {
        foreach (var text in texts)
        {
            try
            {
                Load(text);
            }
            catch (FormatException e)
            {
                throw new FormatException($"{text.Name}: {e.Message}", e);
            }
        }
    }

    /// <summary>Reads one table in place of an earlier one of its name.</summary>
    public void Load(TableText text)
    {
        var rows = _reader.CsvToClass(CsvText.ParseCSV(text.Text), text.Name);
        _tables[text.Name] = new Table(rows ?? throw new FormatException("no row class has this name"));
    }

    public Table? Named(string table) => _tables.GetValueOrDefault(table);

    /// <summary>The first row with this id; null when there is none or the table is not loaded.</summary>
    public T? Find<T>(int id)
        where T : CsvDataBase => (T?)Named(typeof(T).Name)?.Find(id);

    /// <summary>All rows in the order of the file; none when the table is not loaded.</summary>
    public IEnumerable<T> Rows<T>()
        where T : CsvDataBase => Named(typeof(T).Name)?.Rows.Cast<T>() ?? [];
}
