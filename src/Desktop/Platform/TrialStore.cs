using System.Text.Json;
using Engine;
using Game;

namespace Desktop;

/// <summary>
/// Stands in for a store. It takes no money and says so, but otherwise does as stores do: it keeps what was bought until the game has
/// confirmed it, also through a crash, and tells the game server which receipts are good.
/// </summary>
internal sealed class TrialStore
{
    private const string PurchasesFile = "trial-store.json";

    /// <summary>Of the stores that the game knows, one whose purchases it confirms itself.</summary>
    private const string Provider = PayProvider.Myket;

    private readonly Lock _lock = new();
    private List<Purchase> _owned =
        Storage.Files.ReadOrPutAside(PurchasesFile, static text => JsonSerializer.Deserialize<List<Purchase>>(text)) ?? [];

    /// <param name="buyer">The player who has paid, to whom alone the store speaks of it. Older versions did not note him.</param>
    private sealed record Purchase(string purchaseToken, string productId, string param4, int buyer = 0);

    /// <summary>For the game server, which asks from a thread of its own.</summary>
    public bool IsPaid(string receipt, string product)
    {
        lock (_lock)
        {
            return _owned.Exists(purchase => purchase.purchaseToken == receipt && purchase.productId == product);
        }
    }

    /// <returns>The answer; null for an operation that is not the store's, and for a purchase, whose answer is the player's.</returns>
    public string? Answer(string operation, NativeCallbackPayload arguments) => operation switch
    {
        "queryIapPrices" => JsonSerializer.Serialize(new { status = "ok", products = Prices(arguments.Get("param1") ?? "") }),
        "queryOwnedIap" => Owned(),
        "confirmOrder" => Confirm(arguments.Get("param1")),
        _ => null,
    };

    public void Sell(World world, NativeCallbackPayload arguments, Action<string> reply)
    {
        var (product, buyer) = (arguments.Get("param1") ?? "", GlobalData.Instance.myUid);
        TrialTill.Open(world, product, isTaken => reply(isTaken ? Sold(product, arguments.Get("param4") ?? "", buyer) : "cancelled=true"));
    }

    private static IEnumerable<object> Prices(string products) =>
        products.Split(',').Select(static product => new { productId = product, price = TrialTill.PriceOf(product) });

    private string Sold(string product, string order, int buyer)
    {
        Purchase purchase = new($"{product} {Guid.NewGuid():N}", product, order, buyer);
        try
        {
            Change(owned => owned.Add(purchase));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Nothing was sold, since it could not be noted: {error.Message}");
            return "success=false&message=not noted";
        }
        return $"success=true&provider={Provider}&productId={product}&purchaseToken={purchase.purchaseToken}&param4={order}";
    }

    private string Confirm(string? token)
    {
        var count = 0;
        Change(owned => count = owned.RemoveAll(purchase => purchase.purchaseToken == token));
        return count > 0 ? "success=true" : "success=false&message=unknown purchase";
    }

    private string Owned()
    {
        lock (_lock)
        {
            var purchases = _owned.Where(static purchase => purchase.buyer == 0 || purchase.buyer == GlobalData.Instance.myUid);
            return JsonSerializer.Serialize(new { success = true, provider = Provider, purchases });
        }
    }

    /// <summary>What cannot be written does not happen.</summary>
    private void Change(Action<List<Purchase>> change)
    {
        lock (_lock)
        {
            List<Purchase> owned = [.. _owned];
            change(owned);
            Storage.Files.Write(PurchasesFile, JsonSerializer.Serialize(owned));
            _owned = owned;
        }
    }
}
