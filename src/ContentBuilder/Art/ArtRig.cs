using System.Numerics;
using Game;

namespace ContentBuilder;

/// <summary>A figure of several pictures that clips move against each other. Its origin lies at its feet.</summary>
public sealed record ArtRig(Place Where, AssetBundleName Label, string Name, float Size, IReadOnlyList<ArtRig.Layer> Layers)
{
    /// <summary>Where figures touch the ground in the 128 box.</summary>
    public static readonly Vector2 Feet = new(64, 112);

    /// <summary>The pivot is the point in the 128 box that the picture turns about, from the upper left.</summary>
    public readonly record struct Layer(string Name, Vector2 Pivot);

    public string SpriteOf(Layer layer) => $"{Name}/{layer.Name}";
}
