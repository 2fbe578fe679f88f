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

    /// <summary>How far it reaches from the centre to the sides, and up and down.</summary>
    public Vector2 Extent => Vector2.Abs(_axis) * _half.X + Vector2.Abs(new Vector2(_axis.Y, _axis.X)) * _half.Y + new Vector2(_radius);

    /// <summary>The same, so much farther out on every side.</summary>
    public Shape Grown(float by) => _half == Vector2.Zero ? Circle(Centre, _radius + by) : new(Centre, _half + new Vector2(by), _axis, _radius);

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

    /// <summary>
    /// The part of a way, from 0 to 1, that this shape goes before it touches the other one; 0 when they overlap already, null when it
    /// passes by.
    /// </summary>
    public float? Meets(in Shape other, Vector2 way)
    {
        // It is the same for a point to meet the other shape grown by this one.
        var start = Centre - other.Centre;
        if (_half == Vector2.Zero)
        {
            return other.MeetsPoint(start, way, _radius);
        }
        if (other._half == Vector2.Zero)
        {
            return MeetsPoint(-start, -way, other._radius);
        }
        var passage = new Passage();
        passage.Between(ToSides(start), ToSides(way), _half + ReachOf(other));
        passage.Between(other.ToSides(start), other.ToSides(way), other._half + other.ReachOf(this));
        return passage.Begin;
    }

    // A box grown by a circle is two crossed boxes with a circle at each corner.
    private float? MeetsPoint(Vector2 start, Vector2 way, float radius)
    {
        radius += _radius;
        start = ToSides(start);
        way = ToSides(way);
        var wide = new Passage();
        wide.Between(start, way, _half + new Vector2(radius, 0));
        var high = new Passage();
        high.Between(start, way, _half + new Vector2(0, radius));
        var first = Sooner(wide.Begin, high.Begin);
        for (var corner = 0; corner < 4; corner++)
        {
            var place = _half * new Vector2(corner % 2 * 2 - 1, corner / 2 * 2 - 1);
            first = Sooner(first, MeetsCircle(start - place, way, radius));
        }
        return first;
    }

    private static float? MeetsCircle(Vector2 start, Vector2 way, float radius)
    {
        var outside = start.LengthSquared() - radius * radius;
        if (outside <= 0)
        {
            return 0;
        }
        var towards = -Vector2.Dot(start, way);
        var square = way.LengthSquared();
        var root = towards * towards - square * outside;
        if (towards <= 0 || root < 0)
        {
            return null;
        }
        var part = (towards - MathF.Sqrt(root)) / square;
        return part <= 1 ? part : null;
    }

    private static float? Sooner(float? one, float? other) => one is null || other < one ? other : one;

    /// <summary>The part of a way on which a point lies between the sides of a box.</summary>
    private struct Passage()
    {
        private float _from;
        private float _to = 1;

        public readonly float? Begin => _from <= _to ? _from : null;

        public void Between(Vector2 start, Vector2 way, Vector2 half)
        {
            Between(start.X, way.X, half.X);
            Between(start.Y, way.Y, half.Y);
        }

        private void Between(float start, float way, float half)
        {
            if (way == 0)
            {
                _to = Math.Abs(start) <= half ? _to : -1;
                return;
            }
            var centre = -start / way;
            var reach = half / Math.Abs(way);
            _from = Math.Max(_from, centre - reach);
            _to = Math.Min(_to, centre + reach);
        }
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
        var gap = Vector2.Abs(ToSides(apart)) - _half - ReachOf(box);
        return gap.X > 0 || gap.Y > 0;
    }

    /// <summary>How far another box reaches from its middle, along this one's sides.</summary>
    private Vector2 ReachOf(in Shape box)
    {
        var along = Vector2.Abs(ToSides(box._axis));
        return box._half.X * along + box._half.Y * new Vector2(along.Y, along.X);
    }

    private Vector2 ToSides(Vector2 vector) => new(Vector2.Dot(vector, _axis), _axis.X * vector.Y - _axis.Y * vector.X);
}
