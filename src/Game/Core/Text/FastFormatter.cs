/*
 * Copies a text from left to right and puts arguments in place of its placeholders, in a single
 * pass, so braces inside an argument are not filled again. The public overloads differ only in how
 * they append a value.
 */
using System.Globalization;
using System.Text;

namespace Game;

/// <summary>
/// Fills the placeholders {0} to {9} of an explanation text. A placeholder without an argument disappears.
/// </summary>
public static class FastFormatter
{
    // "{", one digit, "}"
    private const int PlaceholderLength = 3;

    public static string FastFormat(string format, int[] args) => FormatCore(format, args, Append);

    public static string FastFormat(string format, float[] args) => FormatCore(format, args, Append);

    public static string FastFormat(string format, string[] args)
        => FormatCore(format, args, static (text, value) => text.Append(value));

    public static void Append(StringBuilder sb, int v) => Append(sb, v, default);

    // Seven digits are what a float really holds: the eighth would show 15 percent as 15.000001.
    public static void Append(StringBuilder sb, float v) => Append(sb, v, "G7");

    /// <summary>
    /// The invariant culture keeps the decimal point and minus sign the same in every language of
    /// the device. The constraint lets numbers be formatted on the stack, without boxing or a
    /// string in between.
    /// </summary>
    private static void Append<T>(StringBuilder text, T value, ReadOnlySpan<char> form) where T : ISpanFormattable
    {
        Span<char> digits = stackalloc char[64];
        value.TryFormat(digits, out var length, form, CultureInfo.InvariantCulture);
        text.Append(digits[..length]);
    }

    private static string FormatCore<T>(string format, T[] args, Action<StringBuilder, T> append)
    {
        // Eight characters for each argument is only a first guess; the builder grows when needed.
        StringBuilder text = new(format.Length + (8 * args.Length));
        var at = 0;
        while (at < format.Length)
        {
            var next = format.IndexOf('{', at);
            if (next < 0)
            {
                next = format.Length;
            }
            text.Append(format, at, next - at);
            if (next + 1 < format.Length)
            {
                // A character that is no digit falls outside 0 to 9, so nothing is appended for
                // it.
                var index = format[next + 1] - '0';
                if (index >= 0 && index <= 9 && index < args.Length)
                {
                    append(text, args[index]);
                }
            }
            // Skips three characters whether or not a value was found: with one argument 15, "{0}%
            // {1}" becomes "15% ".
            at = next + PlaceholderLength;
        }
        return text.ToString();
    }
}
