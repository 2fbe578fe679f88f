using System.Numerics;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Puts an object where its attributes say. Objects of the interface get a <see cref="Box"/>; "at" makes one of the world.
/// </summary>
internal sealed class TemplatePlacement(List<TemplateProblem> problems)
{
    /// <summary>All that an object can have.</summary>
    public static readonly string[] Attributes =
        ["name", "active", "rect", "size", "inset", "stick", "shift", "pivot", "sides", "at", "turn", "scale", "layer"];

    public void Place(SceneObject made, XElement element)
    {
        var inInterface = element.Attribute("at") is null && (made.Parent!.Parent is null || made.Parent.Box is not null);
        foreach (var attribute in element.Attributes())
        {
            switch (attribute.Name.LocalName)
            {
                case "name" or "active" or "widget":
                    break;
                case "rect" or "size" or "inset" or "stick" or "shift" or "pivot" or "sides" when inInterface:
                    break;
                case "at":
                    made.Position = Read<Vector2>(attribute);
                    break;
                case "turn":
                    made.Rotation = Read<float>(attribute);
                    break;
                case "scale":
                    made.Scale = Read<Vector2>(attribute);
                    break;
                case "layer":
                    made.Layer = Layers.Of(attribute.Value);
                    break;
                default:
                    Report(attribute, $"An object has no attribute '{attribute.Name.LocalName}'. It has {string.Join(", ", Attributes)}.");
                    break;
            }
        }
        if (inInterface)
        {
            PlaceBox(made, element);
        }
    }

    private void PlaceBox(SceneObject made, XElement element)
    {
        var box = made.Add<Box>();
        var parent = made.Parent!.Box!.Size;
        var (area, usualStick) = ReadArea(element, parent);
        var (min, max) = ReadAnchors(element, (string?)element.Attribute("stick") ?? usualStick);
        var pivot = element.Attribute("pivot") is { } written ? Read<Vector2>(written) : new Vector2(0.5f);
        // Templates count from the upper left corner.
        var corner = new Vector2(area.X, parent.Y - area.Y - area.Height);
        box.AnchorMin = min;
        box.AnchorMax = max;
        box.Pivot = pivot;
        box.Sides = element.Attribute("sides") is { } sides ? Read<Sides>(sides) : Sides.AsAround;
        box.ExtraSize = area.Size - parent * (max - min);
        box.Offset = corner + area.Size * pivot - parent * (min + (max - min) * pivot);
    }

    /// <summary>
    /// The place on the parent as drawn, y downwards, and what the object sticks to unless it says so. "rect" is left, top, width and
    /// height. "size" alone stands where "stick" says. Without either, the object fills its parent up to its "inset". "shift" moves it
    /// from there, to the right and down.
    /// </summary>
    private (Rect Area, string Stick) ReadArea(XElement element, Vector2 parent)
    {
        var area = new Rect(0, 0, parent.X, parent.Y);
        var usualStick = "fill";
        if (element.Attribute("rect") is { } rect)
        {
            area = Read<Rect>(rect);
            usualStick = "left top";
        }
        else if (element.Attribute("size") is { } written)
        {
            usualStick = "centre middle";
            var stick = (string?)element.Attribute("stick") ?? usualStick;
            var size = Read<Vector2>(written);
            var free = parent - size;
            area = new Rect(
                stick.Contains("left") ? 0 : stick.Contains("right") ? free.X : free.X / 2,
                stick.Contains("top") ? 0 : stick.Contains("bottom") ? free.Y : free.Y / 2,
                size.X, size.Y);
        }
        else if (element.Attribute("inset") is { } edges)
        {
            var inset = Read<Edges>(edges);
            area = new Rect(inset.Left, inset.Top, parent.X - inset.Across, parent.Y - inset.Down);
        }
        var shift = element.Attribute("shift") is { } way ? Read<Vector2>(way) : Vector2.Zero;
        return (area with { X = area.X + shift.X, Y = area.Y + shift.Y }, usualStick);
    }

    /// <summary>"stick" says which edges an object keeps its distance to when the parent has another size.</summary>
    private (Vector2 Min, Vector2 Max) ReadAnchors(XElement element, string stick)
    {
        var min = Vector2.Zero;
        var max = Vector2.One;
        foreach (var word in stick.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "left": min.X = max.X = 0; break;
                case "centre": min.X = max.X = 0.5f; break;
                case "right": min.X = max.X = 1; break;
                case "wide": min.X = 0; max.X = 1; break;
                case "top": min.Y = max.Y = 1; break;
                case "middle": min.Y = max.Y = 0.5f; break;
                case "bottom": min.Y = max.Y = 0; break;
                case "high": min.Y = 0; max.Y = 1; break;
                case "fill": min = Vector2.Zero; max = Vector2.One; break;
                default:
                    Report(element, $"'{word}' is no edge to stick to. Use left, centre, right or wide with top, middle, bottom or high, or fill.");
                    break;
            }
        }
        return (min, max);
    }

    private T Read<T>(XAttribute attribute) where T : struct
    {
        if (TemplateValues.TryRead(attribute.Value, typeof(T), out var value, out var problem))
        {
            return (T)value!;
        }
        Report(attribute, problem!);
        return default;
    }

    private void Report(XObject where, string text) => problems.Add(new TemplateProblem(TemplateSource.Of(where), text));
}
