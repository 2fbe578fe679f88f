/*
 * Checks that the interface is mirrored when `ReadsFromRight` is set on the world. The canvas
 * swaps its sides and the panel lies within it; tests fill the panel, turn the world round and
 * measure left edges in the panel's own units. `LeftOf` measures objects and `Drawn` measures
 * drawn vertices, both by way of world positions, so mirroring and scale are included.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>Where one reads from the right, the interface begins there.</summary>
public sealed class SidesTests
{
    private readonly UiStage _stage = new();
    private readonly SceneObject _panel;

    public SidesTests()
    {
        _stage.Canvas.Object.Box!.Sides = Sides.Swap;
        // The panel reaches from 160 to 560 on a canvas of 720, so it lies in the middle and
        // mirroring leaves it in place.
        _panel = _stage.Place("panel", 160, 100, 400, 300);
    }

    /// <summary>
    /// From the right, the first cell of 30 starts at 400 - 30 = 370 and the next at 370 - 20 - 30
    /// = 320. `Keep` holds the panel's content at 0 and 50 even then.
    /// </summary>
    [Theory]
    [InlineData(Sides.AsAround, true, "370 320")]
    [InlineData(Sides.Keep, true, "0 50")]
    [InlineData(Sides.AsAround, false, "0 50")]
    public void Rows_and_grids_begin_where_one_begins_to_read(Sides sides, bool fromRight, string lefts)
    {
        _panel.Box!.Sides = sides;
        var row = _stage.Place("row", 0, 0, 400, 50, _panel);
        row.Add<RowLayout>().Spacing = 20;
        var grid = _stage.Place("grid", 0, 100, 400, 50, _panel);
        var cells = grid.Add<GridLayout>();
        (cells.Cell, cells.Spacing) = (new Vector2(30, 50), new Vector2(20, 0));
        // Naming each list twice gives each two cells.
        foreach (var place in new[] { row, row, grid, grid })
        {
            new SceneObject("cell", place).Add<Box>().ExtraSize = new Vector2(30, 50);
        }
        _stage.World.ReadsFromRight = fromRight;
        _stage.Frame();
        foreach (var list in new[] { row, grid })
        {
            Assert.Equal(lefts, string.Join(' ', list.Children.Select(cell => MathF.Round(LeftOf(cell, list)))));
        }
    }

    [Fact]
    public void An_open_screen_turns_and_comes_back()
    {
        // Grown about its left edge, as by a clip.
        var sign = _stage.Place("sign", 10, 0, 40, 40, _panel);
        (sign.Box!.Pivot, sign.Box.Offset) = (new Vector2(0, 0.5f), new Vector2(10, 20));
        sign.Scale = new Vector2(2);
        Assert.Equal(10, LeftOf(sign, _panel), 0.01f);
        _stage.World.ReadsFromRight = true;
        // The sign is seen 80 wide and keeps its distance of 10, now from the right. No frame runs
        // in between: places follow the switch at once.
        Assert.Equal(400 - 10 - 80, LeftOf(sign, _panel), 0.01f);

        var place = sign.WorldPosition + Vector2.One;
        sign.WorldPosition = place;
        Assert.Equal(0, Vector2.Distance(place, sign.WorldPosition), 0.001f);
        _stage.World.ReadsFromRight = false;
        // One world unit to the right while mirrored is one to the left after turning back, which
        // is why the distance is subtracted.
        Assert.Equal(10 - Canvas.UnitsPerWorldUnit, LeftOf(sign, _panel), 0.01f);
    }

    [Fact]
    public void A_strip_follows_the_finger_from_its_first_card_at_the_right()
    {
        _stage.World.ReadsFromRight = true;
        var view = _panel.Add<ScrollView>();
        (view.Horizontal, view.Vertical) = (true, false);
        var cards = new SceneObject("cards", _panel).Add<Box>();
        cards.AnchorMin = cards.AnchorMax = cards.Pivot = new Vector2(0, 0.5f);
        cards.ExtraSize = new Vector2(1000, 100);
        view.Content = cards;
        _stage.Frame();
        // Anchored at its start, the strip has its right edge on the panel's, so 600 of its 1000
        // units stick out at the left.
        Assert.Equal(400 - 1000, LeftOf(cards.Object, _panel), 0.01f);

        _stage.Press(200, 200);
        _stage.Move(220, 200);
        _stage.Move(300, 200);
        // The finger went 100 from the press, but the first 20 only began the drag, so the strip
        // has moved 80.
        Assert.Equal(80, LeftOf(cards.Object, _panel) + 600, 0.01f);
        _stage.Release(300, 200);
        for (var i = 0; i < 30; i++)
        {
            _stage.Frame();
        }
        // Half a second of frames after the release must carry the strip clearly past those 80.
        Assert.True(LeftOf(cards.Object, _panel) + 600 > 90, "It runs on the same way.");
    }

    [Fact]
    public void A_bar_grows_from_the_right()
    {
        var bar = _stage.PlaceImage("bar", 0, 0, 400, 20, _panel);
        bar.Fill = 0.25f;
        Assert.Equal((0, 100), Drawn(bar));
        _stage.World.ReadsFromRight = true;
        Assert.Equal((300, 400), Drawn(bar));
    }

    /// <summary>
    /// Draws the image into a list of its own, because the stage's recorder would hold the whole
    /// frame. The frame before it brings the layout up to date.
    /// </summary>
    private (float, float) Drawn(Image image)
    {
        _stage.Frame();
        DrawList list = new();
        image.Draw(list, 1);
        var places = list.Vertices.ToArray().Select(vertex => _panel.ToLocal(new Vector2(vertex.Position.X, vertex.Position.Y)).X - _panel.Box!.Rect.X).ToList();
        return (MathF.Round(places.Min()), MathF.Round(places.Max()));
    }

    /// <summary>
    /// Goes through world space, since the inner object may be scaled, mirrored or nested deeper.
    /// </summary>
    private static float LeftOf(SceneObject inner, SceneObject outer) =>
        outer.ToLocal(inner.ToWorldPoint(inner.Box!.Rect.Min)).X - outer.Box!.Rect.X;
}
