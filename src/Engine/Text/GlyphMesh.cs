/*
 * Builds the quads of one text from its layout and the shared glyph cells. Callers have to add the
 * outline before the letters, because nothing here sorts the quads. Both take the same way: each
 * glyph's cell is looked up, its quad is trimmed, placed and given the field value at which its
 * shape ends, and then its corners are coloured. An outline is thus the letter's own cell with a
 * lower limit.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Turns a laid-out text into quads. First come all outlines, then all letters, so that no outline covers a neighbour.
/// </summary>
internal readonly ref struct GlyphMesh(Mesh mesh, TextLayout layout)
{
    /// <summary>Further out than this many pixels, a cell holds no distances.</summary>
    private const float WidestOutline = GlyphCell.Margin - 0.7f;

    /// <summary>How far the outline's shadow drops, in widths of the outline.</summary>
    private const float Drop = 0.9f;

    private const float Slant = 0.2f;

    /// <summary>The height of digits, in font heights.</summary>
    private const float DigitHeight = 0.73f;

    private static readonly Colour GildedTop = Colour.Parse("#fff6c0");
    private static readonly Colour GildedFoot = Colour.Parse("#ffbe2e");

    /// <summary>Colours that single characters are multiplied with; may be shorter than the text.</summary>
    public ReadOnlySpan<Colour> Tints { get; init; }

    /// <summary>The outline's width for a size of text, by the house style.</summary>
    private static float OutlineWidth(float size) => size <= 22 ? 2.6f : size <= 34 ? 3.2f : size / 10;

    public void AddOutline(Colour colour)
    {
        var width = OutlineWidth(layout.Size);
        // The shadow is the whole outline once more, 2.34 lower for a text of size 20 with its
        // outline of 2.6. It goes first, so that the outline proper comes over it.
        AddAll(colour, width, new Vector2(0, -width * Drop));
        AddAll(colour, width, Vector2.Zero);
    }

    public void AddLetters(Colour colour) => AddAll(colour, 0, Vector2.Zero);

    /// <summary>
    /// An outline of 0 means letters: the shape then ends at the glyph's edge, and Paint applies
    /// full tints, own colours and gilding.
    /// </summary>
    private void AddAll(Colour colour, float outline, Vector2 shift)
    {
        var packed = colour.Packed;
        for (var i = 0; i < layout.LineCount; i++)
        {
            ref readonly var line = ref layout.Lines[i];
            var origin = line.Start + shift;
            foreach (ref readonly var glyph in layout.Glyphs.AsSpan(line.FirstGlyph, line.GlyphCount))
            {
                ref readonly var cell = ref GlyphPages.Cell(glyph.Cell);
                // Blanks have page -1, which must not reach the list of pages.
                if (cell.Page < 0)
                {
                    continue;
                }
                var corners = AddQuad(cell, glyph, origin, outline);
                var styleIndex = layout.StyleOf[glyph.Character];
                // This shortcut relies on style 0 changing nothing: its alpha, colour and gilding
                // are read only for characters that Tints reaches.
                if (styleIndex == 0 && glyph.Character >= Tints.Length)
                {
                    corners[0].Colour = corners[1].Colour = corners[2].Colour = corners[3].Colour = packed;
                    continue;
                }
                Paint(corners, layout.Styles[styleIndex], colour, glyph.Character, isLetter: outline == 0, origin.Y);
            }
        }
    }

    private void Paint(Span<Vertex> corners, in CharacterStyle style, Colour colour, int character, bool isLetter, float baseline)
    {
        var tint = (character < Tints.Length ? Tints[character] : Colour.White) * new Colour(1, 1, 1, style.Alpha);
        if (!isLetter)
        {
            // An outline keeps its colour under tinted letters but fades along with them.
            tint = Colour.White.WithAlpha(tint.A);
        }
        else if (style.Colour is { } own)
        {
            // Multiplying the alphas lets a styled character fade with the rest of the text.
            colour = own.WithAlpha(own.A * colour.A);
        }
        colour *= tint;
        corners[0].Colour = corners[1].Colour = corners[2].Colour = corners[3].Colour = colour.Packed;
        if (isLetter && style.Gilded)
        {
            // Heights count from the line's baseline. At size 40 and style size 1 the lightest
            // gold is reached 29.2 above it; corners beyond either end are clamped.
            var height = layout.Size * style.Size * DigitHeight;
            corners[0].Colour = corners[3].Colour = (Gilded((corners[0].Position.Y - baseline) / height) * colour).Packed;
            corners[1].Colour = corners[2].Colour = (Gilded((corners[1].Position.Y - baseline) / height) * colour).Packed;
        }
    }

    private static Colour Gilded(float height) => Colour.Lerp(GildedFoot, GildedTop, Math.Clamp(height, 0, 1));

    private Span<Vertex> AddQuad(in GlyphCell cell, in PlacedGlyph glyph, Vector2 origin, float outline)
    {
        var size = layout.Size * glyph.Size;
        // From units of the text to pixels of the cell: 2.6 at size 20 makes 5.2.
        var grown = Math.Min(outline / size * GlyphCell.Pixels, WidestOutline);
        // What only holds distances further out than asked for stays away.
        var spare = Math.Max(0, MathF.Floor(GlyphCell.Margin - 1 - grown));
        // Letters spare 7 of the 8 margin pixels, an outline of 5.2 spares 1. The texture
        // coordinates below must lose the same pixels, or the glyph would be stretched.
        var inset = new Vector2(spare / GlyphCell.Pixels * size);
        // Offsets scale with the text's size, the cell with the glyph's own.
        var min = origin + new Vector2(glyph.X, glyph.Y) * layout.Size + cell.Area.Min * size + inset;
        var max = min + cell.Area.Size * size - inset * 2;
        var uv = cell.Uv + new Vector4(spare, spare, -spare, -spare) / Texture.PageSize;
        // Measured from the shifted origin, so a shadow leans exactly like its letter; what hangs
        // below the baseline moves left.
        var lower = glyph.Slanted ? (min.Y - origin.Y) * Slant : 0;
        var upper = glyph.Slanted ? (max.Y - origin.Y) * Slant : 0;

        var corners = mesh.Add(GlyphPages.Page(cell.Page), 1);
        corners[0].Position = new Vector2(min.X + lower, min.Y);
        corners[1].Position = new Vector2(min.X + upper, max.Y);
        corners[2].Position = new Vector2(max.X + upper, max.Y);
        corners[3].Position = new Vector2(max.X + lower, min.Y);
        // Pages run downwards and positions upwards, so the lower corners take the cell's bottom,
        // W.
        corners[0].Uv = new Vector2(uv.X, uv.W);
        corners[1].Uv = new Vector2(uv.X, uv.Y);
        corners[2].Uv = new Vector2(uv.Z, uv.Y);
        corners[3].Uv = new Vector2(uv.Z, uv.W);
        // The field's value that far outside the edge: 0.75 for letters, 0.2625 for 5.2 pixels.
        // The cap on grown keeps it above 0, where distances can no longer be told apart.
        var extra = new Vector2(GlyphCell.Edge - grown * GlyphCell.ValuePerPixel, cell.Channel);
        foreach (ref var corner in corners)
        {
            corner.Extra = extra;
            corner.Page = Vertex.Glyph;
        }
        return corners;
    }
}
