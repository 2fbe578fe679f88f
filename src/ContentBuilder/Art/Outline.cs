using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// The dark line round everything that is drawn: every pixel within its width of the shape. Distances are exact and count partly
/// covered edge pixels by their share, which keeps the line round and even.
/// </summary>
internal static class Outline
{
    private static readonly SKColor Ink = new(0x2a, 0x19, 0x24);

    public static void Draw(SKBitmap shape, SKBitmap target, float width)
    {
        var columns = shape.Width;
        var rows = shape.Height;
        var reach = (int)MathF.Ceiling(width) + 1;
        var (steps, shortfalls) = MeasureColumns(shape);
        var pixels = target.GetPixelSpan();
        for (var y = 0; y < rows; y++)
        {
            for (var x = 0; x < columns; x++)
            {
                var nearest = float.MaxValue;
                var last = Math.Min(columns - 1, x + reach);
                for (var near = Math.Max(0, x - reach); near <= last; near++)
                {
                    var down = steps[y * columns + near];
                    if (down > reach)
                    {
                        continue;
                    }
                    var across = near - x;
                    nearest = MathF.Min(nearest, MathF.Sqrt(across * across + down * down) + shortfalls[y * columns + near]);
                }
                var cover = Math.Clamp(width + 0.5f - nearest, 0, 1);
                if (cover > 0)
                {
                    var at = y * target.RowBytes + x * 4;
                    pixels[at] = (byte)(Ink.Red * cover);
                    pixels[at + 1] = (byte)(Ink.Green * cover);
                    pixels[at + 2] = (byte)(Ink.Blue * cover);
                    pixels[at + 3] = (byte)(255 * cover);
                }
            }
        }
        target.NotifyPixelsChanged();
    }

    /// <summary>
    /// For each pixel the rows to the nearest pixel of the shape in its column, and what that one lacks of being fully covered.
    /// </summary>
    private static (float[] Steps, float[] Shortfalls) MeasureColumns(SKBitmap shape)
    {
        var columns = shape.Width;
        var rows = shape.Height;
        var pixels = shape.GetPixelSpan();
        var steps = new float[columns * rows];
        var shortfalls = new float[columns * rows];
        for (var x = 0; x < columns; x++)
        {
            foreach (var downwards in new[] { true, false })
            {
                var step = 1e6f;
                var shortfall = 0f;
                for (var i = 0; i < rows; i++)
                {
                    var y = downwards ? i : rows - 1 - i;
                    var missing = 1 - pixels[y * shape.RowBytes + x * 4 + 3] / 255f;
                    step++;
                    if (missing < 1 && missing <= step + shortfall)
                    {
                        step = 0;
                        shortfall = missing;
                    }
                    var at = y * columns + x;
                    if (downwards || step + shortfall < steps[at] + shortfalls[at])
                    {
                        steps[at] = step;
                        shortfalls[at] = shortfall;
                    }
                }
            }
        }
        return (steps, shortfalls);
    }
}
