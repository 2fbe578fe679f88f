using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// Shows sounds to the eye, one in a row: on top the samples as the game plays them, below the pitches over time from 50 to 16,000
/// beats a second. A loop is drawn with its end first, so that a seam would show in the middle.
/// </summary>
internal static class SoundSheet
{
    private const int Width = 1200;
    private const int WaveHeight = 60;
    private const int PitchHeight = 140;
    private const int RowHeight = WaveHeight + PitchHeight + 10;

    public static void Draw(IReadOnlyList<(SoundRecipe Recipe, short[] Samples)> sounds, string file)
    {
        using var sheet = new SKBitmap(Width, RowHeight * sounds.Count);
        for (var i = 0; i < sounds.Count; i++)
        {
            var (recipe, samples) = sounds[i];
            var channel = Enumerable.Range(0, samples.Length / recipe.Channels).Select(at => samples[at * recipe.Channels] / 32768f).ToArray();
            DrawRow(sheet, i * RowHeight, recipe.Song is null ? channel : [.. channel[(channel.Length / 2)..], .. channel[..(channel.Length / 2)]]);
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    private static void DrawRow(SKBitmap sheet, int top, float[] samples)
    {
        for (var x = 0; x < Width; x++)
        {
            var from = (int)((long)samples.Length * x / Width);
            var to = Math.Max(from + 1, (int)((long)samples.Length * (x + 1) / Width));
            var high = samples.AsSpan(from..Math.Min(to, samples.Length)).ToArray().Max(MathF.Abs);
            for (var y = 0; y < WaveHeight; y++)
            {
                var inside = Math.Abs(y - WaveHeight / 2) <= high * WaveHeight / 2;
                sheet.SetPixel(x, top + y, inside ? new SKColor(0xff, 0xd2, 0x3f) : new SKColor(0x35, 0x2b, 0x4b));
            }
            var strengths = Spectrum.At(samples, from);
            for (var y = 0; y < PitchHeight; y++)
            {
                var strength = strengths[Spectrum.IndexOf(50 * MathF.Pow(16000 / 50f, 1 - y / (float)PitchHeight))];
                var light = Math.Clamp((20 * MathF.Log10(strength + 1e-6f) + 70) / 70, 0, 1);
                sheet.SetPixel(x, top + WaveHeight + y, SKColor.FromHsv(270 - 220 * light, 80, 100 * light));
            }
        }
    }
}
