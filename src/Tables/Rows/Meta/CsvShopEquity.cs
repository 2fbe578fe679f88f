namespace Tables;

/// <summary>A lasting advantage for sale, such as double experience.</summary>
public sealed class CsvShopEquity : CsvDataBase
{
    public string Title_L { get => Localized(field); set; } = "";
    public string Desc_L { get => Localized(field); set; } = "";

    [RowOf(typeof(CsvShop))]
    public int ShopId { get; set; }

    public int Price { get; set; }
    public string Icon { get; set; } = "";
    public int TimeLimit { get; set; }
}
