/*
 * Buys for money at a trial till in a running game and follows each payment to the player's
 * balance. Buy opens the till or a choice of services, a tap there settles the payment, and
 * trial-store.json or trial-orders.json in _folder notes it until the goods are there. The folder
 * outlives a TestPlayer, so Restart can end the program and start it again on the same notes.
 * WaitForGoods waits for the rubies and an empty store note, then makes sure that nothing comes
 * twice. LoseReceipts puts a line in between that keeps payments from the server.
 */
using System.Text.Json;
using Engine;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>Purchases for money, from the tap to the goods, however they go.</summary>
public sealed class PurchaseTests : IDisposable
{
    /// <summary>
    /// Both the id that Buy hands to the shop and the end of the store's product name,
    /// meadowguard.7005.
    /// </summary>
    private const int Rubies = 7005;
    private const string Till = "TrialPay/root";

    private readonly string _folder = Directory.CreateTempSubdirectory("purchases-").FullName;
    private TestPlayer _player;

    public PurchaseTests() => _player = Start();

    private string StoreFile => Path.Combine(_folder, "trial-store.json");

    /// <summary>
    /// Looks up the current user at each call, so after a restart or another login it is the
    /// balance of whoever plays then.
    /// </summary>
    private static int Owned => UserManager.Current!.RedDiamond;

    public void Dispose()
    {
        // The player works in the folder and has to be gone before the folder is deleted.
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private TestPlayer Start()
    {
        // The tests look for English words on the screen, so the language is set before the game
        // starts.
        TestPlayer player = new(_folder, static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US));
        player.WaitFor("UiHallMain");
        // The price is null until the store has answered. No test buys before that.
        player.WaitUntil(() => IapProductManager.Instance.GetLocalizedPrice(Rubies) is not null, "the prices");
        return player;
    }

    private void Restart(Action? meanwhile = null)
    {
        _player.Dispose();
        // Runs while no game is open, so a test can change the files between two runs as if the
        // program had ended at another moment.
        meanwhile?.Invoke();
        _player = Start();
    }

    private void WaitForGoods(int count)
    {
        // Waits for at least the count, not for exactly it. If too much comes, the wait still ends
        // and the comparison below reports the real number instead of a timeout.
        _player.WaitUntil(() => Owned >= count && File.ReadAllText(StoreFile) == "[]", $"{count} rubies and the end of the purchase");
        // Leaves a second delivery the time to show itself.
        _player.Pass(1);
        Assert.Equal(count, Owned);
    }

    /// <summary>From now on the game server does not hear of payments.</summary>
    private DeafLine LoseReceipts()
    {
        DeafLine? line = null;
        // The factory serves only sockets made after this, which is why the game has to reconnect
        // next.
        SocketManager.CreateSocket = address => line = new DeafLine(address, _player.World.MainLoop, static id => id == 1052);
        SocketManager.Instance.GoReconnect("test");
        // Asks for the new line too, because the old one may still count as connected just after
        // the call.
        _player.WaitUntil(() => line != null && SocketManager.Instance is { State: NetState.Connected, IsWaiting: false }, "the new line");
        return line!;
    }

    private static void Buy() => ShopManager.Instance.Buy(ProductType.Recharge, Rubies, null, 0);

    /// <summary>With the gift for the first purchase.</summary>
    private static int FirstPurchase { get; } = 4000;

    [Fact]
    public void What_was_paid_arrives_once_and_what_was_cancelled_costs_nothing()
    {
        UiManager.Instance.Show<UiShops>(UiConfig.UiShop);
        _player.WaitFor("UiShops");
        Buy();
        _player.Tap(Till + "/cancel");
        _player.WaitForText("Payment cancelled");
        Assert.Equal(0, Owned);

        // The key closes the till and not the shop behind it.
        Buy();
        _player.WaitFor(Till);
        _player.Pass(1);
        _player.PressKey(Key.Escape);
        _player.WaitUntil(() => _player.Find(Till) is null, "the end of the till");
        Assert.NotNull(_player.Find("UiShops"));

        Buy();
        _player.Tap(Till + "/take");
        _player.WaitFor("UiGetShopReward");
        WaitForGoods(FirstPurchase);
        // Neither asking for open purchases nor a new start may add to the 4000 rubies, since the
        // purchase was closed with the first delivery.
        IapProductManager.Instance.TryRestorePurchases(isWatched: true);
        _player.WaitForText("You have everything you paid for.");
        Restart();
        Assert.Equal(FirstPurchase, Owned);
    }

