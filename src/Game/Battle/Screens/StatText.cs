using System.Globalization;

namespace Game;

/// <summary>Writes what fighters can do, with two decimals at most.</summary>
internal static class StatText
{
    public static string Number(float value) => Math.Round((double)value, 2).ToString(CultureInfo.InvariantCulture);

    public static string Percent(float part) => Number(part * 100) + "%";
}
