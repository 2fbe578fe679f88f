using HarfBuzzSharp;
using SkiaSharp;
using Face = HarfBuzzSharp.Face;

namespace Engine;

/// <summary>One font file: it chooses and places glyphs, and knows their outlines.</summary>
public sealed class FontFace : IDisposable
{
    /// <summary>Glyph measures are whole numbers; this many make the height of the font.</summary>
    const int Em = 1 << 16;

    readonly Blob _blob;
    readonly Face _face;
    readonly SKTypeface _typeface;
    readonly SKFont _outlines;

    public FontFace(string file, int index)
    {
        Index = index;
        _typeface = SKTypeface.FromFile(file) ?? throw new InvalidDataException($"'{file}' is no font.");
        _outlines = new SKFont(_typeface, GlyphCell.Pixels) { Hinting = SKFontHinting.None };
        _blob = Blob.FromFile(file);
        _blob.MakeImmutable();
        _face = new Face(_blob, 0);
        Shaper = new Font(_face);
        Shaper.SetScale(Em, Em);
        Shaper.SetFunctionsOpenType();
    }

    /// <summary>The place in the font set.</summary>
    public int Index { get; }

    public Font Shaper { get; }

    public bool Has(int codePoint) => Shaper.TryGetGlyph((uint)codePoint, out var glyph) && glyph != 0;

    /// <summary>The outline at the size of a glyph cell, y downwards; null for blanks.</summary>
    public SKPath? OutlineOf(int glyph) => _outlines.GetGlyphPath((ushort)glyph);

    public static float ToEm(int measure) => measure / (float)Em;

    public void Dispose()
    {
        Shaper.Dispose();
        _face.Dispose();
        _blob.Dispose();
        _outlines.Dispose();
        _typeface.Dispose();
    }
}
