using System.Globalization;

namespace Tables;

// How big numbers read on screen.
public readonly partial struct BigNumber
{
    private const double Log10ChineseUnitBase = 4.0;
    private const int MaxGroupedUnitIndex = 4;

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
        if (UnitIndex == 0)
        {
            return FormatDisplayValue(Mantissa, 0, true);
        }
        return GetUnitType() == BigNumberUnitType.TenThousand
            ? ToChineseDisplayString(decimals, displayType)
            : FormatDisplayValue(Mantissa, decimals, displayType == BigNumberDisplayType.Resource) + GetUnit(UnitIndex);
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
        if (unitIndex < 0)
        {
            return "";
        }
        if (unitIndex < _westernUnits.Length)
        {
            return _westernUnits[unitIndex];
        }
        var letters = unitIndex - _westernUnits.Length;
        return letters < 26 * 26
            ? $"{(char)('A' + (letters / 26))}{(char)('A' + (letters % 26))}"
            : $"e{unitIndex * 3L}";
    }

    public static int GetDefaultDecimals(BigNumberDisplayType displayType, BigNumberUnitType unitType)
        => unitType == BigNumberUnitType.TenThousand ? GetTenThousandUnitDecimals(displayType) : GetThousandUnitDecimals(displayType);

    public static int GetTenThousandUnitDecimals(BigNumberDisplayType displayType) => GetThousandUnitDecimals(displayType);

    public static int GetThousandUnitDecimals(BigNumberDisplayType displayType) => displayType switch
    {
        BigNumberDisplayType.Resource => 0,
        BigNumberDisplayType.Damage => 1,
        _ => 2,
    };

    public string ToChineseDisplayString(int decimals, BigNumberDisplayType displayType)
    {
        var unit = (int)Math.Clamp(Math.Floor(Exponent / Log10ChineseUnitBase), 0, _chineseUnits.Length - 1);
        var value = Math.Pow(10, Exponent - (Log10ChineseUnitBase * unit));
        if (!double.IsFinite(value))
        {
            value = 9999.999;
        }
        return unit == 0
            ? FormatDisplayValue(value, 0, true)
            : FormatDisplayValue(value, decimals, displayType == BigNumberDisplayType.Resource) + _chineseUnits[unit];
    }

    /// <summary>At most that many decimals, without trailing zeros; the rest is cut off or rounded.</summary>
    public static string FormatDisplayValue(double value, int decimals, bool floor)
    {
        decimals = Math.Clamp(decimals, 0, 6);
        if (floor)
        {
            var shift = Math.Pow(10, decimals);
            value = Math.Floor((value * shift) + NormalFloorEpsilon) / shift;
        }
        return value.ToString(_decimalFormats[decimals], CultureInfo.InvariantCulture);
    }
}
