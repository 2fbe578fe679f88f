/*
 * Covers two helpers around item lists: the bookkeeping that adds to or takes from a list, and the
 * plain reward window that lays out its cells itself.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ItemHelperTests
{
    /// <summary>
    /// An entry that falls to 0 is removed, as 5 - 5 shows. The add flag matters just for items not
    /// yet in the list: 9 is appended with a count of 4, but not with -4.
    /// </summary>
    [Theory]
    [InlineData(7, -5, true, "8x2")]
    [InlineData(7, -3, true, "7x2 8x2")]
    [InlineData(7, 4, false, "7x9 8x2")]
    [InlineData(9, 4, false, "7x5 8x2")]
    [InlineData(9, 4, true, "7x5 8x2 9x4")]
    [InlineData(9, -4, true, "7x5 8x2")]
    public void What_is_used_up_leaves_the_list(int item, int count, bool add, string expected)
    {
        List<Item> items = [new() { tid = 7, num = 5 }, new() { tid = 8, num = 2 }];
        UiOptionalItemHelper.ListAddItem(items, item, count, add);
        Assert.Equal(expected, string.Join(' ', items.Select(owned => $"{owned.tid}x{owned.num}")));
    }

    [Fact]
    public void The_plain_list_of_rewards_fills_rows_of_five_one_after_another()
    {
        UiScene scene = new();
        TestTables.Load(("CsvItem", "ID,Type,RarityType\nint,int,int\n1001,1,1\n"));
        ItemCells.AddPictures(1001);
        scene.AddTemplate(UiConfig.UiReward, $"""
            <Object>
              <UiReward preItem="#cell" itemRoot="#list" btnClose="#close"/>
              <Object name="list"/><Object name="close" rect="0 0 100 100"/>{ItemCells.Cell.Replace("<Object name=\"cell\"", "<Object name=\"cell\" active=\"false\"")}
            </Object>
            """);
        scene.Manager.Show<UiReward>(UiConfig.UiReward, list => list.SetData([.. Enumerable.Repeat(new Reward { tid = 1001, num = 3 }, 7)]));
        var cells = scene.Manager.GetUi(UiConfig.UiReward)!.Object.Find("list")!.Children;
        Assert.Equal((50, -75), (cells[0].Box!.Offset.X, cells[0].Box!.Offset.Y));
        // Cell 6 is the second of the second row: 50 + 120 across, -75 - 170 down.
        Assert.Equal((170, -245), (cells[6].Box!.Offset.X, cells[6].Box!.Offset.Y));
        // All seven cells exist at once, but they appear one by one.
        Assert.Equal(1, cells.Count(cell => cell.ActiveSelf));
        scene.Run(1.2);
        Assert.All(cells, cell => Assert.True(cell is { ActiveSelf: true, Scale.X: 1 }));
    }
}
