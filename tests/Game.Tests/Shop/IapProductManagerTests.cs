/*
 * Checks the path of a store purchase in IapProductManager: the store reports a payment, the
 * server is told, and only its good answer lets the store confirm the order. New payments go out
 * as message 1052 and restored ones as 1034, one at a time. ScriptedShell plays the store and
 * ScriptedSocket the server. Tokens have one letter and serve as receipt too, so "1052a" reads as
 * message 1052 about purchase a.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class IapProductManagerTests
{
    private readonly UiScene _scene = new();
    private readonly ScriptedShell _store = new();
    private readonly ScriptedSocket _server;
    private readonly IapProductManager _purchases = IapProductManager.Instance;

    public IapProductManagerTests()
    {
        ClientEnv.Instance = new EditorClientEnvBridge("{}");
        // Product gems belongs to one shop entry, while pass is shared by 2 and 3; the last test
        // rests on that.
        TestTables.Load(("CsvShop", "ID,CurrType,ChannelProductId\nint,int,string\n1,3,gems\n2,3,pass\n3,3,pass\n"));
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        NativeBridge.Shell = _store;
        NativeBridge.EnsureExists();
        IapBridge.SetImpl(new NativeIapBridge());
        _server = ScriptedSocket.Connect();
        LogIn(1);
        ScriptedShell.Say("queryIapPrices|{}");
    }

    /// <summary>
    /// Takes the last character before the first "&amp;" of a confirmOrder call, so it works for
    /// tokens of one letter only.
    /// </summary>
    private IEnumerable<string> Confirmed => _store.Calls.Where(static call => call.StartsWith("confirmOrder")).Select(static call => call.Split('&')[0][^1..]);

    /// <summary>What the server was told about, in order.</summary>
    private string Reported => string.Join(' ', _server.Sent.Select(static sent => $"{sent.Head.func_id}{sent.Body.Split("\"receipt\":\"")[1][0]}"));

    /// <summary>
    /// Sets the user before Init, as a login does. Called again, it stands for a return of the same
    /// player or for the arrival of another.
    /// </summary>
    private void LogIn(int user)
    {
        GlobalData.Instance.myUid = user;
        UserManager.SetUserData(new CustomUser { user_id = user });
        _purchases.Init();
    }

    private void Pay(string token, string product = "gems")
    {
        _purchases.Purchase(1, 0, "myket_iab");
        ScriptedShell.Say($"startPay|success=true&provider=myket_iab&productId={product}&purchaseToken={token}&receipt={token}");
    }

    /// <summary>
    /// Lets the manager ask first and then answers for the store. The doubled dollar sign keeps
    /// single braces as JSON text, and only {{ }} inserts a value.
    /// </summary>
    private void Restore(params string[] tokens)
    {
        _purchases.TryRestorePurchases();
        var owned = tokens.Select(static token => $$"""{"purchaseToken":"{{token}}","productId":"gems","receipt":"{{token}}","provider":"myket_iab"}""");
        ScriptedShell.Say($$"""queryOwnedIap|{"success":true,"purchases":[{{string.Join(',', owned)}}]}""");
    }

    /// <summary>
    /// The reply is handled in a frame, hence the short pass of time before anything is asserted.
    /// </summary>
    private void Answer<T>(int id, T reply)
    {
        _server.Answer(id, reply);
        _scene.Pass(0.01);
    }

    [Fact]
    public void The_store_hears_of_the_end_only_after_the_goods_are_there()
    {
        Pay("a");
        Pay("a");
        Pay("b");
        // The repeated token a is not reported twice, and b waits until a is settled.
        Assert.Equal("1052a", Reported);
        Assert.Empty(Confirmed);
        Answer(1052, new S_To_C_1052 { ret = 1 });
        Assert.Equal(["a"], Confirmed);
        // The next purchase goes to the server after the store has acknowledged the confirmation,
        // not already when the server has answered.
        ScriptedShell.Say("confirmOrder|success=true");
        Assert.Equal("1052a 1052b", Reported);
        Answer(1052, new S_To_C_1052 { ret = 0, info = "no" });
        Assert.Equal(["a"], Confirmed);

        // The one that is over does not come again, the refused one does.
        Restore("a", "b");
        Assert.Equal("1052a 1052b 1034b", Reported);
    }

    [Fact]
    public void A_purchase_without_an_answer_is_told_to_the_server_again()
    {
        Pay("a");
        Pay("b");
        // Must be set before the break, so that the connection made during the next five seconds
        // opens by itself.
        _server.OnConnect = _server.Open;
        _server.Break();
        _scene.Run(5);
        LogIn(1);
        // Code 2 ends the purchase just as 1 does: the order is confirmed and b gets its turn.
        Answer(1052, new S_To_C_1052 { ret = 2 });
        ScriptedShell.Say("confirmOrder|success=true");
        Assert.Equal("1052a 1052a 1052b", Reported);
        Assert.Equal(["a"], Confirmed);
    }

    [Fact]
    public void An_answer_about_another_purchase_ends_nothing()
    {
        Restore("a");
        // The answer names token z while a was asked about. Purchase a must stay unconfirmed and
        // can be restored again.
        Answer(1034, new S_To_C_1034 { ret = 1, verified_purchase_token = "z" });
        Assert.Empty(Confirmed);
        Restore("a");
        Answer(1034, new S_To_C_1034 { ret = 1, verified_purchase_token = "a" });
        Assert.Equal(["a"], Confirmed);
    }

    [Fact]
    public void Nothing_is_reported_for_the_next_player()
    {
        Pay("a");
        Pay("b");
        _purchases.Purchase(1, 0, "myket_iab");
        _purchases.TryRestorePurchases();
        LogIn(2);
        // Payment c and owned purchase d answer calls made under player 1, and the reply after
        // them is about a. With player 2 logged in, none of them may lead to a report or a
        // confirmation, and b is dropped from the queue.
        ScriptedShell.Say("startPay|success=true&purchaseToken=c&receipt=c");
        ScriptedShell.Say("""queryOwnedIap|{"success":true,"purchases":[{"purchaseToken":"d","productId":"gems","receipt":"d"}]}""");
        Answer(1052, new S_To_C_1052 { ret = 1 });
        Assert.Equal("1052a", Reported);
        Assert.Empty(Confirmed);
    }

    [Fact]
    public void The_store_looks_for_the_next_player_too_who_comes_while_it_still_looks_for_the_last_one()
    {
        _purchases.TryRestorePurchases(isWatched: true);
        EventManager.sendEvent(EventName.System_Logout);
        LogIn(2);
        ScriptedShell.Say("queryIapPrices|{}");
        _purchases.TryRestorePurchases();
        // The first reply still belongs to the search of player 1, the second to that of player 2,
        // so d is reported once. The first search was a watched one, yet its empty result must not
        // show a toast to the next player.
        ScriptedShell.Say("""queryOwnedIap|{"success":true,"purchases":[]}""");
        ScriptedShell.Say("""queryOwnedIap|{"success":true,"purchases":[{"purchaseToken":"d","productId":"gems","receipt":"d"}]}""");
        Assert.Equal("1034d", Reported);
        Assert.Null(_scene.Manager.GetUi(UiConfig.UiToast));
    }

    /// <summary>
    /// A product with one offer is found whatever the hint says, so hint 3 with gems gives 1. With
    /// two offers the hint decides, and without a fitting one the result is 0, as for an unknown
    /// product.
    /// </summary>
    [Theory]
    [InlineData(0, "gems", 1)]
    [InlineData(3, "gems", 1)]
    [InlineData(3, "pass", 3)]
    [InlineData(0, "pass", 0)]
    [InlineData(1, "hat", 0)]
    public void A_product_of_several_offers_needs_to_know_which(int hint, string product, int expected) =>
        Assert.Equal(expected, _purchases.ResolveShopIdForChannel(hint, product));
}
