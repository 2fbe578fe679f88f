using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Window;

/// <summary>Makes the copy of a picture with half as many pixels in both directions, each the mean of four.</summary>
internal static class HalfSize
{
    private const int Channels = 4;

    /// <param name="pixels">From the first pixel wanted on.</param>
    /// <param name="rowLength">Pixels from one row to the next.</param>
    /// <param name="width">Of the part to be copied, even like the height.</param>
    /// <param name="into">Its rows follow one another without a gap.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Make(ReadOnlySpan<byte> pixels, int rowLength, int width, int height, Span<byte> into)
    {
        var step = Vector128<byte>.Count;
        for (var y = 0; y < height; y += 2)
        {
            var upper = pixels.Slice(y * rowLength * Channels, width * Channels);
            var lower = pixels.Slice((y + 1) * rowLength * Channels, width * Channels);
            var result = into.Slice(y / 2 * (width / 2) * Channels, width / 2 * Channels);
            var at = 0;
            for (; at <= upper.Length - step; at += step)
            {
                // Four pixels of each row become two.
                var (upperLeft, upperRight) = Vector128.Widen(Vector128.Create(upper[at..]));
                var (lowerLeft, lowerRight) = Vector128.Widen(Vector128.Create(lower[at..]));
                var left = upperLeft + lowerLeft;
                var right = upperRight + lowerRight;
                var sum = Vector128.Create(left.GetLower() + left.GetUpper(), right.GetLower() + right.GetUpper());
                Vector128.Narrow(sum + Vector128.Create((ushort)2) >> 2, default).GetLower().CopyTo(result[(at / 2)..]);
            }
            for (; at < upper.Length; at += 2 * Channels)
            {
                for (var channel = at; channel < at + Channels; channel++)
                {
                    var sum = upper[channel] + upper[channel + Channels] + lower[channel] + lower[channel + Channels];
                    result[at / 2 + channel - at] = (byte)(sum + 2 >> 2);
                }
            }
        }
    }
}
