namespace Tables;

/// <summary>One talent with its value at each level.</summary>
public sealed class CsvAbilityNode : CsvDataBase
{
    public string Desc_L { get => Localized(field); set; } = "";
    public float Value_1 { get; set; }
    public float Value_2 { get; set; }
    public float Value_3 { get; set; }
    public float Value_4 { get; set; }
    public float Value_5 { get; set; }
    public float Value_6 { get; set; }
    public float Value_7 { get; set; }
    public string Icon { get; set; } = "";
    public int Ratity { get; set; }
}
