/*
 * Draws a fixed test picture straight into a DrawList, without scene objects. Two textures are
 * computed pixel by pixel when the trial is made: a page with a disc, a white patch and a distance
 * field, and a small chequered one. Draw sets a view 100 units wide and then adds quads from
 * bottom layer to top, so the order of calls decides what covers what. Every quad goes through
 * Add, which picks its part of a texture by the uv constants.
 */
using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>Shows what the renderer can do, one row for each thing: pages, single textures, letters, clips, light.</summary>
internal sealed class DrawingTrial(Screen screen) : IDrawer
{
    private readonly Texture _page = MakePage();
    private readonly Texture _checks = MakeChecks();
    private readonly Material _light = new("Plain") { Additive = true };

    public int DrawOrder => 0;

    public void Draw(DrawList list)
    {
        // 100 units across, counted from the lower left corner.
        list.View = Matrix3x2.CreateScale(2 / 100f, 2 / (100f * screen.Height / screen.Width)) * Matrix3x2.CreateTranslation(-1, -1);

        // This quad runs from x -200 to 300, past both sides of the view. The flag is set for it
        // alone, and the next quad covers 0 to 100.
        list.BesideFrame = true;
        Add(list, _page, new Rect(-200, 0, 500, 200), Solid, Colour.Parse("#6b9a4e"), 0);
        list.BesideFrame = false;
        Add(list, _page, new Rect(0, 0, 100, 200), Solid, Colour.Parse("#9ccf6a"), 0);

        // Five columns: the discs fade from 1 to 0.2 in alpha, and flash climbs from 0 to 1 in
        // quarters.
        for (var i = 0; i < 5; i++)
        {
            Add(list, _page, new Rect(5 + i * 18, 170, 16, 16), Disc, Colour.Parse("#ff8844").WithAlpha(1 - i * 0.2f), 0);
            Add(list, _page, new Rect(5 + i * 18, 150, 16, 16), Disc, Colour.Parse("#3f9be0"), 0, flash: i / 4f);
            Add(list, _checks, new Rect(5 + i * 18, 130, 16, 16), new Vector4(0, 0, 1, 1), Colour.White, 0);
            // Gives 2, 4, 8, 16 and 32 units. The ring is drawn twice, dark with 0.35 and then
            // white with 0.75; for glyphs the flash argument carries this threshold. The field
            // falls by 0.75 in 8 pixels, so the dark shape reaches about 4.3 pixels further out
            // and forms an outline.
            var size = 2 << i;
            Add(list, _page, new Rect(2 + i * 18 - size / 4f, 100, size, size), Field, Colour.Parse("#2a1924"), Vertex.Glyph, 0.75f - 0.4f);
            Add(list, _page, new Rect(2 + i * 18 - size / 4f, 100, size, size), Field, Colour.White, Vertex.Glyph, 0.75f);
        }

        // Clip counts in pixels, not view units. A screen 720 wide has 7.2 pixels to a unit, so
        // the clip starts at 72, 446.4 and is 216 by 144, which cuts the disc on all four sides.
        var unit = screen.Width / 100f;
        list.Clip = new Rect(10 * unit, 62 * unit, 30 * unit, 20 * unit);
        Add(list, _page, new Rect(5, 50, 45, 45), Disc, Colour.Parse("#ec5a4a"), 0);
        list.Clip = null;

        // The two discs overlap between x 70 and 85, where the additive material shows.
        Add(list, _page, new Rect(60, 60, 25, 25), Disc, Colour.Parse("#803010"), 0);
        Add(list, _page, new Rect(70, 60, 25, 25), Disc, Colour.Parse("#108030"), 0, material: _light);
    }

