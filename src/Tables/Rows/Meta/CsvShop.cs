namespace Tables;

/// <summary>One thing for sale.</summary>
public sealed class CsvShop : CsvDataBase
{
    /// <summary>From a recharge with the gift of a first purchase to the same one without it.</summary>
    public const int NormalRechargeOffset = 100;

    [OneOf(typeof(ProductType))]
    public int ShopType { get; set; }

    [RowOf(typeof(CsvReward))]
    public int RewardId { get; set; }

    [RowOf(typeof(CsvReward))]
    public int Extra_RewardId { get; set; }

    public string CommodityName_L { get => Localized(field); set; } = "";
    public float CommdityPrice { get; set; }
    public float CNYPrice { get; set; }

    [OneOf(typeof(ShopCurrency))]
    public int CurrType { get; set; }

    public int Rarity { get; set; }

    /// <summary>How often it can be bought: in a day, a week, a month or ever, as its type says. -1: without end.</summary>
    public int MaxLimit { get; set; }

    public float USDPrice { get; set; }
    public string ChannelProductId { get; set; } = "";
}
