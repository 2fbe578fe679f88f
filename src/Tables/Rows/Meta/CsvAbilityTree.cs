namespace Tables;

/// <summary>One node of the talent tree.</summary>
public sealed class CsvAbilityTree : CsvDataBase
{
    /// <summary>The <see cref="AbilityType"/> of the root. Every player has it, else no other node could ever be reached.</summary>
    public const int Root = 100;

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
