/*
 * Reads and writes floats in the invariant culture, so that a file means the same on every
 * machine.
 */
using System.Globalization;

namespace ContentBuilder;

/// <summary>Numbers as content files write them.</summary>
internal static class Numbers
{
    /// <summary>
    /// Parsing alone lets "NaN" through and turns "1e39" into infinity; the second test refuses
    /// both.
    /// </summary>
    public static bool TryRead(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    public static bool TryReadAll(IReadOnlyList<string> texts, out float[] numbers)
    {
        numbers = new float[texts.Count];
        for (var i = 0; i < numbers.Length; i++)
        {
            if (!TryRead(texts[i], out numbers[i]))
            {
                return false;
            }
        }
        return true;
    }

    public static string Write(float number) => number.ToString(CultureInfo.InvariantCulture);
}
