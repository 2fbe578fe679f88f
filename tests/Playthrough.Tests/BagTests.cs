/*
 * Plays through the bag with a full profile and checks that the game and its server agree after
 * each kind of change to gear, towers, statues and loot. The constructor enters the hall, gives
 * the player everything and opens the bag, so each test starts on UiInventory. Tests act through
 * taps on UI paths, sometimes through events or direct calls, and many end with CompareWithServer,
 * which fetches the profile anew and compares it with UserManager.Current. Tests about leaving and
 * coming back dispose of the player and enter again with the same folder, which keeps the profile.
 */
using Engine;
using Game;
using MessageStruct;
using Server;
using Tables;

namespace Playthrough.Tests;

/// <summary>
/// A player with five hundred things in his bag. He taps faster than the server answers: no real time passes between his taps.
/// </summary>
public sealed class BagTests : IDisposable
{
    private const int Sword = 2103;

    /// <summary>
    /// Handed to each TestPlayer that a test creates, so somebody who leaves and enters again finds
    /// the same profile.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("bag-").FullName;
    private TestPlayer _player;

    public BagTests()
    {
        // The order counts: the hall has to be there before the profile is filled, and the bag is
        // opened last, so that it shows the full profile.
        _player = Enter();
        _player.Game.GiveEverything();
        _player.Tap("UiWindowBottomBar/bar/tabs/bag");
        _player.WaitFor("UiInventory");
    }

    private static InventoryManager Inventory => InventoryManager.Instance;

