namespace Tables;

/// <summary>A hero's skill: up to four buffs, each with its own parameters.</summary>
public sealed class CsvSkill : CsvDataBase
{
    public string Desc_L { get => Localized(field); set; } = "";

    [RowOf(typeof(CsvBuff))]
    public int BuffId1 { get; set; }

    public int[]? Args1 { get; set; }

    [RowOf(typeof(CsvBuff))]
    public int BuffId2 { get; set; }

    public int[]? Args2 { get; set; }

    [RowOf(typeof(CsvBuff))]
    public int BuffId3 { get; set; }

    public int[]? Args3 { get; set; }

    [RowOf(typeof(CsvBuff))]
    public int BuffId4 { get; set; }

    public int[]? Args4 { get; set; }
}