    private static readonly Vector4 Disc = new(0, 0, 256f / Texture.PageSize, 256f / Texture.PageSize);
    /// <summary>
    /// A single pixel inside the white patch, which fills columns 272 to 527 of the page.
    /// </summary>
    private static readonly Vector4 Solid =
        new(400f / Texture.PageSize, 100f / Texture.PageSize, 401f / Texture.PageSize, 101f / Texture.PageSize);
    private static readonly Vector4 Field = new(600f / Texture.PageSize, 0, 664f / Texture.PageSize, 64f / Texture.PageSize);

    private static void Add(DrawList list, Texture texture, Rect place, Vector4 uv, Colour colour, float kind, float flash = 0, Material? material = null)
    {
        // Corners go lower left, upper left, upper right, lower right. Texture rows count
        // downwards while the view counts upwards, hence uv.W at the bottom. The shared values are
        // set afterwards, as each new Vertex would wipe them.
        var corners = list.Add(texture, material, 1, out var page);
        var packed = colour.Packed;
        corners[0] = new Vertex { Position = place.Min, Uv = new Vector2(uv.X, uv.W) };
        corners[1] = new Vertex { Position = new Vector2(place.X, place.Max.Y), Uv = new Vector2(uv.X, uv.Y) };
        corners[2] = new Vertex { Position = place.Max, Uv = new Vector2(uv.Z, uv.Y) };
        corners[3] = new Vertex { Position = new Vector2(place.Max.X, place.Y), Uv = new Vector2(uv.Z, uv.W) };
        foreach (ref var corner in corners)
        {
            corner.Colour = packed;
            corner.Extra = new Vector2(flash, 0);
            // One number holds both the page the list assigned and the kind of drawing added to
            // it.
            corner.Page = page + kind;
        }
    }

    // A disc of 256 pixels, a white patch beside it and the distance field of a small ring.
    private static Texture MakePage()
    {
        var pixels = new byte[Texture.PageSize * Texture.PageSize * 4];
        for (var y = 0; y < 256; y++)
        {
            for (var x = 0; x < 256; x++)
            {
                // Pixels within 125 of the centre are opaque, and alpha drops to 0 at 126, which
                // softens the edge by one pixel.
                var fromCentre = Vector2.Distance(new Vector2(x, y), new Vector2(127.5f));
                var stripe = x / 16 % 2 == 0 ? 1 : 0.8f;
                Put(x, y, Math.Clamp(126 - fromCentre, 0, 1), stripe);
                Put(272 + x, y, 1, 1);
            }
        }
        for (var y = 0; y < 64; y++)
        {
            for (var x = 0; x < 64; x++)
            {
                // Negative inside the ring, whose band lies between 13 and 23 pixels from the
                // centre. The edge itself is stored as 0.75 and anything 8 pixels outside as 0.
                var fromRing = MathF.Abs(Vector2.Distance(new Vector2(x, y), new Vector2(31.5f)) - 18) - 5;
                Put(600 + x, y, Math.Clamp(0.75f - fromRing * 0.75f / 8, 0, 1), 1);
            }
        }
        return new Texture("trial", Texture.PageSize, Texture.PageSize, pixels);

        void Put(int x, int y, float alpha, float shade)
        {
            var at = (y * Texture.PageSize + x) * 4;
            // Colour is stored already multiplied by alpha: alpha 0.5 with shade 0.8 gives 102
            // beside an alpha of 127.
            pixels[at] = pixels[at + 1] = pixels[at + 2] = (byte)(alpha * shade * 255);
            pixels[at + 3] = (byte)(alpha * 255);
        }
    }

    private static Texture MakeChecks()
    {
        var pixels = new byte[4 * 4 * 4];
        for (var i = 0; i < 16; i++)
        {
            // Adding the row number shifts each row by one, so dark cells meet only at corners.
            var dark = (i + i / 4) % 2 == 0;
            pixels.AsSpan(i * 4, 3).Fill(dark ? (byte)60 : (byte)230);
            pixels[i * 4 + 3] = 255;
        }
        return new Texture("checks", 4, 4, pixels, smooth: false);
    }
}
