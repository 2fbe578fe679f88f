using System.Numerics;

namespace Engine;

/// <summary>Directions that are safe to ask for: a way of no length has none.</summary>
public static class Heading
{
    private const float Least = 1e-5f;

    /// <summary>The same direction with a length of 1, or zero.</summary>
    public static Vector2 Of(Vector2 way)
    {
        var length = way.Length();
        return length > Least ? way / length : Vector2.Zero;
    }
}
