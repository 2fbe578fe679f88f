/*
 * Draws rigs at ten moments of each of their clips into one PNG, to judge movement without running
 * the game. Draw pairs every rig of the family with the clips FindClips picks, and gives each pair
 * a row. For each cell it sets the canvas to the rig's origin, and DrawFigure poses and paints the
 * layers from there through Move. Sprite images are kept in a dictionary that all rows share.
 */
using System.Numerics;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// Figures in the moments of their clips, one row for each figure and clip, drawn as the game shows them.
/// </summary>
public sealed class MotionSheet(ArtBook book, ClipBook clips, PictureRenderer renderer)
{
    private const int Moments = 10;
    private const int CellWidth = 176;
    private const int CellHeight = 184;

    /// <summary>Shows a family of figures in the clips that are named after them. Gives a line for each row; none when there is nothing.</summary>
    public IReadOnlyList<string> Draw(string family, string file)
    {
        var rows = book.Rigs
            .Where(x => Sheet.IsInFamily(family, x.Where, x.Name))
            .SelectMany(FindClips, (rig, clip) => (Rig: rig, Clip: clip))
            .ToList();
        // Returns before a sheet is made, so no file is written.
        if (rows.Count == 0)
        {
            return [];
        }
        const int width = Moments * CellWidth;
        using var sheet = new Sheet(width, rows.Count * CellHeight);
        var canvas = sheet.Canvas;
        var drawings = new Dictionary<string, SKImage>();
        for (var row = 0; row < rows.Count; row++)
        {
            using var ground = new SKPaint { Color = Sheet.Meadow[row % 2] };
            canvas.DrawRect(0, row * CellHeight, width, CellHeight, ground);
            sheet.Write($"{rows[row].Rig.Name}  {Describe(rows[row].Clip)}", 8, (row + 1) * CellHeight - 6, width - 16, centred: false);
            for (var moment = 0; moment < Moments; moment++)
            {
                var clip = rows[row].Clip;
                canvas.Save();
                // Puts the point ArtRig.Feet of every rig at the middle of its cell, 148 down, so
                // that rigs with different origins stand on one line.
                var feet = rows[row].Rig.Origin - ArtRig.Feet;
                canvas.Translate((moment + 0.5f) * CellWidth + feet.X, row * CellHeight + 148 + feet.Y);
                // A loop's end is its beginning again, so it is sampled at 0, 0.1 to 0.9; other
                // clips go in ninths and show their last moment, 1.
                DrawFigure(canvas, rows[row].Rig, clip, moment / (float)(clip.Loops ? Moments : Moments - 1), drawings);
                canvas.Restore();
            }
        }
        sheet.Save(file);
        return [.. rows.Select(x => $"{x.Rig.Name} {x.Clip.Name}")];
    }

    // "stove.rest" moves "stove1" to "stove3", but "hamster.rest" no "hamsterball", which has clips of its own.
    private IEnumerable<Clip> FindClips(ArtRig rig) => clips.Clips
        .Where(x => rig.Name.StartsWith(FamilyOf(x.Name), StringComparison.Ordinal))
        .GroupBy(x => FamilyOf(x.Name))
        .MaxBy(x => x.Key.Length)?
        .Select(x => x.Read()) ?? [];

    /// <summary>
    /// The part before the first dot. FindClips takes the longest one that the rig's name begins
    /// with.
    /// </summary>
    private static string FamilyOf(string clip) => clip.Split('.')[0];

    // Around its origin.
    private void DrawFigure(SKCanvas canvas, ArtRig rig, Clip clip, float time, Dictionary<string, SKImage> drawings)
    {
        // This movement stays on the canvas for all layers below, and its alpha multiplies theirs.
        var alpha = Move(canvas, Vector2.Zero, clip, ClipLayer.Whole, time);
        foreach (var layer in rig.Layers)
        {
            canvas.Save();
            var opacity = alpha * Move(canvas, layer.Pivot - rig.Origin, clip, layer.Name, time);
            var name = rig.SpriteOf(layer);
            if (!drawings.TryGetValue(name, out var drawing))
            {
                using var bitmap = renderer.Draw(book.FindSprite(rig.Label, name)!, PictureRenderer.PixelsFor(128));
                drawings.Add(name, drawing = SKImage.FromBitmap(bitmap));
            }
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(opacity * 255)) };
            // Move has left the canvas at the layer's pivot, so the picture's corner lies back by
            // the pivot and by the margin around the drawing.
            var corner = -layer.Pivot - new Vector2(HouseStyle.Margin);
            canvas.DrawImage(drawing, SKRect.Create(corner.X, corner.Y, HouseStyle.DrawnSide, HouseStyle.DrawnSide), HouseStyle.Smooth, paint);
            canvas.Restore();
        }
    }

    // Clips count upwards and against the clock, pictures the other way round.
    private static float Move(SKCanvas canvas, Vector2 rest, Clip clip, string name, float time)
    {
        // Goes to the resting place even when the clip does not move this layer. The order
        // matters: offset, then turn, then scale, so that the last two work around the pivot.
        canvas.Translate(rest.X, rest.Y);
        foreach (var layer in clip.Layers)
        {
            if (layer.Name == name)
            {
                canvas.Translate(layer.X?.At(time) ?? 0, -(layer.Y?.At(time) ?? 0));
                canvas.RotateDegrees(-(layer.Turn?.At(time) ?? 0));
                canvas.Scale(layer.ScaleX?.At(time) ?? 1, layer.ScaleY?.At(time) ?? 1);
                return layer.Alpha?.At(time) ?? 1;
            }
        }
        return 1;
    }

    private static string Describe(Clip clip)
    {
        // Event times are fractions of the clip: 0.25 in a clip of 2 seconds is written as 0.50 s.
        var events = string.Concat(clip.Events.ToArray().Select(x => $", {x.Name} at {x.At * clip.Seconds:f2} s"));
        return $"{clip.Name} {clip.Seconds:f2} s{events}";
    }
}
