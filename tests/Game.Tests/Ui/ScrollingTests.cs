/*
 * Checks lists that scroll: grids that reuse a few views for many records, lists that glide to a
 * line, strips nested in lists, taps beside the cells and the alignment of a short last row. Grid
 * and TapsBlank build a list from a template in the middle of the screen, and the tests drive it
 * by setting data, moving the content or posting pointer events. Results are read from the
 * content's offset and the active views. With the vertical lists a growing Y offset leads to later
 * records.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ScrollingTests
{
    private readonly UiScene _scene = new();

    /// <summary>
    /// Keeps the record it was last given, which lets a test see which record a reused view stands
    /// for.
    /// </summary>
    public sealed class NumberItem : Component, IScrollViewItem<int>
    {
        [Runtime] public int Number;

        public void ItemDataRefresh(int data) => Number = data;
    }

    /// <summary>A window of 320 x 400 in the middle of the screen, over cells of 100 x 90 with 10 between them.</summary>
    private GridRecyclableScrollView<NumberItem, int> Grid(string settings, out GridRecyclableScrollViewConfig config)
    {
        var list = _scene.Read("list", $"""
            <Object size="320 400">
              <ScrollView content="#content" viewport="#"/>
              <GridRecyclableScrollViewConfig scrollRect="#" content="#content" itemTemplate="#content/item" gridLayout="#content" {settings}/>
              <Object name="content" rect="0 0 320 10" stick="wide top" pivot="0.5 1">
                <GridLayout cell="100 90" spacing="10"/>
                <Object name="item" size="10 10"><Image hits="true"/><NumberItem/></Object>
              </Object>
            </Object>
            """).Make(_scene.Canvas.Object);
        config = list.Get<GridRecyclableScrollViewConfig>()!;
        // The scroll view is a plain object built around the config, not a component of the
        // template, so a test has to hold on to it itself.
        return new GridRecyclableScrollView<NumberItem, int>(config);
    }

    /// <summary>
    /// Y is turned round so that lower rows have larger numbers. Subtracting from 0 also prints a
    /// zero as "0", where a plain minus sign would print "-0".
    /// </summary>
    private static string Places(GridRecyclableScrollView<NumberItem, int> grid)
        => string.Join(" ", grid.ActiveItems.Select(item => $"{item.Number}:{item.Box!.Offset.X},{0 - item.Box.Offset.Y}"));

    /// <summary>
    /// Three cells and two gaps fill the width of 320 exactly. A lone cell is centred at (320 -
    /// 100) / 2 = 110 or set right at 220. Two columns take 210 and start at 110 when set right.
    /// Zero columns count as one. Sideways, two cells of 90 and a gap take 190 of the 400, so they
    /// start at 210 and a lone one at 310.
    /// </summary>
    [Theory]
    [InlineData("", 4, "0:0,0 1:110,0 2:220,0 3:0,100")]
    [InlineData("topHorizontalAlignment=\"CenterTop\"", 4, "0:0,0 1:110,0 2:220,0 3:110,100")]
    [InlineData("columns=\"2\" topHorizontalAlignment=\"RightTop\"", 3, "0:110,0 1:220,0 2:220,100")]
    [InlineData("columns=\"0\"", 2, "0:0,0 1:0,100")]
    [InlineData("scrollDirection=\"Horizontal\" rows=\"2\" leftVerticalAlignment=\"BottomLeft\"", 3, "0:0,210 1:0,310 2:110,310")]
    public void Each_line_is_aligned_by_its_own_cells(string settings, int count, string expected)
    {
        var grid = Grid(settings, out _);
        grid.SetData([.. Enumerable.Range(0, count)]);
        Assert.Equal(expected, Places(grid));
        grid.SetData(null);
        Assert.Empty(grid.ActiveItems);
    }

    [Fact]
    public void Thousands_of_records_need_a_handful_of_views()
    {
        var grid = Grid("columns=\"1\" enableAutoSnap=\"false\"", out var config);
        // Four lines of 100 fill the window, and one more is kept at either end: record 2000 is on
        // top, and the views hold 1999 to 2004.
        grid.SetData([.. Enumerable.Range(0, 5000)], 2000);
        Assert.Equal(Enumerable.Range(1999, 6), grid.ActiveItems.Select(item => item.Number));

        _scene.Post(InputKind.PointerDown, new Vector2(360, 720));
        _scene.Post(InputKind.PointerMove, new Vector2(360, 735));
        for (var y = 740; y <= 880; y += 20)
        {
            _scene.Post(InputKind.PointerMove, new Vector2(360, y));
        }
        // The first move of 15 starts the drag and does not scroll, so 880 - 735 = 145 is left.
        // Snapping is off, or this offset would not hold.
        Assert.Equal(2000 * 100 + 145, config.content.Offset.Y, 0.1f);
        Assert.Equal(Enumerable.Range(2000, 6), grid.ActiveItems.Select(item => item.Number));

        // The old position lies far beyond ten records, so it is drawn back to the end: ten lines
        // of 100, less the last gap and the window's height, make 590.
        grid.SetDataKeepPosition([.. Enumerable.Range(0, 10)]);
        Assert.Equal(10 * 100 - 10 - 400, config.content.Offset.Y);
        Assert.Equal(9, grid.ActiveItems[^1].Number);
        Assert.True(config.content.Object.Children.Count < 10);
    }

    /// <summary>
    /// The nearest line wins, and a tie goes to the even one: 1.5 lines become 2, and 2.5 become 2
    /// as well. 580 would round to 600, but the list ends at 590.
    /// </summary>
    [Theory]
    [InlineData(149, 100)]
    [InlineData(150, 200)]
    [InlineData(250, 200)]
    [InlineData(251, 300)]
    [InlineData(580, 590)]
    public void At_rest_the_list_glides_to_a_line_also_while_paused(float from, float to)
    {
        var grid = Grid("columns=\"1\"", out var config);
        grid.SetData([.. Enumerable.Range(0, 10)]);
        _scene.World.Clock.Speed = 0;
        config.content.Offset = config.content.Offset with { Y = from };
        _scene.Pass(1 / 60.0);
        // The first frame moves 3.5 whether the line is 10 or 50 away, so the pace does not depend
        // on the distance.
        Assert.Equal(3.5f, Math.Abs(config.content.Offset.Y - from), 0.01f);
        _scene.Run(0.5);
        Assert.Equal(to, config.content.Offset.Y, 0.001f);
    }

    [Fact]
    public void Nothing_glides_under_the_finger()
    {
        var grid = Grid("columns=\"1\"", out var config);
        grid.SetData([.. Enumerable.Range(0, 10)]);
        _scene.Post(InputKind.PointerDown, new Vector2(360, 720));
        _scene.Post(InputKind.PointerMove, new Vector2(360, 730));
        _scene.Post(InputKind.PointerMove, new Vector2(360, 770));
        _scene.Run(1);
        Assert.Equal(40, config.content.Offset.Y, 0.1f);
        _scene.Post(InputKind.PointerUp, new Vector2(360, 770));
        _scene.Run(1);
        Assert.Equal(0, config.content.Offset.Y, 0.001f);
    }

    /// <summary>
    /// The first move decides who gets the drag and the second one scrolls. As much upright as
    /// sideways still goes to the list; 30 sideways against 10 upright stays with the strip.
    /// </summary>
    [Theory]
    [InlineData(30, 30, true)]
    [InlineData(30, 10, false)]
    public void A_strip_gives_upright_drags_to_the_list_around_it(int x, int y, bool toList)
    {
        var outer = _scene.Read("outer", """
            <Object size="400 400">
              <ScrollView content="#rows"/>
              <Object name="rows" rect="0 0 400 2000">
                <Object name="strip" rect="0 100 400 300">
                  <ScrollView content="#rows/strip/cells" horizontal="true" vertical="false"/>
                  <NestedScrollRectDragRouter/>
                  <Object name="cells" rect="0 0 2000 300"/>
                </Object>
              </Object>
            </Object>
            """).Make(_scene.Canvas.Object);
        var rows = outer.Find("rows")!.Box!;
        var cells = outer.Find("rows/strip/cells")!.Box!;
        (var rowsAt, var cellsAt) = (rows.Offset, cells.Offset);
        Vector2 start = new(360, 720);
        _scene.Post(InputKind.PointerDown, start);
        _scene.Post(InputKind.PointerMove, start + new Vector2(-x, y));
        _scene.Post(InputKind.PointerMove, start + 2 * new Vector2(-x, y));
        Assert.Equal(toList ? y : 0, rows.Offset.Y - rowsAt.Y, 0.1f);
        Assert.Equal(toList ? 0 : -x, cells.Offset.X - cellsAt.X, 0.1f);
        // A hidden strip lets go of the list at once, which then glides on.
        outer.Find("rows/strip")!.SetActive(false);
        var left = rows.Offset;
        _scene.Run(0.1);
        Assert.Equal(toList, Math.Abs(rows.Offset.Y - left.Y) > 0.1f);
        // Whoever had the drag, the strip must be able to scroll sideways afterwards, or it would
        // be stuck when shown again.
        Assert.True(outer.Find("rows/strip")!.Get<ScrollView>()!.Horizontal);
    }

    /// <summary>
    /// A finger may slip by 10 and still tap, but not by 11. At -100 the tap lands on the cell in
    /// the left half.
    /// </summary>
    [Theory]
    [InlineData(100, 10, true)]
    [InlineData(100, 11, false)]
    [InlineData(-100, 0, false)]
    public void Only_taps_beside_the_cells_count_as_blank(int place, int move, bool isBlank) =>
        Assert.Equal(isBlank, TapsBlank(place, move, settings: "", cell: ""));

    /// <summary>
    /// With blockContentChildren off, a bare cell counts as blank. A Button or a ButtonEvent still
    /// blocks the tap, and each has its own switch, so a cell with both needs both switched off.
    /// </summary>
    [Theory]
    [InlineData("", "", true)]
    [InlineData("", "<Button/>", false)]
    [InlineData("blockSelectable=\"false\"", "<Button/>", true)]
    [InlineData("blockSelectable=\"false\"", "<Button/><ButtonEvent/>", false)]
    [InlineData("blockSelectable=\"false\" blockButtonEvent=\"false\"", "<Button/><ButtonEvent/>", true)]
    public void A_list_may_overlook_cells_that_answer_no_taps(string settings, string cell, bool isBlank) =>
        Assert.Equal(isBlank, TapsBlank(-100, 0, $"blockContentChildren=\"false\" {settings}", cell));

    /// <summary>Taps a list of 400 x 400 in the middle of the screen, whose left half is a cell.</summary>
    private bool TapsBlank(int place, int move, string settings, string cell)
    {
        var list = _scene.Read("list", $"""
            <Object size="400 400">
              <ScrollView content="#content"/>
              <ScrollRectBlankClickHandler scrollRect="#" {settings}/>
              <Object name="content" rect="0 0 400 400">
                <Object name="cell" rect="0 0 200 400"><Image hits="true"/>{cell}</Object>
              </Object>
            </Object>
            """).Make(_scene.Canvas.Object);
        var isBlank = false;
        list.Get<ScrollRectBlankClickHandler>()!.OnBlankClick += () => isBlank = true;
        _scene.Post(InputKind.PointerDown, new Vector2(360 + place, 720));
        _scene.Post(InputKind.PointerUp, new Vector2(360 + place + move, 720));
        return isBlank;
    }

    /// <summary>
    /// Seven cells in three columns leave one for the last row, which is moved by 110 or 220. Six
    /// fill their rows, and the last is at 220 without a shift.
    /// </summary>
    [Theory]
    [InlineData(7, ChildAlign.MiddleCentre, 110)]
    [InlineData(7, ChildAlign.TopRight, 220)]
    [InlineData(7, ChildAlign.TopLeft, 0)]
    [InlineData(6, ChildAlign.TopRight, 220)]
    public void A_short_last_row_is_aligned_like_the_others(int count, ChildAlign align, float lastX)
    {
        SceneObject grid = new("grid", _scene.Canvas.Object);
        grid.Add<Box>().ExtraSize = new Vector2(320, 400);
        var layout = grid.Add<ZyGridLayoutGroup>();
        (layout.Cell, layout.Spacing, layout.Columns, layout.Align) = (new Vector2(100, 100), new Vector2(10, 10), 3, align);
        for (var i = 0; i < count; i++)
        {
            new SceneObject("cell", grid).Add<Box>();
        }
        _scene.Pass(0.1);
        // A second layout must come to the same places; a shift added on top of the first would
        // show here.
        layout.Box!.MarkLayout();
        _scene.Pass(0.1);
        // The offset is measured to the middle of the cell, hence half its width of 100 on top.
        Assert.Equal(lastX + 50, grid.Children[^1].Box!.Offset.X);
    }
}
