using System.Numerics;
using Game;

namespace ContentBuilder;

/// <summary>A figure of several pictures that clips move against each other.</summary>
/// <param name="Origin">The point of the 128 box that lies on the object's position: the feet of what stands, the middle of what flies.</param>
public sealed record ArtRig(Place Where, AssetBundleName Label, string Name, float Size, Vector2 Origin, IReadOnlyList<ArtRig.Layer> Layers)
{
    /// <summary>Where figures touch the ground in the 128 box.</summary>
    public static readonly Vector2 Feet = new(64, 112);

    /// <summary>The pivot is the point in the 128 box that the picture turns about, from the upper left.</summary>
    public readonly record struct Layer(string Name, Vector2 Pivot);

    public string SpriteOf(Layer layer) => $"{Name}/{layer.Name}";
}