    public void Dispose()
    {
        // The game ends before its folder is deleted, so that nothing is taken from under a
        // running player.
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Does not end the former player; whoever enters again has to dispose of it first. The field
    /// is set before the wait, so the wait already goes to the new player.
    /// </summary>
    private TestPlayer Enter()
    {
        _player = new TestPlayer(_folder);
        _player.WaitFor("UiHallMain");
        return _player;
    }

    /// <summary>Several times, as long as the button takes it.</summary>
    private void TapQuickly(string path)
    {
        // The button is looked up once and clicked directly up to four times, 0.15 seconds apart,
        // without waiting for the server. A click may close the screen or lock the button, hence
        // the check before each one.
        var button = _player.WaitFor(path).Get<Button>()!;
        for (var i = 0; i < 4; i++)
        {
            if (button is { IsRunning: true, Interactable: true })
            {
                button.Click();
            }
            _player.Pass(0.15);
        }
    }

    /// <summary>The profile as the server has it, once everything before is answered.</summary>
    private CustomUser AskServer()
    {
        CustomUser? answer = null;
        void Ask() => SocketManager.Instance.SendMsg(
            static () => new C_To_S_1002(), reply => answer = reply.user);
        // The first answer ends all that was asked before, the second what was saved because of it.
        for (var i = 0; i < 2; i++)
        {
            // Without this reset the second wait would be satisfied by the first reply.
            answer = null;
            Ask();
            _player.WaitUntil(() => answer != null, "the profile");
        }
        return answer!.Value;
    }

    /// <summary>What the game shows has to be what the server has.</summary>
    private CustomUser CompareWithServer()
    {
        // The server is asked first. Waiting for its answer also lets the game take in replies
        // that are still on their way, so the game's own state is read afterwards.
        var server = AskServer();
        var game = UserManager.Current!;
        Assert.Equal(Describe(server.equip, server.scratch, server.tower, server.statue), Describe(game.Equip, game.Scratch, game.Tower, game.Statue));
        Assert.Equal((server.red_diamond, server.diamond), (game.RedDiamond, game.Diamond));
        // Rows with a count of zero are left out on both sides, since having none and having no
        // row mean the same to the player. Sorting by id and count makes the order of the lists
        // irrelevant.
        Assert.Equal(
            server.item!.Where(item => item.num > 0).Select(item => (item.tid, item.num)).Order(),
            game.ItemList!.Where(item => item.num > 0).Select(item => (item.tid, item.num)).Order());
        return server;
    }

    /// <summary>
    /// Turns the lists into sorted JSON text, so that a difference in any written field fails the
    /// comparison while a mere difference in order does not. Towers are sorted by tid, the others
    /// by id. A list that is null throws here instead of passing as empty.
    /// </summary>
    private static string Describe(List<Equip>? equipment, List<Equip>? loot, List<Tower>? towers, List<Statue>? statues) => string.Join('\n',
    [
        MessageJson.Write(equipment!.OrderBy(static piece => piece.id).ToList()),
        MessageJson.Write(loot!.OrderBy(static piece => piece.id).ToList()),
        MessageJson.Write(towers!.OrderBy(static tower => tower.tid).ToList()),
        MessageJson.Write(statues!.OrderBy(static statue => statue.id).ToList()),
    ]);

    [Fact]
    public void A_piece_is_worn_at_once_and_still_after_coming_back()
    {
        // The badge object is kept, because the same one has to be off once the piece is worn.
        var badge = _player.WaitForItem("UiInventory/root/pages/gear", Sword).Find("redpoint")!;
        Assert.True(badge.IsActive);
        _player.TapItem("UiInventory/root/pages/gear", Sword);
        _player.Tap("UiInventoryTips:btnConfirm");
        // Read right after the tap, without a wait for the server, so the game has to change its
        // own state at once.
        Assert.Equal(Sword, Inventory.GetEquipent()[0].ItemID);
        var place = _player.WaitFor("UiInventory/root/equipment/weapon/cell");
        Assert.Equal(Sword, place.Get<ComItem>()!.GetItemID());
        _player.Pass(0.1);
        // The cell swells when the piece lands in it: larger than normal after 0.1 seconds, back
        // at exactly 1 after 0.3.
        Assert.InRange(place.Scale.X, 1.05f, 1.13f);
        _player.Pass(0.2);
        Assert.Equal(1, place.Scale.X);
        CompareWithServer();
        Assert.False(badge.IsActive);
        _player.TapItem("UiInventory/root/pages/gear", Sword);
        _player.WaitFor("UiInventoryTips:btnConfirm");

        // A new game on the same folder has to show the piece again, which proves that it was
        // saved and not just displayed.
        _player.Dispose();
        Enter();
        _player.Tap("UiWindowBottomBar/bar/tabs/bag");
        _player.WaitFor("UiInventory");
        Assert.Equal(Sword, _player.WaitFor("UiInventory/root/equipment/weapon/cell").Get<ComItem>()!.GetItemID());
    }

    [Fact]
    public void Each_set_keeps_what_was_put_on_in_it()
    {
        // Copied into an array now, because a lazy query would read whichever set is chosen at the
        // time of the comparison.
        int[] worn = [.. Inventory.GetEquipent().Select(piece => piece.ItemID)];
        Choose(2);
        _player.TapItem("UiInventory/root/pages/gear", Sword);
        _player.Tap("UiInventoryTips:btnConfirm");
        CompareWithServer();
        Choose(1);
        Assert.Equal(worn, Inventory.GetEquipent().Select(piece => piece.ItemID));
        Choose(2);
        Assert.Equal(Sword, _player.WaitFor("UiInventory/root/equipment/weapon/cell").Get<ComItem>()!.GetItemID());
        CompareWithServer();
        UiManager.Instance.Show(UiConfig.UiStageSelect);
        Assert.Contains("2", _player.TextOf("UiStageSelect:loadout"));

        void Choose(int set)
        {
            _player.Tap($"UiInventory/root/equipment/loadouts/{set}");
            // Waits for the mark on the chosen set, so that the next step does not act on the
            // former one.
            _player.WaitFor($"UiInventory/root/equipment/loadouts/{set}/on");
        }
    }

    [Fact]
    public void A_tap_on_a_place_leads_to_what_fits_in()
    {
        _player.Tap("UiInventory/root/equipment/towers/3");
        _player.Tap("UiTowerTips:closeBtn");
        Assert.NotNull(_player.Find("UiInventory/root/pages/towers"));
        _player.Tap("UiInventory/root/equipment/charm/cell");
        _player.Tap("UiInventoryTips:btnCancel");
        // The tap on the charm place also scrolls the gear list. The rows have to move well away
        // from the top before positions are compared.
        _player.WaitUntil(() => _player.Find("UiInventory/root/pages/gear/rows")?.Box!.Offset.Y > 100, "the list to reach the charms");
        var title = _player.WaitFor("UiInventory/root/pages/gear/rows/charmTitle");
        var page = _player.WaitFor("UiInventory/root/pages/gear");
        // Compares the upper edges in world coordinates, because title and page have different
        // parents. The charms' title has to end up at the top of the page.
        Assert.Equal(page.ToWorldPoint(page.Box!.Rect.Max).Y, title.ToWorldPoint(title.Box!.Rect.Max).Y, 0.5f);
    }

    [Fact]
    public void The_arrows_lead_once_around_all_towers()
    {
        var towers = CsvConfigManager.GetConfig<CsvItem>().FindAll(static row => row.Type == (int)ItemType.Tower);
        // Sent as an event because the test needs the first tower of the table, wherever it lies
        // in the list. Left from the first must lead to the last, and right from there back to the
        // first.
        EventManager.sendEvent(EventName.Inventory_Ui_Click, InventoryClick.Tower, towers[0].ID);
        _player.Tap("UiTowerTips:leftBtn");
        Assert.Contains(towers[^1].Name_L, _player.TextOf("UiTowerTips:name"));
        _player.Tap("UiTowerTips:rightBtn");
        Assert.Contains(towers[0].Name_L, _player.TextOf("UiTowerTips:name"));
    }

    /// <summary>
    /// One language is written from left to right, the other from right to left, so a layout that
    /// is mirrored in part would put badge and mark on the same side.
    /// </summary>
    [Theory]
    [InlineData(LanguageType.EN_US)]
    [InlineData(LanguageType.FA_IR)]
    public void A_badge_leaves_the_mark_of_what_is_in_use_free(LanguageType language)
    {
        LocalizedUtil.Instance.SwitchLanguage(language);
        _player.WaitUntil(static () => LocalizedUtil.Instance.IsReady, "the language");
        _player.Tap("UiInventory/root/tabs/towers");
        var cell = _player.WaitForItem("UiInventory/root/pages/towers", Inventory.GetUseTowers()[0].ItemID);
        _player.Pass(0.5);
        Assert.Equal(-SideOf("redpoint"), SideOf("tower/marks/use"));

        // Gives -1 for a part left of the cell's centre and 1 for one right of it. If the mark
        // gives -1, the badge has to give 1.
        int SideOf(string part) => MathF.Sign(TestPlayer.PixelOf(cell.Find(part)!).X - TestPlayer.PixelOf(cell).X);
    }

    private Tower OpenTowerToRaise()
    {
        _player.Tap("UiInventory/root/tabs/towers");
        var tower = UserManager.Current!.Tower!.First(tower => Inventory.IsTowerCanLevelUp(tower.tid));
        // The event has to find the tower page ready to react, so it is sent after the page has
        // been initialised.
        _player.WaitUntil(static () => World.Current.FindAll<UiInventoryTower>()[0].IsInitialized, "the towers");
        EventManager.sendEvent(EventName.Inventory_Ui_Click, InventoryClick.Tower, tower.tid);
        // The result is the tower as found before any raise; callers compare its level with the
        // later one.
        return tower;
    }

    [Fact]
    public void A_raised_tower_shines_once()
    {
        const string Shine = "UiTowerTips/root/levelUpEffect";
        var tower = OpenTowerToRaise();
        // Opening the screen must not play the effect, the raise has to play it, and opening the
        // screen again afterwards must not repeat it.
        Assert.Null(_player.Find(Shine));
        _player.Tap("UiTowerTips:levelUp");
        _player.WaitFor(Shine);
        _player.WaitUntil(() => _player.Find(Shine) == null, "the end of the shine");
        _player.Tap("UiTowerTips:closeBtn");
        EventManager.sendEvent(EventName.Inventory_Ui_Click, InventoryClick.Tower, tower.tid);
        _player.WaitFor("UiTowerTips");
        Assert.Null(_player.Find(Shine));
    }

    [Fact]
    public void Quick_taps_on_a_tower_pay_for_each_level()
    {
        var tower = OpenTowerToRaise();
        TapQuickly("UiTowerTips:levelUp");
        // The level comes from the server's profile, so the texts below are checked against what
        // was really paid for, however many of the four taps counted.
        var level = CompareWithServer().tower!.Find(owned => owned.tid == tower.tid).level;
        Assert.True(level > tower.level);
        // Percent gained for each level above the first. A tower of rarity 2 at level 3 shows (3 -
        // 1) * 40 = 80%, and with an attack of 50 that makes +40.
        var gain = CsvConfigManager.GetConfig<CsvItem>(tower.tid)!.RarityType switch { 1 => 30, 2 => 40, _ => 50 };
        Assert.Contains($"+{(level - 1) * gain}%", _player.TextOf("UiTowerTips:levelInfo"));
        var attack = CsvConfigManager.GetConfig((int)ItemIds.TowerOf(tower.tid), 1)!.Attack;
        Assert.Equal($"+{attack * (level - 1) * gain / 100:F0}", _player.TextOf("UiTowerTips:attackGainText"));
    }

    [Fact]
    public void A_tower_without_attack_grows_until_its_last_boost_is_open()
    {
        const int Mine = 6140;
        const int LastBoost = 6;
        // Puts the tower one level below its last boost on the server, with plenty of pieces. The
        // game learns of it through the ReadProfile that follows.
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit => visit.Player.Towers.Save(new(Mine, LastBoost - 1, Exp: 1000, IsNew: false)));
        _player.Game.ReadProfile();
        _player.Tap("UiInventory/root/tabs/towers");
        _player.TapItem("UiInventory/root/pages/towers", Mine);
        Assert.Contains($"{LastBoost}", _player.TextOf("UiTowerTips:levelInfo"));
        _player.Tap("UiTowerTips:levelUp");
        // At the last level the button disappears, which also tells that the raise has arrived.
        // The text must hold no percentage, since this tower has no attack to gain.
        _player.WaitUntil(() => _player.Find("UiTowerTips:levelUp") == null, "the last level");
        Assert.DoesNotContain("%", _player.TextOf("UiTowerTips:levelInfo"));
        Assert.Equal(LastBoost, CompareWithServer().tower!.Find(static tower => tower.tid == Mine).level);

        // Nor does the server take pieces for nothing.
        S_To_C_1003? answer = null;
        // Goes past the screen, which no longer offers the raise, and sends the request directly.
        // A ret of 0 is the server's refusal.
        SocketManager.Instance.SendMsg(
            static () => new C_To_S_1003 { cat = InventoryChange.RaiseTower, value1 = Mine }, reply => answer = reply);
        _player.WaitUntil(() => answer != null, "the answer");
        Assert.Equal(0, answer!.Value.ret);
    }

