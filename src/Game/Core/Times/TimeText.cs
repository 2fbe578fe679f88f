namespace Game;

/// <summary>How times are written.</summary>
public static class TimeText
{
    private const string DaysKey = "4034ef13-8aed-4121-a770-b3918a7fe494";
    private const string HoursKey = "b4f52a28-1d85-4208-911a-bc474a7072aa";
    private const string MinutesKey = "c2647ec9-bd08-4e32-a91f-184b561b4a21";

    /// <summary>As a clock shows it, 04:35 or 25:01:01.</summary>
    public static string Clock(long seconds)
    {
        seconds = Math.Max(0, seconds);
        var (minutes, rest) = (seconds / 60, seconds % 60);
        return minutes < 60 ? $"{minutes:D2}:{rest:D2}" : LongClock(seconds);
    }

    /// <summary>With hours even where there are none, 00:04:35.</summary>
    public static string LongClock(long seconds) => $"{seconds / 3600:D2}:{seconds / 60 % 60:D2}:{seconds % 60:D2}";

    /// <summary>With the names of days, hours, minutes and seconds.</summary>
    public static string Words(long seconds)
    {
        var span = TimeSpan.FromSeconds(Math.Max(0, seconds));
        return span.Days > 0
            ? LocalizedUtil.Instance.StringHelper(DaysKey, $"{span.Days}", $"{span.Hours}", $"{span.Minutes}", $"{span.Seconds}")
            : LocalizedUtil.Instance.StringHelper(HoursKey, $"{span.Hours}", $"{span.Minutes}", $"{span.Seconds}");
    }

    /// <summary>The same without hours where there are none.</summary>
    public static string ShortWords(long seconds) => seconds >= 3600
        ? Words(seconds)
        : LocalizedUtil.Instance.StringHelper(MinutesKey, $"{seconds / 60}", $"{seconds % 60}");
}
