namespace Engine;

/// <summary>A glyph in its line, measured in font heights from the line's left end on the baseline.</summary>
internal struct PlacedGlyph
{
    /// <summary>The number of its <see cref="GlyphCell"/>.</summary>
    public int Cell;

    /// <summary>The character it stands for, or the first of several.</summary>
    public int Character;

    public float X;
    public float Y;

    /// <summary>From the left edge of this glyph's room to that of the next.</summary>
    public float Left;
    public float Advance;

    /// <summary>Times the size of the whole text.</summary>
    public float Size;

    public bool RunsLeft;
    public bool Slanted;
}
