using System.Numerics;
using System.Xml.Linq;

namespace ContentBuilder;

/// <summary>Makes a widget of a rig, so that objects of the world can use the figure by its name.</summary>
static class RigWidget
{
    const float UnitsPerWorldUnit = 40;

    public static XElement Make(ArtRig rig)
    {
        var figure = new XElement("Object", new XAttribute("name", rig.Name), new XAttribute("at", "0 0"), new XElement("SpriteGroup"),
            new XElement("Figure", new XAttribute("size", Numbers.Write(rig.Size))));
        foreach (var layer in rig.Layers)
        {
            var place = (layer.Pivot - ArtRig.Feet) * new Vector2(1, -1) * (rig.Size / 128 / UnitsPerWorldUnit);
            figure.Add(new XElement("Object",
                new XAttribute("name", layer.Name),
                new XAttribute("at", $"{Numbers.Write(place.X)} {Numbers.Write(place.Y)}"),
                new XElement("SpriteRenderer", new XAttribute("sprite", rig.SpriteOf(layer)))));
        }
        var widget = new XElement("Widget", figure);
        foreach (var element in widget.DescendantsAndSelf())
        {
            TemplateSource.Set(element, new TemplateSource(rig.Where.File, rig.Where.Line));
            foreach (var attribute in element.Attributes())
            {
                TemplateSource.Set(attribute, new TemplateSource(rig.Where.File, rig.Where.Line));
            }
        }
        return widget;
    }
}
