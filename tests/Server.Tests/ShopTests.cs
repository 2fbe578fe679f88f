/*
 * Exercises the shops: offers with limits, advertisement purchases, paid products and the goods of
 * the day. Most tests use the player and first profile of the base class, while those on limits or
 * on several connections create their own. Repeated requests are simulated with AsksAt: asking
 * again with the same value is a copy of the same request, and raising it makes a new one. Results
 * are checked against the profile rather than the answer alone, because an answer may be lost
 * after the purchase is booked.
 */
using MessageStruct;
using Tables;

namespace Server.Tests;

public sealed class ShopTests(RunningServer running) : OnePlayerTests(running)
{
    private readonly RunningServer _running = running;

    private Task<int> Buy(int id) => Buy(_player, id);

    private static async Task<int> Buy(SimulatedPlayer player, int id) =>
        (await player.Ask(new C_To_S_1006 { id = id })).ret;

    private async Task<int> Count(int tid) => (await _player.Profile()).item!.Find(item => item.tid == tid).num;

    [Fact]
    public async Task An_offer_costs_its_whole_price_and_ends_with_its_limit()
    {
        // The limit is 2 and the price 50, so the third purchase is refused and 900 of 1000
        // diamonds remain.
        Assert.Equal("110", $"{await Buy(3001)}{await Buy(3001)}{await Buy(3001)}");
        var news = await _player.NextPush<S_To_C_2001>();
        Assert.Equal((1, 1010), (news.item_flag, Assert.Single(news.item!).tid));
        Assert.Equal((900, 3), ((await _player.Profile()).diamond, await Count(1010)));

        var merchant = await _player.Ask(new C_To_S_1018());
        // The two purchases are counted in this list and must not appear in the other one below.
        Assert.Equal([new MsgPurchaseLimitationItem { id = 3001, count = 2 }], merchant.travel_sales_info!);
        Assert.Empty((await _player.Ask(new C_To_S_1030())).commodity_list!);
    }

    [Fact]
    public async Task Limits_begin_anew_with_their_day_week_or_month()
    {
        // Its clock stands on a Saturday, the last day of its month.
        using RunningServer fresh = new();
        using var player = await fresh.NewPlayer();
        int[] offers = [3001, 4001, 5001];
        // Each pair is two attempts at one offer. Sunday opens a new month but not a new week, so
        // 5001 can be bought again and 4001 cannot; Monday turns that round. Offer 3001 allows two
        // purchases every day.
        Assert.Equal("11 10 10", await BuyTwice());
        fresh.Clock.Pass(TimeSpan.FromDays(1));
        Assert.Equal("11 00 10", await BuyTwice());
        fresh.Clock.Pass(TimeSpan.FromDays(1));
        Assert.Equal("11 10 00", await BuyTwice());

        async Task<string> BuyTwice()
        {
            List<string> bought = [];
            foreach (var offer in offers)
            {
                bought.Add($"{await Buy(player, offer)}{await Buy(player, offer)}");
            }
            return string.Join(' ', bought);
        }
    }

    [Fact]
    public async Task What_an_advertisement_has_paid_for_comes_once_however_often_its_answer_gets_lost()
    {
        foreach (var ask in (Func<Task<int>>[])[BuyGift, OpenChest, RefreshGoods])
        {
            _player.AsksAt++;
            // The state is taken before and after the first ask. It must change then and stay the
            // same after the copy, though the copy is also answered with 1.
            var before = await Owned();
            Assert.Equal(1, await ask());
            var after = await Owned();
            Assert.NotEqual(before, after);
            Assert.Equal(1, await ask());
            Assert.Equal(after, await Owned());
            _player.AsksAt++;
            // The result is left open here, as this second advertisement may already be over the
            // limit; the one after it has to be refused in any case.
            await ask();
            _player.AsksAt++;
            Assert.Equal(0, await ask());
        }

        Task<int> BuyGift() => Buy(5001);

        async Task<int> OpenChest() => (await _player.Ask(new C_To_S_1017 { cat = 3, treasure_id = 1001 })).ret;

        async Task<int> RefreshGoods() => (await _player.Ask(new C_To_S_1016 { cat = 2 })).ret;

        // The count of refreshes is added to the profile so that a refresh is sure to show in the
        // comparison.
        async Task<string> Owned() => MessageJson.Write(await _player.Profile()) + (await _player.Ask(new C_To_S_1016 { cat = 1 })).reload_count;
    }

    [Fact]
    public async Task Two_advertisements_pay_once_each_when_both_answers_get_lost()
    {
        var once = await AskForBoth();
        // The second round repeats request 1 after request 2 was already heard, so remembering
        // just the latest request would refresh the goods again.
        Assert.Equal(once, await AskForBoth());

        async Task<int> AskForBoth()
        {
            _player.AsksAt = 1;
            var goods = await _player.Ask(new C_To_S_1016 { cat = 2 });
            _player.AsksAt = 2;
            await Buy(5001);
            return goods.reload_count;
        }
    }

