namespace Tables;

/// <summary>Texts that belong to no other table.</summary>
public sealed class CsvCommon : CsvDataBase
{
    public string Desc_L { get => Localized(field); set; } = "";
}
