namespace Tables;

/// <summary>Amounts above which a currency shows a larger pile. The id is the item's.</summary>
[RowOf(typeof(CsvItem))]
public sealed class CsvCurrencyDisplay : CsvDataBase
{
    public int[]? Value { get; set; }
}
