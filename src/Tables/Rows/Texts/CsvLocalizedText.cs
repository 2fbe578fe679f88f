namespace Tables;

/// <summary>A text that a screen shows as it stands.</summary>
public sealed class CsvLocalizedText : LocalizedRow;
