/*
 * Answers store calls while no other bridge is set: IapBridge makes one on first use of its
 * Instance and again after SetImpl(null). It keeps no state and reaches no store, so a callback
 * runs before the method returns, with a failure or an empty result.
 */
namespace Game;

/// <summary>Serves where there is no store: nothing can be bought.</summary>
public sealed class DefaultIapBridge : IIapBridge
{
    private const string NotAttached = "IAP native impl not attached";

    public void Init(IReadOnlyCollection<string>? channelProductIds) =>
        ZyLog.Log(LogModule.Sys, $"[IapBridge] Init (stub) productCount={channelProductIds?.Count ?? 0}", "yellow");

    public void Purchase(int shopId, string channelProductId, int packId, Action<IapPurchaseResult>? callback, string? provider)
    {
        ZyLog.LogWarning(LogModule.Sys, $"[IapBridge] Purchase (stub) shopId={shopId}, channelId={channelProductId}");
        // Success stays false by default, so the caller takes the path of a failed purchase
        // instead of waiting for an answer.
        callback?.Invoke(new IapPurchaseResult { ShopId = shopId, ChannelProductId = channelProductId, ErrorMessage = NotAttached });
    }

    public void ConfirmPurchase(string purchaseToken, Action<bool, string?>? callback, string? provider)
    {
        ZyLog.LogWarning(LogModule.Sys, "[IapBridge] ConfirmPurchase (stub) - native impl not attached");
        callback?.Invoke(false, NotAttached);
    }

    /// <summary>
    /// Success is false and Purchases keeps its empty list, so callers can loop over it without a
    /// null check.
    /// </summary>
    public void RestorePurchases(Action<IapRestoreResult>? callback) => callback?.Invoke(new IapRestoreResult { ErrorMessage = NotAttached });

    public string? GetLocalizedPrice(string channelProductId) => null;

    /// <summary>
    /// An empty dictionary, not null, tells the caller that the query has ended without prices.
    /// </summary>
    public void QueryPrices(IReadOnlyCollection<string>? channelProductIds, Action<IReadOnlyDictionary<string, string>>? onFetched) =>
        onFetched?.Invoke(new Dictionary<string, string>());

    public void PayWithOrderInfo(string orderInfo, Action<IapPurchaseResult>? callback, string? provider)
    {
        ZyLog.LogWarning(LogModule.Sys, "[IapBridge] PayWithOrderInfo (stub) - native impl not attached");
        callback?.Invoke(new IapPurchaseResult { ErrorMessage = NotAttached });
    }
}
