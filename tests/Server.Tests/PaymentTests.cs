/*
 * Checks what payments, orders, timed offers and the season pass do to a player's books. The base
 * class gives each test a new player in _player and his first profile in _start, but the server,
 * its clock and its known receipts are shared by the whole class. Receipts therefore carry a
 * different name in each test, and time is only ever moved by spans, never compared with a fixed
 * date. Report hands in a receipt as the client does, while Deliver plays the payment service that
 * confirms an order.
 */
using MessageStruct;

namespace Server.Tests;

public sealed class PaymentTests(RunningServer running) : OnePlayerTests(running)
{
    /// <summary>
    /// The base class keeps its constructor parameter to itself, so this class needs its own
    /// reference.
    /// </summary>
    private readonly RunningServer _running = running;

    private async Task<int> Report(string receipt, string product, int shop, int pack = 0) => (await _player.Ask(
        new C_To_S_1052 { receipt = receipt, product_id = product, shop_id = shop, pack_id = pack })).ret;

    [Fact]
    public async Task A_receipt_is_credited_once_whoever_brings_it()
    {
        // The digits are the three results in order: 1 for credited, 2 for a receipt already used,
        // 0 for a receipt that belongs to another product.
        Assert.Equal("120", $"{await Report("rubies a", "rubies", 7001)}{await Report("rubies a", "rubies", 7001)}{await Report("toys a", "rubies", 7001)}");
        var news = await _player.NextPush<S_To_C_2001>();
        Assert.Equal((2, 1001, 1002), (news.item_flag, Assert.Single(news.item!).tid, Assert.Single(news.extra_item!).tid));

        using var other = await NewPlayer();
        // A used receipt is recognized for other players too. It is answered with 2, and the next
        // line makes sure that nothing was credited.
        var again = await other.Ask(new C_To_S_1034 { receipt = "rubies a", product_id = "rubies" });
        Assert.Equal((2, "rubies a"), (again.ret, again.verified_purchase_token));
        Assert.Equal(0, (await other.Profile()).red_diamond);
        // 60 for a single purchase, and 1100 is the 1000 of a new player plus a first gift of 100.
        Assert.Equal((60, 1100), ((await _player.Profile()).red_diamond, (await _player.Profile()).diamond));
    }

    [Fact]
    public async Task An_order_brings_its_goods_once_it_is_paid_and_not_again()
    {
        // With cat 2 the request only places an order and returns it in info; nothing is credited
        // until the service delivers it.
        var reply = await _player.Ask(new C_To_S_1006 { id = 7001, cat = 2 });
        Assert.Equal((1, 0), (reply.ret, (await _player.Profile()).red_diamond));
        var order = PaymentOrder.Parse(reply.info!);
        await _running.Server.Deliver(order);
        Assert.Equal(2, (await _player.NextPush<S_To_C_2001>()).item_flag);
        // The repeated delivery must pass without an error and without effect, which the 60 and
        // the count of payments show further down.
        await _running.Server.Deliver(order);

        // Another one is paid while its player is away.
        order = PaymentOrder.Parse((await _player.Ask(new C_To_S_1006 { id = 2001, cat = 2 })).info!);
        _running.Restart();
        await _running.Server.Deliver(order);
        // The restart has cut the old connection, but the token is still good.
        using var again = await SimulatedPlayer.Connect(_running.Server.Address);
        (again.UserId, again.Token) = (_player.UserId, _player.Token);
        Assert.Equal((60, 2), ((await again.Profile()).red_diamond, CountPayments()));

        // The service tells of one whose player has removed his account until somebody takes note of it.
        order = PaymentOrder.Parse((await again.Ask(new C_To_S_1006 { id = 7101, cat = 2 })).info!);
        Assert.Equal(1, (await again.Ask(new C_To_S_1051())).ret);
        await _running.Server.Deliver(order);
        // The payment is recorded even though its player is gone, so the service can be told that
        // it has been noted.
        Assert.Equal(3, CountPayments());

        // Counts in the database because a removed player can no longer be asked.
        long? CountPayments() => _running.Server.Database.Do(sql => sql.Number("SELECT count(*) FROM payment WHERE user_id = ?1", _player.UserId));
    }

    [Fact]
    public async Task Who_pays_beyond_a_limit_gets_his_goods_but_no_second_first_gift()
    {
        // Both receipts are credited, so there are 2 * 60 = 120 red diamonds, but the first gift
        // of 100 comes only once.
        Assert.Equal("11", $"{await Report("rubies b", "rubies", 7001)}{await Report("rubies c", "rubies", 7001)}");
        var now = await _player.Profile();
        Assert.Equal((120, 1100), (now.red_diamond, now.diamond));
    }

    [Fact]
    public async Task A_payment_for_nobody_knows_what_waits()
    {
        // The product stands for two offers, and a growth pack for whatever it was offered for.
        var restored = await _player.Ask(new C_To_S_1034 { receipt = "rubies d", product_id = "rubies" });
        // No pack 77 was offered to this player. Both cases get 4, and the profile as a whole
        // stays as it was.
        Assert.Equal((4, 4), (restored.ret, await Report("growth a", "growth", 10001, pack: 77)));
        Assert.Equal(MessageJson.Write(_start), MessageJson.Write(await _player.Profile()));
    }

