/*
 * Turns laid-out glyphs into textured quads of four vertices and hands them to a draw list.
 * AddOutline and AddLetters walk the lines of a layout and pass each glyph to Add, which appends
 * to one shared vertex buffer and counts neighbouring quads of the same glyph page as a run. Draw
 * copies the buffer out run by run. Nothing is sorted, so the order of calls is the order of
 * painting: after a change come Clear, AddOutline, AddLetters and only then Draw.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// The finished quads of a text. First come all outlines, then all letters, so that no outline covers a neighbour. They are kept
/// until something changes; drawing then only copies them.
/// </summary>
sealed class TextQuads
{
    /// <summary>Distances further out than this many pixels of a cell are not kept.</summary>
    const float WidestOutline = GlyphCell.Margin - 0.7f;

    /// <summary>The lower half of the outline's shadow, in widths of the outline.</summary>
    const float Drop = 0.9f;

    /// <summary>
    /// Sideways shift of italic glyphs per unit of height above the line's origin: 10 units up lean
    /// 2 to the right.
    /// </summary>
    const float Slant = 0.2f;

    /// <summary>
    /// Only the first _quads * 4 entries count; what lies behind them is spare room or left from
    /// before a Clear.
    /// </summary>
    Vertex[] _vertices = [];
    int _quads;
    (int Page, int Quads)[] _runs = new (int, int)[1];
    /// <summary>
    /// The quads of the first _runCount runs add up to _quads, in buffer order; Draw finds each
    /// run's vertices by that sum.
    /// </summary>
    int _runCount;

    /// <summary>
    /// Resets only the counts, so that the next text reuses the arrays.
    /// </summary>
    public void Clear()
    {
        _quads = 0;
        _runCount = 0;
    }

    public void Draw(DrawList list, GlyphPages pages, Material? material)
    {
        var from = 0;
        for (var i = 0; i < _runCount; i++)
        {
            var (page, quads) = _runs[i];
            var room = list.Add(pages.Page(page), material, quads, out var layer);
            var own = _vertices.AsSpan(from * 4, quads * 4);
            // Add leaves Page unset because the layer is known only here. A run is stamped as a
            // whole, so its first vertex speaks for the rest, as long as no quad joins a run that
            // was already drawn.
            if (own[0].Page != layer + Vertex.Glyph)
            {
                foreach (ref var vertex in own)
                {
                    vertex.Page = layer + Vertex.Glyph;
                }
            }
            own.CopyTo(room);
            from += quads;
        }
    }

    /// <summary>The outline's width for a size of text, by the house style.</summary>
    public static float OutlineOf(float size) => size <= 22 ? 2.6f : size <= 34 ? 3.2f : size / 10;

    public void AddOutline(TextLayout layout, GlyphPages pages, Vector2[] origins, Colour colour, in Matrix3x2 toWorld)
    {
        var width = OutlineOf(layout.Size);
        var packed = colour.Packed;
        // The first pass is the shadow, moved down, the second the outline in place: at size 20
        // the width is 2.6 and the shift -2.34.
        for (var pass = 0; pass < 2; pass++)
        {
            var shift = new Vector2(0, pass == 0 ? -width * Drop : 0);
            for (var i = 0; i < layout.LineCount; i++)
            {
                foreach (ref readonly var glyph in layout.Glyphs.AsSpan(layout.Lines[i].FirstGlyph, layout.Lines[i].GlyphCount))
                {
                    var alpha = layout.Styles[layout.StyleOf[glyph.Character]].Alpha;
                    var own = alpha == 1 ? packed : colour.WithAlpha(colour.A * alpha).Packed;
                    Add(layout, pages, glyph, origins[i] + shift, width, own, toWorld);
                }
            }
        }
    }

    public void AddLetters(TextLayout layout, GlyphPages pages, Vector2[] origins, Colour colour, in Matrix3x2 toWorld)
    {
        var packed = colour.Packed;
        for (var i = 0; i < layout.LineCount; i++)
        {
            foreach (ref readonly var glyph in layout.Glyphs.AsSpan(layout.Lines[i].FirstGlyph, layout.Lines[i].GlyphCount))
            {
                var styleIndex = layout.StyleOf[glyph.Character];
                var own = packed;
                if (styleIndex > 0)
                {
                    var style = layout.Styles[styleIndex];
                    var basis = style.Colour ?? colour;
                    // Without a colour of its own the style's basis is already the text's colour,
                    // so the factor 1 keeps that alpha from counting twice.
                    own = basis.WithAlpha((style.Colour is null ? 1 : colour.A) * basis.A * style.Alpha).Packed;
                }
                Add(layout, pages, glyph, origins[i], 0, own, toWorld);
            }
        }
    }

    void Add(TextLayout layout, GlyphPages pages, in PlacedGlyph glyph, Vector2 origin, float outline, uint colour, in Matrix3x2 toWorld)
    {
        ref readonly var cell = ref pages.Cell(glyph.Cell);
        // Returning before the run is counted keeps empty runs out, on which Draw would fail at
        // own[0].
        if (cell.Page < 0)
        {
            return;
        }
        if ((_quads + 1) * 4 > _vertices.Length)
        {
            Array.Resize(ref _vertices, Math.Max(32, _vertices.Length * 2));
        }
        if (_runCount == 0 || _runs[_runCount - 1].Page != cell.Page)
        {
            if (_runCount == _runs.Length)
            {
                Array.Resize(ref _runs, _runCount * 2);
            }
            _runs[_runCount++] = (cell.Page, 0);
        }
        _runs[_runCount - 1].Quads++;

        var size = layout.Size * glyph.Size;
        // Converts the width into pixels of the cell, capped at what the cell's margin can hold.
        var grown = Math.Min(outline / size * GlyphCell.Pixels, WidestOutline);
        var extra = new Vector2(GlyphCell.Edge - grown * GlyphCell.ValuePerPixel, cell.Channel);
        var min = origin + new Vector2(glyph.X, glyph.Y) * layout.Size + cell.Area.Min * size;
        var max = min + cell.Area.Size * size;
        var uv = cell.Uv;
        // The part of the cell that only holds distances further out than asked for stays away.
        var spare = MathF.Floor(GlyphCell.Margin - 1 - grown);
        // At the widest outline spare is -1 and nothing is cut. Otherwise position and texture
        // shrink by the same pixels, so the glyph keeps its scale.
        if (spare > 0)
        {
            min += new Vector2(spare / GlyphCell.Pixels * size);
            max -= new Vector2(spare / GlyphCell.Pixels * size);
            var inset = spare / Texture.PageSize;
            uv += new Vector4(inset, inset, -inset, -inset);
        }
        var isSlanted = layout.Styles[layout.StyleOf[glyph.Character]].Italic;
        // Measured from the origin that already holds the shadow's shift, so shadow and outline
        // lean alike.
        var lower = isSlanted ? (min.Y - origin.Y) * Slant : 0;
        var upper = isSlanted ? (max.Y - origin.Y) * Slant : 0;
        var corners = _vertices.AsSpan(_quads * 4, 4);
        corners[0] = new Vertex { Position = Vector2.Transform(new Vector2(min.X + lower, min.Y), toWorld), Uv = new Vector2(uv.X, uv.W), Extra = extra, Colour = colour };
        corners[1] = new Vertex { Position = Vector2.Transform(new Vector2(min.X + upper, max.Y), toWorld), Uv = new Vector2(uv.X, uv.Y), Extra = extra, Colour = colour };
        corners[2] = new Vertex { Position = Vector2.Transform(new Vector2(max.X + upper, max.Y), toWorld), Uv = new Vector2(uv.Z, uv.Y), Extra = extra, Colour = colour };
        corners[3] = new Vertex { Position = Vector2.Transform(new Vector2(max.X + lower, min.Y), toWorld), Uv = new Vector2(uv.Z, uv.W), Extra = extra, Colour = colour };
        _quads++;
    }
}
