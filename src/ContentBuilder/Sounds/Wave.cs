namespace ContentBuilder;

/// <summary>What a tone is made of.</summary>
public enum Wave
{
    Sine,
    Tri,
    Saw,
    Square,
    Noise,

    /// <summary>A plucked string.</summary>
    Pluck,

    /// <summary>A small bar of metal, struck.</summary>
    Bell,

    /// <summary>A bar of wood, struck.</summary>
    Wood,
}
