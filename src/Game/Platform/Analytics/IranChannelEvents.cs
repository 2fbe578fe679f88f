/*
 * Sends store events through AppsFlyerManager, and only when the channel is one of the two stores;
 * Send is the gate for that. TrackOnce adds a flag in the preferences for events that may be told
 * once, for the installation, a player or a receipt. PurchaseSuccess also turns the store's price
 * text into a revenue in rials through TryConvertToIrr.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Game;

/// <summary>What the editions for the stores Bazaar and Myket tell the platform's statistics.</summary>
public static partial class IranChannelEvents
{
    private const string FirstOpenKey = "iran_stats_first_app_open";
    private const string FirstPurchaseKeyPrefix = "iran_stats_first_purchase_";
    private const string PurchaseKeyPrefix = "iran_stats_purchase_";
    private const string TutorialFinishKeyPrefix = "iran_stats_tutorial_finish_";

    /// <summary>How prices name their currency, and how many rials that is.</summary>
    private static readonly (string Marker, int Rials)[] m_currencies =
        [("IRR", 1), ("ریال", 1), ("ريال", 1), ("﷼", 1), ("IRT", 10), ("تومان", 10), ("toman", 10)];

    public static bool Enabled => ClientEnv.GetChannelName().ToLowerInvariant() is "myket" or "bazaar";

    public static void AppOpen()
    {
        Send("app_open");
        TrackOnce(FirstOpenKey, "first_app_open");
    }

    public static void TutorialStart() => Send("tutorial_start");

    /// <summary>
    /// Remembered for each player, while the first opening is remembered once for all players on
    /// the device.
    /// </summary>
    public static void TutorialFinish() => TrackOnce(TutorialFinishKeyPrefix + OnceKey.User, "tutorial_finish");

    public static void PurchaseFail(string? reason) =>
        Send("purchase_fail", new Dictionary<string, string> { ["reason"] = reason ?? "unknown" });

    /// <param name="localizedPrice">As the store writes it.</param>
    /// <param name="firstPurchaseCandidate">The player had never paid before.</param>
    public static void PurchaseSuccess(
        string receiptKey, int shopId, string? productId, string? orderId, string? localizedPrice, bool firstPurchaseCandidate)
    {
        if (!Enabled || string.IsNullOrEmpty(receiptKey))
        {
            return;
        }
        Dictionary<string, string> values = new()
        {
            ["shop_id"] = shopId.ToString(),
            ["product_id"] = productId ?? "",
            ["order_id"] = orderId ?? "",
        };
        if (string.IsNullOrWhiteSpace(localizedPrice))
        {
            ZyLog.LogWarning(LogModule.Sys, "[IAP] purchase_success has no channel price; revenue omitted.");
        }
        else if (TryConvertToIrr(localizedPrice, out var revenue))
        {
            values["currency"] = "IRR";
            values["revenue"] = revenue;
        }
        else
        {
            // A price that cannot be read goes out as the store wrote it, without a currency.
            values["revenue"] = localizedPrice;
        }
        // The first purchase is told only if this receipt was taken just now, so a receipt
        // reported twice cannot cause it.
        if (TrackOnce(PurchaseKeyPrefix + OnceKey.OfReceipt(receiptKey), "purchase_success", values) && firstPurchaseCandidate)
        {
            TrackOnce(FirstPurchaseKeyPrefix + OnceKey.User, "first_purchase", values);
        }
    }

    /// <summary>True when the event was taken now.</summary>
    public static bool TrackOnce(string key, string eventName, Dictionary<string, string>? values = null)
    {
        // The flag is set only after Send has accepted the event; a refused one can be tried again
        // on the next call.
        if (Storage.Preferences.Has(key) || !Send(eventName, values))
        {
            return false;
        }
        Storage.Preferences.Set(key, 1);
        return true;
    }

    /// <summary>Reads a price in rials or tomans, with the digits of any script.</summary>
    public static bool TryConvertToIrr(string price, out string revenue)
    {
        revenue = "";
        // The first marker in the table's order wins. Without a match Find gives the default
        // tuple, whose marker is null.
        var (marker, rials) = Array.Find(m_currencies, currency => price.Contains(currency.Marker, StringComparison.OrdinalIgnoreCase));
        if (marker == null)
        {
            return false;
        }
        // "12,500 toman" loses its marker and spaces and becomes "12,500"; times 10 that gives
        // "125000".
        var amount = ToPlainDigits(price.Remove(price.IndexOf(marker, StringComparison.OrdinalIgnoreCase), marker.Length));
        // The pattern demands three digits after each comma, which decimal parsing alone would
        // not: "1,50" is refused. The last condition keeps the multiplication below from
        // overflowing.
        if (!Amount().IsMatch(amount)
            || !decimal.TryParse(amount, NumberStyles.AllowThousands | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)
            || number > decimal.MaxValue / rials)
        {
            return false;
        }
        // Writes no grouping and no trailing zeros: 12.50 tomans become "125".
        revenue = (number * rials).ToString("0.############################", CultureInfo.InvariantCulture);
        return true;
    }

    private static bool Send(string eventName, Dictionary<string, string>? values = null) =>
        Enabled && AppsFlyerManager.SendEvent(eventName, values);

    /// <summary>
    /// Arabic decimal and thousands separators become a point and a comma, as the pattern and the
    /// invariant culture expect.
    /// </summary>
    private static string ToPlainDigits(string text) =>
        string.Concat(TextDigits.ToLatin(text).Where(static letter => !char.IsWhiteSpace(letter))).Replace('\u066b', '.').Replace('\u066c', ',');

    [GeneratedRegex(@"^[0-9]+(?:,[0-9]{3})*(?:\.[0-9]+)?$")]
    private static partial Regex Amount();
}