    [Fact]
    public void A_tower_takes_the_place_that_the_player_chooses()
    {
        const int Wizard = 6110;
        // An array of its own, so that the expected order can be changed below. Index 2 is the
        // third place, which the UI path counts as 3.
        int[] before = [.. Inventory.GetUseTowers().Select(tower => tower.ItemID)];
        _player.Tap("UiInventory/root/tabs/towers");
        _player.TapItem("UiInventory/root/pages/towers", Wizard);
        _player.Tap("UiTowerTips:confirmBtn");
        _player.TapItem("UiInventoryTowerSelect", before[2]);
        before[2] = Wizard;
        Assert.Equal(before, Inventory.GetUseTowers().Select(tower => tower.ItemID));
        Assert.Equal(Wizard, _player.WaitFor("UiInventory/root/equipment/towers/3").Get<ComItem>()!.GetItemID());
        CompareWithServer();
    }

    [Fact]
    public void Statues_are_sold_and_combined_once_however_quick_the_taps()
    {
        _player.Tap("UiInventory/root/tabs/statues");
        var newest = Inventory.GetStatueList().Where(statue => statue.pos == 0).MaxBy(statue => statue.id);
        _player.TapItem("UiInventory/root/pages/statues", newest.id);
        // Quick taps on the sell button must lead to the question and no further, so the statue is
        // still on the server. The quick taps on the confirm button then sell it, and the
        // comparison would show a price that was counted twice.
        TapQuickly("UiInventoryStatueTips:btnSell");
        Assert.Contains($" {UiInventoryStatueTips.GetSellPrice(newest)} diamonds", _player.TextOf("UiTips:content"));
        Assert.Contains(CompareWithServer().statue!, statue => statue.id == newest.id);
        TapQuickly("UiTips:btnConfirm");
        Assert.DoesNotContain(CompareWithServer().statue!, statue => statue.id == newest.id);

        _player.Tap("UiInventory/root/pages/statues/combine");
        // Combining takes four spare statues with the same group key.
        var four = Inventory.GetStatueList().Where(IsSpare).GroupBy(UiStatueCraft.GetGroupKey).First(group => group.Count() >= 4).Take(4).ToArray();
        var craft = Pick(four);
        _player.Tap("UiStatueCraft:craftBtn");
        // Called directly after the tap, as a second press would be. The four must be used up once
        // and make one statue of the same tid, one rarity higher and marked as new.
        craft.Craft();
        _player.WaitFor("UiGetReward");
        var server = CompareWithServer();
        Assert.DoesNotContain(server.statue!, statue => four.Any(used => used.id == statue.id));
        Assert.Contains(server.statue!, statue => statue.tid == four[0].tid && statue.rarity == four[0].rarity + 1 && statue.is_new);
    }

