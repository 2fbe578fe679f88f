using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// One picture of many sprites for looking at them: large, then as small as in the game, then as a silhouette. Painted scenes stand
/// below. The names are printed in the same order, row by row; a star follows those that reach the edge of their drawing and may be cut off.
/// </summary>
public sealed class ContactSheet(ArtBook book, PictureRenderer renderer, Problems problems)
{
    const int Columns = 8;
    const int CellWidth = 180;
    const int CellHeight = 230;
    const int SceneHeight = 1080;

    static readonly SKColor[] Meadow = [new(0x9a, 0xd2, 0x5e), new(0xa8, 0xdc, 0x6a)];
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>Gives the rows of names; none when no picture's name holds the family's.</summary>
    public IReadOnlyList<string> Draw(string family, string file)
    {
        // Figures are shown whole, not in their pieces, and creatures from the sides that are drawn.
        var pieces = book.Rigs.SelectMany(rig => rig.Layers.Select(rig.SpriteOf)).Concat(book.Figures.SelectMany(x => x.Pieces)).ToHashSet();
        var rows = book.Rigs.Select(rig => new ArtSprite(rig.Where, rig.Label, "", rig.Name, rig.Size, book.LayersOf(rig)))
            .Concat(book.Sprites.Where(x => x.MirrorOf.Length == 0 && !pieces.Contains(x.Name)))
            .Where(x => IsInFamily(x.Name))
            .Chunk(Columns)
            .ToList();
        var scenes = book.Scenes.Where(x => IsInFamily(x.Name)).ToList();
        if (rows.Count + scenes.Count == 0)
        {
            return [];
        }
        var drawings = problems.Collect(rows.SelectMany(x => x), sprite => renderer.Draw(sprite, PictureRenderer.PixelsFor(128)));
        var marks = drawings.ConvertAll(x => ReachesEdge(x) ? "*" : "");
        var paintings = problems.Collect(scenes, renderer.Draw);
        var width = Math.Max(rows.Count > 0 ? rows[0].Length * CellWidth : 0, paintings.Sum(WidthOnSheet));
        using var sheet = HouseStyle.NewBitmap(width, rows.Count * CellHeight + (paintings.Count > 0 ? SceneHeight : 0));
        using (var canvas = new SKCanvas(sheet))
        {
            for (var i = 0; i < drawings.Count; i++)
            {
                DrawCell(canvas, drawings[i], i % Columns, i / Columns);
                drawings[i].Dispose();
            }
            var left = 0;
            foreach (var painting in paintings)
            {
                using var image = SKImage.FromBitmap(painting);
                canvas.DrawImage(image, SKRect.Create(left, rows.Count * CellHeight, WidthOnSheet(painting), SceneHeight), Smooth);
                left += WidthOnSheet(painting);
                painting.Dispose();
            }
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
        var names = rows.SelectMany(x => x).Zip(marks, (sprite, mark) => sprite.Name + mark);
        return [.. names.Chunk(Columns).Select(row => string.Join("  ", row)), .. scenes.Select(x => x.Name)];

        bool IsInFamily(string name) => name.Contains(family, StringComparison.OrdinalIgnoreCase);
    }

    static bool ReachesEdge(SKBitmap drawing)
    {
        var picture = Picture.Cut(drawing);
        return picture.Left == 0 || picture.Top == 0
            || picture.Left + picture.Width == picture.FullWidth || picture.Top + picture.Height == picture.FullHeight;
    }

    static int WidthOnSheet(SKBitmap painting) => painting.Width * SceneHeight / painting.Height;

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
