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

    /// <summary>
    /// Where the caret stands before a character, from the left end of the line. Characters that share a glyph share its width.
    /// </summary>
    public float CaretBefore(int character, int line)
    {
        var start = -1;
        var end = Lines[line].EndCharacter;
        foreach (ref readonly var glyph in GlyphsOf(line))
        {
            if (glyph.Character <= character)
            {
                start = Math.Max(start, glyph.Character);
            }
            else
            {
                end = Math.Min(end, glyph.Character);
            }
        }
        var left = float.MaxValue;
        var right = 0f;
        var runsLeft = false;
        foreach (ref readonly var glyph in GlyphsOf(line))
        {
            if (glyph.Character == start)
            {
                left = Math.Min(left, glyph.Left);
                right = Math.Max(right, glyph.Left + glyph.Advance);
                runsLeft = glyph.RunsLeft;
            }
        }
        if (start < 0)
        {
            return 0;
        }
        var passed = (right - left) * (character - start) / Math.Max(1, end - start);
        return runsLeft ? right - passed : left + passed;
    }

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
