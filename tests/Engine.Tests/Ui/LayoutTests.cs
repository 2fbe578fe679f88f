/*
 * Checks where rows, columns and grids put their children and how large content-fitted boxes
 * become. Most tests build a parent of 400 x 300 with `Fill`, add a layout component, run a frame
 * and compare the text from `Places`. Layout is worked out in a pass of its own, which a frame
 * runs and which `Layout.Run` or `Layout.Rebuild` can start directly. Changing children alone
 * therefore moves nothing until such a pass.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class LayoutTests
{
    private readonly UiStage _stage = new();

    /// <summary>
    /// Stands in for wrapped text, whose height depends on the width it was given: 10 units a
    /// letter, 20 units a line.
    /// </summary>
    private sealed class Words : Component, ILayoutSize
    {
        public int Letters;

        public float PreferredWidth => Letters * 10;

        /// <summary>
        /// At a width of 200, 50 letters need 500 / 200 = 2.5, rounded up to 3 lines, so 60. The
        /// lower limit of 1 keeps a box without width from dividing by zero.
        /// </summary>
        public float PreferredHeight => MathF.Ceiling(Letters * 10 / Math.Max(Box!.Size.X, 1)) * 20;
    }

    private SceneObject Fill(int children, Vector2 size)
    {
        var parent = _stage.Place("parent", 100, 100, 400, 300);
        for (var i = 0; i < children; i++)
        {
            new SceneObject("child" + i, parent).Add<Box>().ExtraSize = size;
        }
        return parent;
    }

    /// <summary>Left, top, width and height of each child, counted from its parent's upper left corner.</summary>
    private static string Places(SceneObject parent) => string.Join(" | ", parent.Children.Where(child => child.ActiveSelf).Select(child =>
    {
        var box = child.Box!;
        // `Position` is where the pivot lies, so the scaled lower left corner of the child's own
        // rectangle is added to reach its corner.
        var corner = child.Position + box.Rect.Min * child.Scale - parent.Box!.Rect.Min;
        // Heights count upwards, so the distance from the top is what remains above the scaled
        // child. The sizes in the text stay unscaled.
        var top = parent.Box.Size.Y - corner.Y - box.Size.Y * child.Scale.Y;
        return FormattableString.Invariant($"{corner.X:0.#} {top:0.#} {box.Size.X:0.#} {box.Size.Y:0.#}");
    }));

    /// <summary>
    /// The plain row is 100 wide, so centring starts it at (400 - 100) / 2 = 150, and a gap of 20
    /// moves that to 140. Spreading gives each child a slot of 200 and centres its 50 units there,
    /// at 75 and 275. Growing needs the expand and the control flags together: then the children
    /// fill their slots.
    /// </summary>
    public static TheoryData<string, Action<RowLayout>, string> Rows => new()
    {
        { "padding and spacing", row => (row.Padding, row.Spacing) = (new Edges(10, 20, 0, 0), 5), "10 20 50 40 | 65 20 50 40" },
        { "centred", row => row.Align = ChildAlign.MiddleCentre, "150 130 50 40 | 200 130 50 40" },
        { "centred with a gap", row => (row.Align, row.Spacing) = (ChildAlign.MiddleCentre, 20), "140 130 50 40 | 210 130 50 40" },
        { "last first at the right", row => (row.Reversed, row.Align) = (true, ChildAlign.BottomRight), "350 260 50 40 | 300 260 50 40" },
        { "spread", row => (row.ExpandWidth, row.Align) = (true, ChildAlign.TopCentre), "75 0 50 40 | 275 0 50 40" },
        { "grown", row => row.ExpandWidth = row.ControlWidth = row.ExpandHeight = row.ControlHeight = true, "0 0 200 300 | 200 0 200 300" },
    };

    [Theory]
    [MemberData(nameof(Rows))]
    public void A_row_arranges_its_children(string what, Action<RowLayout> set, string expected)
    {
        var parent = Fill(2, new Vector2(50, 40));
        set(parent.Add<RowLayout>());
        _stage.Frame();
        Assert.True(expected == Places(parent), $"{what}: {Places(parent)}");
    }

    [Fact]
    public void Scaled_children_take_the_room_one_sees()
    {
        var parent = Fill(2, new Vector2(50, 40));
        parent.Children[0].Scale = new Vector2(2);
        var row = parent.Add<RowLayout>();
        row.ScaleWidth = row.ScaleHeight = true;
        _stage.Frame();
        // The first child is seen 100 wide, so the second starts at 100, though the text still
        // gives 50 for both.
        Assert.Equal("0 0 50 40 | 100 0 50 40", Places(parent));
    }

    [Fact]
    public void Shares_divide_what_is_left_over()
    {
        var parent = Fill(3, new Vector2(50, 40));
        parent.Add<RowLayout>().ControlWidth = true;
        parent.Children[1].Add<LayoutSize>().Share = 1;
        parent.Children[2].Add<LayoutSize>().Width = 100;
        _stage.Frame();
        // The child with a share gets what the others leave: 400 - 50 - 100 = 250.
        Assert.Equal("0 0 50 40 | 50 0 250 40 | 300 0 100 40", Places(parent));
    }

    /// <summary>
    /// Three columns push the fourth cell to a second row at 50 + 10 = 60. Two rows for four cells
    /// make a block of 190 x 110, which ends at the lower right from 210 and 190. With neither
    /// given, as many cells as fit go side by side: four take 390, and centring leaves 5 at the
    /// left.
    /// </summary>
    [Theory]
    [InlineData(3, 0, ChildAlign.TopLeft, "0 0 90 50 | 100 0 90 50 | 200 0 90 50 | 0 60 90 50")]
    [InlineData(0, 2, ChildAlign.BottomRight, "210 190 90 50 | 310 190 90 50 | 210 250 90 50 | 310 250 90 50")]
    [InlineData(0, 0, ChildAlign.TopCentre, "5 0 90 50 | 105 0 90 50 | 205 0 90 50 | 305 0 90 50")]
    public void A_grid_fills_row_after_row(int columns, int rows, ChildAlign align, string expected)
    {
        var parent = Fill(4, new Vector2(7, 7));
        var grid = parent.Add<GridLayout>();
        (grid.Cell, grid.Spacing, grid.Columns, grid.Rows, grid.Align) = (new Vector2(90, 50), new Vector2(10, 10), columns, rows, align);
        _stage.Frame();
        Assert.Equal(expected, Places(parent));
    }

    [Fact]
    public void Sizes_are_right_on_the_line_after_a_rebuild()
    {
        // A list grows with its rows, whose heights follow from their words at the width that the list gives them.
        var list = _stage.Place("list", 0, 0, 200, 10);
        (list.Add<ColumnLayout>().ControlWidth, list.Get<ColumnLayout>()!.ExpandWidth) = (true, true);
        list.Add<FitContent>().Height = true;
        var row = new SceneObject("row", list);
        row.Add<Box>();
        row.Add<Words>().Letters = 50;
        row.Add<FitContent>().Height = true;
        var other = new SceneObject("other", list);
        other.Add<Box>().ExtraSize = new Vector2(30, 30);

        // One pass has to settle both directions: the list's width reaches the row, the row's
        // height of 60 follows, and with the other 30 the list becomes 90 high.
        _stage.World.Layout.Run();
        Assert.Equal("0 0 200 60 | 0 60 200 30", Places(list));
        Assert.Equal(90, list.Box!.Size.Y);

        // An inactive child takes no room, and `Rebuild` shows this without a frame.
        other.SetActive(false);
        _stage.World.Layout.Rebuild(list);
        Assert.Equal(60, list.Box.Size.Y);

        row.Destroy();
        _stage.Frame();
        Assert.Equal(0, list.Box.Size.Y);
    }

    [Fact]
    public void Nothing_moves_inside_the_call_that_changes_the_children()
    {
        var parent = Fill(2, new Vector2(50, 40));
        parent.Add<RowLayout>();
        _stage.Frame();
        var second = parent.Children[1];
        var before = second.Position;
        // The new order is known at once, but the positions follow only with the layout pass of
        // the next frame.
        second.MoveToBack();
        Assert.Equal(before, second.Position);
        _stage.Frame();
        Assert.NotEqual(before, second.Position);
    }
}
