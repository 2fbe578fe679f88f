using System.Numerics;

namespace Engine;

/// <summary>A layer of a <see cref="TurningFigure"/>, drawn from five sides: front, slant, side, slant back and back.</summary>
public sealed class TurningLayer : Component
{
    // Without a picture the layer cannot be seen from that side.
    [Authored] private Sprite?[] _pictures = [];
    [Authored] private Vector2[] _places = [];
    [Authored] private int[] _orders = [];

    private SpriteRenderer _renderer = null!;
    private Vector2 _place;
    private Colour _tint = Colour.White;

    /// <summary>The figure turns before its layers' own hooks run.</summary>
    internal void Begin()
    {
        _renderer = Get<SpriteRenderer>()!;
        _place = Object.Position;
    }

    internal void Turn(int side)
    {
        _renderer.Sprite = _pictures[side];
        _renderer.Order = _orders[side];
        // Clips may have moved it away from its place.
        Object.Position += _places[side] - _place;
        _place = _places[side];
    }

    internal void LookLike(SpriteRenderer picture)
    {
        _renderer.Flash = picture.Flash;
        _renderer.Material = picture.Material;
        _renderer.MaterialValue = picture.MaterialValue;
        // Clips fade layers by their colour, too.
        if (picture.Colour != _tint)
        {
            _renderer.Colour = _tint = picture.Colour;
        }
    }
}
