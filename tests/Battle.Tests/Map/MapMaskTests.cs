/*
 * Reads the mask's mesh to find out how it covers a given point of the board, and follows its
 * visibility through events. The mask is driven by events alone: one lays it out for a stage, the
 * others show it, hide it or lock it for the guide.
 */
using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class MapMaskTests
{
    private readonly MapMask m_mask;

    public MapMaskTests()
    {
        StaticServices.Reset();
        m_mask = new SceneObject("mask").Add<MapMask>();
    }

    /// <summary>Places of the board in cells from its middle: "dark", "line" or "clear".</summary>
    [Theory]
    [InlineData(1, -8, 0, "dark")]
    [InlineData(1, 0.5f, 9.5f, "dark")]
    [InlineData(1, 0.5f, 8.5f, "clear")]
    [InlineData(1, -3, 8.5f, "line")]
    [InlineData(1, 0, 0, "line")]
    [InlineData(1001, 0.5f, 8.5f, "dark")]
    [InlineData(1001, 10.5f, 7.5f, "clear")]
    [InlineData(2001, 10.5f, -9, "line")]
    [InlineData(3001, 12.5f, 12.5f, "clear")]
    [InlineData(3001, 12, 12.5f, "line")]
    [InlineData(3001, 1, 0.5f, "clear")]
    public void Each_kind_of_stage_shows_its_own_cells(int stage, float x, float y, string expected)
    {
        EventManager.sendEvent(EventName.Map_Set_Mask_Layout, stage);
        List<Rect> covering = [];
        // Four vertices make one rectangle, and the first and third are opposite corners.
        // Rectangles of colour 0 paint nothing and are passed over.
        var corners = m_mask.Get<MeshRenderer>()!.Mesh.Vertices;
        for (var i = 0; i < corners.Length; i += 4)
        {
            var area = Rect.FromCorners(corners[i].Position, corners[i + 2].Position);
            if (area.Contains(new Vector2(x, y)) && corners[i].Colour != 0)
            {
                covering.Add(area);
            }
        }
        Assert.True(covering.Count <= 1, "Painted twice, it would be darker.");
        // A covering rectangle thinner than 0.2 cells is a grid line, a thicker one is a dark
        // area, and none at all means clear.
        Assert.Equal(expected, covering.Count == 0 ? "clear" : Math.Min(covering[0].Width, covering[0].Height) < 0.2f ? "line" : "dark");
    }

    [Fact]
    public void It_shows_while_something_is_dragged_or_the_guide_holds_it()
    {
        List<bool> seen = [m_mask.Object.ActiveSelf];
        // While the guide holds the mask, Visible = false does not hide it; it goes when the lock
        // is released, as nothing else asks for it by then.
        foreach (var (name, isVisible) in new[]
        {
            (EventName.Map_Set_Mask_Visible, true), (EventName.Map_Set_Mask_Visible, false),
            (EventName.Map_Set_Mask_GuideLock, true), (EventName.Map_Set_Mask_Visible, false), (EventName.Map_Set_Mask_GuideLock, false),
        })
        {
            EventManager.sendEvent(name, isVisible);
            seen.Add(m_mask.Object.ActiveSelf);
        }
        Assert.Equal([false, true, false, true, true, false], seen);
    }
}
