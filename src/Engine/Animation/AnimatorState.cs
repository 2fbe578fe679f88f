namespace Engine;

/// <summary>One of the things an <see cref="Animator"/> can be doing.</summary>
[AuthoredRecord]
public sealed class AnimatorState
{
    public string Name = "";

    /// <summary>Without a clip everything is at rest.</summary>
    public Clip? Clip;

    /// <summary>Entered by itself when this holds: "IsDead" for a switch, "DeadID=2" for a number.</summary>
    public string When = "";

    /// <summary>
    /// The state that follows when the clip has ended; without one its last picture stays. Where the first state would follow, one that
    /// waits for what holds now goes before: a walker who was hit walks on.
    /// </summary>
    public string Next = "";

    // What it waits for, read once.
    private string? _name;
    private int _number;

    internal bool Holds(Dictionary<string, int> values)
    {
        if (_name is null)
        {
            var equals = When.IndexOf('=');
            _name = equals < 0 ? When : When[..equals];
            _number = equals < 0 ? 1 : int.Parse(When.AsSpan(equals + 1));
        }
        return _name.Length > 0 && values.GetValueOrDefault(_name) == _number;
    }
}
