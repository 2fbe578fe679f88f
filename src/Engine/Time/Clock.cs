namespace Engine;

/// <summary>
/// All times of the game. Game time runs at the current speed and stands still at speed 0; menu time always runs on.
/// Where seconds come from decides the <see cref="TimeProvider"/>, so that tests own the clock.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    private readonly long _start = source.GetTimestamp();
    private double _lastFrame;

    public TimeProvider Source { get; } = source;

    /// <summary>How fast game time runs: 0 pauses, 1 is normal.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>
    /// The most seconds that game time takes from one frame: when the program was held up, the battle goes on from where it was and does
    /// not leap.
    /// </summary>
    public float LongestStep { get; set; } = float.PositiveInfinity;

    /// <summary>Seconds of game time since the last frame; exactly 0 while paused.</summary>
    public float Step { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the last frame at any speed.</summary>
    public float RealStep { get; private set; }

    /// <summary>Seconds since the start as of this frame, at any speed.</summary>
    public double RealTime { get; private set; }

    /// <summary>Seconds since the start at this very moment, also inside a frame.</summary>
    public double Now => Source.GetElapsedTime(_start).TotalSeconds;

    public DateTimeOffset Utc => Source.GetUtcNow();

    /// <summary>Frames since the start; never goes back.</summary>
    public int Frame { get; private set; }

    internal void Advance()
    {
        var now = Now;
        RealStep = (float)(now - _lastFrame);
        _lastFrame = now;
        RealTime = now;
        Step = Math.Min(RealStep, LongestStep) * Speed;
        Time += Step;
        Frame++;
    }
}