    [Fact]
    public void Statues_that_the_player_uses_are_combined_only_when_he_says_so()
    {
        _player.Tap("UiInventory/root/tabs/statues");
        _player.Tap("UiInventory/root/pages/statues/combine");
        // Everything that is not spare, which means placed or raised. Ids and count are taken now,
        // before the combining changes the list.
        var used = Inventory.GetStatueList().Where(static statue => !IsSpare(statue)).Select(static statue => statue.id).ToArray();
        var count = Inventory.GetStatueList().Count;
        _player.Tap("UiStatueCraft:craftAllBtn");
        _player.Tap("UiCaptureDiscard:btn_left");
        _player.Tap("UiCaptureDiscard:btn_confirm");
        _player.WaitFor("UiGetReward");
        _player.TapAt("UiGetReward:closeInfo");
        var left = CompareWithServer().statue!;
        Assert.True(left.Count < count);
        // Empty when each statue in use is still on the server.
        Assert.Empty(used.Except(left.Select(static statue => statue.id)));

        // Needs a group of four that still holds a statue in use, because the game is expected to
        // ask before it combines them.
        Pick([.. left.GroupBy(UiStatueCraft.GetGroupKey).First(static group => group.Count() >= 4).Take(4)]);
        _player.Tap("UiStatueCraft:craftBtn");
        _player.Tap("UiTips:btnCancel");
        Assert.Equal(left.Count, CompareWithServer().statue!.Count);
        _player.Tap("UiStatueCraft:craftBtn");
        _player.Tap("UiTips:btnConfirm");
        _player.WaitFor("UiGetReward");
        // Four statues go and one comes, so the count falls by three. After the cancel above it
        // had not changed at all.
        Assert.Equal(left.Count - 3, CompareWithServer().statue!.Count);
    }

