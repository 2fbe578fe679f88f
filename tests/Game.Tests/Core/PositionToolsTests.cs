/*
 * Checks the conversions of PositionTools between world, screen and interface points in one scene
 * that is built step by step. The constructor resets the static services and fixes the screen
 * size, on which the expected pixels depend.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class PositionToolsTests
{
    public PositionToolsTests()
    {
        StaticServices.Reset();
        World.Current.Screen.Resize(1000, 1600);
    }

    private static void AssertNear(Vector2 expected, Vector2 actual) => Assert.True((expected - actual).Length() < 1e-3f, $"{actual}");

    [Fact]
    public void The_world_the_screen_and_the_interface_meet()
    {
        // With no camera and no canvas yet, the camera is null and an interface point passes
        // through unchanged.
        Assert.Null(PositionTools.MainCamera);
        AssertNear(new Vector2(3, 4), PositionTools.UIPointToScreenPoint(new Vector2(3, 4)));

        var canvas = new SceneObject("Canvas").Add<Canvas>();
        new SceneObject("UiManager").Add<UiManager>();
        var panel = new SceneObject("panel", canvas.Object).Add<Box>();
        panel.Offset = new Vector2(100, 40);
        var camera = new SceneObject("camera") { Position = new Vector2(5, 7) }.Add<Camera>();
        camera.HalfHeight = 16;

        // HalfHeight 16 spreads 32 units over 1600 pixels, 50 each, so a point (1, 2) further lies
        // (50, 100) further.
        AssertNear(new Vector2(400, 800), PositionTools.WorldPointToScreenPoint(new Vector2(5, 7)));
        AssertNear(new Vector2(450, 900), PositionTools.WorldPointToScreenPoint(new Vector2(6, 9)));
        AssertNear(Vector2.Zero, PositionTools.WorldPointToUiPoint(new Vector2(5, 7)));
        AssertNear(new Vector2(-100, -40), PositionTools.ScreenPointToUILocalPoint(panel, new Vector2(400, 800)));
        AssertNear(new Vector2(6, 9), PositionTools.UiPointToWorldPoint(PositionTools.WorldPointToUiPoint(new Vector2(6, 9))));

        // A destroyed camera must not stay remembered as the main one.
        camera.Object.Destroy();
        var next = new SceneObject("next").Add<Camera>();
        Assert.Same(next, PositionTools.MainCamera);
    }
}
