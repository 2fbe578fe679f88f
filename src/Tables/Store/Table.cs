namespace Tables;

/// <summary>The rows of one table in the order of their file. Of rows with equal ids the first is found.</summary>
public sealed class Table(List<CsvDataBase> rows)
{
    private readonly Dictionary<int, int> _firstIndexOfId = IndexRows(rows);

    public IReadOnlyList<CsvDataBase> Rows => rows;

    public CsvDataBase? Find(int id) => _firstIndexOfId.TryGetValue(id, out var index) ? rows[index] : null;

    /// <summary>Puts a row in the place of the first one with its id, or else at the end.</summary>
    public void Put(CsvDataBase row)
    {
        if (_firstIndexOfId.TryGetValue(row.ID, out var index))
        {
            rows[index] = row;
            return;
        }
        _firstIndexOfId.Add(row.ID, rows.Count);
        rows.Add(row);
    }

    private static Dictionary<int, int> IndexRows(List<CsvDataBase> rows)
    {
        var index = new Dictionary<int, int>(rows.Count);
        for (var i = 0; i < rows.Count; i++)
        {
            index.TryAdd(rows[i].ID, i);
        }
        return index;
    }
}