    [Fact]
    public void Selling_many_statues_tells_how_many_and_for_what_and_spares_those_that_the_player_uses()
    {
        _player.Tap("UiInventory/root/tabs/statues");
        _player.Tap("UiInventory:sellAllBtn");
        _player.Tap("UiCaptureDiscard:btn_right");
        // Works out from the game's own list what the sale should take: spare statues up to rarity
        // 2. Ids and price are fixed before the confirmation, since the list shrinks afterwards.
        var sold = Inventory.GetStatueList().FindAll(static statue => IsSpare(statue) && statue.rarity <= 2);
        var left = Inventory.GetStatueList().Select(static statue => statue.id).Except(sold.Select(static statue => statue.id)).Order().ToArray();
        var (diamonds, price) = (UserManager.Current!.Diamond, sold.Sum(UiInventoryStatueTips.GetSellPrice));
        Assert.Contains($"({sold.Count} for {price} diamonds)", _player.TextOf("UiCaptureDiscard:contentText"));
        _player.Tap("UiCaptureDiscard:btn_confirm");
        var server = CompareWithServer();
        Assert.Equal(left, server.statue!.Select(static statue => statue.id).Order());
        // The money is checked on the server, so the price in the text and the one that is paid
        // have to be the same.
        Assert.Equal(diamonds + price, server.diamond);
    }

    [Fact]
    public void A_new_statue_tells_its_level_on_the_hero_but_not_in_the_bag()
    {
        const string Label = "item/numbers/text";
        _player.Tap("UiInventory/root/tabs/statues");
        // Level 0 is the case that differs: the bag leaves the label empty, while the hero's place
        // still says "Lv. 0".
        foreach (var (level, inBag, onHero) in new[] { (2, "Lv. 2", "Lv. 2"), (0, "", "Lv. 0") })
        {
            var statue = Inventory.GetEquipmentStatue() with { level = level };
            // Changes the game's list alone and sends the event that redraws the cells. The server
            // knows nothing of it, so there is no comparison with it in this test.
            UserManager.Current!.SetStatueList([statue], sendEvent: true);
            Assert.Equal(inBag, _player.WaitForItem("UiInventory/root/pages/statues", statue.id).Find(Label)!.Get<Label>()!.Text);
            Assert.Equal(onHero, _player.TextOf($"UiInventory/root/equipment/statue/cell/{Label}"));
        }
    }

    /// <summary>
    /// Spare means neither placed nor raised. The tests on combining and selling use this rule to
    /// predict what may be used up without a question.
    /// </summary>
    private static bool IsSpare(Statue statue) => statue is { pos: 0, level: 0 };

    /// <summary>
    /// The combining screen has to be loaded already; otherwise GetUi gives null and the first
    /// selection throws.
    /// </summary>
    private static UiStatueCraft Pick(Statue[] four)
    {
        var craft = (UiStatueCraft)UiManager.Instance.GetUi(UiConfig.UiStatueCraft)!;
        foreach (var statue in four)
        {
            craft.SelectStatue(statue.id);
        }
        return craft;
    }

