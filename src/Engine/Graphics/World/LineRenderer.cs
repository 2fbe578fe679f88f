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
    [Authored] private float _pictureLength;

    private readonly Mesh _mesh = new();

    /// <summary>Free to be changed at any time; with less than two there is nothing to see.</summary>
    public List<Vector2> Points { get; } = [];

    public Colour Colour { get => _colour; set => _colour = value; }

    /// <summary>In cells.</summary>
    public float Width { get => _width; set => _width = value; }

    /// <summary>Cells that the picture covers before it begins anew; 0 stretches it over the whole line.</summary>
    public float PictureLength { get => _pictureLength; set => _pictureLength = value; }

    public override void Draw(DrawList list, float alpha)
    {
        _mesh.Clear();
        if (_pictureLength > 0)
        {
            AddPictures();
        }
        else
        {
            AddLine(CollectionsMarshal.AsSpan(Points));
        }
        _mesh.Place(Matrix3x2.Identity, alpha);
        _mesh.CopyTo(list, _material);
    }

    // As many whole ones as fit best between two points.
    private void AddPictures()
    {
        for (var i = 1; i < Points.Count; i++)
        {
            var (from, to) = (Points[i - 1], Points[i]);
            var count = Math.Max(1, MathF.Round(Vector2.Distance(from, to) / _pictureLength));
            for (var n = 0; n < count; n++)
            {
                AddLine([Vector2.Lerp(from, to, n / count), Vector2.Lerp(from, to, (n + 1) / count)]);
            }
        }
    }

    private void AddLine(ReadOnlySpan<Vector2> points) => _mesh.AddLine(_sprite?.Texture, points, _width, _sprite?.Uv ?? default, _colour.Packed);
}
