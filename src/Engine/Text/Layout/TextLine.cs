using System.Numerics;

namespace Engine;

/// <summary>A line of a laid-out text. Measures without another unit are in font heights.</summary>
internal struct TextLine
{
    public int FirstCharacter;

    /// <summary>After the line's last character, which may be a blank or a line feed.</summary>
    public int EndCharacter;

    public int FirstGlyph;
    public int GlyphCount;
    public float Width;

    /// <summary>From the first line's baseline downwards.</summary>
    public float Baseline;

    /// <summary>The left end of the baseline, in the units of the object that shows the text.</summary>
    public Vector2 Start;
}
