using System.Collections.Concurrent;
using HarfBuzzSharp;
using SkiaSharp;
using Face = HarfBuzzSharp.Face;

namespace Engine;

/// <summary>
/// One font file: it chooses and places glyphs, and knows their outlines. Files are large, so each is opened once and stays open;
/// all worlds share it.
/// </summary>
internal sealed class FontFace
{
    /// <summary>Glyph measures are whole numbers; this many make the height of the font.</summary>
    private const int Em = 1 << 16;

    private static readonly ConcurrentDictionary<string, Lazy<FontFace>> Opened = new();

    private readonly SKFont _outlines;

    private FontFace(string file, bool heavy)
    {
        Heavy = heavy;
        var typeface = SKTypeface.FromFile(file) ?? throw new InvalidDataException($"'{file}' is no font.");
        _outlines = new SKFont(typeface, GlyphCell.Pixels) { Hinting = SKFontHinting.None };
        var blob = Blob.FromFile(file);
        blob.MakeImmutable();
        var face = new Face(blob, 0);
        Cells = new int[face.GlyphCount];
        Shaper = new Font(face);
        Shaper.SetScale(Em, Em);
        Shaper.SetFunctionsOpenType();
    }

    public bool Heavy { get; }

    public Font Shaper { get; }

    /// <summary>For each glyph the number of its <see cref="GlyphCell"/>; 0 while it has none.</summary>
    public int[] Cells { get; }

    public static FontFace Open(string file, bool heavy) =>
        Opened.GetOrAdd(file, static (file, heavy) => new Lazy<FontFace>(() => new FontFace(file, heavy)), heavy).Value;

    public bool Has(int codePoint) => Shaper.TryGetGlyph((uint)codePoint, out var glyph) && glyph != 0;

    /// <summary>The outline at the size of a glyph cell, y downwards; null for blanks.</summary>
    public SKPath? OutlineOf(int glyph) => _outlines.GetGlyphPath((ushort)glyph);

    public static float ToEm(int measure) => measure / (float)Em;
}
