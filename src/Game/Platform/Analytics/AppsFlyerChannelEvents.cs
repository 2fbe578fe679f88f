using MessageStruct;

namespace Game;

/// <summary>Tells the service that measures advertisements what the players they brought achieve. Most editions have no such service.</summary>
public static class AppsFlyerChannelEvents
{
    private const string RegistrationKeyPrefix = "af_registration_";
    private const string TutorialKeyPrefix = "af_tutorial_completion_";
    private const string PurchaseKeyPrefix = "af_purchase_completion_";
    private const string RevenueKeyPrefix = "af_purchase_revenue_";

    /// <summary>Asked once in a run.</summary>
    private static bool? s_configured;

    /// <summary>Once for each player.</summary>
    public static void RegistrationCompleted(int userId) =>
        SendOnce<int>(userId > 0 ? RegistrationKeyPrefix + userId : null, "af_complete_registration", null);

    public static void LevelAchieved(int level)
    {
        if (level > 0)
        {
            Send("af_level_achieved", new Dictionary<string, int> { ["level"] = level });
        }
    }

    /// <summary>Once for each player.</summary>
    public static void TutorialCompleted() => SendOnce<int>(TutorialKeyPrefix + OnceKey.User, "af_tutorial_completion", null);

    /// <summary>An advertisement was asked for.</summary>
    public static void AdViewTry(string placement) => SendAdView("af_ad_view_try", placement);

    /// <summary>It was watched to its end.</summary>
    public static void AdViewCompleted(string placement) => SendAdView("af_ad_view_completion", placement);

    /// <summary>The player is about to pay in the store.</summary>
    public static void PurchaseViewTry(int shopId, int param1) => Send("af_purchase_view_try", Describe(shopId, param1));

    /// <summary>He got the goods. Once for each payment.</summary>
    public static void PurchaseViewCompleted(string receiptKey, int shopId, int param1) => SendOnce(
        string.IsNullOrEmpty(receiptKey) ? null : PurchaseKeyPrefix + OnceKey.OfReceipt(receiptKey),
        "af_purchase_view_completion",
        Describe(shopId, param1));

    /// <summary>What he paid. Once for each payment, and only when the store tells the price.</summary>
    public static void Purchase(
        string receiptKey, string? productId, string? orderId, long priceAmountMicros, string? currency, int quantity)
    {
        if (priceAmountMicros <= 0 || string.IsNullOrEmpty(receiptKey) || string.IsNullOrEmpty(currency))
        {
            return;
        }
        Dictionary<string, object> values = new()
        {
            ["af_revenue"] = priceAmountMicros / 1_000_000.0 * Math.Max(quantity, 1),
            ["af_currency"] = currency,
            ["af_content_id"] = productId ?? "",
            ["af_quantity"] = Math.Max(quantity, 1),
        };
        if (!string.IsNullOrEmpty(orderId))
        {
            values["af_order_id"] = orderId;
        }
        SendOnce(RevenueKeyPrefix + OnceKey.OfReceipt(receiptKey), "af_purchase", values);
    }

    /// <summary>True when the service took the event.</summary>
    public static bool Send<T>(string eventName, Dictionary<string, T>? values)
    {
        if (NativeBridge.Instance == null)
        {
            return false;
        }
        s_configured ??= NativeBridge.Call("isAppsFlyerConfigured", "") == NativeBridge.ResultAccepted;
        var json = values == null ? null : MessageJson.Write(values);
        return s_configured == true
            && NativeBridge.Call("trackAppsFlyerEvent", NativeArg.Build(eventName, json)) == NativeBridge.ResultAccepted;
    }

    /// <param name="key">Remembers that the event was taken; with null it is sent every time.</param>
    public static void SendOnce<T>(string? key, string eventName, Dictionary<string, T>? values)
    {
        if ((key == null || !Storage.Preferences.Has(key)) && Send(eventName, values) && key != null)
        {
            Storage.Preferences.Set(key, 1);
        }
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => s_configured = null;

    private static Dictionary<string, string> Describe(int shopId, int param1) =>
        new() { ["shopid"] = shopId.ToString(), ["param1"] = param1.ToString() };

    private static void SendAdView(string eventName, string placement)
    {
        if (!string.IsNullOrEmpty(placement))
        {
            Send(eventName, new Dictionary<string, string> { ["placement"] = placement });
        }
    }
}
