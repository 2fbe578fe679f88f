namespace Tables;

/// <summary>One node of the talent tree.</summary>
public sealed class CsvAbilityTree : CsvDataBase
{
    [RowOf(typeof(CsvAbilityTree))]
    public int ParentNode { get; set; }

    [RowOf(typeof(CsvItem), Entries = true)]
    public int[][]? CostItem { get; set; }

    [RowOf(typeof(CsvAbilityNode))]
    public int AbilityType { get; set; }

    /// <summary>Picks the value column of the talent.</summary>
    public int AbilityLevel { get; set; }

    public string NodeBgIcon { get; set; } = "";
}
