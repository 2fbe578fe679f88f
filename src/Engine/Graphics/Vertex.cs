using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The one vertex type of all drawing.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct Vertex
{
    public Vector2 Position;

    public Vector2 Uv;

    /// <summary>
    /// For pictures: amount of white flash, then free for materials. For glyphs: the value of the distance field at the edge of the
    /// shape to draw, then the colour channel of the page, 0 to 3, that holds the field.
    /// </summary>
    public Vector2 Extra;

    /// <summary>Multiplied by alpha, see <see cref="Colour.Packed"/>.</summary>
    public uint Colour;

    /// <summary>The texture page, filled in by the draw list; glyphs add <see cref="Glyph"/>.</summary>
    public float Page;

    /// <summary>Added to the page of a quad whose texture holds distances to a glyph's edge.</summary>
    public const float Glyph = 1024;

    /// <summary>The page of a quad that shows nothing but its colour.</summary>
    public const float Plain = -1;
}
