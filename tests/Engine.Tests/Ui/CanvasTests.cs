/*
 * Checks the size of the canvas and what it hands to the graphics device. Each test places objects
 * on a UiStage, runs a frame and reads the device's vertices and commands; a change shows only
 * after the next frame.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class CanvasTests
{
    private readonly UiStage _stage = new();

    /// <summary>
    /// The height follows the shape of the screen, 800 * 720 / 360 = 1600, but doesn't fall below
    /// 1440: a wide screen of 1920 by 1080 would otherwise get 405.
    /// </summary>
    [Theory]
    [InlineData(720, 1440, 1440)]
    [InlineData(1440, 2880, 1440)]
    [InlineData(1920, 1080, 1440)]
    [InlineData(360, 800, 1600)]
    public void Is_720_wide_on_every_screen(int width, int height, float expectedHeight)
    {
        _stage.World.Screen.Resize(width, height);
        _stage.Frame();

        Assert.Equal(new Vector2(720, expectedHeight), _stage.Canvas.Box!.Size);
        Assert.Equal(expectedHeight / 40, _stage.Canvas.Camera.HalfHeight);
    }

    [Fact]
    public void Draws_children_over_parents_and_layers_over_all()
    {
        var layer = _stage.PlaceImage("layer", 0, 0, 10, 10);
        layer.Colour = new Colour(0, 0, 1);
        layer.Object.Add<CanvasLayer>().Order = 1;
        var parent = _stage.PlaceImage("parent", 0, 0, 20, 20);
        parent.Colour = new Colour(1, 0, 0);
        parent.Object.Add<CanvasGroup>().Alpha = 0.5f;
        _stage.PlaceImage("child", 0, 0, 10, 10, parent.Object).Colour = new Colour(0, 1, 0);
        _stage.Frame();

        uint[] colours = [.. _stage.Device.Vertices.Where((_, i) => i % 4 == 0).Select(vertex => vertex.Colour)];
        // One vertex stands for each quad. The group's alpha of 0.5 also reaches the child, and
        // colours are already multiplied by it. The layer was placed first, yet its blue comes
        // last.
        Assert.Equal([0x7f00007fu, 0x7f007f00u, 0xffff0000u], colours);
        Assert.Single(_stage.Device.Commands);
    }

    [Fact]
    public void A_mask_cuts_to_the_pixels_of_its_rectangle()
    {
        var window = _stage.Place("window", 100, 200, 300, 400);
        window.Add<Mask>().Corners = 30;
        _stage.PlaceImage("wide", 0, 0, 700, 700, window);
        _stage.PlaceImage("after", 0, 0, 700, 700);
        _stage.World.Screen.Resize(360, 720);
        _stage.Frame();

        // The screen is half as wide as the canvas, so the rectangle and its corners are halved.
        // The image beside the window must not inherit the clip.
        Assert.Equal(new Rect(50, 100, 150, 200), _stage.Device.Commands[0].Clip);
        Assert.Equal(new RoundClip(new Rect(50, 100, 150, 200), 15), _stage.Device.Commands[0].Round);
        Assert.Equal((null, null), (_stage.Device.Commands[1].Clip, _stage.Device.Commands[1].Round));
    }

    [Fact]
    public void What_is_clear_costs_no_pixel_until_it_shows()
    {
        var sheet = _stage.PlaceImage("sheet", 0, 0, 720, 1440);
        sheet.Colour = Colour.Clear;
        _stage.Frame();
        Assert.Empty(_stage.Device.Vertices);

        sheet.Colour = Colour.Clear.WithAlpha(0.01f);
        _stage.Frame();
        Assert.Equal(4, _stage.Device.Vertices.Length);
    }

    [Fact]
    public void A_moved_parent_moves_what_is_drawn()
    {
        var parent = _stage.Place("parent", 0, 0, 100, 100);
        _stage.PlaceImage("child", 0, 0, 20, 20, parent);
        _stage.Frame();
        Assert.Equal(new Vector2(-18, -36), _stage.Device.Vertices[0].Position);

        parent.Position += new Vector2(40, 20);
        _stage.Frame();
        // Twenty canvas units are one unit of the camera, so a move by (40, 20) shifts the vertex
        // by (2, 1).
        Assert.Equal(new Vector2(-16, -35), _stage.Device.Vertices[0].Position);
    }
}
