/*
 * Checks the quads that an `Image` draws for its fill, tiling, borders and aspect settings. Each
 * test places one image on a `UiStage`, gives it a sprite, runs a frame and reads the vertices
 * which the stage's `Recorder` kept. World positions are turned back into canvas units before they
 * are compared, with the lower left corner of the canvas as zero. The image is the only thing
 * placed, so the recorded vertices can be read without filtering.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ImageTests
{
    private readonly UiStage _stage = new();

    // 40 x 20 units on a quarter of its texture, with borders of 10 and 5.
    private static Sprite Picture(bool bordered) => new()
    {
        Name = "picture",
        Texture = new Texture("t", 4, 4, new byte[64]),
        Uv = new Vector4(0, 0, 0.5f, 0.5f),
        Size = new Vector2(40, 20),
        Border = bordered ? new Vector4(10, 5, 10, 5) : Vector4.Zero,
    };

    /// <summary>
    /// Each expected text lists quads in drawing order as left, bottom, right, top. A 40 x 20
    /// picture that keeps its shape in 100 x 100 becomes 100 x 50 and is centred, hence 25 to 75.
    /// Tiles of 40 x 20 need five rows, and a fill of one half cuts the second column at 50. The
    /// quarter of the clock comes as two quads whose bounds are both the upper right quarter.
    /// </summary>
    public static TheoryData<string, Action<Image>, string> Kinds => new()
    {
        { "stretched", _ => { }, "0 0 100 100" },
        { "keeps its shape", image => image.KeepAspect = true, "0 25 100 75" },
        { "from the left", image => image.Fill = 0.25f, "0 0 25 100" },
        { "from the top", image => (image.Fill, image.FillFrom) = (0.25f, ImageFill.Top), "0 75 100 100" },
        { "borders", image => image.Sprite = Picture(bordered: true),
            "0 0 10 5 | 10 0 90 5 | 90 0 100 5 | 0 5 10 95 | 10 5 90 95 | 90 5 100 95 | 0 95 10 100 | 10 95 90 100 | 90 95 100 100" },
        { "tiled", image => (image.Tiled, image.Fill) = (true, 0.5f), string.Join(" | ",
            Enumerable.Range(0, 5).Select(row => $"0 {row * 20} 40 {row * 20 + 20} | 40 {row * 20} 50 {row * 20 + 20}")) },
        { "a quarter of the clock", image => (image.Fill, image.FillFrom) = (0.25f, ImageFill.Clockwise), "50 50 100 100 | 50 50 100 100" },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Covers_the_area_it_should(string what, Action<Image> set, string expected)
    {
        var image = _stage.PlaceImage("image", 0, 0, 100, 100);
        image.Sprite = Picture(bordered: false);
        set(image);
        _stage.Frame();
        // Four vertices make one quad; taking their smallest and largest coordinates makes the
        // text independent of the corner a quad starts with.
        var quads = _stage.Device.Vertices.Chunk(4).Select(quad =>
        {
            var points = quad.Select(vertex => vertex.Position * Canvas.UnitsPerWorldUnit + new Vector2(360, 720)).ToList();
            return FormattableString.Invariant(
                $"{points.Min(p => p.X):0.#} {points.Min(p => p.Y):0.#} {points.Max(p => p.X):0.#} {points.Max(p => p.Y):0.#}");
        });
        Assert.True(expected == string.Join(" | ", quads), $"{what}: {string.Join(" | ", quads)}");
    }

    [Fact]
    public void A_cut_piece_shows_its_own_part_of_the_texture()
    {
        var image = _stage.PlaceImage("image", 0, 0, 100, 100);
        image.Sprite = Picture(bordered: false);
        image.Fill = 0.5f;
        _stage.Frame();
        var uvs = _stage.Device.Vertices.Select(vertex => vertex.Uv);
        // Half of the picture's U range of 0 to 0.5 is 0 to 0.25, while V keeps its whole range.
        // The corners are compared in drawing order.
        Assert.Equal([new(0, 0.5f), new(0, 0), new(0.25f, 0), new(0.25f, 0.5f)], uvs);
    }

    [Theory]
    [InlineData(ImageFill.Left, 1, -8, 136)]
    [InlineData(ImageFill.Left, 0.5, -8, 64)]
    [InlineData(ImageFill.Right, 0.5, 64, 136)]
    public void An_outline_reaches_beyond_the_rectangle(ImageFill from, float fill, float left, float right)
    {
        var image = _stage.PlaceImage("figure", 0, 0, 128, 128);
        // `Drawn` is in fractions of the rectangle: on 128 units it starts at -8 and is 144 wide,
        // so it ends at 136. Half a fill cuts at -8 + 72 = 64.
        image.Sprite = new Sprite
        {
            Name = "figure",
            Texture = new Texture("figure", 1, 1, new byte[4]),
            Uv = new Vector4(0, 0, 1, 1),
            Size = new Vector2(128),
            Drawn = new Rect(-1 / 16f, -1 / 16f, 9 / 8f, 9 / 8f),
        };
        image.FillFrom = from;
        image.Fill = fill;
        _stage.Frame();

        var across = _stage.Device.Vertices.Select(vertex => vertex.Position.X * 20 + 360).ToList();
        Assert.Equal((left, right), (MathF.Round(across.Min()), MathF.Round(across.Max())));
    }

    /// <summary>
    /// Two borders of 64 use up the whole 128 of the sprite. A fill of 0.01 would leave 2 of the
    /// 200 units, yet 40 are drawn, as much as the bar is high, so that both ends have room.
    /// </summary>
    [Theory]
    [InlineData(ImageFill.Left, 0.5f, 0, 100)]
    [InlineData(ImageFill.Right, 0.5f, 100, 200)]
    [InlineData(ImageFill.Left, 0.01f, 0, 40)]
    public void A_bar_keeps_both_its_ends(ImageFill from, float fill, float left, float right)
    {
        var image = _stage.PlaceImage("bar", 0, 0, 200, 40);
        image.Sprite = new Sprite
        {
            Name = "bar",
            Texture = new Texture("bar", 1, 1, new byte[4]),
            Uv = new Vector4(0, 0, 1, 1),
            Size = new Vector2(128),
            Border = new Vector4(64),
        };
        image.FillFrom = from;
        image.Fill = fill;
        _stage.Frame();

        var corners = _stage.Device.Vertices.Select(vertex => (X: vertex.Position.X * 20 + 360, vertex.Uv)).OrderBy(corner => corner.X).ToList();
        Assert.Equal((left, right), (MathF.Round(corners[0].X), MathF.Round(corners[^1].X)));
        // U still runs from 0 to 1, which shows that the bar was shortened between its ends and
        // not cut off.
        Assert.Equal((0, 1), (corners[0].Uv.X, corners[^1].Uv.X));
    }
}
