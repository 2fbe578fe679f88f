using System.Globalization;

namespace Server;

/// <summary>
/// The computer's clock as it stood at the start, and the time that has passed since, sleep included. Whoever sets the clock meanwhile
/// changes nothing.
/// </summary>
public sealed class SteadyClock : TimeProvider
{
    private readonly DateTimeOffset _start = DateTimeOffset.UtcNow;
    private readonly TimeSpan _upAtStart = Up();

    public override DateTimeOffset GetUtcNow() => _start + (Up() - _upAtStart);

    /// <summary>How long the computer has been on. Linux leaves sleep out of its usual counter.</summary>
    private static TimeSpan Up()
    {
        if (!OperatingSystem.IsLinux())
        {
            return TimeSpan.FromMilliseconds(Environment.TickCount64);
        }
        var text = File.ReadAllText("/proc/uptime");
        return TimeSpan.FromSeconds(double.Parse(text.AsSpan(0, text.IndexOf(' ')), CultureInfo.InvariantCulture));
    }
}
