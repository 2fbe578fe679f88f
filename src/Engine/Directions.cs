using System.Numerics;

namespace Engine;

public static class Directions
{
    private const float Nothing = 1e-5f;

    /// <summary>The vector with length 1. One of no length has no direction and stays zero.</summary>
    public static Vector2 Direction(this Vector2 way) => way.Length() is > Nothing and var length ? way / length : Vector2.Zero;
}
