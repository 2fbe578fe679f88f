namespace Game;

/// <summary>The tabs of one page of the shop.</summary>
[AuthoredRecord]
public sealed class ShopFunctionRow
{
    public ShopFunction[] row = [];
}
