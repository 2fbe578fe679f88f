namespace Engine;

/// <summary>A line of a laid-out text. Measures are in font heights.</summary>
struct TextLine
{
    public int FirstCharacter;

    /// <summary>After the line's last character, which may be a blank or a line feed.</summary>
    public int EndCharacter;

    public int FirstGlyph;
    public int GlyphCount;
    public float Width;

    /// <summary>From the first line's baseline downwards.</summary>
    public float Baseline;
}
