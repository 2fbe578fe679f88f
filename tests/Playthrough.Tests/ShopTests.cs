/*
 * Opens the shops, popups, chests and the season pass of a running game and compares what they
 * show with the rules and with the server's own tables. The constructor waits for the hall and
 * gives the player everything, so a test that needs an empty purse or few keys sets them on
 * UserManager.Current itself. OpenShop brings up one page of the shop. Many tests change the user
 * or send an event directly, let some time pass, and then read texts, places and buttons by their
 * path.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Game;
using MessageStruct;
using Server;
using Tables;

namespace Playthrough.Tests;

/// <summary>The shops as a player sees them who already owns a bit of everything.</summary>
public sealed class ShopTests : IDisposable
{
    private const int Minute = 60;

    /// <summary>
    /// Fixes the language before the game starts, because many expected texts are English.
    /// </summary>
    private readonly TestPlayer _player = new(prepare: static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US));

    public ShopTests()
    {
        _player.WaitFor("UiHallMain");
        _player.Game.GiveEverything();
    }

    public void Dispose() => _player.Dispose();

    private UiShops OpenShop(int page, int tab = 0)
    {
        UiManager.Instance.Show<UiShops>(UiConfig.UiShop);
        _player.WaitFor("UiShops");
        // Found only once the screen is there, hence the wait before it. Page 0 has the goods of
        // the day and page 3 the chests.
        var shop = (UiShops)UiManager.Instance.GetUi(UiConfig.UiShop)!;
        shop.Goto(page, tab);
        return shop;
    }

    /// <summary>Rubies stand at the top of the page, diamonds at its end.</summary>
    [Theory]
    [InlineData("red", 1)]
    [InlineData("blue", 0)]
    public void The_plus_beside_a_currency_leads_to_where_it_is_sold(string currency, float place)
    {
        _player.Tap($"UiHallMain/root/top/currencies/{currency}/add");
        var list = _player.WaitFor("UiShops/root/pages/vault/gems").Get<ScrollView>()!;
        // Lets the list come to rest. Its position is 1 at the top and 0 at the end.
        _player.Pass(0.5);
        Assert.Equal(place, list.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData(0, "Watch an ad")]
    [InlineData(1, "Free")]
    public void The_pedlar_asks_for_no_advertisement_where_none_comes(long noAds, string words)
    {
        UserManager.Current!.SetNoAds(0, noAds, sendEvent: false);
        UiManager.Instance.Show(UiConfig.UiOperaList);
        _player.WaitForText(words);
    }

    /// <summary>Who still has one for an hour has it today.</summary>
    [Theory]
    [InlineData(3600, "1 d")]
    [InlineData(86401, "2 d")]
    [InlineData(-1, "Forever")]
    public void A_perk_says_for_how_many_days_one_has_it(long seconds, string words)
    {
        OpenShop(2);
        // An answer that is still on its way could otherwise replace the perk set below.
        _player.WaitForServer();
        // The page is already open and learns of the change through the event. Days are rounded
        // up: 86401 seconds are one second more than a day and read "2 d". A negative time has no
        // end.
        UserManager.Current!.SetNoAds(0, seconds, sendEvent: true);
        _player.WaitForText(words);
    }

    [Fact]
    public void Who_has_too_little_is_led_to_where_there_is_more()
    {
        OpenShop(0);
        _player.WaitFor("UiShops/root/pages/daily/list/cells/cell");
        var user = UserManager.Current!;
        // The first value is what the player has, the second what he is left with. Both currencies
        // go, so whatever the goods cost is too dear.
        user.SetRedDiamond(user.RedDiamond, 0);
        user.SetBlueDiamond(user.Diamond, 0);
        var goods = _player.World.FindAll<UiDailyStoreItem>().First(static cell => cell.Object.Find("buy") is { IsActive: true });
        // All cells have the same name. A name of its own lets the path below hit just this one,
        // whose buy button is active.
        goods.Object.Name = "mine";
        _player.Tap("UiShops/root/pages/daily/list/cells/mine/buy");
        _player.Tap("UiShopTips/root/buttons/goto");
        _player.Pass(0.5);
        // The tap on "goto" has to end at the top of the list, where rubies are sold.
        Assert.Equal(1, _player.WaitFor("UiShops/root/pages/vault/gems").Get<ScrollView>()!.Position.Y);
    }

    [Fact]
    public void A_purchase_names_amount_and_price_first()
    {
        const string Offer = "UiShopTips/root/words/offer";
        ShopManager.Instance.Buy(ProductType.Power, 9004, null, 0);
        Assert.Equal("100", _player.TextOf(Offer + "/price/text"));
        Assert.Contains("1000", _player.Texts);
        _player.Tap("UiShopTips:btnCancel");
        // One ruby less than the price of 100, the nearest case in which the purchase is not
        // possible. The popup then shows the way to more rubies in place of the offer.
        UserManager.Current!.SetRedDiamond(UserManager.Current.RedDiamond, 99);
        ShopManager.Instance.Buy(ProductType.Power, 9004, null, 0);
        _player.WaitFor("UiShopTips:btnGoto");
        Assert.Null(_player.Find(Offer));
    }

    [Fact]
    public void Prices_follow_the_language_wherever_they_stand()
    {
        OpenShop(2, 1);
        UiManager.Instance.Show(UiConfig.UiOperaList);
        UiManager.Instance.Show(UiConfig.UiGrowthPack);
        UiManager.Instance.Show(UiConfig.UiSeasonPass);
        _player.WaitFor("UiSeasonPass");
        // Counts over all screens opened above, as _player.Texts covers everything shown. More
        // than five prices make sure that more than a single place is looked at.
        _player.WaitUntil(() => PricesIn('$') > 5, "the prices");
        // Faster than the store can answer.
        LocalizedUtil.Instance.SwitchLanguage(LanguageType.FA_IR);
        // No time passes between the two switches, so prices asked for the first language may
        // still arrive after the second. In the end no dollar may be left anywhere.
        LocalizedUtil.Instance.SwitchLanguage(LanguageType.ZH_TW);
        _player.WaitUntil(() => PricesIn('￥') > 5 && PricesIn('$') == 0, "the prices in the other language");

        int PricesIn(char currency) => _player.Texts.Count(text => text.Contains(currency));
    }

    /// <summary>Who has bought away advertisements has nothing between his taps, and the server may be slow.</summary>
    [Fact]
    public void Other_goods_of_the_day_are_there_before_somebody_can_ask_for_the_next_ones()
    {
        OpenShop(0);
        _player.WaitFor("UiShops/root/pages/daily/list/cells/cell");
        // Without advertisements the button asks the server at once. Nothing else would hold up a
        // second tap.
        UserManager.Current!.SetNoAds(0, -1, sendEvent: false);
        var button = _player.WaitFor("UiShops:ad_reloadBtn").Get<Button>()!;
        button.Click();
        // No frame has run since the click, so the button has to lock itself within it and not
        // only when the server answers.
        Assert.False(button.Interactable);
        _player.WaitForServer();
        Assert.Equal(("x1", true), (_player.TextOf("UiShops:remainCount"), button.Interactable));
    }

    [Fact]
    public void New_goods_come_once_when_the_day_ends_even_while_nobody_looks()
    {
        OpenShop(0);
        _player.WaitFor("UiShops/root/pages/daily/list/cells/cell");
        UiManager.Instance.Hide(UiConfig.UiShop);
        var changes = 0;
        // Leaves out the message made up below, whose refresh_time is 103. Only the news that the
        // server sends afterwards is counted.
        EventManager.addEvent<S_To_C_1016>(EventName.Shop_DailyStoreInfoChanged, news => changes += news.refresh_time > 1000 ? 1 : 0);
        // Makes the game believe that the day ends in 103 - 100 = 3 seconds. After one second
        // nothing may have happened yet.
        EventManager.sendEvent(EventName.Shop_DailyStoreInfoChanged, new S_To_C_1016 { daily_shop_list = [], cur_server_time = 100, refresh_time = 103 });
        _player.Pass(1);
        Assert.Equal((0, false), (changes, ShopManager.Instance.IsNextDay));
        _player.WaitUntil(() => changes > 0, "the new goods");
        // Goes on past the change to see that the goods are not asked for a second time.
        _player.Pass(2);
        Assert.Equal((1, false), (changes, ShopManager.Instance.IsNextDay));
    }

    /// <summary>A missing key costs 100 for a chest for gear, and 150 more for each level.</summary>
    [Theory]
    [InlineData(25, 0, "x1 x10 x25")]
    [InlineData(9, 0, "x1 x9 -")]
    [InlineData(9, 550 * 12, "x1 x9 x6600")]
    [InlineData(0, 550 * 12, "x550 x5500 x6600")]
    public void Chests_are_paid_with_keys_or_money_but_never_with_both(int keys, int diamonds, string expected)
    {
        OpenShop(3);
        _player.WaitFor("UiShops/root/pages/chests/list/cells/cell");
        var user = UserManager.Current!;
        user.SetItemList([new Item { tid = 1021, num = keys }]);
        user.SetBlueDiamond(user.Diamond, diamonds);
        var cell = _player.World.FindAll<UiShopChestItem>().First(static cell => cell.IsRunning);
        // At level 4 a missing key costs 100 + 3 × 150 = 550, so 6600 diamonds pay for twelve
        // chests. With 9 keys the second button takes those 9, and the third asks for the full
        // 6600 rather than for money on top of the keys. Without diamonds the third button is
        // hidden in that case.
        cell.Init(new MsgTreasureInfo { id = 1001, level = 4, minimum_1 = 50, minimum_2 = 10 });
        // A hidden button counts as "-", so the expected text also says which buttons are missing.
        Assert.Equal(expected, string.Join(' ', ((string[])["one", "several", "many"]).Select(button =>
            cell.Object.Find("buttons/" + button) is { IsActive: true } shown ? shown.Find("cost/price")!.Get<Label>()!.Text : "-")));
    }

    [Fact]
    public void A_chest_takes_keys_at_once_and_money_only_after_a_question()
    {
        OpenShop(3);
        _player.WaitFor("UiShops/root/pages/chests/list/cells/cell");
        var user = UserManager.Current!;
        // Kept to give the keys back after the part of the test that needs a player without them.
        var keys = user.ItemList!;
        var cell = _player.World.FindAll<UiShopChestItem>().First(static cell => cell.IsRunning);
        cell.Object.Name = "mine";
        user.SetItemList([]);
        _player.Tap("UiShops/root/pages/chests/list/cells/mine/buttons/one");
        Assert.Equal("100", _player.TextOf("UiShopTips/root/words/offer/price/text"));
        _player.Tap("UiShopTips:btnCancel");
        _player.Pass(1);
        // Calling off the question must not leave the chest locked as if it were being opened.
        Assert.True(ShopManager.Instance.CanOpenTreasure());

        user.SetItemList(keys);
        _player.Tap("UiShops/root/pages/chests/list/cells/mine/buttons/one");
        // With a key there is no question. The request is already on its way after the tap, and
        // until it is answered no other chest can be opened.
        Assert.False(ShopManager.Instance.CanOpenTreasure());
        _player.WaitFor("UiGetReward");
    }

    /// <summary>Whoever taps again where a button was must not open something dearer.</summary>
    [Fact]
    public void Buttons_of_a_chest_keep_their_places_when_others_go()
    {
        OpenShop(3);
        _player.WaitFor("UiShops/root/pages/chests/list/cells/cell");
        var user = UserManager.Current!;
        var cell = _player.World.FindAll<UiShopChestItem>().First(static cell => cell.IsRunning);
        // The full row, with a free opening and enough keys for the other three, is what all later
        // rows are measured against.
        var all = Places(keys: 25, advertisements: 1);
        Assert.Equal(4, all.Count);
        foreach (var (keys, advertisements, expected) in (ReadOnlySpan<(int, int, int)>)[(25, 0, 3), (1, 1, 3), (1, 0, 2)])
        {
            var left = Places(keys, advertisements);
            Assert.Equal(expected, left.Count);
            // Compares by name, both place and size. A button that moved up into a gap would
            // differ from where it stood in the full row.
            Assert.All(left, button => Assert.Equal(all[button.Key], button.Value));
        }

        // Within the chest, which pops in meanwhile.
        Dictionary<string, (Vector2 Place, Vector2 Size)> Places(int keys, int advertisements)
        {
            user.SetItemList([new Item { tid = 1021, num = keys }]);
            // Without diamonds only the keys and the advertisement decide which buttons are there.
            user.SetBlueDiamond(user.Diamond, 0);
            cell.Init(new MsgTreasureInfo { id = 1001, level = 4, minimum_1 = 50, minimum_2 = 10, ad_limit = advertisements });
            // The places are worked out anew only as time passes, so they are read a moment after
            // Init.
            _player.Pass(0.1);
            return ((string[])["free", "one", "several", "many"]).Select(name => cell.Object.Find("buttons/" + name)!)
                .Where(static button => button.IsActive)
                .ToDictionary(static button => button.Name, static button => (button.Position, button.Box!.Size));
        }
    }

    [Theory]
    [InlineData(1001, 17)]
    [InlineData(1002, 9)]
    [InlineData(1003, 13)]
    public void Chests_hold_what_the_shop_says(int chestId, int level)
    {
        // Enough for a stable share: with 100,000 counted draws chance moves it by about 0.16
        // percentage points at most, well within the 1.0 allowed at the end.
        const int openings = 100_000;
        GameContent content = new(GameServerOptions.DefaultContent, new ConsoleLog());
        var type = content.Tables.Find<CsvTreasureChest>(chestId)!.Type;
        ChestDraw draw = new(content.Tables, type);
        var chest = draw.Begin(chestId);
        Dictionary<string, int> found = [];
        // Each opening goes on from the chest the last one returned, but with level and Exp set
        // back. Otherwise so many openings could raise the level, and the chances would no longer
        // be those of the level shown.
        for (var i = 0; i < openings; i++)
        {
            (var find, chest) = draw.Open(chest with { Level = level, Exp = 0 });
            // Uses the names that the popup shows, as the two sides are matched by them. Toys have
            // their own words for rarity.
            var name = type == CsvTreasureChest.Toys ? LocalizedUtil.Instance.GetHeroRarityText(find.Rarity) : LocalizedUtil.Instance.GetRarityText(find.Rarity);
            // Promised finds do not follow the chances and would shift the shares, so they stay
            // out of both the counts and their sum.
            if (!find.IsPromised)
            {
                found[name] = found.GetValueOrDefault(name) + 1;
            }
        }

        UiManager.Instance.Show<UiShopProbabilityInfo>(UiConfig.UIShopProbabilityInfo, popup => popup.DisplayPoolInfo(chestId, level));
        _player.WaitFor("UiShopProbabilityInfo");
        _player.Pass(0.5);
        // A line has the name, five spaces and the share, and becomes an entry such as the name
        // with 12.5. The popup's percentages have to add up to 100.
        var shown = _player.Texts.Where(static text => text.EndsWith('%')).Select(static text => text.Split("     ")).ToDictionary(
            static words => words[0], static words => double.Parse(words[1].TrimEnd('%'), CultureInfo.InvariantCulture));
        Assert.Equal(100, shown.Values.Sum(), 0.001);
        double drawn = found.Values.Sum();
        // A rarity that is shown but was never drawn counts as 0, which passes only if its chance
        // is at most about one percent.
        Assert.All(shown, chance => Assert.Equal(chance.Value, 100 * found.GetValueOrDefault(chance.Key) / drawn, 1.0));
    }

    [Fact]
    public void The_season_opens_where_the_player_stands()
    {
        // Each of the first steps takes 100 badges.
        const int level = 15;
        // 100 × 15 = 1500 badges reach level 15 exactly, with nothing left towards the next one.
        UserManager.Current!.SetItemList([new Item { tid = SeasonPassManager.Instance.seasonPassPointID, num = 100 * level }]);
        Assert.Equal((level, 0), SeasonPassManager.Instance.GetCurrentLevelAndPoint(false));
        UiManager.Instance.Show<UiSeasonPass>(UiConfig.UiSeasonPass);
        _player.WaitFor("UiSeasonPass");
        _player.Pass(0.5);
        var levels = _player.WaitFor("UiSeasonPass/root/list/view/levels");
        // The line is a sibling of the rows, so an index of 15 means that fifteen of them stand
        // before it.
        Assert.Equal(level, levels.Find("line")!.SiblingIndex);
        var list = _player.WaitFor("UiSeasonPass/root/list");
        // Brings the line's place into the coordinates of the list. It has to lie within the
        // visible box, which shows that the list was scrolled there.
        var line = list.ToLocal(levels.Find("line")!.ToWorldPoint(default));
        Assert.InRange(line.Y, list.Box!.Rect.Min.Y, list.Box.Rect.Max.Y);
    }

    [Fact]
    public void The_quests_of_the_season_tell_what_they_pay_and_until_when()
    {
        UiManager.Instance.Show(UiConfig.UiSeasonPassQuestList);
        _player.WaitUntil(() => _player.Find("UiSeasonPassQuestList/root/list/rows/row/itemText") != null, "the quests");
        Assert.Equal("Season Badge", _player.TextOf("UiSeasonPassQuestList/root/list/rows/row/itemText"));
        // The countdown needs the server's answer, and before that its text would not fit the
        // pattern.
        _player.WaitUntil(static () => !SocketManager.Instance.IsWaiting, "the time left");
        var first = _player.TextOf("UiSeasonPassQuestList/root/time/countdown");
        Assert.Matches("^New quests in .* min [0-9]+ s$", first);
        // Two seconds are enough for the text to change, as it counts seconds.
        _player.Pass(2);
        Assert.NotEqual(first, _player.TextOf("UiSeasonPassQuestList/root/time/countdown"));
        _player.Tap("UiSeasonPassQuestList/root/close");
        Assert.Null(_player.Find("UiSeasonPassQuestList"));
    }

    [Fact]
    public void Offers_open_one_after_another_and_never_over_a_reward_or_a_battle()
    {
        UiManager.Instance.Show<UiGetReward>(UiConfig.UiGetReward, static popup => popup.ShowItem([new Item { tid = 1001, num = 5 }]));
        _player.WaitFor("UiGetReward");
        // Ten minutes after the world's own clock, in Unix seconds, so neither offer runs out
        // during the test.
        var end = _player.World.Clock.Utc.ToUnixTimeSeconds() + (10 * Minute);
        S_To_C_2005 offers = new()
        {
            growth_pop = [new() { pack_id = 1, shop_id = 10002, item_id = 6110, remain_time = end }, new() { pack_id = 2, shop_id = 10006, item_id = 7005, remain_time = end }],
        };
        // Sent while the reward is still open. The offers have to be kept and not lost, since they
        // are expected further down.
        EventManager.sendEvent(EventName.Msg_GrowthPackPush, offers);
        _player.Pass(2);
        Assert.Null(_player.Find("UiGrowthPackPop"));
        // Set before the reward is hidden. The other way round there would be a moment in the hall
        // with nothing open, in which an offer could appear.
        GlobalData.Instance.CurScene = SceneType.Game;
        UiManager.Instance.Hide(UiConfig.UiGetReward);
        _player.Pass(2);
        Assert.Null(_player.Find("UiGrowthPackPop"));
        GlobalData.Instance.CurScene = SceneType.Hall;
        // Both came in one message, yet the second opens only when the first is closed, in the
        // order of the list.
        foreach (var title in new[] { "Tower pack", "Hero pack" })
        {
            _player.WaitForText(title);
            _player.Tap("UiGrowthPackPop/root/close");
        }
        // After the two there must be no third, and neither may come back.
        _player.Pass(1);
        Assert.Null(_player.Find("UiGrowthPackPop"));
    }
}
