/*
 * Passes each request to NativeBridge.Call under an operation name and turns the answer into the
 * result its caller expects. ResultAsync means that the answer comes later through the lambda;
 * with any other code the method answers the caller itself. Prices gather in m_priceCache, so
 * GetLocalizedPrice knows a product only after QueryPrices has been answered. Confirmations wait
 * in m_confirmQueue: ConfirmNext starts one, and FinishConfirm reports it and starts the next.
 */
using System.Text.Json;

namespace Game;

/// <summary>Sells through the store of the platform. Purchases are confirmed there one after another.</summary>
public sealed partial class NativeIapBridge : IIapBridge
{
    /// <summary>
    /// Prices by product id. Answers add or overwrite entries and nothing removes them; onFetched
    /// gets this same dictionary, including prices from earlier queries.
    /// </summary>
    private readonly Dictionary<string, string> m_priceCache = [];
    private readonly Queue<ConfirmRequest> m_confirmQueue = [];
    /// <summary>
    /// True from just before the native call until FinishConfirm; it holds back the rest of the
    /// queue.
    /// </summary>
    private bool m_confirmInFlight;

    public void Init(IReadOnlyCollection<string>? channelProductIds) =>
        ZyLog.Log(LogModule.Sys, $"[IapBridge] Init productCount={channelProductIds?.Count ?? 0}");

    public void Purchase(int shopId, string channelProductId, int packId, Action<IapPurchaseResult>? callback, string? provider)
    {
        // Shop entry 12 with pack 3 goes out as "12:3", without a pack as "12".
        // ParsePurchasePayload splits it again, so both sides must keep the same form.
        var order = packId > 0 ? $"{shopId}:{packId}" : shopId.ToString();
        var code = NativeBridge.Call(
            "startPay",
            NativeArg.Build(channelProductId, "inapp", null, order, provider),
            answer => callback?.Invoke(ParsePurchasePayload(answer, shopId, channelProductId, ownedPurchase: false, provider)));
        if (code != NativeBridge.ResultAsync)
        {
            callback?.Invoke(new IapPurchaseResult
            {
                ShopId = shopId,
                ChannelProductId = channelProductId,
                ErrorMessage = DescribeRefusal("startPay", code),
            });
        }
    }

    public void PayWithOrderInfo(string orderInfo, Action<IapPurchaseResult>? callback, string? provider)
    {
        // Shares "startPay" with Purchase, but the order text takes the product's place. No shop
        // entry or provider is passed to the parser, so both can come only from the answer.
        var code = NativeBridge.Call(
            "startPay",
            NativeArg.Build(orderInfo, null, null, null, provider),
            answer => callback?.Invoke(ParsePurchasePayload(answer, 0, null, ownedPurchase: false, null)),
            isForPlayer: true);
        if (code != NativeBridge.ResultAsync)
        {
            callback?.Invoke(new IapPurchaseResult { ErrorMessage = DescribeRefusal("startPay", code) });
        }
    }

    public void ConfirmPurchase(string purchaseToken, Action<bool, string?>? callback, string? provider)
    {
        // Turned down before it enters the queue, so an empty token never takes up a native call.
        if (string.IsNullOrEmpty(purchaseToken))
        {
            callback?.Invoke(false, "purchaseToken is empty");
            return;
        }
        m_confirmQueue.Enqueue(new ConfirmRequest(purchaseToken, provider, callback));
        ConfirmNext();
    }

    public void RestorePurchases(Action<IapRestoreResult>? callback)
    {
        var code = NativeBridge.Call("queryOwnedIap", "", answer => callback?.Invoke(ParseOwnedPurchases(answer)));
        if (code != NativeBridge.ResultAsync)
        {
            callback?.Invoke(new IapRestoreResult { ErrorMessage = DescribeRefusal("queryOwnedIap", code) });
        }
    }

    public string? GetLocalizedPrice(string channelProductId) =>
        string.IsNullOrEmpty(channelProductId) ? null : m_priceCache.GetValueOrDefault(channelProductId);