    [Fact]
    public void The_golden_ticket_is_sold_where_it_is_missed()
    {
        UiManager.Instance.Show<UiSeasonPass>(UiConfig.UiSeasonPass);
        _player.Tap("UiSeasonPass/root/list/view/levels/row/advanced/lock");
        Assert.Equal("Golden Ticket", _player.TextOf("UiShopPay:name"));
        _player.Tap("UiShopPay:btnPay");
        _player.Tap(Till + "/take");
        _player.WaitForText("It's yours!");
        // The user's flag and the screen have to agree: the ticket is noted, and the button that
        // sells it is gone.
        _player.WaitUntil(() => UserManager.Current!.HasAdvencedPass && _player.Find("UiSeasonPass:butAdvancedBtn") is null, "the ticket");
    }

    [Theory]
    [InlineData("alipay")]
    [InlineData("wechat_pay")]
    public void A_service_that_is_paid_by_order_lets_the_player_wait_until_the_goods_come(string provider)
    {
        _player.UseEdition("""{"payProviders": ["wechat_pay", "alipay"]}""");
        Buy();
        // Only services named by the edition are offered, and this one is not in the list.
        Assert.Null(_player.Find("TrialPayChoice/root/ways/myket_iab"));
        _player.Tap($"TrialPayChoice/root/ways/{provider}");
        _player.Tap(Till + "/cancel");
        _player.WaitForText("Payment cancelled");

        Buy();
        _player.Tap($"TrialPayChoice/root/ways/{provider}");
        _player.Tap(Till + "/take");
        _player.WaitFor("ComLoading");
        // Paying an order does not yet bring the goods. Until they come the balance stays 0 and
        // the player sees that the game is waiting.
        Assert.Equal(0, Owned);
        _player.WaitFor("UiGetShopReward");
        Assert.Null(_player.Find("ComLoading"));
        Assert.Equal(FirstPurchase, Owned);
    }

    [Theory]
    [InlineData("success=true&purchaseState=Pending&productId=meadowguard.7005", "The payment is on its way. The goods will follow.")]
    [InlineData("success=false&message=declined", "Payment failed. If charged, contact us.")]
    [InlineData("success=true&productId=meadowguard.7005&purchaseToken=forged&receipt=forged", "The store does not know this payment.")]
    public void A_payment_that_does_not_come_gives_nothing_and_says_so(string answer, string word)
    {
        // The answer under startPay takes the place of the till, so nothing is tapped here. Two of
        // the three cases say success=true and still give nothing: one is only pending, the other
        // bears a token the store has never given out.
        File.WriteAllText(Path.Combine(_folder, "platform.json"), JsonSerializer.Serialize(new { startPay = answer }));
        Buy();
        _player.WaitForText(word);
        Assert.Equal(0, Owned);
    }

