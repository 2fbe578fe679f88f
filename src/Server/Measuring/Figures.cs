/*
 * Sorts times and picks by rank: of 200, index 100 is the median and 198 the slowest percent; no
 * times at all throw.
 */
namespace Server;

/// <summary>How fast requests were answered, in milliseconds.</summary>
public sealed record Figures(int Requests, double Median, double Slowest1Percent)
{
    internal static Figures Of(IEnumerable<TimeSpan> times)
    {
        var sorted = times.Select(time => time.TotalMilliseconds).Order().ToList();
        return new Figures(sorted.Count, sorted[sorted.Count / 2], sorted[sorted.Count * 99 / 100]);
    }
}
