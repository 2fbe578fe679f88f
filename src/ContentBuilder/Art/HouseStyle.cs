using SkiaSharp;

namespace ContentBuilder;

/// <summary>What every picture gets: the outline, a rim of light on top, a warm light above and a violet shade below.</summary>
internal static class HouseStyle
{
    /// <summary>The drawing is this many units wide and high: the 128 box with room for outlines around it.</summary>
    public const float DrawnSide = 144;

    public const float Margin = (DrawnSide - 128) / 2;

    /// <summary>For drawings that are shown in another size than they were drawn in.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private static readonly SKColor[] Light = [new(255, 244, 200, 50), new(255, 255, 255, 0), new(60, 10, 80, 46)];

    /// <summary>Draws one layer over what the canvas holds already.</summary>
    public static void DrawLayer(SKCanvas canvas, int side, ArtLayer layer, Action<SKCanvas> drawShapes)
    {
        using var shape = NewBitmap(side, side);
        using (var onShape = new SKCanvas(shape))
        {
            drawShapes(onShape);
        }
        var unit = side / DrawnSide;
        if (layer.Outline > 0)
        {
            using var line = NewBitmap(side, side);
            Outline.Draw(shape, line, layer.Outline * unit);
            canvas.DrawBitmap(line, 0, 0, SKSamplingOptions.Default);
        }
        using var image = SKImage.FromBitmap(shape);
        canvas.SaveLayer();
        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        if (layer.Lit)
        {
            DrawLight(canvas, side);
            DrawRim(canvas, image, 2.2f * unit);
        }
        canvas.Restore();
    }

    public static SKBitmap NewBitmap(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    private static void DrawLight(SKCanvas canvas, int side)
    {
        var (top, bottom) = (new SKPoint(0, side * 0.1f), new SKPoint(0, side * 0.95f));
        using var shader = SKShader.CreateLinearGradient(top, bottom, Light, [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { BlendMode = SKBlendMode.SrcATop, Shader = shader };
        canvas.DrawRect(0, 0, side, side, paint);
    }

    // The shape in white, less the same shape moved down.
    private static void DrawRim(SKCanvas canvas, SKImage image, float height)
    {
        using var onShape = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        using var whiten = SKColorFilter.CreateBlendMode(new SKColor(255, 255, 255, 120), SKBlendMode.SrcIn);
        using var white = new SKPaint { ColorFilter = whiten };
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut };
        canvas.SaveLayer(onShape);
        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, white);
        canvas.DrawImage(image, 0, height, new SKSamplingOptions(SKFilterMode.Linear), cut);
        canvas.Restore();
    }
}
