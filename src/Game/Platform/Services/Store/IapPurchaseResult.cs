namespace Game;

/// <summary>How a purchase in a store ended.</summary>
public sealed class IapPurchaseResult
{
    /// <summary>Complete and paid.</summary>
    public bool Success;

    /// <summary>Who took the money, such as "alipay".</summary>
    public string? Provider;

    /// <summary>The entry of the game's shop.</summary>
    public int ShopId;

    /// <summary>What was chosen inside the entry; 0 for entries without a choice.</summary>
    public int PackId;

    /// <summary>The store's names for the product and the order.</summary>
    public string? ChannelProductId;
    public string? ChannelOrderId;

    /// <summary>Confirms the purchase in the store.</summary>
    public string? PurchaseToken;

    /// <summary>The store's document on the purchase, and its signature.</summary>
    public string? OriginalJson;
    public string? Signature;

    /// <summary>What the game server checks.</summary>
    public string? Receipt;

    /// <summary>In millionths of the currency; 0 when the store does not tell.</summary>
    public long PriceAmountMicros;
    public string? PriceCurrencyCode;
    public int Quantity = 1;
    public string? ErrorMessage;
    public bool UserCancelled;

    /// <summary>The player has not paid yet.</summary>
    public bool IsPending;
}
