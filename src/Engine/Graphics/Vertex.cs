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
    /// For pictures: amount of white flash, then free for materials. For glyphs: the value at the edge of the shape to draw, then
    /// the colour channel of the page, 0 to 3, that holds the glyph. Values grow by 0.09375 a pixel of the page towards the inside,
    /// so a pixel of the screen is covered by
    /// <c>clamp((value - Extra.x) / (192.0 * length(vec2(dFdx(Uv.x), dFdy(Uv.x)))) + 0.5, 0.0, 1.0)</c>.
    /// </summary>
    public Vector2 Extra;

    /// <summary>Multiplied by alpha, see <see cref="Colour.Packed"/>.</summary>
    public uint Colour;

    /// <summary>The texture page, filled in by the draw list; glyphs add <see cref="Glyph"/>.</summary>
    public float Page;

    /// <summary>Added to the page of a quad whose texture holds distances to a glyph's edge.</summary>
    public const float Glyph = 1024;
}
