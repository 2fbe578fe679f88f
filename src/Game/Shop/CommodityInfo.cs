using MessageStruct;

namespace Game;

/// <summary>An offer that is being bought.</summary>
/// <param name="param1">Which offer it was, for growth packs.</param>
/// <param name="goods">What the player gets, as it is shown to him.</param>
public readonly record struct CommodityInfo(int id, string name, ShopCurrency currency, float price, int param1, Item[] goods);
