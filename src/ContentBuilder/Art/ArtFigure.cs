using System.Numerics;

namespace ContentBuilder;

/// <summary>
/// A creature of layers that clips move, drawn from five sides; mirrored, they show it from all eight. It stands on the point
/// <see cref="ArtRig.Feet"/> of its box, and its middle is that of the box.
/// </summary>
public sealed class ArtFigure(Place where, string name, float size)
{
    /// <summary>In the order of <see cref="TurningLayer"/>.</summary>
    public static readonly string[] Sides = ["front", "slant", "side", "slantback", "back"];

    /// <summary>A layer from one side.</summary>
    /// <param name="Pivot">The point in the 128 box that it turns about, from the upper left.</param>
    /// <param name="Order">What is higher covers what is lower.</param>
    public readonly record struct View(string Sprite, Vector2 Pivot, int Order);

    public Place Where { get; } = where;

    public string Name { get; } = name;

    public float Size { get; } = size;

    /// <summary>The names of its whole pictures, from right against the clock.</summary>
    public string[] Pictures { get; init; } = [];

    /// <summary>The picture that shows a side as it is drawn.</summary>
    public string PictureOf(int side) => Pictures[TurningFigure.Views.ToList().IndexOf((side, false))];

    /// <summary>What lies on the ground and stays there, such as the shadow.</summary>
    public List<string> Ground { get; } = [];

    /// <summary>The paths of layers that stay hidden until somebody shows them in place of the one above.</summary>
    public HashSet<string> Choices { get; } = [];

    /// <summary>The layers by their paths. Each has an entry for each side; without a picture where it is hidden.</summary>
    public List<(string Path, View?[] Views)> Layers { get; } = [];

    /// <summary>The pictures of its layers and of what lies on the ground.</summary>
    public IEnumerable<string> Pieces => Ground.Concat(Layers.SelectMany(layer => layer.Views).OfType<View>().Select(view => view.Sprite));
}
