using System.Numerics;

namespace Engine;

/// <summary>The outcome of laying out one text: its characters without tags, its lines and every glyph's place.</summary>
internal sealed class TextLayout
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

    // ---- places, once the text stands in a rectangle ----

    public void PlaceIn(Rect area, TextAlign align, TextPlace place, bool rightToLeft, int? caret)
    {
        // From the baseline to the middle of the letters. Persian letters sit lower.
        var middle = rightToLeft ? 0.28f : 0.365f;
        var below = Lines[LineCount - 1].Baseline * Size;
        var first = place switch
        {
            TextPlace.Top => area.Y + area.Height - (0.5f + middle) * Size,
            TextPlace.Bottom => area.Y + (0.5f - middle) * Size + below,
            _ => area.Y + area.Height / 2 - middle * Size + below / 2,
        };
        var share = align switch
        {
            TextAlign.Centre => 0.5f,
            TextAlign.Left => 0,
            TextAlign.Right => 1,
            _ => (align == TextAlign.End) == rightToLeft ? 0 : 1,
        };
        foreach (ref var line in Lines.AsSpan(0, LineCount))
        {
            line.Start = new Vector2(area.X + (area.Width - line.Width * Size) * share, first - line.Baseline * Size);
        }
        if (caret is { } character && Width * Size > area.Width)
        {
            // A line longer than its room moves until the caret is seen.
            var away = CaretBefore(character) * Size;
            Lines[0].Start.X = Math.Clamp(Lines[0].Start.X, area.X - away, area.X + area.Width - away);
        }
    }

    /// <summary>The character whose part of its line holds a point, or -1.</summary>
    public int CharacterAt(Vector2 point)
    {
        for (var i = 0; i < LineCount; i++)
        {
            var away = (point - Lines[i].Start) / Size;
            if (away.Y < Descent || away.Y > Descent + LineHeight)
            {
                continue;
            }
            foreach (ref readonly var glyph in GlyphsOf(i))
            {
                if (away.X >= glyph.Left && away.X < glyph.Left + glyph.Advance)
                {
                    return glyph.Character;
                }
            }
        }
        return -1;
    }

    /// <summary>The part of its line that a character takes; empty for one that shares the glyph of another.</summary>
    public Rect PlaceOf(int character)
    {
        for (var i = 0; i < LineCount; i++)
        {
            foreach (ref readonly var glyph in GlyphsOf(i))
            {
                if (glyph.Character == character)
                {
                    var start = Lines[i].Start;
                    return new Rect(start.X + glyph.Left * Size, start.Y + Descent * Size, glyph.Advance * Size, LineHeight * Size);
                }
            }
        }
        return default;
    }

    /// <summary>Where a caret before this character of a single line stands. It has no width.</summary>
    public Rect CaretPlace(int character)
    {
        var start = Lines[0].Start;
        return new Rect(start.X + CaretBefore(character) * Size, start.Y + Descent * Size, 0, LineHeight * Size);
    }

    /// <summary>The caret's place in a single line that is nearest to a point.</summary>
    public int CaretAt(Vector2 point)
    {
        var nearest = 0;
        for (var i = 1; i <= CharacterCount; i++)
        {
            if (Math.Abs(CaretPlace(i).X - point.X) < Math.Abs(CaretPlace(nearest).X - point.X))
            {
                nearest = i;
            }
        }
        return nearest;
    }

    /// <summary>
    /// How far the caret before a character stands from the left end of a single line, in font heights. Characters that share a glyph
    /// share its width.
    /// </summary>
    public float CaretBefore(int character)
    {
        var start = -1;
        var end = CharacterCount;
        foreach (ref readonly var glyph in GlyphsOf(0))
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
        foreach (ref readonly var glyph in GlyphsOf(0))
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
}
