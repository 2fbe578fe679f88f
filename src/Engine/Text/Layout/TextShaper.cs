/*
 * Turns a source text into placed glyphs inside the caller's TextLayout. Lay drives the steps in a
 * fixed order: tags are read into characters and styles, each character gets a level, HarfBuzz
 * shapes runs into _glyphs in reading order, LineFitter makes the lines, and PlaceLines copies the
 * glyphs to the layout in the order seen. The steps hand their results on through fields that the
 * next text overwrites, so one instance can work on only one text at a time.
 */
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>
/// Lays out texts: tags out, directions found, glyphs chosen, lines made, each line put in the order in which it is seen. The
/// buffers are shared by all texts; only the outcome belongs to each.
/// </summary>
internal sealed class TextShaper(FontSet fonts)
{
    /// <summary>
    /// A shaped glyph that has no place in a line yet. Character is the first character it stands
    /// for, and X and Y are shifts from the pen, not positions.
    /// </summary>
    private struct Shaped
    {
        public int Cell;
        public int Character;
        public float X;
        public float Y;
        public float Advance;
    }

    private readonly Buffer _buffer = new();
    private readonly TagReader _tags = new();
    private readonly BidiOrder _order = new();
    private Shaped[] _glyphs = new Shaped[256];
    private int _glyphCount;

    // For each character: its level, its advance, whether a line may begin with it, and the first glyph that stands for it or a later one.
    private byte[] _levels = new byte[256];
    private float[] _advances = new float[256];
    private bool[] _mayBreak = new bool[256];
    /// <summary>
    /// One entry longer than the others, because a run's End may equal the text's length and is
    /// looked up here too.
    /// </summary>
    private int[] _firstGlyph = new int[257];
    private TextRun[] _runs = new TextRun[16];

    private TextLayout _layout = null!;
    private TextSettings _settings;

    /// <summary>
    /// Each step needs the one before it: levels cut the shaping runs, shaping yields the advances
    /// that the fitter measures with, and only fitted lines can be put in order.
    /// </summary>
    public void Lay(ReadOnlySpan<char> source, in TextSettings settings, TextLayout layout)
    {
        _layout = layout;
        _settings = settings;
        _tags.Read(source, layout, settings.Tags, settings.Size);
        var text = layout.Characters.AsSpan(0, layout.CharacterCount);
        Reserve(text.Length);
        FindLevels(text);
        ShapeAll(text);
        LineBreaks.Find(text, fonts.WholeWords, _mayBreak);
        new LineFitter(layout, settings, _advances, _mayBreak).Fit();
        PlaceLines(text);
    }

    private void Reserve(int characters)
    {
        // The length of _levels stands for all four arrays, so they must grow together. Old
        // contents are dropped. A text of 300 characters makes 256 grow to 512, and _firstGlyph to
        // 513.
        if (_levels.Length < characters)
        {
            var size = Math.Max(characters, _levels.Length * 2);
            _levels = new byte[size];
            _advances = new float[size];
            _mayBreak = new bool[size];
            _firstGlyph = new int[size + 1];
        }
    }

    private void FindLevels(ReadOnlySpan<char> text)
    {
        // Level 0 throughout is what the full rules would give here, so the common case skips
        // them.
        if (!_settings.RightToLeft && !BidiClasses.MayTurn(text))
        {
            _levels.AsSpan(0, text.Length).Clear();
            return;
        }
        for (var start = 0; start < text.Length;)
        {
            // Each paragraph is resolved alone, with its line feed as its last character, so that
            // no direction leaks into the next one.
            var length = text[start..].IndexOf('\n') is >= 0 and var feed ? feed + 1 : text.Length - start;
            var levels = _order.Resolve(text.Slice(start, length), _settings.RightToLeft, out _, wholeNumbers: _settings.RightToLeft);
            // The span belongs to _order and is overwritten by the next call, so it is copied at
            // once.
            levels.CopyTo(_levels.AsSpan(start));
            start += length;
        }
    }

    // ---- glyphs ----

