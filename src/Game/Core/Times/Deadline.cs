namespace Game;

/// <summary>The moment that is so many seconds away now. One that nobody has set lies in the past.</summary>
public readonly struct Deadline(long seconds)
{
    private readonly double m_since = World.Current.Clock.RealTime;

    /// <summary>Seconds, never below 0.</summary>
    public long Left => Math.Max(0, seconds - (long)(World.Current.Clock.RealTime - m_since));
}
