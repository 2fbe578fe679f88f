using Engine;

namespace Desktop.Look;

/// <summary>The empty world that a scene fills before its picture is taken.</summary>
sealed class Stage(World world, string? language)
{
    public World World { get; } = world;

    /// <summary>zh, tw, en or fa; null leaves the choice to the scene.</summary>
    public string? Language { get; } = language;

    /// <summary>Seconds that pass before the picture, for scenes that move in first.</summary>
    public float Seconds { get; set; } = 1;
}