    [Theory]
    [InlineData(9001)]
    [InlineData(7001)]
    [InlineData(1902)]
    [InlineData(77)]
    public async Task Nothing_is_sold_that_cannot_be_paid_here(int id)
    {
        Assert.Equal(0, await Buy(id));
        // A refusal has to leave the whole profile as it was at the start, not just the diamonds.
        Assert.Equal(MessageJson.Write(_start), MessageJson.Write(await _player.Profile()));
    }

    [Fact]
    public async Task Ten_lines_that_take_the_account_from_each_other_buy_no_more_than_there_is()
    {
        var device = Guid.NewGuid().ToString();
        // Ten tasks make ten attempts each, all with the same device, so every login can cut off
        // another line in the middle of a purchase.
        var bought = await Task.WhenAll(Enumerable.Range(0, 10).Select(_ => Task.Run(Line)));
        using var last = await SimulatedPlayer.Enter(_running.Server.Address, device);
        var now = await last.Profile();
        // Counted from the server's books by a last login, after all the competing lines have
        // ended.
        var sold = (await last.Ask(new C_To_S_1018())).travel_sales_info!.Sum(offer => offer.count);
        // Two purchases cost 100 diamonds and the first payment brings 100, so 1000 remain despite
        // up to a hundred attempts.
        Assert.Equal((2, 1000 - 100 + 100, 3), (sold, now.diamond, now.item!.Find(item => item.tid == 1010).num));
        // Buyers may be told of fewer purchases than were booked, because answers get lost, but
        // never of more than 2.
        Assert.InRange(bought.Sum(), 0, 2);
        Assert.Equal(60, now.red_diamond);

        // Returns how many purchases it was told of; the line may be cut before the answer.
        async Task<int> Line()
        {
            var count = 0;
            for (var turn = 0; turn < 10; turn++)
            {
                try
                {
                    using var line = await SimulatedPlayer.Enter(_running.Server.Address, device);
                    count += (await line.Ask(new C_To_S_1006 { id = 3001 })).ret;
                    // One payment, told by all: 60 rubies and for the first time 100 diamonds.
                    await line.Ask(new C_To_S_1052 { receipt = "rubies " + device, product_id = "rubies", shop_id = 7001 });
                }
                catch (System.Net.WebSockets.WebSocketException)
                {
                }
            }
            return count;
        }
    }

    [Fact]
    public async Task Nobody_is_offered_pieces_of_a_tower_that_cannot_grow()
    {
        _running.Server.Change(_player.UserId, static visit => visit.Player.Towers.Save(new(6010, CsvExp.LastTowerLevel, Exp: 0, IsNew: false)));
        var offers = (await _player.Ask(new C_To_S_1016 { cat = 1 })).daily_shop_list!;
        // Tower pieces have numbers above 6000. With 6010 fully grown just 6030 is left, whereas a
        // new player is offered both.
        Assert.Equal([6030], offers.Select(static offer => offer.commodity.tid).Where(static tid => tid > 6000));
    }

    [Fact]
    public async Task Goods_of_the_day_stay_until_others_are_asked_for()
    {
        var first = await Ask(1);
        Assert.Equal((4, 2), (first.daily_shop_list!.Count, first.reload_count));
        Assert.Equal(MessageJson.Write(first.daily_shop_list), MessageJson.Write((await Ask(1)).daily_shop_list));

        // Pieces for the tower in the line-up, and for another one that the player has; one of them at half price.
        var pieces = first.daily_shop_list.FindAll(static offer => offer.commodity.tid > 6000);
        Assert.Equal([6010, 6030], pieces.Select(static offer => offer.commodity.tid));
        // Sorted because either of the two may be the one at half price.
        Assert.Equal([20, 40], pieces.Select(static offer => offer.discount_price).Order());

        var bargain = pieces.Find(static offer => offer.discount_price < offer.origin_price);
        var after = await Ask(3, bargain.id);
        // Buying with cat 3 uses up the single piece on offer, so the same request fails next. The
        // price of 20 leaves 980 diamonds.
        Assert.Equal(0, after.daily_shop_list!.Find(offer => offer.id == bargain.id).purchase_limit);
        Assert.Equal(0, (await Ask(3, bargain.id)).ret);
        Assert.Equal(980, (await _player.Profile()).diamond);
        Assert.Equal("110", $"{(await Ask(2)).ret}{(await Ask(2)).ret}{(await Ask(2)).ret}");

        _running.Clock.Pass(TimeSpan.FromDays(1));
        // Both refreshes were used above; the new day gives them back.
        Assert.Equal(2, (await Ask(1)).reload_count);

        Task<S_To_C_1016> Ask(int cat, int id = 0) => _player.Ask(new C_To_S_1016 { cat = cat, shop_id = id });
    }
}
