using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Tables;

/// <summary>Turns the text of a cell into a value. Text that does not fit raises a <see cref="FormatException"/>.</summary>
public static partial class Cells
{
    private const NumberStyles Decimal = NumberStyles.Float | NumberStyles.AllowThousands;

    /// <summary>
    /// Converts by the type name in the table's second line; false for a name that is no type.
    /// Numbers always have a point before their fraction, whatever the player's country.
    /// </summary>
    public static bool TryConvert(string typeName, string cell, Type column, ITableLog log, out object? value)
    {
        var blank = string.IsNullOrWhiteSpace(cell);
        value = typeName switch
        {
            "string" => cell.Trim(),
            "int" => blank ? 0 : ParseInt(cell),
            "long" => SetNumberValue(blank ? 0 : ParseLong(cell), column),
            "float" => blank ? 0f : ParseFloat(cell),
            "bool" => ParseBool(cell, log),
            "string[]" => ParseStringArray(cell),
            "int[]" => blank ? Array.Empty<int>() : JsonLists.Ints(cell),
            "float[]" => blank ? Array.Empty<float>() : JsonLists.Floats(cell),
            "long[]" => ParseLongArray(cell),
            "int[][]" => blank ? Array.Empty<int[]>() : JsonLists.IntLists(cell),
            "vector2" => blank ? Vector2.Zero : new Vector2(Components(cell, 2)),
            "vector3" => blank ? Vector3.Zero : new Vector3(Components(cell, 3)),
            "vector2[]" => ScanNumbers(cell).Chunk(2).Where(pair => pair.Length == 2).Select(pair => new Vector2(pair)).ToArray(),
            "vector3[]" => ScanNumbers(cell).Chunk(3).Where(triple => triple.Length == 3).Select(triple => new Vector3(triple)).ToArray(),
            _ => null,
        };
        return value != null;
    }

    public static int ParseInt(string cell) =>
        int.TryParse(cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new FormatException("expected a whole number");

    /// <summary>A comma separates thousands: 1,5 is fifteen.</summary>
    public static float ParseFloat(string cell) =>
        float.TryParse(cell, Decimal, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : throw new FormatException("expected a number");

    /// <summary>Also takes a fraction or an exponent and cuts off what follows the point.</summary>
    public static long ParseLong(string cell)
    {
        if (long.TryParse(cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole))
        {
            return whole;
        }
        var isNumber = decimal.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out var number);
        return isNumber && number > long.MinValue && number < long.MaxValue
            ? (long)number
            : throw new FormatException("expected a whole number");
    }

    public static long[] ParseLongArray(string cell) => ParseList(cell, JsonLists.Longs, ParseLong);

    public static string[] ParseStringArray(string cell) => ParseList(cell, JsonLists.Strings, piece => piece);

    public static bool ParseBool(string cell, ITableLog log)
    {
        var word = cell.Trim().Trim('"').Trim();
        switch (word.ToLowerInvariant())
        {
            case "true" or "1" or "yes" or "y" or "是" or "真":
                return true;
            case "false" or "0" or "no" or "n" or "否" or "假":
            case "" when string.IsNullOrWhiteSpace(cell):
                return false;
            default:
                log.Warn("csv bool parse failed, value=" + word);
                return false;
        }
    }

    /// <summary>Brings a whole number into the column's own numeric type.</summary>
    public static object SetNumberValue(long value, Type column)
    {
        try
        {
            return Convert.ChangeType(value, column, CultureInfo.InvariantCulture);
        }
        catch (OverflowException e)
        {
            throw new FormatException("the number is too large for its column", e);
        }
    }

    /// <summary>Shows the characters of a text that cannot be seen.</summary>
    public static string ToUnicodeEscape(string text) => string.Concat(text.Select(c => $"{(int)c:X4} "));

    /// <summary>A JSON list, or else pieces between commas, with or without brackets around them.</summary>
    private static T[] ParseList<T>(string cell, Func<string, T[]> readJson, Func<string, T> readPiece)
    {
        var text = cell.Trim();
        if (text.Length == 0)
        {
            return [];
        }
        try
        {
            return readJson(text);
        }
        catch (FormatException)
        {
            if (text.Length >= 2 && text[0] == '[' && text[^1] == ']')
            {
                text = text[1..^1].Trim();
            }
            return text.Length == 0 ? [] : [.. text.Split(',').Select(piece => readPiece(piece.Trim().Trim('"')))];
        }
    }

    private static ReadOnlySpan<float> Components(string cell, int count)
    {
        var numbers = JsonLists.Floats(cell);
        return numbers.Length >= count ? numbers : throw new FormatException($"expected {count} numbers such as [1,2]");
    }

    private static IEnumerable<float> ScanNumbers(string cell) =>
        Number().Matches(cell)
            .Select(match => float.Parse(match.ValueSpan, NumberStyles.Float, CultureInfo.InvariantCulture));

    [GeneratedRegex("-?[0-9]+\\.?[0-9]*")]
    private static partial Regex Number();
}
