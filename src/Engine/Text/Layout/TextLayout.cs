namespace Engine;

/// <summary>The outcome of laying out one text: its characters without tags, its lines and every glyph's place.</summary>
sealed class TextLayout
{
    /// <summary>From one baseline to the next, in font heights.</summary>
    public const float LineHeight = 1.36f;

    /// <summary>The lower edge of a line, counted from its baseline upwards.</summary>
    public const float Descent = -0.32f;

    public char[] Characters = [];
    public ushort[] StyleOf = [];
    public int CharacterCount;

    public readonly List<CharacterStyle> Styles = [];
    public readonly List<string> Links = [];

    public PlacedGlyph[] Glyphs = [];
    public int GlyphCount;

    public TextLine[] Lines = new TextLine[1];
    public int LineCount;

    /// <summary>The size that the text got, between the smallest and the wanted one.</summary>
    public float Size;

    /// <summary>The widest line if nothing but line feeds broke lines, in font heights.</summary>
    public float NaturalWidth;

    /// <summary>The widest line as broken, in font heights.</summary>
    public float Width;

    /// <summary>All lines, in font heights, without the air above the first and below the last one.</summary>
    public float Height => Lines[LineCount - 1].Baseline + 1;

    /// <summary>All lines with the air around them, in font heights.</summary>
    public float FullHeight => Lines[LineCount - 1].Baseline + LineHeight;

    public ReadOnlySpan<PlacedGlyph> GlyphsOf(int line) => Glyphs.AsSpan(Lines[line].FirstGlyph, Lines[line].GlyphCount);

    public void Reserve(int characters)
    {
        if (Characters.Length < characters)
        {
            var size = Math.Max(8, Math.Max(characters, Characters.Length * 2));
            Array.Resize(ref Characters, size);
            Array.Resize(ref StyleOf, size);
        }
    }
}
