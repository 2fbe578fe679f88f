namespace Tables;

/// <summary>Items that are shown together as a possible drop.</summary>
public sealed class CsvDropGroup : CsvDataBase
{
    [RowOf(typeof(CsvItem))]
    public int[]? ItemIds { get; set; }

    public int Rarity { get; set; }
    public int weight { get; set; }
}
