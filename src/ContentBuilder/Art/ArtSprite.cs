using System.Numerics;
using Game;

namespace ContentBuilder;

/// <summary>A picture of the art book.</summary>
/// <param name="Atlas">A smaller atlas inside that of its label; usually empty.</param>
/// <param name="Size">Side of its 128 box in interface units: how large it is shown as a rule.</param>
/// <param name="Pivot">In the 128 box, from the upper left; the middle unless told.</param>
public sealed record ArtSprite(
    Place Where, AssetBundleName Label, string Atlas, string Name, float Size, IReadOnlyList<ArtLayer> Layers, Vector2? Pivot = null)
{
    public const float UsualSize = 128;

    /// <summary>Above 1 for a picture that is also shown larger than its size.</summary>
    public float Sharpness { get; init; } = 1;

    /// <summary>The picture of the same label that this one mirrors; usually empty.</summary>
    public string MirrorOf { get; init; } = "";
}
