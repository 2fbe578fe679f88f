using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A line through points of the world, wherever its own object is: lightning, threads and rays.</summary>
public sealed class LineRenderer : WorldGraphic, ITinted
{
    [Authored] private Sprite? _sprite;
    [Authored] private Material? _material;
    [Authored] private Colour _colour = Colour.White;
    [Authored] private float _width = 0.2f;

    private readonly Mesh _mesh = new();

    /// <summary>Free to be changed at any time; with less than two there is nothing to see.</summary>
    public List<Vector2> Points { get; } = [];

    public Colour Colour { get => _colour; set => _colour = value; }

    /// <summary>In cells.</summary>
    public float Width { get => _width; set => _width = value; }

    public override void Draw(DrawList list, float alpha)
    {
        _mesh.Clear();
        _mesh.AddLine(_sprite?.Texture, CollectionsMarshal.AsSpan(Points), _width, _sprite?.Uv ?? default, _colour.Packed);
        _mesh.Place(Matrix3x2.Identity, alpha);
        _mesh.CopyTo(list, _material);
    }
}
