/*
 * Checks ShopManager from the tap to the message: whether a purchase may be asked for, what the
 * dialog offers, and which requests reach the server. Further tests cover the shops' cached data,
 * which is fetched by one request at a time, survives a lost connection and runs on by the local
 * clock. Rewards earned by advertisements are kept until they can be delivered. Replies are
 * scripted and take effect in the next frame, so most steps are followed by a short run of the
 * scene.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ShopManagerTests
{
    /// <summary>
    /// A dialog reduced to what the tests touch. The three buttons lie apart, so that a tap meets
    /// one of them, and each carries its own label.
    /// </summary>
    private const string ShopDialog = """
        <Object>
          <UiShopTips mask="#mask" btnClose="#close" btnConfirm="#yes" btnCancel="#no" btnGoto="#go" title="#title" content="#text"
            btnConfirmText="#yes" btnCancelText="#no" btnGotoText="#go"/>
          <Object name="mask"/>
          <Object name="close" rect="600 0 100 100"/>
          <Object name="title"><Label/></Object>
          <Object name="text"><Label/></Object>
          <Object name="yes" rect="0 900 100 100"><Label/></Object>
          <Object name="no" rect="200 900 100 100"><Label/></Object>
          <Object name="go" rect="400 900 100 100"><Label/></Object>
        </Object>
        """;

    private readonly UiScene _scene = new();
    private readonly ScriptedSocket _socket;
    private readonly ShopManager _shop = ShopManager.Instance;

    public ShopManagerTests()
    {
        // The price 10.9 is there to show that fractions are dropped. In CsvExp the second level
        // takes 20 openings, and both button ranges of the chest start at 10.
        TestTables.Load(
            ("CsvShop", "ID,ShopType,CurrType,CommdityPrice,MaxLimit\nint,int,int,float,int\n3001,3,1,10.9,5\n3002,3,4,0,3\n"),
            ("CsvExp", "ID,WeaponTreasureExp\nint,int\n1,0\n2,20\n"),
            ("CsvTreasureChest", "ID,Type,CostItemId,Btn2_Range,Btn3_Range\nint,int,int,int[],int[]\n1001,1,1021,\"[10,50]\",\"[10,50]\"\n"));
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        _scene.AddTemplate(UiConfig.UiShopTips, ShopDialog);
        _socket = ScriptedSocket.Connect();
        _shop.Init();
        SetRubies(10);
    }

    /// <summary>
    /// Replaces the whole user data, so everything but the rubies falls back to its default.
    /// </summary>
    private static void SetRubies(int count) => UserManager.SetUserData(new CustomUser { red_diamond = count });

    private SceneObject Dialog => _scene.Manager.GetUi(UiConfig.UiShopTips)!.Object;

    private int[] SentIds => [.. _socket.Sent.Select(static sent => sent.Head.func_id)];

    private void Answer<T>(int id, T reply)
    {
        _socket.Answer(id, reply);
        _scene.Pass(0.01);
    }

    /// <summary>
    /// The request has to come first, and it is refused while an earlier one waits or the goods are
    /// still cached; a second call in a test therefore needs ResetShopData before it.
    /// </summary>
    private void BringGoods(int price, int left)
    {
        _shop.GetDailyStoreInfo();
        Answer(1016, new S_To_C_1016
        {
            ret = 1,
            daily_shop_list = [new MsgDailyShopItem { id = 1001, currency_type = 1, origin_price = 10, discount_price = price, purchase_limit = left }],
        });
    }

    /// <summary>
    /// The 10.9 of the table counts as 10. Ten rubies are enough and bring the question with yes
    /// and no; nine bring only the way to get more.
    /// </summary>
    [Theory]
    [InlineData(10, "yes no")]
    [InlineData(9, "go")]
    public void A_price_counts_in_whole_numbers(int rubies, string answers)
    {
        SetRubies(rubies);
        _shop.Buy(ProductType.Opera, 3001, null, 0);
        _scene.Run(0.5);
        string[] buttons = ["yes", "no", "go"];
        Assert.Equal(answers, string.Join(' ', buttons.Where(name => Dialog.Find(name)!.IsActive)));
    }

    /// <summary>
    /// The second tap comes before the server has answered the first, and must not send another
    /// 1006.
    /// </summary>
    [Fact]
    public void Two_quick_taps_buy_once()
    {
        _shop.Buy(ProductType.Opera, 3001, null, 0);
        _scene.Run(0.5);
        _scene.Tap(Dialog.Find("yes")!);
        _scene.Tap(Dialog.Find("yes")!);
        Answer(1006, new S_To_C_1006 { ret = 1 });
        _scene.Run(0.5);
        Assert.Single(SentIds, 1006);
    }

    [Fact]
    public void Nobody_is_asked_to_pay_for_goods_that_are_sold_out()
    {
        // Ten rubies would pay the price of 5, so it is the empty stock alone that leads to the
        // toast instead of the question.
        BringGoods(price: 5, left: 0);
        _shop.Buy(ProductType.DailyStore, 1001, null, 0);
        _scene.Run(0.5);
        Assert.True(_scene.Manager.IsUiValid(UiConfig.UiToast));
        Assert.False(_scene.Manager.IsUiValid(UiConfig.UiShopTips));
    }

    /// <summary>At midnight a bargain can end while its question is open.</summary>
    [Theory]
    [InlineData(5, 1)]
    [InlineData(10, 0)]
    public void Goods_of_the_day_cost_what_the_question_named(int priceAtTheAnswer, int purchases)
    {
        BringGoods(price: 5, left: 1);
        _shop.Buy(ProductType.DailyStore, 1001, null, 0);
        _scene.Run(0.5);
        _shop.ResetShopData(notifyListeners: false);
        // The goods are read again behind the open dialog. Ten rubies cover 5 as well as 10, so in
        // the second case the purchase fails because the price differs from the one shown, not for
        // lack of rubies.
        BringGoods(priceAtTheAnswer, left: 1);
        _scene.Tap(Dialog.Find("yes")!);
        _scene.Run(0.5);
        // Reading the goods uses id 1016 too; cat 3 in the body marks the purchase.
        Assert.Equal(purchases, _socket.Sent.Count(static sent => sent.Head.func_id == 1016 && sent.Body.Contains("\"cat\":3")));
    }

    [Fact]
    public void Whoever_has_never_paid_is_told_of_the_gifts_for_it_every_eight_hours()
    {
        TestTables.Load(("CsvActivityQueue", "ID,PopScene,Order\nint,int[],int[]\n2,[1],[1]\n"), ("CsvFirstRecharge", "ID\nint\n"));
        _scene.AddTemplate(
            UiConfig.UiFirstRecharge, """<Object><UiFirstRecharge mask="#a" closeBtn="#a" gotoShopBtn="#a"/><Object name="a"/></Object>""");
        // Without information about payments nothing is shown, and neither is it for a player who
        // has paid. The gifts are offered once the server has said that there was no payment.
        Assert.False(IsTold());
        Answer(1033, new S_To_C_1033 { ret = 1, has_recharge = true });
        Assert.False(IsTold());
        // Forced, because the answer just received would otherwise be used again.
        _shop.GetFirstRechargeInfo(force: true);
        Answer(1033, new S_To_C_1033 { ret = 1 });
        Assert.True(IsTold());
        _shop.ShowActivityPop(static () => { });
        _scene.Run(0.1);
        Assert.False(IsTold());
        // The wait starts when the window is shown: 0.1 seconds and 7.9 hours are still below
        // eight hours, and the next 0.2 hours lead past them.
        _scene.Pass(7.9 * 60 * 60);
        Assert.False(IsTold());
        _scene.Pass(0.2 * 60 * 60);
        Assert.True(IsTold());

        bool IsTold() => _shop.ShouldShowActivityPop(ActivityQueueScene.FirstLogin);
    }

    [Fact]
    public void Where_nobody_can_pay_the_player_reads_it_and_has_nothing_to_decide()
    {
        ShopManager.ShowRechargeClosedBetaTips();
        _scene.Run(0.5);
        // One button is left, and it merely closes the dialog.
        Assert.Equal((true, false, false), (Dialog.Find("yes")!.IsActive, Dialog.Find("no")!.IsActive, Dialog.Find("go")!.IsActive));
        _scene.Tap(Dialog.Find("yes")!);
        Assert.False(_scene.Manager.IsUiValid(UiConfig.UiShopTips));
    }

    [Fact]
    public void Whoever_gives_up_waiting_for_the_gifts_can_ask_for_them_again()
    {
        // The result says whether a request went out. Even a forced one is refused while another
        // waits, until the lock is taken away.
        Assert.True(_shop.GetFirstRechargeInfo(force: true));
        Assert.False(_shop.GetFirstRechargeInfo(force: true));
        _shop.UnlockFirstRechargeRequest();
        Assert.True(_shop.GetFirstRechargeInfo(force: true));
    }

    [Fact]
    public void After_a_lost_answer_the_shops_can_be_asked_again()
    {
        List<string> ends = [];
        // All requests are brought to one shape, a callback in and "was it sent" out. Those with a
        // force flag are wrapped and pass false, so that nothing but the lost answer can make a
        // second request possible.
        Func<Action<bool>, bool>[] requests =
        [
            _shop.GetDailyStoreInfo,
            _shop.GetTreasureAndPackInfo,
            end => _shop.GetTravelSalesInfo(false, end),
            end => _shop.GetRechargeLimitInfo(false, end),
            end => _shop.GetFirstRechargeInfo(false, end),
        ];
        foreach (var request in requests)
        {
            Assert.True(request(isGood => ends.Add($"{isGood}")));
            // A refused request gets an empty callback, so that the list of ends holds the
            // accepted ones alone.
            Assert.False(request(_ => { }));
        }
        _socket.OnConnect = _socket.Open;
        _socket.Break();
        _scene.Run(0.1);
        // Each waiting callback is told of the failure once, soon after the break. The five
        // seconds after it give the connection time to come back, and then every shop can be asked
        // again.
        Assert.Equal(Enumerable.Repeat("False", requests.Length), ends);
        _scene.Run(5);
        Assert.All(requests, request => Assert.True(request(_ => { })));
    }

    [Fact]
    public void What_an_advertisement_has_earned_waits_for_the_next_login_of_the_same_player()
    {
        List<string> sent = [];
        // The queue goes by the stored uid. The reward queued under uid 2 must stay behind when
        // uid 1 logs in.
        StoredIdentity.Keep("me", 1, uid: 1);
        _socket.Break();
        _scene.Run(0.1);
        _shop.SendAdRewardOrQueue(() => Note("first"), "one");
        StoredIdentity.Keep("me", 1, uid: 2);
        _shop.SendAdRewardOrQueue(() => Note("other's"), "two");
        StoredIdentity.Keep("me", 1, uid: 1);
        _shop.SendAdRewardOrQueue(() => Note("second"), "three");
        // Without a connection nothing is sent at once; all three rewards wait.
        Assert.Empty(sent);
        _socket.OnConnect = _socket.Open;
        _scene.Run(5);
        EventManager.sendEvent(EventName.System_On_LoginComplete);
        // The second event shows that a reward which was sent, for which Note returns true, leaves
        // the queue. The order of earning is kept.
        EventManager.sendEvent(EventName.System_On_LoginComplete);
        Assert.Equal(["first", "second"], sent);

        bool Note(string what)
        {
            sent.Add(what);
            return true;
        }
    }

    [Fact]
    public void What_an_advertisement_has_earned_is_asked_for_until_there_is_an_answer()
    {
        StoredIdentity.Keep("me", 1, uid: 1);
        // This opening loses its answer with the connection. It survives the logout and is sent
        // again after the next login.
        _shop.SendOpenTreasure(1001, 1, isAd: true);
        _socket.OnConnect = _socket.Open;
        _socket.Break();
        _scene.Run(5);
        EventManager.sendEvent(EventName.System_Logout);
        EventManager.sendEvent(EventName.System_On_LoginComplete);
        Answer(1017, new S_To_C_1017 { ret = 1 });
        EventManager.sendEvent(EventName.System_On_LoginComplete);
        var asked = _socket.Sent.Where(static sent => sent.Head.func_id == 1017).Select(static sent => sent.Head.send_time).ToArray();
        // Two messages in all: the login after the answer sends no third one. Both carry the same
        // send_time, so the repetition is the same request and not a new opening.
        Assert.Equal((2, asked[0]), (asked.Length, asked[^1]));
    }

    /// <summary>A lost line that came back while the advertisement ran.</summary>
    [Fact]
    public void New_goods_for_an_advertisement_come_also_while_the_shops_are_read_anew()
    {
        _shop.ResetShopData(notifyListeners: false);
        _shop.GetDailyStoreInfo();
        // Asked for while the list is still being fetched. The refresh must not get lost; it
        // follows as cat 2 once that answer is in.
        _shop.RefreshDailyStore();
        Answer(1016, new S_To_C_1016 { ret = 1, daily_shop_list = [] });
        Assert.Contains("\"cat\":2", _socket.Sent[^1].Body);
    }

    [Fact]
    public void The_merchants_clock_goes_on_while_nobody_asks_the_server()
    {
        List<int> left = [];
        EventManager.addEvent<S_To_C_1018>(EventName.Shop_TravelSalesChanged, news => left.Add(news.daily_time));
        _shop.GetTravelSalesInfo(force: false);
        Answer(1018, new S_To_C_1018 { ret = 1, daily_time = 100, travel_sales_info = [] });
        _scene.Pass(30);
        _shop.GetTravelSalesInfo(force: false);
        _scene.Pass(200);
        _shop.GetTravelSalesInfo(force: false);
        // The one answer of the server serves all three calls. After 30 seconds 100 has become 70,
        // and after 230 it stops at 0 instead of turning negative.
        Assert.Equal([100, 70, 0], left);
        Assert.Single(SentIds, 1018);
    }

    /// <summary>The chest needs 20 openings for its second level, which is its last one here.</summary>
    [Theory]
    [InlineData(2, 2, 0, 12, true)]
    [InlineData(2, 1, 19, 12, false)]
    [InlineData(2, 1, 12, 12, true)]
    [InlineData(3, 1, 12, 30, false)]
    [InlineData(3, 1, 10, 30, true)]
    [InlineData(3, 2, 0, 9, false)]
    public void Enough_keys_for_a_button_are_marked(int button, int level, int openings, int keys, bool expected)
    {
        // Makes level 2 the last one. The count a button stands for depends on the openings so
        // far: 30 keys are enough for button 3 after 10 openings but not after 12. At the last
        // level 9 keys fall short of the 10 at which the range begins.
        GlobalData.Instance.maxTreatureLevel = 2;
        MsgTreasureInfo chest = new() { id = 1001, level = level, exp = openings };
        Assert.Equal(expected, ShopManager.IsTreasureKeyEnoughForDisplayCount(CsvConfigManager.GetConfig<CsvTreasureChest>(1001)!, chest, keys, button));
    }
}
