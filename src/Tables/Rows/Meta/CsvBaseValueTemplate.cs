namespace Tables;

/// <summary>How the value of an affix follows from rarity and level.</summary>
public sealed class CsvBaseValueTemplate : CsvDataBase
{
    public string Name_L { get => Localized(field); set; } = "";

    /// <summary>1: counts in percent.</summary>
    public int Type { get; set; }

    public int IsBase { get; set; }
    public float BaseValue { get; set; }

    /// <summary>One entry for each rarity.</summary>
    public int[]? QualityBonus { get; set; }

    /// <summary>One entry for each rarity, added for each level above the first.</summary>
    public float[]? ItemLevelBonus { get; set; }
}
