using System.Numerics;
using Game;

namespace ContentBuilder;

/// <summary>A picture of the art book.</summary>
/// <param name="Atlas">A smaller atlas inside that of its label; usually empty.</param>
/// <param name="Size">Side of its 128 box in interface units: how large it is shown as a rule.</param>
/// <param name="Pivot">In the 128 box, from the upper left; the middle unless told.</param>
public sealed record ArtSprite(
    Place Where, AssetBundleName Label, string Atlas, string Name, float Size, IReadOnlyList<ArtLayer> Layers, Vector2? Pivot = null);
