using System.Numerics;

namespace ContentBuilder;

/// <summary>How strong each pitch is around a place of a sound, by a fast Fourier transform.</summary>
internal static class Spectrum
{
    public const int Window = 2048;

    /// <summary>Entry i stands for i * rate / window beats a second.</summary>
    public static float[] At(float[] samples, int middle)
    {
        var start = middle - Window / 2;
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

    public static int IndexOf(float frequency) => (int)(frequency * Window / AudioClip.Rate);
}
