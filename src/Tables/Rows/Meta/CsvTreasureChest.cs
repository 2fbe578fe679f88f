namespace Tables;

/// <summary>A chest that keys open.</summary>
public sealed class CsvTreasureChest : CsvDataBase
{
    /// <summary>1: gear.</summary>
    public int Type { get; set; }

    public string Title_L { get => Localized(field); set; } = "";

    [RowOf(typeof(CsvItem))]
    public int CostItemId { get; set; }

    /// <summary>Currency and price of a missing key.</summary>
    [RowOf(typeof(CsvItem), Entries = true)]
    public int[]? SupplementPrice { get; set; }

    /// <summary>Fewest and most keys that the second button takes.</summary>
    public int[]? Btn2_Range { get; set; }

    public int[]? Btn3_Range { get; set; }
    public string Icon { get; set; } = "";
}
