namespace Tables;

/// <summary>Texts of a growth pack.</summary>
[RowOf(typeof(CsvShop))]
public sealed class CsvGrowthPack : CsvDataBase
{
    public string Title_L { get => Localized(field); set; } = "";
    public string Explain_L { get => Localized(field); set; } = "";
}
