namespace Tables;

/// <summary>A row of a content file: its line, its cells as written and what they mean.</summary>
internal sealed record SourceRow(int Line, string[] Cells, CsvDataBase Values);
