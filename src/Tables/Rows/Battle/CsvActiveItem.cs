namespace Tables;

/// <summary>A card of the battle hand that is no tower.</summary>
[OneOf(typeof(ActiveItemID))]
public sealed class CsvActiveItem : CsvDataBase
{
    public string Name_L { get => Localized(field); set; } = "";
    public string Explain_L { get => Localized(field); set; } = "";

    public float Value_1 { get; set; }
    public float Value_2 { get; set; }
    public float Value_3 { get; set; }
    public float Value_4 { get; set; }

    /// <summary>Seconds that the card stays in the hand; 0 stays until it is played.</summary>
    public int Duration { get; set; }

    /// <summary>The hand never holds more of them.</summary>
    public int MaxCount { get; set; }

    public bool IsDebuffCard { get; set; }

    public float[] GetValues() => [Value_1, Value_2, Value_3, Value_4];
}
