namespace Tables;

/// <summary>A text that code shows, often with places for values.</summary>
public sealed class CsvLocalizedScript : LocalizedRow;
