using System.Runtime.InteropServices;

namespace Server;

/// <summary>
/// The computer's clock as it stood at the start, and the time that has passed since, sleep included. Whoever sets the clock meanwhile
/// changes nothing.
/// </summary>
public sealed partial class SteadyClock : TimeProvider
{
    /// <summary>The counter of Linux that goes on while the computer sleeps; the usual one stands still.</summary>
    private const int SinceBoot = 7;

    private readonly DateTimeOffset _start = DateTimeOffset.UtcNow;
    private readonly TimeSpan _upAtStart = Up();

    public override DateTimeOffset GetUtcNow() => _start + (Up() - _upAtStart);

    /// <summary>How long the computer has been on.</summary>
    private static TimeSpan Up() => OperatingSystem.IsLinux() && ReadClock(SinceBoot, out var up) == 0
        ? new TimeSpan(((long)up.Seconds * TimeSpan.TicksPerSecond) + ((long)up.Nanoseconds / TimeSpan.NanosecondsPerTick))
        : TimeSpan.FromMilliseconds(Environment.TickCount64);

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Moment moment);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Moment
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
