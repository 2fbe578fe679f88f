using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// One picture of many sprites for looking at them: large, then as small as in the game, then as a silhouette. The names are
/// printed in the same order, row by row.
/// </summary>
public sealed class ContactSheet(ArtBook book, PictureRenderer renderer, Problems problems)
{
    const int Columns = 8;
    const int CellWidth = 180;
    const int CellHeight = 230;

    static readonly SKColor[] Meadow = [new(0x9a, 0xd2, 0x5e), new(0xa8, 0xdc, 0x6a)];
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>Gives the rows of names; none when no sprite's name holds the family's.</summary>
    public IReadOnlyList<string> Draw(string family, string file)
    {
        var sprites = book.Sprites.Where(x => x.Name.Contains(family, StringComparison.OrdinalIgnoreCase)).ToList();
        if (sprites.Count == 0)
        {
            return [];
        }
        var drawings = problems.Collect(sprites, sprite => renderer.Draw(sprite, PictureRenderer.PixelsFor(128)));
        var rows = sprites.Chunk(Columns).ToList();
        using var sheet = HouseStyle.NewBitmap(Math.Min(sprites.Count, Columns) * CellWidth, rows.Count * CellHeight);
        using (var canvas = new SKCanvas(sheet))
        {
            for (var i = 0; i < drawings.Count; i++)
            {
                DrawCell(canvas, drawings[i], i % Columns, i / Columns);
                drawings[i].Dispose();
            }
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
        return [.. rows.Select(row => string.Join("  ", row.Select(x => x.Name)))];
    }

    void DrawCell(SKCanvas canvas, SKBitmap drawing, int column, int row)
    {
        canvas.Save();
        canvas.Translate(column * CellWidth, row * CellHeight);
        using var ground = new SKPaint { Color = Meadow[(column + row) % 2] };
        canvas.DrawRect(0, 0, CellWidth, CellHeight, ground);
        using var image = SKImage.FromBitmap(drawing);
        Put(90, 82, 150);
        Put(36, 194, 64);
        Put(88, 200, 40);
        using var black = SKColorFilter.CreateBlendMode(SKColors.Black, SKBlendMode.SrcIn);
        using var silhouette = new SKPaint { ColorFilter = black };
        Put(136, 194, 56, silhouette);
        canvas.Restore();

        void Put(float x, float y, float side, SKPaint? paint = null)
        {
            var half = side * HouseStyle.DrawnSide / 128 / 2;
            canvas.DrawImage(image, new SKRect(x - half, y - half, x + half, y + half), Smooth, paint);
        }
    }
}
