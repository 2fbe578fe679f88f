using System.Globalization;

namespace Tables;

// How big numbers read on screen.
public readonly partial struct BigNumber
{
    private const double Log10ChineseUnitBase = 4.0;
    private const int MaxGroupedUnitIndex = 4;

    /// <summary>The largest Chinese unit may follow a number of more than 300 digits.</summary>
    public const int LongestText = 320;

    private static readonly string[] _westernUnits = ["", "K", "M", "B", "T", "Qa", "Qi", "Sx", "Sp", "Oc"];
    private static readonly string[] _chineseUnits = ["", "万", "亿", "兆", "京", "垓", "秭", "穰"];
    private static readonly string[] _decimalFormats = ["0", "0.#", "0.##", "0.###", "0.####", "0.#####", "0.######"];

    /// <summary>Asked at each text, so that a language switch shows at once. The game's language service answers it.</summary>
    public static Func<BigNumberUnitType> GetUnitType { get; set; } = static () => BigNumberUnitType.Thousand;

    public override string ToString() => ToDisplayString();

    public string ToDisplayString(BigNumberDisplayType displayType = BigNumberDisplayType.Combat)
        => ToDisplayString(displayType, GetDefaultDecimals(displayType, GetUnitType()));

    public string ToDisplayString(int decimals) => ToDisplayString(BigNumberDisplayType.Combat, decimals);

    public string ToDisplayString(BigNumberDisplayType displayType, int decimals)
    {
        Span<char> text = stackalloc char[LongestText];
        return text[..WriteDisplay(text, displayType, decimals)].ToString();
    }

    /// <summary>Writes what <see cref="ToDisplayString(BigNumberDisplayType)"/> gives without making a string of it.</summary>
    /// <param name="into">Has room for <see cref="LongestText"/>.</param>
    /// <returns>How many characters it has.</returns>
    public int WriteDisplay(Span<char> into, BigNumberDisplayType displayType = BigNumberDisplayType.Combat)
        => WriteDisplay(into, displayType, GetDefaultDecimals(displayType, GetUnitType()));

    private int WriteDisplay(Span<char> into, BigNumberDisplayType displayType, int decimals)
    {
        if (UnitIndex == 0)
        {
            return WriteValue(into, Mantissa, 0, true);
        }
        if (GetUnitType() == BigNumberUnitType.TenThousand)
        {
            return WriteChinese(into, decimals, displayType);
        }
        var length = WriteValue(into, Mantissa, decimals, displayType == BigNumberDisplayType.Resource);
        return length + WriteUnit(into[length..], UnitIndex);
    }

    /// <summary>In ten thousands, whatever the player's language is.</summary>
    public string ToChineseDisplayString(int decimals, BigNumberDisplayType displayType)
    {
        Span<char> text = stackalloc char[LongestText];
        return text[..WriteChinese(text, decimals, displayType)].ToString();
    }

    /// <summary>An ordinary number as big ones are written: at most that many decimals, the rest cut off or rounded.</summary>
    public static string FormatDisplayValue(double value, int decimals, bool floor)
    {
        Span<char> text = stackalloc char[LongestText];
        return text[..WriteValue(text, value, decimals, floor)].ToString();
    }

    /// <summary>With commas between the thousands; from 10^15 on in the short form.</summary>
    public string ToGroupedString(int decimals = 0)
    {
        if (UnitIndex > MaxGroupedUnitIndex)
        {
            return ToDisplayString(BigNumberDisplayType.Combat, decimals);
        }
        return ToDoubleClamped().ToString("#," + _decimalFormats[Math.Clamp(decimals, 0, 6)], CultureInfo.InvariantCulture);
    }

    public string ToPlainIntegerString()
        => Math.Round(ToDoubleClamped(), MidpointRounding.AwayFromZero).ToString("0", CultureInfo.InvariantCulture);

    /// <summary>K, M, B ..., then AA to ZZ, then the decimal exponent.</summary>
    public static string GetUnit(int unitIndex)
    {
        Span<char> text = stackalloc char[LongestText];
        return unitIndex < 0 ? "" : text[..WriteUnit(text, unitIndex)].ToString();
    }

    private static int WriteUnit(Span<char> into, int unitIndex)
    {
        if (unitIndex < _westernUnits.Length)
        {
            _westernUnits[unitIndex].CopyTo(into);
            return _westernUnits[unitIndex].Length;
        }
        var letters = unitIndex - _westernUnits.Length;
        if (letters < 26 * 26)
        {
            into[0] = (char)('A' + (letters / 26));
            into[1] = (char)('A' + (letters % 26));
            return 2;
        }
        into[0] = 'e';
        (unitIndex * 3L).TryFormat(into[1..], out var length, default, CultureInfo.InvariantCulture);
        return 1 + length;
    }

    public static int GetDefaultDecimals(BigNumberDisplayType displayType, BigNumberUnitType unitType)
        => unitType == BigNumberUnitType.Thousand ? GetThousandUnitDecimals(displayType) : GetTenThousandUnitDecimals(displayType);

    public static int GetTenThousandUnitDecimals(BigNumberDisplayType displayType) => GetThousandUnitDecimals(displayType);

    public static int GetThousandUnitDecimals(BigNumberDisplayType displayType) => displayType switch
    {
        BigNumberDisplayType.Resource => 0,
        BigNumberDisplayType.Damage => 1,
        _ => 2,
    };

    private int WriteChinese(Span<char> into, int decimals, BigNumberDisplayType displayType)
    {
        var unit = (int)Math.Clamp(Math.Floor(Exponent / Log10ChineseUnitBase), 0, _chineseUnits.Length - 1);
        var value = Math.Pow(10, Exponent - (Log10ChineseUnitBase * unit));
        // Above the last unit the number itself grows, and some do not even fit an ordinary one.
        value = double.IsFinite(value) ? value : 9999.999;
        if (unit == 0)
        {
            return WriteValue(into, value, 0, true);
        }
        var length = WriteValue(into, value, decimals, displayType == BigNumberDisplayType.Resource);
        _chineseUnits[unit].CopyTo(into[length..]);
        return length + _chineseUnits[unit].Length;
    }

    /// <summary>At most that many decimals, without trailing zeros; the rest is cut off or rounded.</summary>
    private static int WriteValue(Span<char> into, double value, int decimals, bool floor)
    {
        decimals = Math.Clamp(decimals, 0, 6);
        if (floor)
        {
            var shift = Math.Pow(10, decimals);
            value = Math.Floor((value * shift) + NormalFloorEpsilon) / shift;
        }
        value.TryFormat(into, out var length, _decimalFormats[decimals], CultureInfo.InvariantCulture);
        return length;
    }
}