    [Fact]
    public async Task The_first_payment_opens_a_gift_each_day()
    {
        Assert.Equal((0, 0, false), await FirstGift(day: 1));
        await Report("toys b", "toys", 2001);
        Assert.Equal((1, 1, true), await FirstGift(day: 1));
        // A refusal leaves the other fields at their defaults, so false here does not mean that
        // nobody has paid.
        Assert.Equal((0, 0, false), await FirstGift(day: 1));
        Assert.Equal((0, 0, false), await FirstGift(day: 2));
        // Exactly one day leads into the next day at whatever time the shared clock stands.
        _running.Clock.Pass(TimeSpan.FromDays(1));
        Assert.Equal((1, 2, true), await FirstGift(day: 2));

        async Task<(int Ret, int Unlocked, bool HasPaid)> FirstGift(int day)
        {
            var reply = await _player.Ask(new C_To_S_1033 { cat = 2, received_day = day });
            return (reply.ret, reply.unlock_day, reply.has_recharge);
        }
    }

    [Fact]
    public async Task Advantages_add_up_and_run_out()
    {
        var day = (long)TimeSpan.FromDays(1).TotalSeconds;
        await Report("double a", "double", 6002);
        var news = await _player.NextPush<S_To_C_2001>();
        // Times are in seconds: 30 days are 30 * 86,400 = 2,592,000.
        Assert.Contains(new ChangeInfo { cat = 8002, old1 = 0, new1 = 30 * day }, news.change!);
        await Report("double b", "double", 6002);
        // Two purchases make 60 days, so after 59 one day is left. Two days later the answer is 0
        // and not a negative rest.
        _running.Clock.Pass(TimeSpan.FromDays(59));
        Assert.Equal(day, (await _player.Profile()).double_exp);
        _running.Clock.Pass(TimeSpan.FromDays(2));
        Assert.Equal(0, (await _player.Ask(new C_To_S_1027())).double_exp_time);
    }

    [Fact]
    public async Task All_who_are_new_come_with_an_offer_that_is_sold_once_and_the_best_one_opens()
    {
        // Sets the stage directly, which saves playing up to it.
        _running.Server.Database.Do(sql => sql.Run("UPDATE player SET stage = 10 WHERE user_id = ?1", _player.UserId));
        await _player.Ask(new C_To_S_1036 { cdk = "feast" });
        await _player.NextPush<S_To_C_2001>();
        var best = Assert.Single((await _player.NextPush<S_To_C_2005>()).growth_pop!);
        Assert.Equal((10002, 7002), (best.shop_id, best.item_id));
        var offer = (await Offers())[0];
        Assert.Equal((10001, 6020), (offer.shop_id, offer.item_id));
        Assert.Equal([offer, best], await Offers());

        // The shop id alone does not say which offer is meant, so param1 carries its pack_id.
        var buy = new C_To_S_1006 { id = 10001, param1 = offer.pack_id, cat = 1 };
        Assert.Equal("10", $"{(await _player.Ask(buy)).ret}{(await _player.Ask(buy)).ret}");
        Assert.Equal(4 + 12, (await _player.Profile()).tower!.Find(static tower => tower.tid == 6020).exp);
        Assert.Equal([best], await Offers());
        // Bracket the end of the offer: it is still there after 23 hours and gone after 25.
        _running.Clock.Pass(TimeSpan.FromHours(23));
        Assert.Single(await Offers());
        _running.Clock.Pass(TimeSpan.FromHours(2));
        Assert.Empty(await Offers());

        async Task<List<MsgGrowthPack>> Offers() => (await _player.Ask(new C_To_S_1062())).growth_packs!;
    }

    [Fact]
    public async Task The_season_pays_for_badges_and_twice_with_the_ticket()
    {
        var bought = await Pass(4);
        Assert.Equal([new MsgSeasonPassItem { id = 1001, normal_state = 1 }], bought.pass_item_list!);
        // Level 1001 can be collected once, and 1002 has not been reached yet.
        Assert.Equal("100", $"{(await Pass(2, 1001)).ret}{(await Pass(2, 1001)).ret}{(await Pass(2, 1002)).ret}");
        // The level costs 200 and its reward brings 10.
        Assert.Equal(1000 - 200 + 10, (await _player.Profile()).diamond);

        await Report("ticket a", "ticket", 8001);
        await Pass(4);
        var all = await Pass(3);
        // State 2 means collected. With the ticket the second row is paid out too, also for the
        // level whose normal reward was taken before.
        Assert.All(all.pass_item_list!, static level => Assert.Equal((2, 2), (level.normal_state, level.advanced_state)));
        var now = await _player.Profile();
        // From 810 the second level takes 200 and the collected rewards bring 30.
        Assert.Equal((810 - 200 + 30, 5, true), (now.diamond, now.item!.Find(static item => item.tid == 1010).num, now.has_advanced_season_pass));

        _running.Clock.Pass(TimeSpan.FromDays(31));
        Assert.Empty((await Pass(1)).pass_item_list!);
        now = await _player.Profile();
        Assert.Equal((0, false), (now.item!.Find(static item => item.tid == 1013).num, now.has_advanced_season_pass));

        // The tests use cat 4 to buy a level, 2 to collect one, 3 to collect all that are open and
        // 1 to look at the list.
        Task<S_To_C_1029> Pass(int cat, int id = 0) =>
            _player.Ask(new C_To_S_1029 { cat = cat, item_id = id, is_normal = true });
    }
}
