namespace Tables;

/// <summary>Amounts from which a currency shows a larger pile. The id is the item's.</summary>
[RowOf(typeof(CsvItem))]
public sealed class CsvCurrencyDisplay : CsvDataBase
{
    public int[]? Value { get; set; }
}
