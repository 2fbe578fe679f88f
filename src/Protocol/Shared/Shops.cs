using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>One commodity of a shop list.</summary>
public struct Merch
{
    public int id;
    public int cat;
    public int? num;
}

/// <summary>One category of a shop list.</summary>
public struct Shop
{
    public int cat;
    public List<Merch>? list;
}

/// <summary>One offer of the daily store.</summary>
public struct MsgDailyShopItem
{
    public int id;
    [JsonConverter(typeof(NullAsDefault<Item>))]
    public Item commodity;
    public int origin_price;

    /// <summary>The price that is paid.</summary>
    public int discount_price;

    /// <summary>1 red diamonds, 2 diamonds, 3 cash, 4 a rewarded advertisement.</summary>
    public int currency_type;
    public int purchase_limit;
}

/// <summary>The state of one treasure chest.</summary>
public struct MsgTreasureInfo
{
    public int id;
    public int level;
    public int exp;

    /// <summary>Count shown with the highest rarity of the chest's level.</summary>
    public int minimum_1;

    /// <summary>Count shown with the second-highest rarity.</summary>
    public int minimum_2;

    /// <summary>Not 0 when the chest can be opened by watching an advertisement.</summary>
    public int ad_limit;
}

/// <summary>A commodity of a pack and the one it currently stands for.</summary>
public struct MsgShopPackInfo
{
    public int shop_id;
    public int cur_id;
}

/// <summary>One growth pack on offer.</summary>
public struct MsgGrowthPack
{
    public int shop_id;
    public int item_id;

    /// <summary>End of the offer in Unix seconds; below 1 it never ends.</summary>
    public long remain_time;
    public int pack_id;
}

/// <summary>How often a limited commodity was bought.</summary>
public struct MsgPurchaseLimitationItem
{
    public int id;
    public int count;
}

/// <summary>The claim states of one season-pass level: 0 locked, 1 can be claimed, 2 claimed.</summary>
public struct MsgSeasonPassItem
{
    public int id;
    public int normal_state;
    public int advanced_state;
}
