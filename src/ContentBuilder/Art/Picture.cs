using K4os.Compression.LZ4;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// A finished drawing without its empty margins: pixels as the game's textures hold them, and where they lie in the whole drawing.
/// </summary>
/// <param name="Rim">Pixels on each side that only repeat the edge and do not belong to the drawing.</param>
public sealed record Picture(int FullWidth, int FullHeight, int Left, int Top, int Width, int Height, int Rim, byte[] Pixels)
{
    public static Picture Cut(SKBitmap drawing)
    {
        var pixels = drawing.GetPixelSpan();
        var area = new SKRectI(drawing.Width, drawing.Height, 0, 0);
        for (var y = 0; y < drawing.Height; y++)
        {
            var row = pixels.Slice(y * drawing.RowBytes, drawing.Width * 4);
            var first = row.IndexOfAnyExcept((byte)0);
            if (first >= 0)
            {
                area.Left = Math.Min(area.Left, first / 4);
                area.Right = Math.Max(area.Right, row.LastIndexOfAnyExcept((byte)0) / 4 + 1);
                area.Top = Math.Min(area.Top, y);
                area.Bottom = y + 1;
            }
        }
        return Cut(drawing, area.Bottom == 0 ? new SKRectI(0, 0, 1, 1) : area);
    }

    public static Picture Cut(SKBitmap drawing, SKRectI area)
    {
        var pixels = new byte[area.Width * area.Height * 4];
        for (var y = 0; y < area.Height; y++)
        {
            var from = drawing.GetPixelSpan().Slice((area.Top + y) * drawing.RowBytes + area.Left * 4, area.Width * 4);
            from.CopyTo(pixels.AsSpan(y * area.Width * 4));
        }
        return new Picture(drawing.Width, drawing.Height, area.Left, area.Top, area.Width, area.Height, 0, pixels);
    }

    /// <summary>
    /// For pictures that reach the edge of their box: when one is drawn small, what lies beyond the edge would shine in.
    /// </summary>
    public Picture WithRim(int rim)
    {
        var (width, height) = (Width + 2 * rim, Height + 2 * rim);
        var pixels = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                var from = Math.Clamp(y - rim, 0, Height - 1) * Width + Math.Clamp(x - rim, 0, Width - 1);
                Pixels.AsSpan(from * 4, 4).CopyTo(pixels.AsSpan((y * width + x) * 4));
            }
        }
        return this with { Left = Left - rim, Top = Top - rim, Width = width, Height = height, Rim = rim, Pixels = pixels };
    }

    public void Write(Stream file)
    {
        using var writer = new BinaryWriter(file);
        foreach (var number in new[] { FullWidth, FullHeight, Left, Top, Width, Height, Rim })
        {
            writer.Write(number);
        }
        writer.Write(LZ4Pickler.Pickle(Pixels));
    }

    public static Picture Read(Stream file)
    {
        using var reader = new BinaryReader(file);
        var numbers = new int[7];
        for (var i = 0; i < numbers.Length; i++)
        {
            numbers[i] = reader.ReadInt32();
        }
        var pixels = LZ4Pickler.Unpickle(reader.ReadBytes((int)(file.Length - file.Position)));
        return new Picture(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5], numbers[6], pixels);
    }
}
