namespace Tables;

/// <summary>What an offer is paid with.</summary>
public enum ShopCurrency
{
    RedDiamond = 1,
    Diamond = 2,
    Money = 3,
    Advertisement = 4,
}
