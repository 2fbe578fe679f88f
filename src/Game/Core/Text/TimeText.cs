namespace Game;

/// <summary>How times are written.</summary>
public static class TimeText
{
    private const string DaysKey = "4034ef13-8aed-4121-a770-b3918a7fe494";
    private const string HoursKey = "b4f52a28-1d85-4208-911a-bc474a7072aa";

    /// <summary>As a clock shows it, 04:35 or 25:01:01.</summary>
    public static string Clock(long seconds)
    {
        seconds = Math.Max(0, seconds);
        var (minutes, rest) = (seconds / 60, seconds % 60);
        return minutes < 60 ? $"{minutes:D2}:{rest:D2}" : $"{minutes / 60:D2}:{minutes % 60:D2}:{rest:D2}";
    }

    /// <summary>With the names of days, hours, minutes and seconds.</summary>
    public static string Words(long seconds)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, seconds));
        return span.Days > 0
            ? LocalizedUtil.Instance.StringHelper(DaysKey, $"{span.Days}", $"{span.Hours}", $"{span.Minutes}", $"{span.Seconds}")
            : LocalizedUtil.Instance.StringHelper(HoursKey, $"{span.Hours}", $"{span.Minutes}", $"{span.Seconds}");
    }
}
