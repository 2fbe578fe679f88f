/*
 * Checks what a single item cell shows for goods of different types. The constructor loads one
 * table row per item, registers pictures and tower models, and builds a fresh cell on the canvas.
 * Each test fills that cell through Init and its other setters, then reads it back through Face,
 * Says and Picture, which look at the visible half of the cell, or directly from its objects.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ItemCellTests
{
    private const int Diamond = 1002;
    private const int Box = 1031;
    private const int Axe = 2100;
    private const int Tower = 6010;
    private const int OtherTower = 6020;
    private const int Hero = 7001;
    private const int Statue = 12001;

    private readonly UiScene _scene = new();
    private readonly ComItem _cell;

    public ItemCellTests()
    {
        // The Type column decides most of what the tests expect: 1 for diamond and box, 2 for the
        // axe, 6 for towers, 7 for the hero, 12 for the statue.
        TestTables.Load(("CsvItem", $"""
            ID,Name_L,Type,RarityType,Usable
            int,string,int,int,int[]
            {Diamond},Diamond,1,3,
            {Box},Box,1,4,[1]
            {Axe},Axe,2,1,
            {Tower},Cannon,6,2,
            {OtherTower},Cake,6,1,
            {Hero},Knight,7,3,
            {Statue},Owl,12,1,
            """));
        // The towers are left out because their icon is a model from a bundle, set up below,
        // instead of a sprite.
        ItemCells.AddPictures(Diamond, Box, Axe, Hero, Statue);
        // Of the four languages English alone has the "Lv." prefix, which the expected texts rely
        // on.
        Texts.Add<CsvLocalizedScript>("29d0fa9d-ce31-4b4e-b2f3-e23bb873e766,{0},{0},Lv. {0},{0}");
        LocalizedUtil.Instance.PrepareTextOnly();
        foreach (var tower in new[] { Tower, OtherTower })
        {
            // A tower's model is found by its item ID in the asset name. Its two bodies let a test
            // see which of them is switched on.
            AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Common).SetAsset(_scene.Read($"UiTowerItem_{tower}", """
                <Object>
                  <ComItemTower bodyRoot="#"><bodys><Item>#a</Item><Item>#b</Item></bodys></ComItemTower>
                  <Object name="a"/><Object name="b"/>
                </Object>
                """));
        }
        _cell = _scene.Read("screen", $"<Object>{ItemCells.Cell}</Object>").Make(_scene.Canvas.Object).Find("cell")!.Get<ComItem>()!;
    }

    /// <summary>
    /// A cell has one half for towers and one for everything else. Choosing at each call keeps the
    /// reading right after Init changes the kind of item.
    /// </summary>
    private SceneObject Face => _cell.Object.Find("tower")!.ActiveSelf ? _cell.Object.Find("tower")! : _cell.Object.Find("item")!;

    /// <summary>What one reads in one part of the cell; empty when it is hidden.</summary>
    private string Says(string part) => Face.Find(part) is { ActiveSelf: true } shown ? shown.Get<Label>()!.Text : "";

    /// <summary>
    /// Null means either that the part is hidden or that it is visible without a sprite.
    /// </summary>
    private string? Picture(string part) => Face.Find(part) is { ActiveSelf: true } shown ? shown.Get<Image>()!.Sprite?.Name : null;

    /// <summary>
    /// 0 and 1 are hidden unless their own flag asks for them, a missing count stays empty, and 25
    /// needs no flag.
    /// </summary>
    [Theory]
    [InlineData(null, false, false, "")]
    [InlineData("0", false, false, "")]
    [InlineData("0", false, true, "0")]
    [InlineData("1", false, false, "")]
    [InlineData("1", true, false, "1")]
    [InlineData("25", false, false, "25")]
    public void A_count_shows_when_it_tells_something(string? count, bool one, bool zero, string shown)
    {
        _cell.Init(Diamond);
        _cell.SetNum(count, one, zero);
        Assert.Equal(shown, Says("n"));
    }

    /// <summary>
    /// A rarity of 0 falls back to RarityType: the axe gets frame 1, the cannon counts as 2. For
    /// towers and heroes the rarities 2, 3 and 4 become frames 4, 5 and 0, while the mark keeps the
    /// rarity's own number. The axe uses its rarity as the frame directly and has no mark.
    /// </summary>
    [Theory]
    [InlineData(Axe, 4, "rarity_4", null)]
    [InlineData(Axe, 0, "rarity_1", null)]
    [InlineData(Tower, 0, "rarity_4", "tower_fragment_rarity_2")]
    [InlineData(Tower, 4, "rarity_0", "tower_fragment_rarity_4")]
    [InlineData(Hero, 3, "rarity_5", "tower_fragment_rarity_3")]
    public void Towers_and_heroes_have_three_rarities_and_a_mark_for_pieces(int item, int rarity, string frame, string? mark)
    {
        _cell.Init(new Item { tid = item, num = 1, rarity = rarity });
        Assert.Equal((frame, mark), (Picture("frame"), Picture("pieces")));
    }

    [Theory]
    [InlineData(Diamond, "", "x2K", "x2K")]
    [InlineData(Box, "", "x2K", "x2K")]
    [InlineData(Axe, "Lv. 2000", "x1", "x1")]
    [InlineData(Tower, "", "x2K", "x1")]
    [InlineData(Hero, "", "x2K", "")]
    [InlineData(Statue, "", "x1", "x1")]
    public void What_is_received_tells_its_number_or_its_level(int item, string centre, string bottom, string bottomOfLarge)
    {
        _cell.Init(item);
        _cell.SetItemDataPlus(item, 1, 2000, 2000);
        Assert.Equal((centre, bottom, ""), (Says("centre"), Says("bottom"), Says("n")));
        // The same numbers passed as long give other results: the tower's "x2K" becomes "x1" and
        // the hero's text disappears, while the other items keep theirs.
        _cell.SetItemDataPlus(item, 1, 2000L, 2000L);
        Assert.Equal((centre, bottomOfLarge), (Says("centre"), Says("bottom")));
    }

    /// <summary>
    /// The last argument, 26, is an amount for the diamond and the tower but a level for the axe
    /// and the statue. Both kinds of text land in the same part, n.
    /// </summary>
    [Theory]
    [InlineData(Diamond, "26")]
    [InlineData(Tower, "26")]
    [InlineData(Axe, "Lv. 26")]
    [InlineData(Statue, "Lv. 26")]
    public void A_gift_says_how_many_come_or_at_which_level(int item, string shown)
    {
        _cell.ShowGift(item, 1, 26);
        Assert.Equal(shown, Says("n"));
    }

    [Fact]
    public void A_cell_used_again_shows_nothing_of_before()
    {
        _cell.Init(Tower);
        var model = Assert.Single(Face.Find("icon")!.Children);
        // Filling the cell with the same tower keeps its model object. Another tower replaces it,
        // and Single also proves that the old model has left the icon.
        _cell.Init(Tower);
        Assert.Same(model, Assert.Single(Face.Find("icon")!.Children));
        _cell.Init(OtherTower);
        Assert.NotSame(model, Assert.Single(Face.Find("icon")!.Children));
        Assert.Equal([true, false], Face.Find("icon")!.Children[0].Children.Select(body => body.ActiveSelf));

        _cell.Init(Axe, 3, 5);
        _cell.SetLocked(true);
        _cell.SetUseFlag(true);
        Assert.Equal(("item", "item_2100", "5"), (Face.Name, Picture("icon"), Says("n")));
        // 99 is not in the table. Such an item must clear everything the axe left behind,
        // including lock, use mark and the button's readiness.
        _cell.Init(99);
        Assert.Equal((null, null, "", ""), (Picture("icon"), Picture("frame"), Says("n"), Says("text")));
        Assert.False(Face.Find("lock")!.ActiveSelf || Face.Find("used")!.ActiveSelf || _cell.Get<Button>()!.Interactable);
    }

    [Fact]
    public void A_piece_keeps_the_looks_of_its_item_whatever_its_own_number_is()
    {
        // The server's number of this axe is that of a hero.
        _cell.Init(new CaptureStruct(new InventoryItem(Axe) { msgItemID = Hero, rarity = 2, level = 7 }, null));
        Assert.Equal(("rarity_2", "Lv. 7"), (Picture("frame"), Says("text")));
        // The picture is read after the count changes, so a later setter must not bring the look
        // of msgItemID in either.
        _cell.SetNum("3", false, false);
        Assert.Equal("item_2100", Picture("icon"));
    }

    [Fact]
    public void A_tap_goes_to_the_owner_or_opens_what_there_is_to_know()
    {
        _scene.AddTemplate(UiConfig.UiItemInfo, ItemCells.Info);
        List<int> tapped = [];
        _cell.Init(Diamond, 0, 25);
        _cell.SetClickCallback(tapped.Add);
        _scene.Tap(_cell.Object);
        Assert.Equal([Diamond], tapped);
        Assert.False(_scene.Manager.IsUiValid(UiConfig.UiItemInfo));

        _scene.Run(0.2);
        // One tap runs a callback that removes itself and then still opens the info window. The
        // cell therefore has to judge whether it has an owner after the callback has run.
        _cell.SetClickCallback(_ => _cell.SetClickCallback(null));
        _scene.Tap(_cell.Object);
        var info = _scene.Manager.GetUi(UiConfig.UiItemInfo)!.Object;
        Assert.Equal(("Diamond", "25"), (info.Find("name")!.Get<Label>()!.Text, info.Find("count")!.Get<Label>()!.Text));
        Assert.True(info.Find("count")!.ActiveSelf);
    }

    /// <summary>
    /// With a maximum of 0 the bar is full and the text is the bare value. 15 of 10 stops the fill
    /// at 1 but keeps the true number in the text; 5 of 10 fills half.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 1, "5")]
    [InlineData(15, 10, 1, "15/10")]
    [InlineData(5, 10, 0.5f, "5/10")]
    public void Progress_never_runs_over(int value, int most, float fill, string text)
    {
        _cell.InitProgress();
        _cell.SetProgress(value, most);
        Assert.Equal(fill, _cell.Object.Find("progress/value")!.Get<Image>()!.Fill);
        Assert.Equal(text, _cell.Object.Find("progress/text")!.Get<Label>()!.Text);
    }
}
