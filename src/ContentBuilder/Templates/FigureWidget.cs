/*
 * Builds the XML of a widget from the layers of a drawn figure. The top object gets the single
 * picture, the ground sprites and an object "figure", under which the layers hang as a tree that
 * follows their paths. Each layer carries its picture, place and order for every side, and starts
 * with those of side 0. Places are measured from the parent's pivot, so parents and children must
 * be turned to the same side together.
 */
using System.Numerics;
using System.Xml.Linq;

namespace ContentBuilder;

/// <summary>
/// Makes a widget of a creature: an object with the one picture that the game turns, and below it the "figure" of layers that takes
/// that picture's place and carries the animator.
/// </summary>
internal static class FigureWidget
{
    /// <summary>Below everything that stands.</summary>
    private const int GroundOrder = -1;

    public static XElement Make(ArtFigure figure)
    {
        var unit = Figure.UnitInWorld(figure.Size);
        // Measured from the middle at (64, 64). The Y is turned round because it grows downwards
        // in the drawing and upwards in the world.
        var feet = (ArtRig.Feet - new Vector2(64)) * new Vector2(unit, -unit);
        var top = Object(figure.Name, Vector2.Zero,
            new XElement("SpriteRenderer", new XAttribute("sprite", figure.PictureOf(0))),
            new XElement("TurningFigure", new XAttribute("picture", "#"), new XAttribute("figure", "#figure"),
                new XElement("directions", figure.Pictures.Select(Item))));
        foreach (var sprite in figure.Ground)
        {
            top.Add(Object(sprite[(sprite.LastIndexOf('/') + 1)..], feet,
                new XElement("SpriteRenderer", new XAttribute("sprite", sprite), new XAttribute("order", GroundOrder))));
        }
        var standing = Object("figure", feet, new XElement("SpriteGroup"), new XElement("Figure", new XAttribute("size", Numbers.Write(figure.Size))));
        top.Add(standing);
        var made = new Dictionary<string, XElement>();
        // Fewer slashes come first, so "body" is made before "body/arm" looks for its parent.
        foreach (var (path, views) in figure.Layers.OrderBy(layer => layer.Path.Count(x => x == '/')))
        {
            var slash = path.LastIndexOf('/');
            var parent = slash < 0 ? null : figure.Layers.Find(layer => layer.Path == path[..slash]).Views;
            // Each side is set against the same side of the parent, since pivots can differ from
            // view to view.
            var places = views.Select((view, side) => PlaceOf(view, parent?[side]) * unit).ToList();
            var layer = Object(path[(slash + 1)..], places[0],
                new XElement("SpriteRenderer",
                    new XAttribute("sprite", views[0]?.Sprite ?? ""),
                    new XAttribute("order", views[0]?.Order ?? 0)),
                new XElement("TurningLayer",
                    new XElement("pictures", views.Select(view => Item(view?.Sprite ?? ""))),
                    new XElement("places", places.Select(place => Item(Write(place)))),
                    new XElement("orders", views.Select(view => Item($"{view?.Order ?? 0}")))));
            // Layers that are a choice start switched off.
            if (figure.Choices.Contains(path))
            {
                layer.Add(new XAttribute("active", "false"));
            }
            // A layer whose parent has not been made hangs directly on the standing figure.
            made.Add(path, layer);
            (slash < 0 ? standing : made.GetValueOrDefault(path[..slash], standing)).Add(layer);
        }
        // Must come last, because it marks only the elements and attributes that are there by now.
        return RigWidget.WithSource(new XElement("Widget", top), figure.Where);
    }

    /// <summary>
    /// A missing view or parent counts as standing at the feet, which is where "figure" is placed.
    /// With the parent at (64, 80) and the view at (70, 60) the result is (6, 20).
    /// </summary>
    private static Vector2 PlaceOf(ArtFigure.View? view, ArtFigure.View? parent) =>
        ((view?.Pivot ?? ArtRig.Feet) - (parent?.Pivot ?? ArtRig.Feet)) * new Vector2(1, -1);

    private static XElement Object(string name, Vector2 at, params object[] content) =>
        new("Object", new XAttribute("name", name), new XAttribute("at", Write(at)), content);

    private static XElement Item(string text) => new("Item", text);

    private static string Write(Vector2 place) => $"{Numbers.Write(place.X)} {Numbers.Write(place.Y)}";
}