    [Theory]
    [InlineData("myket_iab", "trial-store.json", "Payment failed. If charged, contact us.")]
    [InlineData("alipay", "trial-orders.json", "The payment did not work")]
    public void A_payment_that_cannot_be_noted_fails_and_the_next_one_works(string provider, string file, string word)
    {
        // With a single service there is nothing to choose, and Buy leads straight to the till.
        // One case goes through the notes of the store, the other through those of the orders.
        _player.UseEdition($$"""{"payProviders": ["{{provider}}"]}""");
        // Stands in the way of the file, as a full disk would.
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, file + ".new"));
        Buy();
        _player.Tap(Till + "/take");
        _player.WaitForText(word);
        obstacle.Delete();

        Buy();
        _player.Tap(Till + "/take");
        // Exactly 4000 shows two things: the failed attempt brought nothing later, and it did not
        // use up the gift for the first purchase.
        _player.WaitUntil(static () => Owned == FirstPurchase, "the goods");
    }

    [Fact]
    public void A_paid_order_is_told_to_the_server_until_it_has_answered_also_when_the_program_ends()
    {
        _player.UseEdition("""{"payProviders": ["alipay"]}""");
        // Every insert into the payment table now fails, so the server cannot record the order and
        // it stays open. The trigger is part of the database and is still there after the restart.
        Books("CREATE TRIGGER trouble BEFORE INSERT ON payment BEGIN SELECT RAISE(FAIL, 'no room'); END");
        Buy();
        _player.Tap(Till + "/take");
        Restart();
        // Time for the new run to tell the server of the order again, which must not give goods
        // while the trigger stands.
        _player.Pass(3);
        Assert.Equal(0, Owned);

        Books("DROP TRIGGER trouble");
        // Nothing is tapped again: the game repeats the order by itself, and removes it from its
        // notes once the server has answered.
        _player.WaitUntil(() => Owned > 0 && File.ReadAllText(Path.Combine(_folder, "trial-orders.json")) == "[]", "the goods and the end of the order");
        Restart();
        Assert.Equal(FirstPurchase, Owned);

        // Reads _player when it is called, so after Restart the change goes to the database of the
        // new server.
        void Books(string change) => _player.Game.Host.Server!.Database.Do(sql => sql.Run(change));
    }

    [Fact]
    public void Goods_whose_answer_was_lost_come_later_and_the_player_is_told()
    {
        var line = LoseReceipts();
        Buy();
        _player.Tap(Till + "/take");
        _player.WaitForText("Your payment is noted. The goods come with the connection.");
        Assert.Equal(0, Owned);
        // The same line hears everything from here on. The payment gets through without another
        // tap, as the game still has it in its notes.
        line.IsDeafFor = static _ => false;
        WaitForGoods(FirstPurchase);
    }

    [Fact]
    public void What_was_paid_waits_for_who_has_paid_it_while_somebody_else_plays()
    {
        LoseReceipts();
        Buy();
        _player.Tap(Till + "/take");
        LoginManager.Instance.ReturnToInitialLogin();
        _player.WaitFor("UiLogin:btnRealVisitor");
        LoginManager.Instance.RegisterWithAcc("anna", "secret");
        _player.WaitFor("UiHallMain");
        _player.WaitForServer();
        // The open purchase belongs to the visitor. For anna there is nothing to restore, so she
        // is told that she has everything and her balance stays 0.
        IapProductManager.Instance.TryRestorePurchases(isWatched: true);
        _player.WaitForText("You have everything you paid for.");
        Assert.Equal(0, Owned);

        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("UiLogin:btnRealVisitor");
        _player.WaitFor("UiHallMain");
        WaitForGoods(FirstPurchase);
    }

    [Fact]
    public void Dialogs_that_outlive_a_logout_lead_nobody_on_but_what_is_paid_there_arrives()
    {
        _player.UseEdition("""{"payProviders": ["wechat_pay", "alipay", "myket_iab"], "showVisitorLogin": true}""");
        // One service that is paid by order and one that goes through the store, as each takes its
        // own way from the choice to the till.
        foreach (var provider in (string[])["alipay", "myket_iab"])
        {
            Buy();
            _player.WaitFor("TrialPayChoice");
            LogOut();
            // This tap comes after the logout, on a choice that is still open. It must not open a
            // till for whoever logs in next.
            _player.Tap($"TrialPayChoice/root/ways/{provider}");
            LogIn();
            Assert.Null(_player.Find(Till));
        }
        Buy();
        _player.Tap("TrialPayChoice/root/ways/alipay");
        _player.WaitFor(Till);
        LogOut();
        // Here the till was already open before the logout. What is paid in it counts for the
        // visitor who ordered it, and arrives at his next login.
        _player.Tap(Till + "/take");
        // Nothing lies over the login.
        LogIn();
        _player.WaitUntil(static () => Owned == FirstPurchase, "the goods");

        void LogOut()
        {
            LoginManager.Instance.ReturnToInitialLogin();
            _player.WaitFor("UiLogin:btnRealVisitor");
        }

        void LogIn()
        {
            // Gives whatever the last tap has set off time to show itself before the login is
            // used.
            _player.Pass(0.5);
            _player.Tap("UiLogin:btnRealVisitor");
            _player.WaitFor("UiHallMain");
            _player.WaitForServer();
        }
    }

    [Fact]
    public void A_program_that_ends_after_the_payment_gives_the_goods_when_it_starts_again()
    {
        Buy();
        _player.Tap(Till + "/take");
        // No wait stands between the tap and this line, so the purchase has to be in the file by
        // the time Tap returns. The text is kept to put the same purchase back later.
        var paid = File.ReadAllText(StoreFile);
        Assert.Contains("meadowguard.7005", paid);
        Restart();
        _player.WaitForText("It's yours!");
        WaitForGoods(FirstPurchase);

        // Once more, as if it had ended just before the store heard that the goods are there.
        Restart(() => File.WriteAllText(StoreFile, paid));
        // The purchase is open once more although the server has already given its goods. It has
        // to be closed again, with the balance still at 4000.
        WaitForGoods(FirstPurchase);
    }
}
