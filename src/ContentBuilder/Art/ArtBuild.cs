/*
 * Turns each picture and scene of the book into an atlas item and hands the items, grouped by
 * label, to an AtlasBuilder that fills the label's pack. Drawing goes through a cache whose key is
 * a text of what shapes the pixels, so an unchanged recipe is read back instead of rendered. Name,
 * pivot, border and shown size stay outside that key and are worked out in each build.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Game;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Draws what changed in the art book and puts all pictures into the packs of their labels.</summary>
public sealed class ArtBuild(ArtBook book, Signs signs, WorkCache cache, Problems problems)
{
    private readonly PictureRenderer _renderer = new(book, signs);

    // Two names for one drawing share its place on the page.
    private readonly ConcurrentDictionary<string, Lazy<Picture>> _drawings = new();

    public void Build(Func<AssetBundleName, PackWriter> packOf)
    {
        var drawn = problems.Collect(book.Sprites, sprite => (sprite.Label, Item: Draw(sprite)))
            .Concat(problems.Collect(book.Scenes, scene => (scene.Label, Item: Draw(scene))));
        foreach (var label in drawn.GroupBy(x => x.Label))
        {
            new AtlasBuilder(label.Key.ToString(), packOf(label.Key)).Build(label.Select(x => x.Item));
        }
    }

    private AtlasBuilder.Item Draw(ArtSprite sprite)
    {
        var slice = book.FindSlice(sprite.Name);
        // With borders, their scale sets the size in place of the sprite's own: scale 0.5 gives
        // 64.
        var size = slice is null ? sprite.Size : 128 * slice.Scale;
        var side = PictureRenderer.PixelsFor(size * sprite.Sharpness);
        // Whatever changes the pixels has to be in this text, or an old drawing comes back from
        // the cache. Sharpness is in it by way of the side.
        var recipe = $"{side} {slice is not null} {DescribeLayers(sprite)}";
        // Racing threads may each make a Lazy, but only the stored one is run. Equal recipes thus
        // get the same Picture object, which AtlasBuilder compares by reference to place it once.
        var picture = _drawings.GetOrAdd(recipe, _ => new(() =>
            cache.Get(recipe, Picture.Read, () => Render(sprite, side, slice is not null), (made, file) => made.Write(file)))).Value;
        var border = slice is null ? Vector4.Zero : new Vector4(slice.Left, slice.Bottom, slice.Right, slice.Top) * slice.Scale;
        // The book measures from the upper left in units of 128, the item in fractions from the
        // lower left: (64, 112) becomes (0.5, 0.125).
        var pivot = sprite.Pivot is { } point ? new Vector2(point.X / 128, 1 - point.Y / 128) : new Vector2(0.5f);
        var drawn = slice is null ? PlaceInBox(picture) : new Rect(0, 0, 1, 1);
        return new AtlasBuilder.Item(sprite.Name, sprite.Atlas, picture, new Vector2(size), drawn, pivot, border, sprite.MirrorOf);
    }

    private Picture Render(ArtSprite sprite, int side, bool sliced)
    {
        using var bitmap = _renderer.Draw(sprite, side);
        if (!sliced)
        {
            return Picture.Cut(bitmap);
        }
        // Borders count from the edge of the 128 box, so that one has to be there, empty or not.
        var margin = side * HouseStyle.Margin / HouseStyle.DrawnSide;
        return Picture.Cut(bitmap, new SKRectI((int)MathF.Round(margin), (int)MathF.Round(margin),
            (int)MathF.Round(side - margin), (int)MathF.Round(side - margin))).WithRim(Shelves.Gap);
    }

    // The size of a picture is its 128 box; outlines may reach beyond it.
    private static Rect PlaceInBox(Picture picture)
    {
        // Units of the 128 box for each pixel.
        var unit = HouseStyle.DrawnSide / picture.FullWidth;
        // Negative where the drawing reaches beyond the left edge of the box.
        var left = (picture.Left * unit - HouseStyle.Margin) / 128;
        // Full height less top and height leaves the empty rows below the cut, since this side
        // counts from the bottom.
        var bottom = ((picture.FullHeight - picture.Top - picture.Height) * unit - HouseStyle.Margin) / 128;
        return new Rect(left, bottom, picture.Width * unit / 128, picture.Height * unit / 128);
    }

    private AtlasBuilder.Item Draw(ArtScene scene)
    {
        // Holds the layers of each picture put into the scene, not just its name, so a changed
        // picture also redraws the scenes that show it.
        var recipe = string.Join('\n', scene.Steps.Select(step => step is ArtScene.Put put
            ? $"{put.At} {put.Size} {put.Flipped} {put.Alpha} {put.HasShadow} {DescribeLayers(book.FindSprite(scene.Label, put.Sprite)!)}"
            : step.ToString()));
        var picture = cache.Get($"{scene.Size} {recipe}", Picture.Read, () =>
        {
            using var bitmap = _renderer.Draw(scene);
            return Picture.Cut(bitmap, new SKRectI(0, 0, bitmap.Width, bitmap.Height));
        }, (made, file) => made.Write(file));
        return new AtlasBuilder.Item(scene.Name, "", picture, scene.Size, new Rect(0, 0, 1, 1), new Vector2(0.5f), Vector4.Zero, "");
    }

    /// <summary>
    /// The version of the signs is in each key, so a new one redraws everything.
    /// </summary>
    private string DescribeLayers(ArtSprite sprite) =>
        $"{signs.Version} {string.Join('|', sprite.Layers.Select(layer => $"{layer.Outline} {layer.Lit} {layer.Svg}"))}";
}
