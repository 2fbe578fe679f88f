namespace Engine;

/// <summary>
/// What a clip does to one object: the one with this name below the animator, or the animator's own for "all". What has no track
/// stays as it is. Moves and turns are added to the object's rest, scales and opacity multiply it.
/// </summary>
public sealed class ClipLayer(string name)
{
    public const string Whole = "all";

    public string Name { get; } = name;

    /// <summary>Interface units, y upwards.</summary>
    public ClipTrack? X { get; internal set; }

    public ClipTrack? Y { get; internal set; }

    /// <summary>Degrees against the clock.</summary>
    public ClipTrack? Turn { get; internal set; }

    public ClipTrack? ScaleX { get; internal set; }

    public ClipTrack? ScaleY { get; internal set; }

    public ClipTrack? Alpha { get; internal set; }
}
