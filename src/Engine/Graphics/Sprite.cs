using System.Numerics;

namespace Engine;

/// <summary>A picture on a texture. Empty margins are cut off in the texture; the size counts them.</summary>
public sealed class Sprite
{
    /// <summary>How many interface units a picture, a label or a clip has in a cell, which is one unit of the world.</summary>
    public const float UnitsPerCell = 40;

    public required string Name { get; init; }

    public required Texture Texture { get; init; }

    /// <summary>Place on the texture from 0 to 1: left, top, right, bottom.</summary>
    public required Vector4 Uv { get; init; }

    /// <summary>Size of the whole picture in interface units.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The drawn part of the picture as fractions of its size, from the lower left.</summary>
    public Rect Drawn { get; init; } = new(0, 0, 1, 1);

    /// <summary>The point that lies on the object's position, as a fraction of the size.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>Edges that keep their size when the picture is stretched, in interface units: left, bottom, right, top.</summary>
    public Vector4 Border { get; init; }

    /// <summary>True for bars and ribbons: they are stretched between their two ends, and as high as their box.</summary>
    public bool HasEnds => Border.X + Border.Z > 0 && Border.Y + Border.W >= Size.Y;

    /// <summary>The drawn part in world units around the object's position.</summary>
    public Rect Area
    {
        get
        {
            var scale = Size / UnitsPerCell;
            return Rect.FromCorners((Drawn.Min - Pivot) * scale, (Drawn.Max - Pivot) * scale);
        }
    }

    public override string ToString() => Name;
}
