namespace Tables;

/// <summary>One thing for sale.</summary>
public sealed class CsvShop : CsvDataBase
{
    public int ShopType { get; set; }

    [RowOf(typeof(CsvReward))]
    public int RewardId { get; set; }

    [RowOf(typeof(CsvReward))]
    public int Extra_RewardId { get; set; }

    public string CommodityName_L { get => Localized(field); set; } = "";
    public float CommdityPrice { get; set; }
    public float CNYPrice { get; set; }

    /// <summary>1: rubies. 2: diamonds. 3: real money. 4: an advertisement.</summary>
    public int CurrType { get; set; }

    public int Rarity { get; set; }
    public int MaxLimit { get; set; }
    public float USDPrice { get; set; }
    public string ChannelProductId { get; set; } = "";
}
