/*
 * Turns the SVG text of sprites and scenes into bitmaps, which the caller must dispose. A sprite
 * goes layer by layer through HouseStyle.DrawLayer, which calls back to DrawSvg for the bare
 * shapes. A scene paints its steps in order on one canvas, with DrawPut rendering each sprite to a
 * bitmap of its own first. SVG that cannot be drawn ends the work with a ContentException that
 * names the place.
 */
using SkiaSharp;
using Svg.Skia;

namespace ContentBuilder;

/// <summary>Draws the pictures and scenes of the art book.</summary>
public sealed class PictureRenderer(ArtBook book, Signs signs)
{
    /// <summary>Pixels for one interface unit: sharp in a window half as large again as the design.</summary>
    private const float Density = 1.5f;

    /// <summary>Pixels on the longer side of a scene: more than a window shows would only take memory.</summary>
    private const float LargestScene = 2560;

    private static readonly SKColor Shadow = new(0x20, 0x38, 0x18, 0x40);

    /// <summary>Side in pixels of the drawing, margins included, when its 128 box is shown with the given side.</summary>
    public static int PixelsFor(float size) => (int)MathF.Ceiling(size * HouseStyle.DrawnSide / 128 * Density);

    public SKBitmap Draw(ArtSprite sprite, int side)
    {
        var bitmap = HouseStyle.NewBitmap(side, side);
        using var canvas = new SKCanvas(bitmap);
        if (sprite.MirrorOf.Length > 0)
        {
            // Flips about the vertical middle line, so the picture stays on the bitmap. It must
            // come before the layers, as it changes only what is drawn after it.
            canvas.Scale(-1, 1, side / 2f, 0);
        }
        foreach (var layer in sprite.Layers)
        {
            HouseStyle.DrawLayer(canvas, side, layer, shapes =>
            {
                shapes.Scale(side / HouseStyle.DrawnSide);
                // The view box begins at -8, so the point 0,0 of a part lies 8 units in, which is
                // 12 pixels when side is 216.
                DrawSvg(shapes, sprite.Where, layer.Svg, $"{-HouseStyle.Margin} {-HouseStyle.Margin} {HouseStyle.DrawnSide} {HouseStyle.DrawnSide}");
            });
        }
        return bitmap;
    }

    public SKBitmap Draw(ArtScene scene)
    {
        // With a longer side of 1000 units a scene gets 1500 pixels there; with 1920 it would get
        // 2880, so the density falls to about 1.33 to give 2560.
        var density = Math.Min(Density, LargestScene / Math.Max(scene.Size.X, scene.Size.Y));
        var bitmap = HouseStyle.NewBitmap((int)MathF.Ceiling(scene.Size.X * density), (int)MathF.Ceiling(scene.Size.Y * density));
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(density);
        foreach (var step in scene.Steps)
        {
            if (step is ArtScene.Paint paint)
            {
                DrawSvg(canvas, scene.Where, paint.Svg, $"0 0 {scene.Size.X} {scene.Size.Y}");
            }
            else if (step is ArtScene.Put put && book.FindSprite(scene.Label, put.Sprite) is { } sprite)
            {
                DrawPut(canvas, put, sprite);
            }
        }
        return bitmap;
    }

    private void DrawPut(SKCanvas canvas, ArtScene.Put put, ArtSprite sprite)
    {
        using var bitmap = Draw(sprite, PixelsFor(put.Size));
        using var image = SKImage.FromBitmap(bitmap);
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(put.Alpha * 255)) };
        // The image includes the margins: for size 128 it reaches 72 units to each side, so that
        // the 128 box within has the wanted size.
        var half = put.Size * HouseStyle.DrawnSide / 128 / 2;
        canvas.Save();
        canvas.Translate(put.At.X, put.At.Y);
        if (put.HasShadow)
        {
            using var dark = new SKPaint { Color = Shadow, IsAntialias = true };
            // For size 100 the middle of the oval lies 42 down and its lower edge at 50, level
            // with the bottom of the box.
            canvas.DrawOval(0, put.Size * 0.42f, put.Size * 0.36f, put.Size * 0.08f, dark);
        }
        canvas.Scale(put.Flipped ? -1 : 1, 1);
        canvas.DrawImage(image, new SKRect(-half, -half, half, half), HouseStyle.Smooth, paint);
        canvas.Restore();
    }

    private void DrawSvg(SKCanvas canvas, Place where, string shapes, string viewBox)
    {
        using var svg = new SKSvg();
        var size = viewBox.Split(' ');
        // Width and height repeat the view box, so one SVG unit is one canvas unit and the callers
        // alone set the scale.
        var head = $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='{viewBox}' width='{size[2]}' height='{size[3]}'>";
        try
        {
            var picture = svg.FromSvg($"{head}{signs.Fill(shapes)}</svg>")
                ?? throw new ContentException(where, "This cannot be drawn. Check the SVG of its parts.");
            canvas.DrawPicture(picture);
        }
        catch (System.Xml.XmlException error)
        {
            throw new ContentException(where, $"The SVG of its parts is broken: {error.Message}");
        }
    }
}
