namespace Tables;

/// <summary>The text of one cell of the other tables.</summary>
public sealed class CsvLocalizedTable : LocalizedRow;
