using System.Numerics;

namespace Engine;

/// <summary>The two directions of a layout.</summary>
internal enum Axis { Across, Down }

internal static class AxisParts
{
    public static float Along(this Vector2 vector, Axis axis) => axis == Axis.Across ? vector.X : vector.Y;

    public static Vector2 With(this Vector2 vector, Axis axis, float value) =>
        axis == Axis.Across ? vector with { X = value } : vector with { Y = value };

    public static float Before(this Edges edges, Axis axis) => axis == Axis.Across ? edges.Left : edges.Top;

    public static float Along(this Edges edges, Axis axis) => axis == Axis.Across ? edges.Across : edges.Down;

    /// <summary>The share of the free room that lies before the children: 0, a half or 1.</summary>
    public static float ShareBefore(this ChildAlign align, Axis axis) => (axis == Axis.Across ? (int)align % 3 : (int)align / 3) / 2f;
}
