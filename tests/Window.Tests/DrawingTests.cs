/*
 * Draws rectangles and textures into a window without a display and checks single pixels of the
 * saved frame. Tests fill the shared list through Fill or AddPicture; Draw then has the frame
 * saved, empties the list and decodes the file, so one test can draw several frames in turn. The
 * window is 200 by 100 pixels and the game's frame the 50 columns from 75 on: a place x between -1
 * and 1 lies at column 100 + 25x.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Window.Tests;

/// <summary>Draws without a display and looks at the pixels.</summary>
public sealed class DrawingTests : IDisposable
{
    private static readonly Colour Red = new(1, 0, 0);
    private static readonly Colour Green = new(0, 1, 0);

    private readonly GameWindow _window = new("test", (200, 100), DisplayUse.None);
    private readonly World _world = new(new ManualTime());
    private readonly DrawList _list = new();
    private readonly string _file = Path.GetTempFileName();

    public DrawingTests() => _window.ReadEvents(_world);

    public void Dispose()
    {
        _window.Dispose();
        File.Delete(_file);
    }

    [Fact]
    public void Game_pictures_stay_in_the_frame_and_scenery_goes_beyond()
    {
        // The frame is 50 pixels wide and begins at 75.
        _list.BesideFrame = true;
        // Reaches beyond the window on both sides. The red one begins as far out, but without
        // BesideFrame it is cut to columns 75 to 99, so column 74 stays green.
        Fill(Green, -10, 10);
        _list.BesideFrame = false;
        Fill(Red, -10, 0);
        using var picture = Draw();

        Assert.Equal("green red green green", Describe(picture, (74, 50), (76, 50), (101, 50), (199, 50)));
    }

    [Fact]
    public void Clips_cut_in_pixels_of_the_frame_from_its_lower_left_corner()
    {
        Fill(Green, -1, 1);
        // Columns 85 to 104 and, counted from the top, rows 50 to 79, since 100 - 20 - 30 = 50.
        // The places looked at lie close to these edges.
        _list.Clip = new Rect(10, 20, 20, 30);
        Fill(Red, -1, 1);
        using var picture = Draw();

        // Rows of the picture count from the top.
        Assert.Equal("green red red green", Describe(picture, (84, 60), (85, 79), (104, 51), (104, 49)));
        Assert.Equal("green", Describe(picture, (90, 81)));
    }

    [Fact]
    public void Round_corners_let_through_what_lies_below()
    {
        Fill(Green, -1, 1);
        // The radius is half the side, so the square becomes a circle. The centres of the two
        // green pixels lie 7.5 columns and 7.5 rows from its middle, 10.6 pixels away and so just
        // outside.
        _list.Round = new RoundClip(new Rect(10, 20, 20, 20), 10);
        Fill(Red, -1, 1);
        using var picture = Draw();

        // A circle around pixel 95 of the window, 70 rows from the top.
        Assert.Equal("red red red green green", Describe(picture, (95, 70), (86, 70), (95, 78), (87, 62), (102, 77)));
    }

    [Fact]
    public void Colours_blend_by_their_alpha()
    {
        Fill(Green, -1, 1);
        Fill(Red.WithAlpha(0.25f), -1, 1);
        using var picture = Draw();

        // A quarter of 255 is 63.75, rounded to 64 of red; green keeps three quarters, 191.
        Assert.Equal(new SKColor(64, 191, 0), picture.GetPixel(100, 50));
    }

    [Fact]
    public void A_page_that_changes_shows_the_new_part_also_when_drawn_small()
    {
        var pixels = new byte[Texture.PageSize * Texture.PageSize * 4];
        var page = new Texture("page", Texture.PageSize, Texture.PageSize, pixels);
        AddPicture(page, 64);
        // Drawn once while still blank, so that the next frame has to take over a change and not a
        // page it meets for the first time.
        Draw().Dispose();

        for (var y = 0; y < 64; y++)
        {
            // Writes into the array that the texture was made from; MarkChanged then names the
            // part that differs. Rows lie a full page width apart, at four bytes a pixel.
            pixels.AsSpan(y * Texture.PageSize * 4, 64 * 4).Fill(255);
        }
        page.MarkChanged(0, 0, 64, 64);
        AddPicture(page, 64);
        using var picture = Draw();

        Assert.Equal(SKColors.White, picture.GetPixel(100, 50));
        page.Free();
    }

    [Fact]
    public void A_new_window_shows_the_pages_of_an_earlier_one()
    {
        var page = SolidPage(200);
        AddPicture(page, 64);
        Draw().Dispose();

        using var second = new GameWindow("second", (200, 100), DisplayUse.None);
        second.ReadEvents(_world);
        AddPicture(page, 64);
        second.SaveNextFrame(_file);
        second.Draw(_list, _world.Screen);
        using var picture = SKBitmap.Decode(_file);
        Assert.Equal(200, picture.GetPixel(100, 50).Red);
        page.Free();
    }

    [Fact]
    public void Pages_keep_their_pictures_when_more_of_them_come()
    {
        // Shades 50, 100, 150, 200 and 250 tell the pages apart. All are drawn once before the
        // first is looked at again, so a page that lost its place to a later one would show the
        // wrong shade.
        var pages = Enumerable.Range(0, 5).Select(i => SolidPage((byte)(50 * i + 50))).ToList();
        for (var i = 0; i < pages.Count; i++)
        {
            AddPicture(pages[i], 64);
            Draw().Dispose();
        }
        for (var i = 0; i < pages.Count; i++)
        {
            AddPicture(pages[i], 64);
            using var picture = Draw();
            Assert.Equal((byte)(50 * i + 50), picture.GetPixel(100, 50).Red);
            pages[i].Free();
        }
    }

    [Theory]
    [InlineData(Texture.PageSize)]
    [InlineData(64)]
    public void A_picture_that_was_freed_is_read_anew_when_it_shows_again(int size)
    {
        var reads = 0;
        var picture = new Texture("picture", size, size, () =>
        {
            var pixels = new byte[size * size * 4];
            pixels.AsSpan().Fill(255);
            reads++;
            return pixels;
        });
        for (var visit = 1; visit <= 2; visit++)
        {
            for (var frame = 0; frame < 2; frame++)
            {
                AddPicture(picture, 64);
                using var shown = Draw();
                // The loader runs once a visit: the second frame uses what the first has read, and
                // after Free the next visit reads again.
                Assert.Equal((SKColors.White, visit), (shown.GetPixel(100, 50), reads));
            }
            picture.Free();
            Draw().Dispose();
        }
    }

    [Fact]
    public void A_page_may_end_after_its_last_picture()
    {
        // Holds 64 rows where the texture is declared with PageSize of them. It serves as a
        // material's texture and as a picture, so both ways meet the short array.
        var rows = new byte[Texture.PageSize * 64 * 4];
        rows.AsSpan().Fill(255);
        var page = new Texture("short", Texture.PageSize, Texture.PageSize, () => rows);
        var flow = new Material("UI/UvFlow");
        flow.Set("_FlowTex", page);
        Fill(Red, -1, 1, flow);
        AddPicture(page, 64);
        using var picture = Draw();

        Assert.Equal(SKColors.White, picture.GetPixel(100, 50));
        page.Free();
    }

    [Fact]
    public void An_unknown_shader_is_named_and_its_pictures_are_drawn_plainly()
    {
        var lines = new List<string>();
        var write = Log.Write;
        // Log.Write is static, so the old one is put back even when an assertion fails.
        Log.Write = (_, text, _) => lines.Add(text);
        try
        {
            Fill(Red, -1, 1, new Material("Sparkle"));
            using var picture = Draw();
            Assert.Equal("red", Describe(picture, (100, 50)));
            Assert.Contains("'Sparkle'", Assert.Single(lines));
        }
        finally
        {
            Log.Write = write;
        }
    }

    [Fact]
    public void Pictures_in_one_draw_call_are_dissolved_each_by_its_own_value()
    {
        var dissolve = new Material("Dissolve");
        Fill(Green, -1, 1);
        // The value travels in the corners and not in the material, so both red pieces fit into
        // one command and the green makes two. With 1 the piece is whole, with 0 it is gone.
        Fill(Red, -1, 0, dissolve, value: 1);
        Fill(Red, 0, 1, dissolve, value: 0);
        Assert.Equal(2, _list.CommandCount);
        using var picture = Draw();

        Assert.Equal("red green", Describe(picture, (80, 50), (120, 50)));
    }

    [Theory]
    [InlineData("UI/SweepShine")]
    [InlineData("UI/UvFlow")]
    public void Shaders_of_materials_compile(string name)
    {
        var write = Log.Write;
        // A line in the log while drawing fails the test. The settings below leave the red as it
        // is with either shader.
        Log.Write = (_, text, _) => Assert.Fail(text);
        try
        {
            var material = new Material(name);
            material.Set("_ShineProgress", -1);
            material.Set("_ShowOriginalImage", 1);
            Fill(Red, -1, 1, material);
            using var picture = Draw();
            Assert.Equal("red", Describe(picture, (100, 50)));
        }
        finally
        {
            Log.Write = write;
        }
    }

    private static Texture SolidPage(byte shade)
    {
        var pixels = new byte[Texture.PageSize * Texture.PageSize * 4];
        for (var i = 0; i < pixels.Length; i++)
        {
            // The fourth byte of a pixel is its alpha, kept opaque; the other three are equal, so
            // tests can read the shade from red alone.
            pixels[i] = i % 4 == 3 ? (byte)255 : shade;
        }
        return new Texture($"{shade}", Texture.PageSize, Texture.PageSize, pixels);
    }

    /// <summary>Covers the frame's full height between two places, where its own width runs from -1 to 1.</summary>
    private void Fill(Colour colour, float left, float right, Material? material = null, float value = 0)
    {
        // Add hands out corners that are written in place, hence the loop by ref. Place clears
        // them, so it has to run before colour, value and page are set.
        var corners = _list.Add(null, material, 1, out var page);
        Place(corners, left, right);
        foreach (ref var corner in corners)
        {
            corner.Colour = colour.Packed;
            corner.Extra.Y = value;
            corner.Page = page;
        }
    }

    /// <summary>Shows a part of a page from its upper left corner on the whole frame.</summary>
    private void AddPicture(Texture texture, int size)
    {
        var corners = _list.Add(texture, null, 1, out var page);
        Place(corners, -1, 1);
        var end = (float)size / texture.Width;
        // Texture rows count from the top, so the lower corners get the larger second value.
        // Corner 1, the upper left, keeps the (0, 0) left by Place.
        corners[0].Uv = new Vector2(0, end);
        corners[2].Uv = new Vector2(end, 0);
        corners[3].Uv = new Vector2(end, end);
        foreach (ref var corner in corners)
        {
            corner.Colour = uint.MaxValue;
            corner.Page = page;
        }
    }

    private static void Place(Span<Vertex> corners, float left, float right)
    {
        corners.Clear();
        corners[0].Position = new Vector2(left, -1);
        corners[1].Position = new Vector2(left, 1);
        corners[2].Position = new Vector2(right, 1);
        corners[3].Position = new Vector2(right, -1);
    }

    private SKBitmap Draw()
    {
        // Has to be asked for before drawing, since it is the next frame that is saved.
        _window.SaveNextFrame(_file);
        _window.Draw(_list, _world.Screen);
        _list.Clear();
        return SKBitmap.Decode(_file);
    }

    private static string Describe(SKBitmap picture, params ReadOnlySpan<(int X, int Y)> places)
    {
        var names = new List<string>();
        foreach (var (x, y) in places)
        {
            var pixel = picture.GetPixel(x, y);
            // SKColors.Green is (0, 128, 0), so full green is spelled out. Other colours appear as
            // their own text in a failure.
            names.Add(pixel == SKColors.Red ? "red" : pixel == new SKColor(0, 255, 0) ? "green" : pixel.ToString());
        }
        return string.Join(' ', names);
    }
}
