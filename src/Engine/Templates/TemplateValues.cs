/*
 * Converts attribute text into a boxed value of the wanted type, independent of the machine's
 * culture. TryRead picks the case by type and passes types made of floats on to TryReadNumbers,
 * with NumbersIn telling how many numbers each needs. The result has three outcomes: a value, a
 * problem, or neither for a type it doesn't handle.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads the plain values of template attributes: texts, numbers, switches, names of enumerations, vectors, colours.</summary>
public static class TemplateValues
{
    /// <summary>False without a problem means that the type is no plain value but an asset.</summary>
    public static bool TryRead(string text, Type type, out object? value, out string? problem)
    {
        value = null;
        problem = null;
        // A nullable field is read as its inner type, so empty text is no way to write null for a
        // number.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
        {
            value = text.Replace("\\n", "\n");
        }
        else if (type == typeof(bool))
        {
            // Case matters here, so "True" is refused, unlike the names of enumerations below.
            value = text switch { "true" => true, "false" => false, _ => null };
            problem = value is null ? $"'{text}' must be true or false." : null;
        }
        else if (type.IsEnum)
        {
            // TryParse also accepts any number as text, so IsDefined is needed to turn down values
            // without a named member.
            value = Enum.TryParse(type, text, ignoreCase: true, out var member) && Enum.IsDefined(type, member) ? member : null;
            problem = value is null ? $"'{text}' is none of {string.Join(", ", Enum.GetNames(type))}." : null;
        }
        else if (type == typeof(Colour))
        {
            value = Colour.TryParse(text, out var colour) ? colour : null;
            problem = value is null ? $"'{text}' is no colour. Write #rrggbb or #rrggbbaa." : null;
        }
        else if (NumbersIn(type) is > 0 and var count)
        {
            return TryReadNumbers(text, type, count, out value, out problem);
        }
        else if (type == typeof(int) || type == typeof(long))
        {
            // For an int the cast has to give the same number back: 3000000000 would become
            // -1294967296 and is refused. Fractions such as "1.0" fail as well.
            var isWhole = long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole)
                && (type == typeof(long) || whole == (int)whole);
            // Without the cast to object both branches would become long, and a boxed long can't
            // be set on an int field.
            value = !isWhole ? null : type == typeof(long) ? whole : (object)(int)whole;
            problem = isWhole ? null : $"'{text}' is no whole number.";
        }
        else
        {
            // The problem stays null, which tells the caller to look for an asset instead.
            return false;
        }
        return problem is null;
    }

    private static int NumbersIn(Type type) =>
        type == typeof(float) || type == typeof(double) ? 1
        : type == typeof(Vector2) ? 2
        : type == typeof(Vector3) ? 3
        : type == typeof(Vector4) || type == typeof(Rect) || type == typeof(Edges) ? 4
        : 0;

    private static bool TryReadNumbers(string text, Type type, int count, out object? value, out string? problem)
    {
        value = null;
        problem = null;
        Span<float> numbers = stackalloc float[4];
        var found = 0;
        foreach (var part in text.AsSpan().Split(' '))
        {
            var word = text.AsSpan()[part];
            if (word.IsEmpty)
            {
                continue;
            }
            // The count is checked first, so a surplus number is never written. "1 2 3" for a
            // Vector2 stops at the third word, and -1 then matches neither test below.
            if (found == count || !float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[found]))
            {
                found = -1;
                break;
            }
            found++;
        }
        // "8" for Edges gives 8 four times and "0.5" for a Vector2 gives (0.5, 0.5). A Vector3,
        // Vector4 or Rect needs all its numbers, and empty text fails with a count of 0.
        if (found == 1 && (type == typeof(Edges) || type == typeof(Vector2)))
        {
            // One number stands for all sides.
            numbers.Fill(numbers[0]);
        }
        else if (found != count)
        {
            problem = count == 1 ? $"'{text}' is no number." : $"'{text}' must be {count} numbers with blanks between them.";
            return false;
        }
        // A double passes through float as well, so it has no more than float precision.
        value = type == typeof(float) ? numbers[0]
            : type == typeof(double) ? (double)numbers[0]
            : type == typeof(Vector2) ? new Vector2(numbers[0], numbers[1])
            : type == typeof(Vector3) ? new Vector3(numbers[0], numbers[1], numbers[2])
            : type == typeof(Vector4) ? new Vector4(numbers[0], numbers[1], numbers[2], numbers[3])
            : type == typeof(Edges) ? new Edges(numbers[0], numbers[1], numbers[2], numbers[3])
            : new Rect(numbers[0], numbers[1], numbers[2], numbers[3]);
        return true;
    }
}
