/*
 * Checks the inventory list, which sorts items into five groups by type and shows pieces the
 * player owns as well as those still missing. The constructor loads the items, sets the display
 * rule, initialises the inventory, sets the player's equipment and builds the list inactive.
 * SetVisible starts the building, which goes on over later frames, so tests run the scene when
 * they need the complete list. Changes arrive through the settings with an event, or through
 * SetData.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class EquipmentListTests
{
    private readonly UiScene _scene = new();
    private readonly UiInventoryList _list;

    public EquipmentListTests()
    {
        TestTables.Load(
            ("CsvItem", """
                ID,Type,RarityType
                int,int,int
                2104,2,1
                2101,2,1
                2102,2,3
                2103,2,2
                2105,2,2
                3101,3,1
                """),
            ("CsvBaseValueTemplate", "ID,BaseValue\nint,float\n1,10\n"));
        ItemCells.AddPictures(2101, 2102, 2103, 2104, 2105, 3101);
        // The settings are static and outlive a test, so the rule is set here; 0 also shows pieces
        // the player does not own.
        SettingsManager.CurrentSettings.displayRule = 0;
        InventoryManager.Instance.Init();
        UserManager.SetUserData(new CustomUser { equip = [Piece(1, 2102, 5, 2), Piece(2, 2104, 9, 1), Piece(3, 2101, 9, 2)], item = [] });
        string[] groups = ["a", "b", "c", "d", "e"];
        var rows = string.Concat(groups.Select(name =>
            $"""<Object name="{name}Title" size="600 40"/><Object name="{name}" size="600 100"><GridLayout cell="100" spacing="10" columns="2"/></Object>"""));
        _list = _scene.Read("list", $"""
            <Object size="600 300" active="false">
              <ScrollView content="#rows"/>
              <UiInventoryList scrollRect="#" itemTemplate="#cell">
                <pageRoots>{string.Concat(groups.Select(name => $"<Item>#rows/{name}</Item>"))}</pageRoots>
                <pageTitles>{string.Concat(groups.Select(name => $"<Item>#rows/{name}Title</Item>"))}</pageTitles>
              </UiInventoryList>
              <Object name="rows" size="600 300" stick="wide top" pivot="0.5 1"><ColumnLayout/><FitContent height="true"/>{rows}</Object>{ItemCells.Cell}
            </Object>
            """).Make(_scene.Canvas.Object).Get<UiInventoryList>()!;
    }

    private static Equip Piece(int id, int tid, int level, int rarity) => new() { id = id, tid = tid, level = level, rarity = rarity, buff_id = 1 };

    /// <summary>
    /// Reads the cells in child order, which is the order on screen, and skips the inactive ones.
    /// </summary>
    private string Shown(string group) => string.Join(" ", _list.Object.Find($"rows/{group}")!.Children
        .Where(cell => cell.ActiveSelf).Select(cell => cell.Get<ComItem>()!.GetItemID()));

    /// <summary>
    /// 2101, 2102 and 2104 are owned and stay ahead of 2103 and 2105 under each rule. Under rule 3
    /// the two at level 9 come before 2102 at level 5, and of those two the one of higher rarity
    /// leads.
    /// </summary>
    [Theory]
    [InlineData(0, "2101 2102 2104 2103 2105")]
    [InlineData(1, "2101 2102 2104 2103 2105")]
    [InlineData(2, "2104 2101 2102 2103 2105")]
    [InlineData(3, "2101 2104 2102 2105 2103")]
    public void What_the_player_owns_comes_first_in_the_chosen_order(int rule, string expected)
    {
        _list.SetVisible(true);
        _scene.Run(0.1);
        // The setting is changed before the event goes out, as the filter screen does it.
        SettingsManager.CurrentSettings.sortRule = rule;
        EventManager.sendEvent(EventName.Inventory_Filter_Sort, rule);
        Assert.Equal(expected, Shown("a"));
    }

    [Fact]
    public void The_list_is_built_over_several_frames_and_takes_changes_meanwhile()
    {
        _list.SetVisible(true);
        // No frame has run yet, so only four of the five cells exist.
        Assert.Equal(4, Shown("a").Split(' ').Length);
        SettingsManager.CurrentSettings.displayRule = 1;
        // Rule 1 keeps only owned pieces, and the list must obey it although it is still being
        // built.
        EventManager.sendEvent(EventName.Inventory_Filter_Display, 1);
        Assert.Equal("2101 2102 2104", Shown("a"));

        // Hidden in the middle and shown again, it goes on.
        _list.SetVisible(false);
        Assert.False(_list.IsInitialized);
        _list.SetVisible(true);
        _scene.Run(0.1);
        Assert.True(_list.IsInitialized);
        Assert.Equal("2101 2102 2104", Shown("a"));
        // Three cells in two columns make two rows: 2 * 110 - 10 = 210, plus 20 gives 230. Group b
        // has nothing owned, so it shrinks to 0 and its title is hidden.
        Assert.Equal((2 * 110 - 10 + 20, 0), (_list.Object.Find("rows/a")!.Box!.Size.Y, _list.Object.Find("rows/b")!.Box!.Size.Y));
        Assert.False(_list.Object.Find("rows/bTitle")!.ActiveSelf);
    }

    [Fact]
    public void A_new_piece_shows_without_building_anew()
    {
        _list.SetVisible(true);
        _scene.Run(0.1);
        // 3101 was already listed as a missing piece, so its cell only has to lose the lock.
        UserManager.Current!.SetEquipData([.. UserManager.Current.Equip!, Piece(4, 3101, 1, 1)]);
        _list.SetData();
        var cell = _list.Object.Find("rows/b")!.Children[0];
        Assert.False(cell.Find("item/lock")!.ActiveSelf);
        List<(int, int)> taps = [];
        EventManager.addEvent<int, int>(EventName.Inventory_Ui_Click, (type, id) => taps.Add((type, id)));
        cell.Get<Button>()!.Click();
        // The click reports the item's table id, 3101, and not 4, the id of the owned piece.
        Assert.Equal([(InventoryClick.Equipment, 3101)], taps);
    }
}
