using SkiaSharp;

namespace ContentBuilder;

/// <summary>A large picture to look many drawings over, with their names in the game's own font.</summary>
internal sealed class Sheet : IDisposable
{
    /// <summary>Two greens in turn, as the ground that the drawings have to stand out from.</summary>
    public static readonly SKColor[] Meadow = [new(0x9a, 0xd2, 0x5e), new(0xa8, 0xdc, 0x6a)];

    private readonly SKBitmap _bitmap;
    private readonly SKTypeface _face = FindFace();
    private readonly SKFont _font;
    private readonly SKPaint _ink = new() { Color = new SKColor(0x2a, 0x19, 0x24), IsAntialias = true };
    private readonly SKPaint _red = new() { Color = new SKColor(0xb8, 0x1c, 0x1c), IsAntialias = true };

    public Sheet(int width, int height)
    {
        _bitmap = HouseStyle.NewBitmap(width, height);
        Canvas = new SKCanvas(_bitmap);
        _font = new SKFont(_face, 14) { Edging = SKFontEdging.Antialias };
    }

    public SKCanvas Canvas { get; }

    /// <summary>A family is a part of names, or a folder or file of content/art.</summary>
    public static bool IsInFamily(string family, Place where, string name) =>
        where.File.Contains(family, StringComparison.OrdinalIgnoreCase) || name.Contains(family, StringComparison.OrdinalIgnoreCase);

    /// <summary>Writes a line that begins at the point, or lies around it; too long a line becomes narrower.</summary>
    public void Write(string text, float x, float y, float width, bool centred = true, bool isWarning = false)
    {
        _font.ScaleX = 1;
        _font.ScaleX = Math.Min(1, width / Math.Max(1, _font.MeasureText(text)));
        Canvas.DrawText(text, x, y, centred ? SKTextAlign.Center : SKTextAlign.Left, _font, isWarning ? _red : _ink);
    }

    public void Save(string file)
    {
        using var stream = File.Create(file);
        _bitmap.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    public void Dispose()
    {
        _red.Dispose();
        _ink.Dispose();
        _font.Dispose();
        _face.Dispose();
        Canvas.Dispose();
        _bitmap.Dispose();
    }

    // Sheets are also drawn where nobody has fetched the fonts yet.
    private static SKTypeface FindFace() =>
        SKTypeface.FromFile(Path.Combine(FontSet.CacheFolder, "NotoSansSC_500Medium.ttf")) ?? SKTypeface.Default;
}
