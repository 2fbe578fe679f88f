/*
 * Turns the text that the native side answers into purchase and restore results, without touching
 * the bridge's state. ParsePurchasePayload reads one purchase; Purchase and PayWithOrderInfo use
 * it for payment answers, and ParseOwnedPurchases runs it on each object of a restore list.
 * ReadObjects and ReadText pick values out of JSON and serve the price list in ApplyProductList as
 * well.
 */
using System.Text.Json;

namespace Game;

// What the stores answer. Each has its own names for the same things.
public sealed partial class NativeIapBridge
{
    /// <param name="ownedPurchase">The store lists it among what the player owns, so it is paid.</param>
    public static IapPurchaseResult ParsePurchasePayload(
        string payload, int shopId, string? channelProductId, bool ownedPurchase, string? provider)
    {
        var answer = NativeCallbackPayload.Parse(payload);
        // Pending outranks the other signs of success, even for an owned purchase, so goods are
        // not reported as paid before the money has come.
        var pending = "pending".Equals(answer.Get("purchaseState", "status"), StringComparison.OrdinalIgnoreCase);
        var success = !pending && (ownedPurchase || answer.IsSuccess);

        // The order comes back as it went out: the shop's entry and, behind a colon, what was chosen in it.
        var order = answer.Get("clientOrderId", "orderTag", "shopId", "shop_id", "param4")?.Split(':') ?? [];
        // With shopId 7 passed in, "12:3" gives ShopId 12 and PackId 3, "12" gives 12 and 0, and
        // "abc" falls back to 7 and 0. More than one colon also leaves PackId at 0. A missing or
        // unreadable quantity counts as 1.
        return new IapPurchaseResult
        {
            Success = success,
            IsPending = pending,
            UserCancelled = answer.IsCancelled,
            ErrorMessage = success ? null : answer.ErrorMessage,
            Provider = answer.Get("provider") ?? provider,
            ShopId = order.Length > 0 && ReadNumber(order[0]) is var entry and > 0 ? entry : shopId,
            PackId = order.Length == 2 ? ReadNumber(order[1]) : 0,
            ChannelProductId = answer.Get("productId", "product_id", "sku") ?? channelProductId,
            ChannelOrderId = answer.Get("orderId", "order_id", "transactionId", "transaction_id"),
            PurchaseToken = answer.Get("purchaseToken", "purchase_token"),
            OriginalJson = answer.Get("originalJson"),
            Receipt = answer.Get("purchaseToken", "purchase_token", "receipt", "originalJson"),
            Signature = answer.Get("signature"),
            PriceAmountMicros = long.TryParse(answer.Get("priceAmountMicros"), out var micros) ? micros : 0,
            PriceCurrencyCode = answer.Get("priceCurrencyCode"),
            Quantity = Math.Max(1, ReadNumber(answer.Get("quantity"))),
        };
    }

    /// <summary>
    /// Failures come back as a result with an ErrorMessage and no purchases. An empty array is a
    /// success with nothing owned, while a missing one is an error.
    /// </summary>
    private static IapRestoreResult ParseOwnedPurchases(string payload)
    {
        var answer = NativeCallbackPayload.Parse(payload);
        if (!answer.IsSuccess)
        {
            return new IapRestoreResult { ErrorMessage = answer.ErrorMessage };
        }
        try
        {
            // ConvertAll builds the whole list at once, so each purchase's raw text is read before
            // the document is disposed; a lazy Select would read it too late.
            using var document = JsonDocument.Parse(payload);
            return ReadObjects(document.RootElement, "purchases") is not { } purchases
                ? new IapRestoreResult { ErrorMessage = "queryOwnedIap returned no purchases array" }
                : new IapRestoreResult
                {
                    Success = true,
                    Purchases = purchases.ConvertAll(
                        purchase => ParsePurchasePayload(purchase.GetRawText(), 0, null, ownedPurchase: true, answer.Get("provider"))),
                };
        }
        catch (JsonException error)
        {
            return new IapRestoreResult { ErrorMessage = "queryOwnedIap parse failed: " + error.Message };
        }
    }

    /// <summary>0 for what is no number above it.</summary>
    private static int ReadNumber(string? text) => int.TryParse(text, out var number) && number > 0 ? number : 0;

    /// <summary>The objects of a list; null when there is no such list.</summary>
    private static List<JsonElement>? ReadObjects(JsonElement parent, string name) =>
        parent.ValueKind == JsonValueKind.Object && parent.TryGetProperty(name, out var list) && list.ValueKind == JsonValueKind.Array
            ? [.. list.EnumerateArray().Where(static entry => entry.ValueKind == JsonValueKind.Object)]
            : null;

    /// <summary>
    /// The parent has to be a JSON object, or TryGetProperty throws; ReadObjects lets only objects
    /// through. A number comes back as its text, while JSON null and "" both give null.
    /// </summary>
    private static string? ReadText(JsonElement parent, string name) =>
        parent.TryGetProperty(name, out var value) && value.ToString() is { Length: > 0 } text ? text : null;
}
