using System.Numerics;
using System.Xml.Linq;

namespace ContentBuilder;

/// <summary>Makes a widget of a rig, so that objects of the world can use the figure by its name.</summary>
internal static class RigWidget
{
    public static XElement Make(ArtRig rig)
    {
        var figure = new XElement("Object", new XAttribute("name", rig.Name), new XAttribute("at", "0 0"), new XElement("SpriteGroup"),
            new XElement("Figure", new XAttribute("size", Numbers.Write(rig.Size))));
        foreach (var layer in rig.Layers)
        {
            var place = (layer.Pivot - rig.Origin) * new Vector2(1, -1) * Figure.UnitInWorld(rig.Size);
            figure.Add(new XElement("Object",
                new XAttribute("name", layer.Name),
                new XAttribute("at", $"{Numbers.Write(place.X)} {Numbers.Write(place.Y)}"),
                new XElement("SpriteRenderer", new XAttribute("sprite", rig.SpriteOf(layer)))));
        }
        return WithSource(new XElement("Widget", figure), rig.Where);
    }

    /// <summary>Makes mistakes in the element name the line that it was made from.</summary>
    public static XElement WithSource(XElement made, Place where)
    {
        var source = new TemplateSource(where.File, where.Line);
        foreach (var element in made.DescendantsAndSelf())
        {
            TemplateSource.Set(element, source);
            foreach (var attribute in element.Attributes())
            {
                TemplateSource.Set(attribute, source);
            }
        }
        return made;
    }
}
