using SkiaSharp;

namespace ContentBuilder;

/// <summary>Names on contact sheets, in the game's own font.</summary>
internal sealed class SheetText : IDisposable
{
    private readonly SKTypeface _face = FindFace();
    private readonly SKFont _font;
    private readonly SKPaint _ink = new() { Color = new SKColor(0x2a, 0x19, 0x24), IsAntialias = true };
    private readonly SKPaint _red = new() { Color = new SKColor(0xb8, 0x1c, 0x1c), IsAntialias = true };

    public SheetText()
    {
        _font = new SKFont(_face, 14) { Edging = SKFontEdging.Antialias };
    }

    /// <summary>Writes a line that begins at the point, or lies around it; too long a line becomes narrower.</summary>
    public void Write(SKCanvas canvas, string text, float x, float y, float width, bool centred = true, bool isWarning = false)
    {
        _font.ScaleX = 1;
        _font.ScaleX = Math.Min(1, width / Math.Max(1, _font.MeasureText(text)));
        canvas.DrawText(text, x, y, centred ? SKTextAlign.Center : SKTextAlign.Left, _font, isWarning ? _red : _ink);
    }

    public void Dispose()
    {
        _red.Dispose();
        _ink.Dispose();
        _font.Dispose();
        _face.Dispose();
    }

    // Sheets are also drawn where nobody has fetched the fonts yet.
    private static SKTypeface FindFace() =>
        SKTypeface.FromFile(Path.Combine(FontSet.CacheFolder, "NotoSansSC_500Medium.ttf")) ?? SKTypeface.Default;
}
