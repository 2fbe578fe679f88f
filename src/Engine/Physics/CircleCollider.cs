/*
 * Gives the grid a circle sized from the object's world matrix at each read.
 */
using System.Numerics;

namespace Engine;

/// <summary>A round area. It grows with the larger scale of its object.</summary>
public sealed class CircleCollider : Collider
{
    [Authored] private float _radius = 0.5f;

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            NoteMoved();
        }
    }

    public override Shape Shape
    {
        get
        {
            ref readonly var place = ref Object.ToWorldFast;
            // Squares compare like lengths, so one root is enough: rows of length 2 and 3 give 9,
            // then scale 3.
            var scale = Math.Max(new Vector2(place.M11, place.M12).LengthSquared(), new Vector2(place.M21, place.M22).LengthSquared());
            return Shape.Circle(Centre, _radius * MathF.Sqrt(scale));
        }
    }
}
