/*
 * Draws a circle with DistanceField and compares each pixel with the distance to the edge worked
 * out by formula. The value is GlyphCell.Edge on the outline, grows inwards by ValuePerPixel for
 * each pixel and is held between 0 and 1.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

public sealed class DistanceFieldTests
{
    [Fact]
    public void Pixels_say_how_far_the_edge_is()
    {
        const int size = 48;
        const float radius = 10.3f;
        var centre = new Vector2(24.2f, 23.7f);
        using var builder = new SKPathBuilder();
        // A polygon of 90 corners replaces the circle. Its sides lie at most about 0.006 pixels
        // inside it, far below the tolerance of 0.35 pixels.
        for (var i = 0; i < 90; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 90);
            var corner = new SKPoint(centre.X + radius * cos, centre.Y + radius * sin);
            if (i == 0)
            {
                builder.MoveTo(corner);
            }
            else
            {
                builder.LineTo(corner);
            }
        }
        builder.Close();
        using var circle = builder.Detach();
        var page = new byte[Texture.PageSize * size * 4];
        new DistanceField().Draw(circle, 0, 0, size, size, page, offset: 2);

        for (var y = 0; y < size; y++)
        {
            for (var x = 0; x < size; x++)
            {
                // Measured from the middle of the pixel, positive inside the circle and negative
                // outside.
                var inwards = radius - Vector2.Distance(centre, new Vector2(x + 0.5f, y + 0.5f));
                var wanted = Math.Clamp(GlyphCell.Edge + inwards * GlyphCell.ValuePerPixel, 0, 1);
                // Rows are as wide as the whole page, not as the drawing, with four bytes to a
                // pixel; the 2 is the offset given to Draw. Pixel (3, 1) is at (PageSize + 3) * 4
                // + 2.
                var found = page[(y * Texture.PageSize + x) * 4 + 2] / 255f;
                Assert.True(Math.Abs(found - wanted) < 0.35f * GlyphCell.ValuePerPixel, $"At {x}, {y} the value is {found}, not {wanted}.");
            }
        }
    }
}
