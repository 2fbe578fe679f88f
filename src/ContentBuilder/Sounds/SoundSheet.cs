using System.Numerics;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// Shows sounds to the eye, one in a row: on top the samples as the game plays them, below the pitches over time from 50 to 16,000
/// beats a second. A loop is drawn with its end first, so that a seam would show in the middle.
/// </summary>
public static class SoundSheet
{
    const int Width = 1200;
    const int WaveHeight = 60;
    const int PitchHeight = 140;
    const int RowHeight = WaveHeight + PitchHeight + 10;
    const int Window = 2048;

    /// <summary>Gives a line for each sound: name, seconds, and how loud it is.</summary>
    public static IReadOnlyList<string> Draw(IReadOnlyList<SoundRecipe> sounds, string file)
    {
        if (sounds.Count == 0)
        {
            return [];
        }
        using var sheet = new SKBitmap(Width, RowHeight * sounds.Count);
        var lines = new List<string>();
        for (var i = 0; i < sounds.Count; i++)
        {
            var samples = SoundBuild.Play(sounds[i]);
            var channels = sounds[i].IsSong ? 2 : 1;
            var recording = new Recording(samples.Length / channels, channels, loops: false);
            for (var at = 0; at < samples.Length; at++)
            {
                recording.Channels[at % channels][at / channels] = samples[at] / 32768f;
            }
            var mono = recording.Channels[0];
            lines.Add($"{sounds[i].Name}  {mono.Length / (float)AudioClip.Rate:f2} s  "
                + $"{Loudness.Measure(recording, sounds[i].IsSong):f1} dB  peak {mono.Max(MathF.Abs):f2}");
            if (sounds[i].IsSong)
            {
                mono = [.. mono[(mono.Length / 2)..], .. mono[..(mono.Length / 2)]];
            }
            DrawRow(sheet, i * RowHeight, mono);
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, 100);
        return lines;
    }

    static void DrawRow(SKBitmap sheet, int top, float[] samples)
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
            var strengths = Transform(samples, from - Window / 2);
            for (var y = 0; y < PitchHeight; y++)
            {
                var frequency = 50 * MathF.Pow(16000 / 50f, 1 - y / (float)PitchHeight);
                var strength = strengths[(int)(frequency * Window / AudioClip.Rate)];
                var light = Math.Clamp((20 * MathF.Log10(strength + 1e-6f) + 70) / 70, 0, 1);
                sheet.SetPixel(x, top + WaveHeight + y, SKColor.FromHsv(270 - 220 * light, 80, 100 * light));
            }
        }
    }

    /// <summary>How strong each pitch is around a place, by a fast Fourier transform.</summary>
    static float[] Transform(float[] samples, int start)
    {
        var values = new Complex[Window];
        for (var i = 0; i < Window; i++)
        {
            // Sorted by mirrored bits, as the steps below need it.
            var mirrored = 0;
            for (var bit = 1; bit < Window; bit <<= 1)
            {
                mirrored = mirrored << 1 | ((i & bit) != 0 ? 1 : 0);
            }
            var at = start + i;
            var bell = 0.5f - 0.5f * MathF.Cos(MathF.Tau * i / Window);
            values[mirrored] = at >= 0 && at < samples.Length ? samples[at] * bell : 0;
        }
        for (var half = 1; half < Window; half *= 2)
        {
            for (var i = 0; i < half; i++)
            {
                var turn = Complex.FromPolarCoordinates(1, -Math.PI * i / half);
                for (var at = i; at < Window; at += half * 2)
                {
                    var other = values[at + half] * turn;
                    values[at + half] = values[at] - other;
                    values[at] += other;
                }
            }
        }
        return [.. values.Take(Window / 2).Select(x => (float)x.Magnitude * 4 / Window)];
    }
}
