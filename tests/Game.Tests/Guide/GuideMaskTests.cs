/*
 * Checks where the guide's sheet takes a touch and where it lets it pass, by asking the scene's
 * pointers what they hit at a pixel. The constructor lays a mask on the canvas with a hole of 200
 * by 100 around the middle, and the tests vary mode, shape or hole.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class GuideMaskTests
{
    private readonly UiScene _scene = new();
    private readonly GuideMaskGraphic _mask;

    public GuideMaskTests()
    {
        _mask = UiScene.Place("mask", _scene.Canvas.Object).Add<GuideMaskGraphic>();
        _mask.SetHoleRect(new Rect(-100, -50, 200, 100));
    }

    // Points count from the middle of the canvas.
    [Theory]
    [InlineData(GuideMode.Strong, GuideMaskType.Rectangle, 99, 49, false)]
    [InlineData(GuideMode.Strong, GuideMaskType.Rectangle, 99, 51, true)]
    [InlineData(GuideMode.Strong, GuideMaskType.None, 99, 51, true)]
    [InlineData(GuideMode.Strong, GuideMaskType.Circle, 0, 99, false)]
    [InlineData(GuideMode.Strong, GuideMaskType.Circle, 80, 80, true)]
    [InlineData(GuideMode.Weak, GuideMaskType.Rectangle, 300, 300, false)]
    public void Only_the_sheet_takes_touches_and_only_in_a_strong_step(GuideMode mode, GuideMaskType type, float x, float y, bool takes)
    {
        _mask.SetGuideMode(mode);
        _mask.SetMaskType(type);
        // The pointers work in screen pixels, so the point goes from the mask's own space to the
        // world and then through the camera. In the circle cases (0, 99) is open although the
        // rectangle ends at 50, while (80, 80), about 113 from the middle, is covered.
        var hit = _scene.World.Pointers.HitAt(_scene.Canvas.Camera.ToScreen(_mask.Object.ToWorldPoint(new Vector2(x, y))));
        Assert.Equal(takes, hit == _mask);
    }

    [Fact]
    public void A_sheet_lets_touches_through_where_a_screen_says_so()
    {
        // The mask from the constructor would otherwise lie over the same pixel and answer in
        // place of the sheet.
        _mask.Object.Destroy();
        var sheet = UiScene.Place("sheet", _scene.Canvas.Object).Add<ReverseMaskGraphic>();
        var hole = new SceneObject("hole", _scene.Canvas.Object).Add<Box>();
        hole.Size = new Vector2(100);
        var pixel = _scene.Canvas.Camera.ToScreen(hole.Object.WorldPosition);
        Assert.Same(sheet, _scene.World.Pointers.HitAt(pixel));
        sheet.SetClickHoles([hole]);
        // Null means that nothing was hit, so the box marking the hole takes no touches itself.
        Assert.Null(_scene.World.Pointers.HitAt(pixel));
        sheet.SetClickHoles(null);
        Assert.Same(sheet, _scene.World.Pointers.HitAt(pixel));
    }

    [Fact]
    public void Without_a_hole_on_the_screen_everything_is_taken()
    {
        _mask.SetHoleRect(new Rect(5000, 0, 100, 100));
        Assert.Equal(_mask, _scene.World.Pointers.HitAt(new Vector2(_scene.World.Screen.Width / 2f, _scene.World.Screen.Height / 2f)));
    }
}
