namespace Tables;

/// <summary>A gift pack: several things for sale under one title.</summary>
public sealed class CsvShopPack : CsvDataBase
{
    public string Title_L { get => Localized(field); set; } = "";
    public int Rarity { get; set; }

    /// <summary>Group on the gift pack page, from 1.</summary>
    public int Type { get; set; }

    public string Desc_L { get => Localized(field); set; } = "";

    [RowOf(typeof(CsvShop))]
    public int[]? ShopId { get; set; }

    public string LimitText_L { get => Localized(field); set; } = "";
}
