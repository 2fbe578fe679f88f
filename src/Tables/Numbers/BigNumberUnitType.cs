namespace Tables;

/// <summary>Whether big numbers are cut into thousands or, as in Chinese, into ten thousands.</summary>
public enum BigNumberUnitType
{
    Thousand = 0,
    TenThousand = 1,
}