    [Fact]
    public void Who_cannot_pay_for_a_statue_is_told_so_and_finds_the_shop_in_front()
    {
        // Empties the purse on the server by paying exactly what it holds. The upgrade must then
        // fail with a message and leave the level as it was.
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId,
            static visit => visit.Player.Purse.Pay(ItemIds.Diamond, visit.Player.Purse.Count(ItemIds.Diamond)));
        var level = Inventory.GetEquipmentStatue().level;
        _player.Tap("UiInventory/root/equipment/statue/cell");
        _player.Tap("UiInventoryStatueTips:btnUpgrade1");
        _player.WaitForText("Upgrade failed");
        Assert.Equal(level, Inventory.GetEquipmentStatue().level);
        _player.Tap("UiInventoryStatueTips/top/currencies/blue/add");
        _player.WaitFor("UiShops/root/pages/vault/gems");
        // The statue's own window has to close, or it would lie over the shop that the player was
        // sent to.
        Assert.Null(_player.Find("UiInventoryStatueTips"));
    }

    [Fact]
    public void Statues_are_combined_only_beside_their_page()
    {
        _player.Tap("UiInventory/root/tabs/statues");
        _player.Tap("UiInventory/root/pages/statues/combine");
        _player.WaitFor("UiStatueCraft:craftAllBtn");
        _player.Tap("UiInventory/root/tabs/gear");
        _player.WaitUntil(() => _player.Find("UiStatueCraft") == null, "the combining to end");
    }

    [Fact]
    public void A_box_is_given_for_the_tower_that_was_chosen()
    {
        const int Box = 1031;
        const int Tower = 6230;
        // Counted before the box is used. The quick taps on the last button may cost one box, not
        // one for each tap.
        var boxes = UserManager.Current!.GetItemCount(Box);
        _player.Tap("UiInventory/root/tools/goods");
        _player.TapItem("UiCurrency", Box);
        _player.Tap("UiItemInfo2:useBtn");
        _player.TapItem("UiItemOptional", Tower);
        _player.Tap("UiItemOptional:ensureBtn");
        TapQuickly("UiItemOptionalEnsure:ensureBtn");
        _player.WaitForItem("UiGetReward", Tower);
        _player.WaitUntil(() => _player.Find("UiItemOptional") == null, "the choice to close");
        CompareWithServer();
        Assert.Equal(boxes - 1, UserManager.Current.GetItemCount(Box));
    }

    [Fact]
    public void Loot_is_looked_through_piece_by_piece()
    {
        _player.Tap("UiWindowBottomBar/bar/tabs/home");
        _player.Tap("UiHallMain:btnWarehouse");
        // The list as it was at the start, so that the index still fits while the loot shrinks.
        // Pieces at even places are taken and those at odd places turned down.
        var found = Inventory.GetCaptureEquipents();
        _player.Tap("UiCaptureEquipment:btnTake");
        for (var i = 0; i < found.Length; i++)
        {
            // Each decision changes the bag, and the next comparison needs the answered state.
            _player.WaitForServer();
            if (i % 2 == 0)
            {
                _player.Tap("UiEquipmentContrast:btnConfirm");
                // The game asks before a better piece is given up, and whether that applies
                // depends on the loot, so the question is answered if it comes.
                if (_player.Find("UiTips") != null)
                {
                    _player.Tap("UiTips:btnConfirm");
                }
                continue;
            }
            // Compares the find with the piece in the bag before the tap. Turning down one of
            // higher rarity brings a question that has to be confirmed.
            var isBetter = found[i].rarity > Inventory.GetInventory(found[i].ItemID)!.Value.rarity;
            _player.Tap("UiEquipmentContrast:btnCancel");
            if (isBetter)
            {
                _player.Tap("UiTips:btnConfirm");
            }
        }
        _player.WaitUntil(() => _player.Find("UiEquipmentContrast") == null && _player.Find("UiCaptureEquipment") == null, "both to close");
        var server = CompareWithServer();
        Assert.Empty(server.scratch!);
        Assert.Contains(server.equip!, piece => piece.id == found[0].msgItemID);
        Assert.DoesNotContain(server.equip!, piece => piece.id == found[1].msgItemID);
    }

    /// <summary>
    /// The rows show that rarity counts before level. One rarity lower is a loss even with a higher
    /// level, and with equal rarity the level decides. One rarity higher is a gain even with a
    /// lower level, so nothing is asked.
    /// </summary>
    [Theory]
    [InlineData(-1, 1, true)]
    [InlineData(0, -1, true)]
    [InlineData(0, 1, false)]
    [InlineData(1, -1, false)]
    public void A_better_piece_gives_way_only_when_the_player_says_so(int rarer, int higher, bool isAsked)
    {
        var user = UserManager.Current!;
        // Rarity 2 to 7 and a level of at least 2 leave room for one step up or down. The loot
        // must also hold a piece of the same tid, whose id is borrowed below.
        var own = user.Equip!.First(piece => piece is { rarity: > 1 and < 8, level: > 1 } && user.Scratch!.Exists(found => found.tid == piece.tid));
        // Uses the id of real loot, because the server has to know the piece that is taken. Rarity
        // and level are changed in the game alone, to make the question appear or not.
        var found = own with { id = user.Scratch!.Find(found => found.tid == own.tid).id, in_use = 0, rarity = own.rarity + rarer, level = own.level + higher };
        user.SetScratchData([found]);
        UiManager.Instance.Show<UiEquipmentContrast>(
            UiConfig.UiEquipmentContrast, screen => screen.SetContrastInfo([.. Inventory.GetCaptureEquipents().Where(piece => piece.msgItemID == found.id)]));
        _player.Tap("UiEquipmentContrast:btnConfirm");
        if (isAsked)
        {
            _player.Tap("UiTips:btnCancel");
            // Asks just for the profile, not for a full comparison, as the loot in the game was
            // altered by hand.
            Assert.Contains(AskServer().equip!, piece => piece.id == own.id);
            _player.Tap("UiEquipmentContrast:btnConfirm");
            _player.Tap("UiTips:btnConfirm");
        }
        _player.WaitUntil(() => _player.Find("UiEquipmentContrast") == null, "the end of the loot");
        Assert.Equal(found.id, AskServer().equip!.Find(piece => piece.tid == own.tid).id);
    }

    [Fact]
    public void Loot_lies_beside_the_piece_just_taken()
    {
        var user = UserManager.Current!;
        var taken = user.Scratch![0];
        // A second find of the same kind under an id of its own, so the screen goes on to it after
        // the first is taken.
        user.SetScratchData([taken, taken with { id = taken.id + 100_000 }]);
        // If the levels were equal at the start, the label checked at the end would prove nothing.
        Assert.NotEqual(taken.level, Inventory.GetInventory(taken.tid)!.Value.level);
        UiManager.Instance.Show<UiEquipmentContrast>(
            UiConfig.UiEquipmentContrast, screen => screen.SetContrastInfo(Inventory.GetCaptureEquipents()));
        _player.Tap("UiEquipmentContrast:btnConfirm");
        // Waits for both the shorter loot list and the server's answer, so the cell is read after
        // the taken piece has become the player's own.
        _player.WaitUntil(() => Inventory.GetCaptureEquipents().Length == 1 && !SocketManager.Instance.IsWaiting, "the server");
        Assert.Contains($"Lv. {taken.level}", Texts("UiEquipmentContrast:existItemCell"));

        List<string> Texts(string path) => [.. _player.WaitFor(path).GetAllBelow<Label>().Select(static label => label.Text)];
    }

    [Fact]
    public void New_affixes_are_taken_or_left()
    {
        _player.TapItem("UiInventory/root/pages/gear", Sword);
        _player.Tap("UiInventoryTips:superiorReforge");
        var before = Inventory.GetInventory(Sword)!.Value.equipSkill;
        _player.Tap("UiInventorySuperiorReforge:btnConfirm");
        // A second roll before any choice replaces the first offer. Choosing the old affixes
        // afterwards must still give back those from before both rolls.
        _player.Tap("UiInventorySuperiorReforge:btnConfirm");
        _player.Tap("UiInventorySuperiorReforge:btnSelectOld");
        CompareWithServer();
        Assert.Equal(before, Inventory.GetInventory(Sword)!.Value.equipSkill);

        _player.Tap("UiInventorySuperiorReforge:btnConfirm");
        _player.WaitFor("UiInventorySuperiorReforge:btnSelectNew");
        // Read once the button for the new affixes is there, as that is when the offer is on
        // screen. After the choice the same text has to stand on the side of the old ones.
        var offered = _player.TextOf("UiInventorySuperiorReforge/root/new/1/text");
        _player.Tap("UiInventorySuperiorReforge:btnSelectNew");
        CompareWithServer();
        Assert.Equal(offered, _player.TextOf("UiInventorySuperiorReforge/root/old/1/text"));
    }

    /// <summary>Another server may see no reason to send a piece that stays as it was.</summary>
    [Fact]
    public void An_offer_that_was_turned_down_is_gone_although_the_server_says_no_more_about_the_piece()
    {
        _player.Dispose();
        _player = new TestPlayer(_folder);
        // Set after the new player exists and before it is first used. Requests with id 1026 get
        // the bare answer ret 1, with no piece in it, so the game has to remove the offer by
        // itself.
        SocketManager.CreateSocket = address =>
            new DeafLine(address, _player.World.MainLoop, static id => id == 1026) { Answer = """{"ret":1}""" };
        _player.Tap("UiWindowBottomBar/bar/tabs/bag");
        _player.TapItem("UiInventory/root/pages/gear", Sword);
        _player.Tap("UiInventoryTips:superiorReforge");
        _player.Tap("UiInventorySuperiorReforge:btnConfirm");
        _player.Tap("UiInventorySuperiorReforge:btnSelectOld");
        _player.WaitForServer();
        Assert.Null(_player.Find("UiInventorySuperiorReforge:btnSelectOld"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void New_affixes_wait_for_the_choice_of_a_player_who_goes_away(bool isStatue)
    {
        Open();
        _player.Tap("UiInventorySuperiorReforge:btnConfirm");
        _player.WaitFor("UiInventorySuperiorReforge:btnSelectNew");
        var offered = Offered();
        // First the window alone is closed and opened again; further down the whole game is left
        // and entered anew. The same offer has to be there both times.
        _player.Tap("UiInventorySuperiorReforge:btnClose");
        _player.Tap((isStatue ? "UiInventoryStatueTips" : "UiInventoryTips") + ":superiorReforge");
        Assert.Equal(offered, Offered());

        _player.Dispose();
        Enter();
        _player.Tap("UiWindowBottomBar/bar/tabs/bag");
        Open();
        Assert.Equal(offered, Offered());
        _player.Tap("UiInventorySuperiorReforge:btnSelectNew");
        CompareWithServer();
        Assert.Equal(offered, _player.TextOf("UiInventorySuperiorReforge/root/old/1/text"));
        // Once the choice is made, the offer must not be open for a second one.
        Assert.Null(_player.Find("UiInventorySuperiorReforge:btnSelectNew"));

        void Open()
        {
            if (isStatue)
            {
                _player.Tap("UiInventory/root/equipment/statue/cell");
            }
            else
            {
                _player.TapItem("UiInventory/root/pages/gear", Sword);
            }
            _player.Tap((isStatue ? "UiInventoryStatueTips" : "UiInventoryTips") + ":superiorReforge");
            _player.WaitFor("UiInventorySuperiorReforge");
        }

        string Offered() => _player.TextOf("UiInventorySuperiorReforge/root/new/1/text");
    }

    /// <summary>The second one ends the first, whose last taps bring nothing.</summary>
    [Fact]
    public async Task Two_programs_cannot_sell_the_same_statue()
    {
        var statue = Inventory.GetStatueList().First(statue => statue.pos == 0);
        // The profile is fetched while the first program still has the line to itself, as the
        // state that both later sums start from.
        var before = AskServer();
        // Enters with the same device id, and so as the same user, which the next line makes sure
        // of.
        using var other = await SimulatedPlayer.Enter(_player.Game.Host.Server!.Address, Device.Id);
        Assert.Equal(UserManager.Current!.UserId, other.UserId);
        // The first program tries to sell after the second has entered, and the second then sells
        // the same statue. Its ret of 1 shows that the statue was still there.
        Inventory.StatueControll(StatueChange.StatueSell, statue.id, 0, false, null);
        var sold = await other.Ask(new C_To_S_1035 { cat = StatueChange.StatueSell, id = statue.id });
        Assert.Equal(1, sold.ret);
        _player.WaitFor("UiTips");
        var after = await other.Profile();
        Assert.Equal(before.statue!.Count - 1, after.statue!.Count);
        var row = CsvConfigManager.GetConfig<CsvStatue>(statue.tid)!;
        // The tables list prices from rarity 1 upwards, so the index is the rarity less one. One
        // statue fewer and one price more prove a single sale.
        var price = UiInventoryStatueTips.GetSellPrice(row.SellingPrice![statue.rarity - 1], row.UpgradeCoins![statue.rarity - 1], statue.level);
        Assert.Equal(before.diamond + price, after.diamond);
    }
}
