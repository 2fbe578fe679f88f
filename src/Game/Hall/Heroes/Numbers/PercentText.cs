namespace Game;

/// <summary>Writes percentages with a chosen number of decimals at most.</summary>
internal static class PercentText
{
    public static string Of(float percent, int decimalPlaces)
    {
        var places = Math.Max(0, decimalPlaces);
        var factor = MathF.Pow(10, places);
        return (MathF.Round(percent * factor) / factor).ToString(places == 0 ? "0" : "0." + new string('#', places)) + "%";
    }
}
