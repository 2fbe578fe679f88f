using System.Numerics;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// One picture of many sprites for looking at them: large, then as small as in the game, then as a silhouette, with their names. Painted
/// scenes stand below. Names of one drawing stand together. A red name with a star belongs to a drawing that reaches its edge and may be
/// cut off.
/// </summary>
public sealed class ContactSheet(ArtBook book, PictureRenderer renderer, Problems problems)
{
    private const int Columns = 8;
    private const int CellWidth = 180;
    private const int CellHeight = 248;
    private const int Scenes = 3;
    private const int SceneWidth = Columns * CellWidth / Scenes;

    /// <summary>Gives the names; none when nothing belongs to the family.</summary>
    public IReadOnlyList<string> Draw(string family, string file)
    {
        var sprites = FindSprites(family);
        // High ones beside high ones, and none larger than it is in the game.
        var scenes = book.Scenes.Where(x => Sheet.IsInFamily(family, x.Where, x.Name)).OrderBy(x => ShownSize(x).Y).Chunk(Scenes).ToList();
        if (sprites.Count + scenes.Count == 0)
        {
            return [];
        }
        var top = (sprites.Count + Columns - 1) / Columns * CellHeight;
        using var sheet = new Sheet((scenes.Count > 0 ? Columns : Math.Min(sprites.Count, Columns)) * CellWidth, top + scenes.Sum(HeightOf));
        sheet.Canvas.Clear(Sheet.Meadow[1]);
        // Row by row: all together would not fit into memory.
        foreach (var (row, chunk) in sprites.Chunk(Columns).Index())
        {
            var drawings = problems.Collect(chunk, sprite => (Sprite: sprite, Bitmap: renderer.Draw(sprite, PictureRenderer.PixelsFor(128))));
            foreach (var (column, drawing) in drawings.Index())
            {
                DrawCell(sheet, drawing.Sprite.Name, drawing.Bitmap, column, row);
                drawing.Bitmap.Dispose();
            }
        }
        foreach (var row in scenes)
        {
            foreach (var (column, painting) in problems.Collect(row, scene => (Scene: scene, Bitmap: renderer.Draw(scene))).Index())
            {
                DrawScene(sheet, painting.Scene, painting.Bitmap, column * SceneWidth, top);
                painting.Bitmap.Dispose();
            }
            top += HeightOf(row);
        }
        sheet.Save(file);
        return [.. sprites.Select(x => x.Name), .. scenes.SelectMany(x => x).Select(x => x.Name)];
    }

    // Figures are shown whole, not in their pieces, and creatures from the sides that are drawn.
    private List<ArtSprite> FindSprites(string family)
    {
        var pieces = book.Rigs.SelectMany(rig => rig.Layers.Select(rig.SpriteOf)).Concat(book.Figures.SelectMany(x => x.Pieces)).ToHashSet();
        return book.Rigs.Select(rig => new ArtSprite(rig.Where, rig.Label, "", rig.Name, rig.Size, book.LayersOf(rig)))
            .Concat(book.Sprites.Where(x => x.MirrorOf.Length == 0 && !pieces.Contains(x.Name)))
            .GroupBy(x => string.Join('|', x.Layers))
            .Where(same => same.Any(x => Sheet.IsInFamily(family, x.Where, x.Name)))
            .Select(same => same.First() with { Name = string.Join(" = ", same.Select(x => x.Name)) })
            .ToList();
    }

    private static bool ReachesEdge(SKBitmap drawing)
    {
        var picture = Picture.Cut(drawing);
        return picture.Left == 0 || picture.Top == 0
            || picture.Left + picture.Width == picture.FullWidth || picture.Top + picture.Height == picture.FullHeight;
    }

    private static Vector2 ShownSize(ArtScene scene) => scene.Size * Math.Min(1, (SceneWidth - 8) / scene.Size.X);

    private static int HeightOf(ArtScene[] row) => 28 + (int)row.Max(scene => ShownSize(scene).Y);

    private static void DrawScene(Sheet sheet, ArtScene scene, SKBitmap painting, int left, int top)
    {
        sheet.Write(scene.Name, left + SceneWidth / 2f, top + 18, SceneWidth - 8);
        using var image = SKImage.FromBitmap(painting);
        var size = ShownSize(scene);
        sheet.Canvas.DrawImage(image, SKRect.Create(left + (SceneWidth - size.X) / 2, top + 24, size.X, size.Y), HouseStyle.Smooth);
    }

    private static void DrawCell(Sheet sheet, string name, SKBitmap drawing, int column, int row)
    {
        var canvas = sheet.Canvas;
        canvas.Save();
        canvas.Translate(column * CellWidth, row * CellHeight);
        using var ground = new SKPaint { Color = Sheet.Meadow[(column + row) % 2] };
        canvas.DrawRect(0, 0, CellWidth, CellHeight, ground);
        using var image = SKImage.FromBitmap(drawing);
        Put(90, 82, 150);
        Put(36, 194, 64);
        Put(88, 200, 40);
        using var black = SKColorFilter.CreateBlendMode(SKColors.Black, SKBlendMode.SrcIn);
        using var silhouette = new SKPaint { ColorFilter = black };
        Put(136, 194, 56, silhouette);
        var isCut = ReachesEdge(drawing);
        sheet.Write(isCut ? $"{name} *" : name, CellWidth / 2f, CellHeight - 6, CellWidth - 8, isWarning: isCut);
        canvas.Restore();

        void Put(float x, float y, float side, SKPaint? paint = null)
        {
            var half = side * HouseStyle.DrawnSide / 128 / 2;
            canvas.DrawImage(image, new SKRect(x - half, y - half, x + half, y + half), HouseStyle.Smooth, paint);
        }
    }
}
