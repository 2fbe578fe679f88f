namespace Tables;

/// <summary>A row of a table, and where it stands in the content folder.</summary>
public readonly record struct ContentRow(string File, int Line, CsvDataBase Values);