    // Runs have one direction and one font. They never end at a change of colour, or Persian letters would not join.
    private void ShapeAll(ReadOnlySpan<char> text)
    {
        _glyphCount = 0;
        // Shape adds to the advances, so those of the previous text must be gone first.
        _advances.AsSpan(0, text.Length).Clear();
        FontFace? face = null;
        var runStart = 0;
        for (var i = 0; i < text.Length;)
        {
            var isPair = char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]);
            var codePoint = isPair ? char.ConvertToUtf32(text[i], text[i + 1]) : text[i];
            // The current face is passed along with each character. A line feed gets no face,
            // which ends the run before it and yields no glyph.
            var next = codePoint == '\n' ? null : fonts.FaceFor(codePoint, _settings.Bold || _layout.Styles[_layout.StyleOf[i]].Bold, face);
            if (i > runStart && (next != face || _levels[i] != _levels[i - 1]))
            {
                Shape(text, runStart, i, face);
                runStart = i;
            }
            face = next;
            i += isPair ? 2 : 1;
        }
        Shape(text, runStart, text.Length, face);
        // Walks glyphs and characters together, which works because _glyphs is sorted by
        // Character. If glyphs stand for characters 0, 0 and 2, the entries from 0 to 3 become 0,
        // 2, 2, 3.
        var glyph = 0;
        for (var i = 0; i <= text.Length; i++)
        {
            while (glyph < _glyphCount && _glyphs[glyph].Character < i)
            {
                glyph++;
            }
            _firstGlyph[i] = glyph;
        }
    }

    private void Shape(ReadOnlySpan<char> text, int start, int end, FontFace? face)
    {
        if (face is null || start == end)
        {
            return;
        }
        var runsLeft = (_levels[start] & 1) == 1;
        _buffer.ClearContents();
        // The whole text is handed over with a range, so clusters come back as indices into the
        // whole text, not into the run.
        _buffer.AddUtf16(text, start, end - start);
        // Set before the guess, which only fills in properties that are still open, such as the
        // script.
        _buffer.Direction = runsLeft ? Direction.RightToLeft : Direction.LeftToRight;
        _buffer.GuessSegmentProperties();
        _buffer.ClusterLevel = ClusterLevel.MonotoneCharacters;
        face.Shaper.Shape(_buffer);
        var infos = _buffer.GetGlyphInfoSpan();
        var positions = _buffer.GetGlyphPositionSpan();
        if (_glyphCount + infos.Length > _glyphs.Length)
        {
            Array.Resize(ref _glyphs, Math.Max(_glyphCount + infos.Length, _glyphs.Length * 2));
        }
        for (var i = 0; i < infos.Length; i++)
        {
            // Kept in reading order; whole lines are turned later.
            var from = runsLeft ? infos.Length - 1 - i : i;
            // HarfBuzz returns a run to the left in the order seen, so it is read from its end to
            // keep clusters rising.
            var character = (int)infos[from].Cluster;
            var size = _layout.Styles[_layout.StyleOf[character]].Size;
            var advance = FontFace.ToEm(positions[from].XAdvance) * size + SpaceAfter(text[character], runsLeft);
            // After shaping, Codepoint holds the glyph's number in the font and no longer a
            // character.
            _glyphs[_glyphCount++] = new Shaped
            {
                Cell = GlyphPages.Find(face, (int)infos[from].Codepoint),
                Character = character,
                X = FontFace.ToEm(positions[from].XOffset) * size,
                Y = FontFace.ToEm(positions[from].YOffset) * size,
                Advance = advance,
            };
            // Several glyphs of one character add up. A character that shares an earlier one's
            // glyph keeps 0.
            _advances[character] += advance;
        }
    }

    // Joined letters cannot be pulled apart.
    private float SpaceAfter(char character, bool runsLeft)
    {
        // With Character 5 and Word 20, a blank gains 0.25 font heights, a letter running right
        // 0.05 and one running left nothing.
        var spacing = _settings.Spacing;
        return (character == ' ' ? spacing.Character + spacing.Word : runsLeft ? 0 : spacing.Character) / 100;
    }

    // ---- order within each line ----

    private void PlaceLines(ReadOnlySpan<char> text)
    {
        // Nothing is copied over, since all glyphs are placed anew.
        if (_layout.Glyphs.Length < _glyphCount)
        {
            _layout.Glyphs = new PlacedGlyph[Math.Max(_glyphCount, _layout.Glyphs.Length * 2)];
        }
        _layout.GlyphCount = 0;
        for (var i = 0; i < _layout.LineCount; i++)
        {
            ref var line = ref _layout.Lines[i];
            line.FirstGlyph = _layout.GlyphCount;
            PlaceLine(text, line.FirstCharacter, line.EndCharacter);
            line.GlyphCount = _layout.GlyphCount - line.FirstGlyph;
        }
    }

    private void PlaceLine(ReadOnlySpan<char> text, int start, int end)
    {
        // Blanks at the end of a line hang over its edge and take no part in the order.
        while (end > start && text[end - 1] is ' ' or '\n')
        {
            end--;
        }
        var count = 0;
        for (var i = start; i < end; i++)
        {
            // Neighbours of equal level become one run. Levels 0 0 1 1 1 give the runs 0 to 2 and
            // 2 to 5, with the end excluded.
            if (count > 0 && _runs[count - 1].Level == _levels[i])
            {
                _runs[count - 1].End = i + 1;
                continue;
            }
            if (count == _runs.Length)
            {
                Array.Resize(ref _runs, count * 2);
            }
            _runs[count++] = new TextRun(i, i + 1, _levels[i]);
        }
        var runs = _runs.AsSpan(0, count);
        BidiOrder.Turn(runs);
        var pen = 0f;
        foreach (var run in runs)
        {
            // The difference between two entries of _firstGlyph gives the run's glyphs. With none,
            // last is below first and neither loop runs.
            var first = _firstGlyph[run.First];
            var last = _firstGlyph[run.End] - 1;
            if ((run.Level & 1) == 0)
            {
                for (var i = first; i <= last; i++)
                {
                    Place(_glyphs[i], false, ref pen);
                }
            }
            else
            {
                // Turn has only ordered whole runs, so the glyphs within an odd run are reversed
                // here.
                for (var i = last; i >= first; i--)
                {
                    Place(_glyphs[i], true, ref pen);
                }
            }
        }
    }

    /// <summary>
    /// Left is the pen itself and X the pen plus the glyph's own shift, so hit tests and carets
    /// follow the advances and not the drawn shape.
    /// </summary>
    private void Place(in Shaped glyph, bool runsLeft, ref float pen)
    {
        var style = _layout.Styles[_layout.StyleOf[glyph.Character]];
        _layout.Glyphs[_layout.GlyphCount++] = new PlacedGlyph
        {
            Cell = glyph.Cell,
            Character = glyph.Character,
            X = pen + glyph.X,
            Y = glyph.Y,
            Left = pen,
            Advance = glyph.Advance,
            Size = style.Size,
            RunsLeft = runsLeft,
            Slanted = _settings.Italic || style.Italic,
        };
        pen += glyph.Advance;
    }
}
