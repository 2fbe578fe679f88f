namespace Tables;

/// <summary>Words of a quest step and the page where it can be done.</summary>
public sealed class CsvQuestTemplate : CsvDataBase
{
    public string Info_L { get => Localized(field); set; } = "";
    public int ConditionType { get; set; }

    [RowOf(typeof(CsvPageJump))]
    public int PageJump { get; set; }
}
