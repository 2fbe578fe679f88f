namespace Game;

/// <summary>Sells through the platform's store.</summary>
public interface IIapBridge
{
    void Init(IReadOnlyCollection<string>? channelProductIds);

    void Purchase(int shopId, string channelProductId, int packId, Action<IapPurchaseResult>? callback, string? provider);

    /// <summary>Tells the store that the player has got the goods.</summary>
    /// <param name="callback">Gets whether the store agreed, and else why not.</param>
    void ConfirmPurchase(string purchaseToken, Action<bool, string?>? callback, string? provider);

    void RestorePurchases(Action<IapRestoreResult>? callback);

    /// <summary>Null when the store did not tell one yet.</summary>
    string? GetLocalizedPrice(string channelProductId);

    /// <param name="onFetched">Gets the prices by product.</param>
    void QueryPrices(IReadOnlyCollection<string>? channelProductIds, Action<IReadOnlyDictionary<string, string>>? onFetched);

    /// <summary>Pays an order that the game server has made.</summary>
    void PayWithOrderInfo(string orderInfo, Action<IapPurchaseResult>? callback, string? provider);
}
