/*
 * Checks purchases, restoring, confirmation and price queries of NativeIapBridge against a
 * scripted shell. Each test makes a request, lets ScriptedShell.Say bring the store's answer, and
 * compares the result in _lines and the calls that the shell has received. Answers come as JSON or
 * as pairs, under several names for the same thing, and have to lead to the same result.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class NativeIapBridgeTests
{
    private readonly List<string> _lines = [];
    private readonly ScriptedShell _shell = new();
    private readonly NativeIapBridge _store = new();

    public NativeIapBridgeTests()
    {
        StaticServices.Reset();
        NativeBridge.Shell = _shell;
        NativeBridge.EnsureExists();
    }

    [Fact]
    public void A_purchase_takes_its_order_there_and_back()
    {
        // Shop and pack travel together as "17:3", with the colon encoded; a pack of 0 is left out
        // and only "17" is sent.
        _store.Purchase(17, "gems", 3, Note, "shop");
        // The order in the answer wins over the one asked for, so the result says 25:4. The
        // quantity of 0 is raised to 1, and the product is filled in from the request.
        ScriptedShell.Say("startPay|success=true&purchaseToken=t&orderId=o&param4=25:4&quantity=0");
        _store.Purchase(17, "gems", 0, Note, "shop");
        ScriptedShell.Say("startPay|cancelled=true&message=no");
        _shell.Answer = static _ => NativeBridge.ResultNotSupported;
        _store.Purchase(17, "gems", 0, Note, "shop");
        // An order text names neither shop nor product, so the result has 0:0 and an empty
        // product.
        _store.PayWithOrderInfo("order text", Note, "other");
        Assert.Equal(
            [
                "startPay param1=gems&param2=inapp&param4=17%3A3&param5=shop",
                "startPay param1=gems&param2=inapp&param4=17&param5=shop",
                "startPay param1=gems&param2=inapp&param4=17&param5=shop",
                "startPay param1=order%20text&param5=other",
            ],
            _shell.Calls);
        Assert.Equal(
            [
                "paid 25:4 gems t x1 ",
                "cancelled 17:0 gems  x1 no",
                "failed 17:0 gems  x1 native startPay sync ret = -1(not_supported)",
                "failed 0:0   x1 native startPay sync ret = -1(not_supported)",
            ],
            _lines);

        void Note(IapPurchaseResult result)
        {
            var end = result.Success ? "paid" : result.UserCancelled ? "cancelled" : "failed";
            _lines.Add($"{end} {result.ShopId}:{result.PackId} {result.ChannelProductId} {result.PurchaseToken} x{result.Quantity} {result.ErrorMessage}");
        }
    }

    /// <summary>
    /// A pending purchase is no success, whatever the flag says. One from the list of owned
    /// purchases counts as paid even with success=false. Shop 0 in "0:4" falls back to the given 7
    /// but keeps pack 4, "8:1:2" has one part too many and keeps only the shop, and a purchase
    /// token is preferred to a receipt.
    /// </summary>
    [Theory]
    [InlineData("success=true&purchaseState=Pending&receipt=r", false, "False True 7:0 r")]
    [InlineData("success=false&purchase_token=t&receipt=r&orderTag=0:4", true, "True False 7:4 t")]
    [InlineData("""{"status":"ok","shop_id":"8:1:2","originalJson":"{}"}""", false, "True False 8:0 {}")]
    public void Stores_tell_the_same_in_their_own_ways(string payload, bool owned, string expected)
    {
        var result = NativeIapBridge.ParsePurchasePayload(payload, 7, null, owned, null);
        Assert.Equal(expected, $"{result.Success} {result.IsPending} {result.ShopId}:{result.PackId} {result.Receipt}");
    }

    /// <summary>
    /// The 7 in the list is no purchase and is skipped, and the others take over the provider "p"
    /// from outside. Pairs can't carry a list, so a success in that form ends in a parse error.
    /// </summary>
    [Theory]
    [InlineData("""{"success":true,"provider":"p","purchases":[{"purchaseToken":"a"},7,{"purchaseToken":"b","status":"pending"}]}""", "ap True, bp False")]
    [InlineData("""{"success":true}""", "queryOwnedIap returned no purchases array")]
    [InlineData("success=true", "queryOwnedIap parse failed: ")]
    [InlineData("success=false&message=closed", "closed")]
    public void What_the_player_owns_is_found_again(string answer, string expected)
    {
        _store.RestorePurchases(result => _lines.Add(
            result.ErrorMessage ?? string.Join(", ", result.Purchases.Select(owned => $"{owned.PurchaseToken}{owned.Provider} {owned.Success}"))));
        ScriptedShell.Say("queryOwnedIap|" + answer);
        // Only the beginning is compared, because a parse error goes on with the parser's own
        // words.
        Assert.StartsWith(expected, Assert.Single(_lines));
    }

    [Fact]
    public void Purchases_are_confirmed_one_after_another()
    {
        // An empty token fails at once and never reaches the shell.
        _store.ConfirmPurchase("", Note, "s");
        _store.ConfirmPurchase("a", (_, _) => throw new InvalidOperationException("broken"), "s");
        _store.ConfirmPurchase("b", Note, "s");
        // Only "a" has been sent; "b" waits for its answer.
        Assert.Single(_shell.Calls);
        ScriptedShell.Say("confirmOrder|success=true");
        // The callback of "a" has thrown, and the queue must go on to "b" all the same.
        Assert.Equal("confirmOrder param1=b&param2=consume&param3=s", _shell.Calls[^1]);
        ScriptedShell.Say("confirmOrder|success=false&message=gone");
        Assert.Equal(["False purchaseToken is empty", "False gone"], _lines);

        void Note(bool success, string? error) => _lines.Add($"{success} {error}");
    }

    [Fact]
    public void Prices_stay_known()
    {
        Ask("""{"status":"ok","products":[{"productId":"a","price":"$1"},{"productId":"b"},3]}""");
        Ask("count=2&id_0=b&price_0=2&id_1=c");
        Ask("{broken");
        // The first answer brings "a", as "b" has no price yet. The second adds "b" but not "c",
        // which has none either. The broken one changes nothing, so the counts are 1, 2 and 2.
        Assert.Equal(("$1", "2", null), (_store.GetLocalizedPrice("a"), _store.GetLocalizedPrice("b"), _store.GetLocalizedPrice("c")));
        Assert.Equal(["1", "2", "2"], _lines);
        // The empty name is left out, and the comma between the others is encoded.
        Assert.Equal("queryIapPrices param1=a%2Cb", _shell.Calls[0]);

        void Ask(string answer)
        {
            _store.QueryPrices(["a", "", "b"], prices => _lines.Add($"{prices.Count}"));
            ScriptedShell.Say("queryIapPrices|" + answer);
        }
    }
}
