/*
 * Makes a lighter or darker tone of a colour as a hex string, by changing value, saturation and
 * hue in HSV; zero steps leave all three as they are.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Lighter tones turn towards yellow, darker ones towards violet: one rule for every picture.</summary>
internal static class Shades
{
    private const float Yellow = 55;
    private const float Violet = 265;

    /// <summary>Steps above zero are lighter, below zero darker.</summary>
    public static string Of(SKColor colour, int steps)
    {
        colour.ToHsv(out var hue, out var saturation, out var value);
        var amount = Math.Abs(steps);
        if (steps > 0)
        {
            value = Math.Min(100, value + 11 * amount);
            saturation *= 1 - 0.17f * amount;
            hue = Turn(hue, Yellow, 5 * amount);
        }
        else
        {
            value *= 1 - 0.17f * amount;
            saturation = Math.Min(100, saturation * (1 + 0.07f * amount));
            hue = Turn(hue, Violet, 6 * amount);
        }
        var shade = SKColor.FromHsv(hue, saturation, value);
        return $"#{shade.Red:x2}{shade.Green:x2}{shade.Blue:x2}";
    }

    private static float Turn(float hue, float towards, float degrees)
    {
        // The shorter way round the circle, from -180 up to 180: from hue 350 to 55 it is +65, so
        // one lighter step gives 355. The clamp below stops at the target.
        var way = (towards - hue + 540) % 360 - 180;
        return (hue + Math.Clamp(way, -degrees, degrees) + 360) % 360;
    }
}
