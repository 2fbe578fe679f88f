using System.Numerics;

namespace Engine;

/// <summary>
/// Where a glyph's field of distances lies on its page and around the glyph's origin. One cell serves every size, outline and
/// shadow.
/// </summary>
internal struct GlyphCell
{
    /// <summary>Height of the font in a cell.</summary>
    public const int Pixels = 40;

    /// <summary>Pixels around the glyph that hold distances.</summary>
    public const int Margin = 8;

    /// <summary>
    /// The value on the glyph's edge. Most of the range lies outside, for outlines: there it falls to 0 within the margin.
    /// </summary>
    public const float Edge = 0.75f;

    public const float ValuePerPixel = Edge / Margin;

    /// <summary>Which page, or -1 for blanks.</summary>
    public int Page;

    /// <summary>Which of the page's four colour channels.</summary>
    public int Channel;

    /// <summary>Left, top, right, bottom from 0 to 1.</summary>
    public Vector4 Uv;

    /// <summary>The cell around the origin, as fractions of the font's height, y upwards.</summary>
    public Rect Area;
}
