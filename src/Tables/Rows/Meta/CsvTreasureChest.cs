namespace Tables;

/// <summary>A chest that keys open.</summary>
public sealed class CsvTreasureChest : CsvDataBase
{
    public const int Gear = 1;
    public const int Toys = 2;
    public const int Statues = 3;

    /// <summary>How much dearer a missing key of a gear chest is with each level.</summary>
    private const int premium = 150;

    /// <summary>One of the three above.</summary>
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

    /// <summary>What a missing key costs at a level of the chest.</summary>
    public int KeyPrice(int level) => (SupplementPrice?.ElementAtOrDefault(1) ?? 0) + (Type == Gear ? premium * (level - 1) : 0);
}