    public void QueryPrices(IReadOnlyCollection<string>? channelProductIds, Action<IReadOnlyDictionary<string, string>>? onFetched)
    {
        // Ids "a", "" and "b" become "a,b". A null or empty collection gives an empty text, and
        // the native call is skipped.
        var joined = string.Join(',', (channelProductIds ?? []).Where(static id => !string.IsNullOrEmpty(id)));
        if (joined.Length > 0)
        {
            var code = NativeBridge.Call("queryIapPrices", NativeArg.Build(joined), answer =>
            {
                // The cache is filled first, so the callback already sees the new prices.
                ApplyPrices(answer);
                onFetched?.Invoke(m_priceCache);
            });
            if (code == NativeBridge.ResultAsync)
            {
                return;
            }
            ZyLog.LogWarning(LogModule.Sys, "[IapBridge] " + DescribeRefusal("queryIapPrices", code));
        }
        // Reached when there was nothing to ask or the native side refused; the caller still gets
        // the prices known so far.
        onFetched?.Invoke(m_priceCache);
    }

    private static string DescribeRefusal(string operation, int code) => $"native {operation} sync ret = {NativeBridge.DescribeResult(code)}";

    private void ConfirmNext()
    {
        // The flag is tested first, because TryDequeue would otherwise take out a request that
        // cannot start yet and lose it.
        if (m_confirmInFlight || !m_confirmQueue.TryDequeue(out var request))
        {
            return;
        }
        // Set before the call: if the answer came while the call still ran, setting it afterwards
        // would undo FinishConfirm's reset and block the queue.
        m_confirmInFlight = true;
        var code = NativeBridge.Call("confirmOrder", NativeArg.Build(request.PurchaseToken, "consume", request.Provider), answer =>
        {
            var payload = NativeCallbackPayload.Parse(answer);
            FinishConfirm(request, payload.IsSuccess, payload.IsSuccess ? null : payload.ErrorMessage);
        });
        // A refusal ends through FinishConfirm too, which frees the flag and lets the next request
        // start.
        if (code != NativeBridge.ResultAsync)
        {
            FinishConfirm(request, false, DescribeRefusal("confirmOrder", code));
        }
    }

    private void FinishConfirm(ConfirmRequest request, bool success, string? error)
    {
        // Cleared before the callback, which may itself call ConfirmPurchase and start a request.
        // The ConfirmNext below then finds the flag set and leaves the queue alone.
        m_confirmInFlight = false;
        try
        {
            request.Callback?.Invoke(success, error);
        }
        finally
        {
            // Runs even when the callback throws, so one failing caller does not hold up the
            // confirmations behind it.
            ConfirmNext();
        }
    }

    private void ApplyPrices(string answer)
    {
        var payload = NativeCallbackPayload.Parse(answer);
        var got = ApplyProductList(answer);
        // The flat form is tried only when the product list gave nothing. A count of 2 reads id_0
        // with price_0 and id_1 with price_1; a pair lacking either half is skipped.
        if (got == 0 && int.TryParse(payload.Get("count"), out var count))
        {
            for (var i = 0; i < count; i++)
            {
                if (payload.Get($"id_{i}") is { } id && payload.Get($"price_{i}") is { } price)
                {
                    m_priceCache[id] = price;
                    got++;
                }
            }
        }
        ZyLog.Log(
            LogModule.Sys, $"[IapBridge] queryIapPrices applied, got={got}, status={payload.Get("status")}, invalid={payload.Get("invalid")}");
    }

    /// <summary>Returns how many prices the answer has in a list of products; it may come in another form.</summary>
    private int ApplyProductList(string answer)
    {
        // Only text that opens like a JSON object is parsed; other text returns 0 and leaves the
        // answer to the flat form in ApplyPrices.
        if (!answer.TrimStart().StartsWith('{'))
        {
            return 0;
        }
        var got = 0;
        try
        {
            using var document = JsonDocument.Parse(answer);
            foreach (var product in ReadObjects(document.RootElement, "products") ?? [])
            {
                if (ReadText(product, "productId") is { } id && ReadText(product, "price") is { } price)
                {
                    // A product listed twice keeps its last price, though both entries are
                    // counted.
                    m_priceCache[id] = price;
                    got++;
                }
            }
        }
        catch (JsonException error)
        {
            ZyLog.LogWarning(LogModule.Sys, "[IapBridge] queryIapPrices JSON parse failed: " + error.Message);
        }
        return got;
    }

    private sealed record ConfirmRequest(string PurchaseToken, string? Provider, Action<bool, string?>? Callback);
}
