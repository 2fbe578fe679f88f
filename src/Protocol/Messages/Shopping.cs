namespace MessageStruct;

/// <summary>Fetches the shop list.</summary>
public struct C_To_S_1005 : IRequest<S_To_C_1005>;

public struct S_To_C_1005
{
    public int ret;
    public string? info;
    public List<Shop>? shop;
}

/// <summary>Buys a commodity, or obtains the order of a payment service.</summary>
public struct C_To_S_1006 : IRequest<S_To_C_1006>
{
    public int id;

    /// <summary>The pack id of a growth pack.</summary>
    public int param1;

    /// <summary>0 currency or advertisement, 1 and 2 orders of payment services.</summary>
    public int cat;
}

public struct S_To_C_1006
{
    public int ret;

    /// <summary>For an order: what is handed to the payment service.</summary>
    public string? info;
}

/// <summary>The daily store.</summary>
public struct C_To_S_1016 : IRequest<S_To_C_1016>
{
    /// <summary>1 fetch, 2 refresh the offers, 3 buy.</summary>
    public int cat;
    public int shop_id;
}

public struct S_To_C_1016
{
    public int ret;
    public string? info;
    public List<MsgDailyShopItem>? daily_shop_list;
    public long refresh_time;
    public long cur_server_time;
    public int reload_count;
}

/// <summary>Treasure chests.</summary>
public struct C_To_S_1017 : IRequest<S_To_C_1017>
{
    /// <summary>1 fetch, 2 open, 3 open by watching an advertisement.</summary>
    public int cat;
    public int treasure_id;
    public int count;
}

public struct S_To_C_1017
{
    public int ret;
    public string? info;
    public List<MsgTreasureInfo>? treasure_infos;
}

/// <summary>Fetches what was bought from the travelling merchant.</summary>
public struct C_To_S_1018 : IRequest<S_To_C_1018>;

public struct S_To_C_1018
{
    public int ret;
    public string? info;
    public List<MsgPurchaseLimitationItem>? travel_sales_info;

    /// <summary>Seconds until the reset; so are the next two.</summary>
    public int daily_time;
    public int weekly_time;
    public int monthly_time;
}

/// <summary>Fetches how long the bought benefits last.</summary>
public struct C_To_S_1027 : IRequest<S_To_C_1027>;

public struct S_To_C_1027
{
    public int ret;
    public string? info;
    public long no_ad_time;
    public long double_exp_time;
    public long game_speed_up_time;
}

/// <summary>The season pass.</summary>
public struct C_To_S_1029 : IRequest<S_To_C_1029>
{
    /// <summary>1 fetch, 2 claim one reward, 3 claim all, 4 unlock the next level, 5 claim a special reward.</summary>
    public int cat;
    public int item_id;
    public bool is_normal;
}

public struct S_To_C_1029
{
    public int ret;
    public string? info;
    public List<MsgSeasonPassItem>? pass_item_list;
    public long end_time;
}

/// <summary>Fetches the purchases of limited recharge commodities.</summary>
public struct C_To_S_1030 : IRequest<S_To_C_1030>
{
    /// <summary>Always 1.</summary>
    public int cat;
}

public struct S_To_C_1030
{
    public int ret;
    public string? info;
    public List<MsgPurchaseLimitationItem>? commodity_list;
}

/// <summary>The rewards of the first recharge.</summary>
public struct C_To_S_1033 : IRequest<S_To_C_1033>
{
    /// <summary>1 fetch, 2 claim a day.</summary>
    public int cat;
    public int received_day;
}

public struct S_To_C_1033
{
    public int ret;
    public string? info;
    public bool has_recharge;
    public int unlock_day;
    public List<int>? received_days;
}

/// <summary>Has a restored store purchase verified.</summary>
public struct C_To_S_1034 : IRequest<S_To_C_1034>
{
    /// <summary>1, 3 or 4: the store's code.</summary>
    public int platform;
    public string? product_id;
    public string? channel_order_id;
    public string? receipt;
    public string? original_json;
    public string? signature;
    public int shop_id_hint;
    public int pack_id_hint;
}

public struct S_To_C_1034
{
    public int ret;
    public string? info;
    public string? verified_purchase_token;
}

/// <summary>Has the receipt of a store purchase verified.</summary>
public struct C_To_S_1052 : IRequest<S_To_C_1052>
{
    public int shop_id;

    /// <summary>1, 3 or 4: the store's code.</summary>
    public int platform;
    public string? product_id;
    public string? channel_order_id;
    public string? receipt;
    public string? original_json;
    public string? signature;
    public int pack_id;
}

public struct S_To_C_1052
{
    public int ret;
    public string? info;
}

/// <summary>Fetches the growth packs on offer.</summary>
public struct C_To_S_1062 : IRequest<S_To_C_1062>;

public struct S_To_C_1062
{
    public int ret;
    public string? info;
    public List<MsgGrowthPack>? growth_packs;
}
