using System.Numerics;

namespace Engine;

/// <summary>
/// A circle, a turned box or a point in the world. All are one thing: a box with rounded corners, whose sides or whose rounding may
/// be nothing.
/// </summary>
public readonly struct Shape
{
    private readonly Vector2 _half;
    private readonly Vector2 _axis;
    private readonly float _radius;

    private Shape(Vector2 centre, Vector2 half, Vector2 axis, float radius)
    {
        Centre = centre;
        _half = half;
        _axis = axis;
        _radius = radius;
        Reach = half == Vector2.Zero ? radius : half.Length();
    }

    public static Shape Circle(Vector2 centre, float radius) => new(centre, Vector2.Zero, Vector2.UnitX, Math.Max(0, radius));

    public static Shape Point(Vector2 point) => Circle(point, 0);

    /// <summary>The turn is in degrees against the clock.</summary>
    public static Shape Box(Vector2 centre, Vector2 size, float turn = 0)
    {
        var (sin, cos) = MathF.SinCos(turn * (MathF.PI / 180));
        return Box(centre, size, new Vector2(cos, sin));
    }

    internal static Shape Box(Vector2 centre, Vector2 size, Vector2 axis) => new(centre, Vector2.Abs(size) / 2, axis, 0);

    public Vector2 Centre { get; }

    /// <summary>No part of the shape is farther from the centre.</summary>
    public float Reach { get; }

    /// <summary>Shapes that only touch overlap too.</summary>
    public bool Overlaps(in Shape other)
    {
        var apart = other.Centre - Centre;
        if (_half == Vector2.Zero)
        {
            return other.IsWithin(-apart, _radius);
        }
        return other._half == Vector2.Zero ? IsWithin(apart, other._radius) : !IsBeside(other, apart) && !other.IsBeside(this, apart);
    }

    /// <summary>Whether a point, counted from the centre, is at most this far away.</summary>
    private bool IsWithin(Vector2 point, float distance)
    {
        var outside = Vector2.Max(Vector2.Abs(ToSides(point)) - _half, Vector2.Zero);
        var limit = distance + _radius;
        return outside.LengthSquared() <= limit * limit;
    }

    /// <summary>Whether one of this box's sides lies between the two.</summary>
    private bool IsBeside(in Shape box, Vector2 apart)
    {
        var along = Vector2.Abs(ToSides(box._axis));
        var reach = box._half.X * along + box._half.Y * new Vector2(along.Y, along.X);
        var gap = Vector2.Abs(ToSides(apart)) - _half - reach;
        return gap.X > 0 || gap.Y > 0;
    }

    private Vector2 ToSides(Vector2 vector) => new(Vector2.Dot(vector, _axis), _axis.X * vector.Y - _axis.Y * vector.X);
}
