using System.Diagnostics;

namespace Bench;

/// <summary>Measures work that repeats, such as a frame: the median of many rounds once the runtime has made its best code of it.</summary>
internal static class Rounds
{
    public const int Count = 300;

    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(1);

    /// <summary>Milliseconds for one round, and the bytes allocated in all of them.</summary>
    public static (double Milliseconds, long Bytes) Measure(Action<float> work)
    {
        var (milliseconds, _, bytes) = Compare(work, static _ => { });
        return (milliseconds, bytes);
    }

    /// <summary>
    /// Does both kinds of work in turn, so that a busy machine slows both alike. The work gets the seconds since the start. The bytes
    /// are those of the first.
    /// </summary>
    public static (double Milliseconds, double Measure, long Bytes) Compare(Action<float> work, Action<float> measure)
    {
        var first = new double[Count];
        var second = new double[Count];
        var bytes = 0L;
        var start = Stopwatch.GetTimestamp();
        for (var round = 0; round < Count; round++)
        {
            if (Stopwatch.GetElapsedTime(start) < WarmUp)
            {
                round = 0;
                bytes = 0;
            }
            var time = (float)Stopwatch.GetElapsedTime(start).TotalSeconds;
            var before = Stopwatch.GetTimestamp();
            measure(time);
            var middle = Stopwatch.GetTimestamp();
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            work(time);
            bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
            first[round] = Stopwatch.GetElapsedTime(middle).TotalMilliseconds;
            second[round] = Stopwatch.GetElapsedTime(before, middle).TotalMilliseconds;
        }
        Array.Sort(first);
        Array.Sort(second);
        return (first[Count / 2], second[Count / 2], bytes);
    }
}
