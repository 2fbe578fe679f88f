namespace ContentBuilder;

/// <summary>What a tone is made of.</summary>
public enum Wave
{
    Sine,
    Tri,
    Saw,
    Square,
    Noise,

    /// <summary>A string that a finger plucks.</summary>
    Pluck,

    /// <summary>A bar, a skin or a pot that something strikes.</summary>
    Struck,

    /// <summary>What sounds as long as somebody blows, sings or draws a bow.</summary>
    Blown,
}
