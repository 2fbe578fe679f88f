using SkiaSharp;

namespace Engine;

/// <summary>Turns an outline into distances: each pixel says how far it is from the glyph's edge.</summary>
sealed class DistanceField
{
    const float Far = 1e20f;

    SKBitmap _bitmap = new(128, 128, SKColorType.Alpha8, SKAlphaType.Premul);
    readonly SKPaint _paint = new() { IsAntialias = true, Color = SKColors.White };
    float[] _outside = new float[128 * 128];
    float[] _inside = new float[128 * 128];
    float[] _row = new float[128];
    float[] _borders = new float[129];
    int[] _nearest = new int[128];

    /// <summary>Writes every fourth byte of a page, beginning at the given one.</summary>
    public void Draw(SKPath outline, int left, int top, int width, int height, byte[] page, int offset)
    {
        Reserve(width, height);
        using (var canvas = new SKCanvas(_bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(-left, -top);
            canvas.DrawPath(outline, _paint);
        }
        var coverage = _bitmap.GetPixelSpan();
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                Begin(coverage[y * _bitmap.RowBytes + x] / 255f, y * width + x);
            }
        }
        Spread(_outside, width, height);
        Spread(_inside, width, height);
        for (var y = 0; y < height; y++)
        {
            var to = offset + y * Texture.PageSize * 4;
            for (var x = 0; x < width; x++, to += 4)
            {
                var distance = MathF.Sqrt(_outside[y * width + x]) - MathF.Sqrt(_inside[y * width + x]);
                page[to] = (byte)Math.Clamp(255 * (GlyphCell.Edge - distance * GlyphCell.ValuePerPixel) + 0.5f, 0, 255);
            }
        }
    }

    void Reserve(int width, int height)
    {
        if (width > _bitmap.Width || height > _bitmap.Height)
        {
            var size = Math.Max(width, height);
            _bitmap.Dispose();
            _bitmap = new SKBitmap(size, size, SKColorType.Alpha8, SKAlphaType.Premul);
            _outside = new float[size * size];
            _inside = new float[size * size];
            _row = new float[size];
            _borders = new float[size + 1];
            _nearest = new int[size];
        }
    }

    /// <summary>A partly covered pixel tells how far its middle is from the edge.</summary>
    void Begin(float covered, int index)
    {
        var distance = 0.5f - covered;
        _outside[index] = covered <= 0 ? Far : covered >= 1 || distance <= 0 ? 0 : distance * distance;
        _inside[index] = covered >= 1 ? Far : covered <= 0 || distance >= 0 ? 0 : distance * distance;
    }

    /// <summary>Squared distances to the nearest pixel that has one, first down the columns, then along the rows.</summary>
    void Spread(float[] grid, int width, int height)
    {
        for (var x = 0; x < width; x++)
        {
            SpreadLine(grid, x, width, height);
        }
        for (var y = 0; y < height; y++)
        {
            SpreadLine(grid, y * width, 1, width);
        }
    }

    // The lower edge of the parabolas that stand over each pixel of the line.
    void SpreadLine(float[] grid, int start, int step, int count)
    {
        var used = 0;
        _nearest[0] = 0;
        _borders[0] = -Far;
        _borders[1] = Far;
        _row[0] = grid[start];
        for (var i = 1; i < count; i++)
        {
            _row[i] = grid[start + i * step];
            float border;
            do
            {
                var other = _nearest[used];
                border = (_row[i] - _row[other] + i * i - other * other) / (i - other) / 2;
            }
            while (border <= _borders[used] && --used >= 0);
            used++;
            _nearest[used] = i;
            _borders[used] = border;
            _borders[used + 1] = Far;
        }
        used = 0;
        for (var i = 0; i < count; i++)
        {
            while (_borders[used + 1] < i)
            {
                used++;
            }
            var away = i - _nearest[used];
            grid[start + i * step] = _row[_nearest[used]] + away * away;
        }
    }
}
