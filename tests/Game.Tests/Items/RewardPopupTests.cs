/*
 * Follows the reward popup and its shop variant from entrance to close, including rewards that
 * queue up behind an open one. Both windows are built from the same markup in Popup and List. Show
 * passes the items in and returns the window, which is reused for the queued rewards, so a test
 * can keep one reference throughout. Time moves just through the scene's Run, and cell scales tell
 * how far the entrance has come.
 */
using System.Numerics;
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class RewardPopupTests
{
    private readonly UiScene _scene = new();

    public RewardPopupTests()
    {
        TestTables.Load(("CsvItem", "ID,Type,RarityType\nint,int,int\n1001,1,1\n1003,1,1\n2100,2,1\n6010,6,1\n6020,6,3\n7001,7,3\n7002,7,1\n"));
        ItemCells.AddPictures(1001, 1003, 2100, 7001, 7002);
        UserManager.SetUserData(new CustomUser());
        _scene.AddTemplate(UiConfig.UiGetReward, Popup("UiGetReward"));
        // The parameter goes straight into the tag, so the extra attribute travels along with the
        // component's name.
        _scene.AddTemplate(UiConfig.UiGetShopReward, Popup("UiGetShopReward extraRewardShowConfig=\"#root/bg (2)/onTop\""));
    }

    private static string Popup(string component) => $"""
        <Object>
          <{component} maskObj="#mask" closeInfo="#root/hint" svConfig="#root/bg (2)/list" bg2ShowAnimPreset="PopSpin"/>
          <Object name="mask" rect="0 0 720 200"/>
          <Object name="root">
            <Object name="bg (2)" size="600 600">{List("list")}{List("onTop")}</Object>
            <Object name="hint" size="300 50"/>
          </Object>
        </Object>
        """;

    /// <summary>
    /// The markup is used twice in one window, so references carry the full path. A bare "#cell"
    /// would not tell the two lists apart, hence the Replace on the shared cell.
    /// </summary>
    private static string List(string name) => $"""
        <Object name="{name}" size="600 400">
          <ScrollView content="#root/bg (2)/{name}/cells"/>
          <GridRecyclableScrollViewConfig scrollRect="#root/bg (2)/{name}" content="#root/bg (2)/{name}/cells" gridLayout="#root/bg (2)/{name}/cells"
            itemTemplate="#root/bg (2)/{name}/cell" columns="4"/>
          <Object name="cells" size="600 400" stick="left top" pivot="0.5 1"><GridLayout cell="100" columns="4"/></Object>
          {ItemCells.Cell.Replace("#cell", $"#root/bg (2)/{name}/cell")}
        </Object>
        """;

    /// <summary>
    /// When the popup is already open, the items wait in its queue and the same window comes back.
    /// </summary>
    private UiGetReward Show(params List<Item> items)
    {
        _scene.Manager.Show<UiGetReward>(UiConfig.UiGetReward, popup => popup.ShowItem(items));
        return (UiGetReward)_scene.Manager.GetUi(UiConfig.UiGetReward)!;
    }

    /// <summary>
    /// Reads the active cells in order: 0 is a cell that has not popped in yet, 1 one at rest.
    /// Rounding hides the last traces of the animation.
    /// </summary>
    private static List<float> CellSizes(UiGetReward popup) =>
        [.. popup.Object.Find("root/bg (2)/list/cells")!.Children.Where(cell => cell.ActiveSelf).Select(cell => MathF.Round(cell.Scale.X, 2))];

    [Fact]
    public void Heroes_then_towers_come_first_by_rarity_and_the_rest_keeps_its_place()
    {
        List<Item> items =
        [
            new() { tid = 1001 }, new() { tid = 6010, rarity = 1 }, new() { tid = 2100 }, new() { tid = 7002, rarity = 2 },
            new() { tid = 6020, rarity = 3 }, new() { tid = 7001 }, new() { tid = 7002, rarity = 3, num = 2 },
        ];
        // 1001 and 2100 stay at indexes 0 and 2. The other five places are refilled with heroes
        // (type 7) and then towers (type 6), highest rarity first. 7001 has no rarity of its own
        // and takes 3 from the table.
        Assert.Equal([1001, 7001, 2100, 7002, 7002, 6020, 6010], UiGetReward.SortRewardItemsForDisplay(items).Select(item => item.tid));
        // Index 3 holds the 7002 of rarity 3, which overtakes the one of rarity 2 listed before
        // it.
        Assert.Equal(2, UiGetReward.SortRewardItemsForDisplay(items)[3].num);
    }

    [Fact]
    public void Everything_pops_in_and_the_list_scrolls_only_then()
    {
        var popup = Show(new() { tid = 1001, num = 5 }, new() { tid = 2100, num = 1 });
        var list = popup.Object.Find("root/bg (2)/list")!.Get<ScrollView>()!;
        Assert.Equal([0, 0], CellSizes(popup));
        _scene.Run(0.3);
        // At 0.3 seconds the cells are laid out but still at size 0, and the list must not scroll
        // until they are in.
        Assert.Equal([0, 0], CellSizes(popup));
        Assert.False(list.SwitchedOn);
        _scene.Run(1.2);
        Assert.Equal([1, 1], CellSizes(popup));
        Assert.True(list.SwitchedOn);
        Assert.Equal((Vector2.One, 0f), (popup.Object.Find("root/bg (2)")!.Scale, popup.Object.Find("root/bg (2)")!.Rotation));
    }

    [Fact]
    public void Rewards_wait_for_each_other_but_not_beyond_the_hall()
    {
        var popup = Show(new Item { tid = 1001, num = 5 });
        Show(new Item { tid = 2100, num = 1 }, new Item { tid = 2100, num = 2 });
        _scene.Run(2);
        // Still one cell: the second reward, which has two, waits until the first is tapped away.
        Assert.Equal([1], CellSizes(popup));
        _scene.Tap(popup.Object.Find("mask")!);
        Show(new Item { tid = 7001, num = 1 });
        _scene.Run(2);
        Assert.Equal([1, 1], CellSizes(popup));
        // Hiding all windows must also empty the queue, or the waiting hero would bring the popup
        // back during the next two seconds.
        _scene.Manager.HideAllExcept();
        _scene.Run(2);
        Assert.False(popup.IsValid());
        Show(new Item { tid = 1003, num = 1 });
        _scene.Tap(popup.Object.Find("mask")!);
        _scene.Run(2);
        // After a new reward is shown and tapped away nothing follows it, so the queue did not
        // survive the hiding.
        Assert.False(popup.IsValid());
    }

    [Fact]
    public void Of_two_purchases_each_shows_its_own_gift_and_counts_when_it_closes()
    {
        Buy(rubies: 50, onTop: 2100);
        Buy(rubies: 30, onTop: 7001);
        var popup = _scene.Manager.GetUi(UiConfig.UiGetShopReward)!;
        // The profile already holds 80 rubies here, but the display must lag behind: 0 while the
        // first popup is open, 50 once it closes, 80 after the second.
        Assert.Equal((2100, 0), (OnTop(), ShownRubies()));
        Close();
        Assert.Equal((7001, 50), (OnTop(), ShownRubies()));
        Close();
        Assert.Equal((false, 80), (popup.IsValid(), ShownRubies()));

        void Buy(int rubies, int onTop)
        {
            // The popup is shown before the count rises, so the new rubies can be held back from
            // the display.
            _scene.Manager.Show<UiGetShopReward>(
                UiConfig.UiGetShopReward, shown => shown.ShowItems([new Item { tid = 1001, num = rubies }], [new Item { tid = onTop, num = 1 }]));
            var before = UserManager.Current!.RedDiamond;
            UserManager.Current.SetRedDiamond(before, before + rubies);
        }

        void Close()
        {
            // The first wait lets the entrance finish, so that the tap closes the popup instead of
            // cutting the entrance short. The second leaves time for the flight and for the next
            // purchase to appear.
            _scene.Run(2);
            _scene.Tap(popup.Object.Find("mask")!);
            _scene.Run(3);
        }

        // Single fails if the gift of the other purchase is shown as well.
        int OnTop() => popup.Object.Find("root/bg (2)/onTop/cells")!.Children.Single(static cell => cell.ActiveSelf).Get<ComItem>()!.GetItemID();

        // Without a held-back amount the display equals the profile's count.
        static int ShownRubies() =>
            CurrencyFlyManager.Instance!.TryGetDeferredDisplay(CurrencyFlyType.RedDiamond, out var shown) ? shown : UserManager.Current!.RedDiamond;
    }

    [Fact]
    public void An_early_tap_ends_the_entrance_and_lets_the_currencies_fly()
    {
        var popup = Show(new() { tid = 1001, num = 5 }, new() { tid = 1003, num = 5 });
        _scene.Run(0.25);
        Assert.True(CurrencyFlyManager.Instance!.HasPending(CurrencyFlyType.Exp));
        _scene.Tap(popup.Object.Find("mask")!);
        // The tap itself brings cells and hint to their final state, without a frame in between.
        // The popup then closes by itself, with no second tap.
        Assert.Equal([1, 1], CellSizes(popup));
        Assert.Equal(1, popup.Object.Find("root/hint")!.Get<CanvasGroup>()!.Alpha);
        _scene.Run(0.15);
        Assert.False(popup.IsValid());
        Assert.False(CurrencyFlyManager.Instance.HasPending(CurrencyFlyType.Exp));

        // The next reward finds everything at its place.
        Show(new Item { tid = 2100, num = 1 });
        _scene.Run(2);
        Assert.Equal([1], CellSizes(popup));
        Assert.Equal(Vector2.One, popup.Object.Find("root")!.Scale);
    }
}
