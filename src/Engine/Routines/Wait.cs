namespace Engine;

/// <summary>What a routine waits for before its next step.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, EndOfFrame, Seconds, RealSeconds, Until, Steps }

    internal readonly Kind What;
    internal readonly float Length;
    internal readonly object? With;

    private Wait(Kind what, float length = 0, object? with = null)
    {
        What = what;
        Length = length;
        With = with;
    }

    public static Wait Frame => new(Kind.Frame);

    /// <summary>After layout and drawing of this frame.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Seconds of game time.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);

    /// <summary>Asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Until, 0, condition);

    public static Wait For(IEnumerator<Wait> steps) => new(Kind.Steps, 0, steps);

    public static Wait For(Task task) => new(Kind.Until, 0, (Func<bool>)(() => task.IsCompleted));
}
