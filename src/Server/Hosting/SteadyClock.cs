using System.Runtime.InteropServices;

namespace Server;

/// <summary>
/// The computer's clock as it stood at the start, and the time that has passed since, sleep included: what was to be ready in five
/// minutes is ready when the lid opens again. Whoever sets the clock meanwhile changes nothing.
/// </summary>
public sealed partial class SteadyClock : TimeProvider
{
    /// <summary>The counter of Linux that goes on while the computer sleeps; the usual one stands still. Those of other systems go on.</summary>
    private const int SinceBoot = 7;

    private static readonly bool _countsSinceBoot = OperatingSystem.IsLinux() && ReadClock(SinceBoot, out _) == 0;

    private readonly DateTimeOffset _start = DateTimeOffset.UtcNow;
    private readonly long _stampAtStart;

    public SteadyClock() => _stampAtStart = GetTimestamp();

    public override long TimestampFrequency => _countsSinceBoot ? TimeSpan.TicksPerSecond : base.TimestampFrequency;

    public override long GetTimestamp() => _countsSinceBoot && ReadClock(SinceBoot, out var up) == 0
        ? ((long)up.Seconds * TimeSpan.TicksPerSecond) + ((long)up.Nanoseconds / TimeSpan.NanosecondsPerTick)
        : base.GetTimestamp();

    public override DateTimeOffset GetUtcNow() => _start + GetElapsedTime(_stampAtStart);

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Moment moment);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Moment
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
