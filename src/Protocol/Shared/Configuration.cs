namespace MessageStruct;

/// <summary>What the server asks of every client.</summary>
public struct ClientConfig
{
    public string? min_version;
}

/// <summary>New text of one column.</summary>
public struct CsvFieldPatch
{
    public string? field;
    public string? value;
}

/// <summary>The changed columns of one row.</summary>
public struct CsvRowPatch
{
    public int id;
    public List<CsvFieldPatch>? fields;
}

/// <summary>The changed rows of one table, which is named by its row class.</summary>
public struct CsvTablePatch
{
    public string? table;
    public List<CsvRowPatch>? rows;

    /// <summary>As the tables take them: without rows in which nothing changes.</summary>
    public readonly List<(int Id, IEnumerable<(string? Field, string? Value)> Cells)> Changes() =>
    [
        .. (rows ?? []).Where(static row => row.fields is { Count: > 0 })
            .Select(static row => (row.id, row.fields!.Select(static cell => (cell.field, cell.value)))),
    ];
}

/// <summary>The content version to move to, and where it is.</summary>
public struct ResourcesUpdateInfo
{
    public string? target_bundle_version;
    public string? target_bundle_url;
    public string? target_bundle_hash_url;
    public bool is_force;
}
