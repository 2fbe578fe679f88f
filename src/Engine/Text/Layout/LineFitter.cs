namespace Engine;

/// <summary>Breaks a shaped text into lines and finds the size at which they fit their room.</summary>
internal readonly ref struct LineFitter(TextLayout layout, TextSettings settings, ReadOnlySpan<float> advances, ReadOnlySpan<bool> mayBreak)
{
    private readonly ReadOnlySpan<float> _advances = advances;
    private readonly ReadOnlySpan<bool> _mayBreak = mayBreak;

    /// <summary>First wraps, then shrinks. A text that is too long even at its smallest is shown whole all the same.</summary>
    public void Fit()
    {
        const int steps = 8;
        var smallest = Math.Min(settings.MinSize, settings.Size);
        for (var step = 0; step <= steps; step++)
        {
            layout.Size = settings.Size + (smallest - settings.Size) * step / steps;
            if (Break(Room) || smallest == settings.Size)
            {
                break;
            }
        }
        if (settings.Wrap && layout.Width > Room)
        {
            if (!Break(Room, partWords: true))
            {
                Break(Room);
            }
        }
        else if (settings.Even && layout.LineCount > 1)
        {
            EvenOut();
        }
    }

    /// <summary>The widest line there is room for, in font heights. A box of the text's own width must not break it for a rounding error.</summary>
    private float Room => settings.Width / layout.Size + 0.001f;

    /// <summary>Finds the narrowest lines that are no more than there were, so that no single word is left for the last one.</summary>
    private void EvenOut()
    {
        const int steps = 6;
        var lines = layout.LineCount;
        var (tooNarrow, width) = (0f, layout.Width);
        for (var step = 0; step < steps; step++)
        {
            var middle = (tooNarrow + width) / 2;
            if (Break(middle) && layout.LineCount == lines)
            {
                width = middle;
            }
            else
            {
                tooNarrow = middle;
            }
        }
        Break(width + 0.001f);
    }

    /// <summary>False when the lines need more room than there is.</summary>
    private bool Break(float width, bool partWords = false)
    {
        var text = layout.Characters.AsSpan(0, layout.CharacterCount);
        var lineWidth = 0f;
        var unbroken = 0f;
        var start = 0;
        var breakAt = 0;
        layout.LineCount = 0;
        layout.Width = layout.NaturalWidth = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '\n')
            {
                AddLine(start, i + 1);
                start = breakAt = i + 1;
                lineWidth = unbroken = 0;
                continue;
            }
            if (i > start && _mayBreak[i])
            {
                breakAt = i;
            }
            var isTooLong = settings.Wrap && text[i] != ' ' && lineWidth + _advances[i] > width;
            // A character without a width of its own shares the glyph of the one before.
            if (isTooLong && (breakAt > start || (partWords && i > start && _advances[i] > 0)))
            {
                var end = breakAt > start ? breakAt : i;
                AddLine(start, end);
                start = breakAt = end;
                lineWidth = Sum(start, i);
            }
            lineWidth += _advances[i];
            unbroken += _advances[i];
            if (text[i] != ' ')
            {
                layout.NaturalWidth = Math.Max(layout.NaturalWidth, unbroken);
            }
        }
        AddLine(start, text.Length);
        return layout.Width <= width && (layout.LineCount == 1 || layout.Height * layout.Size <= settings.Height);
    }

    private void AddLine(int start, int end)
    {
        if (layout.LineCount == layout.Lines.Length)
        {
            Array.Resize(ref layout.Lines, layout.LineCount * 2);
        }
        var size = start < end ? 0f : 1f;
        for (var i = start; i < end; i++)
        {
            size = Math.Max(size, layout.Styles[layout.StyleOf[i]].Size);
        }
        var baseline = 0f;
        if (layout.LineCount > 0)
        {
            var spacing = settings.Spacing.Line + (layout.Characters[start - 1] == '\n' ? settings.Spacing.Paragraph : 0);
            baseline = layout.Lines[layout.LineCount - 1].Baseline + size * TextLayout.LineHeight + spacing / 100;
        }
        var width = Sum(start, end - BlanksBefore(start, end));
        layout.Lines[layout.LineCount++] = new TextLine { FirstCharacter = start, EndCharacter = end, Width = width, Baseline = baseline };
        layout.Width = Math.Max(layout.Width, width);
    }

    /// <summary>Blanks at the end of a line hang over its edge and do not count.</summary>
    private int BlanksBefore(int start, int end)
    {
        var count = 0;
        while (end - count > start && layout.Characters[end - count - 1] is ' ' or '\n')
        {
            count++;
        }
        return count;
    }

    private float Sum(int start, int end)
    {
        var sum = 0f;
        for (var i = start; i < end; i++)
        {
            sum += _advances[i];
        }
        return sum;
    }
}
