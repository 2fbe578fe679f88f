/*
 * Gives the grid a box whose size and turn are taken from the object's world matrix at each read.
 */
using System.Numerics;

namespace Engine;

/// <summary>A box that turns and grows with its object.</summary>
public sealed class BoxCollider : Collider
{
    [Authored] private Vector2 _size = Vector2.One;

    public Vector2 Size
    {
        get => _size;
        set
        {
            _size = value;
            NoteMoved();
        }
    }

    public override Shape Shape
    {
        get
        {
            ref readonly var place = ref Object.ToWorldFast;
            var right = new Vector2(place.M11, place.M12);
            var scale = new Vector2(right.Length(), new Vector2(place.M21, place.M22).Length());
            // Dividing by the length gives a unit axis; at scale 0 it would give NaN, so UnitX is
            // used.
            return Shape.Box(Centre, _size * scale, scale.X > 0 ? right / scale.X : Vector2.UnitX);
        }
    }
}
