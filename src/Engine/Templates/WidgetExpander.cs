using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Replaces each "Use" element by the widget it names. A widget file is a "Widget" element whose attributes are its arguments with
/// their defaults, around one "Object"; "{argument}" inside stands for the value. What the "Use" holds itself (other attributes of
/// objects, components, objects) is added to the widget's top or, for elements with into="path", to an object inside.
/// </summary>
public sealed partial class WidgetExpander(Func<string, XElement?> findWidget)
{
    const int DeepestNesting = 16;

    static readonly string[] ObjectAttributes = ["name", "active", "rect", "size", "stick", "pivot", "at", "turn", "scale", "layer"];

    public List<TemplateProblem> Problems { get; } = [];

    public XElement Expand(XElement element)
    {
        if (element.Name.LocalName == "Use")
        {
            return ExpandUse(element, 0);
        }
        ExpandBelow(element, 0);
        return element;
    }

    void ExpandBelow(XElement element, int depth)
    {
        foreach (var child in element.Elements().ToList())
        {
            if (child.Name.LocalName == "Use")
            {
                child.ReplaceWith(ExpandUse(child, depth));
            }
            else
            {
                ExpandBelow(child, depth);
            }
        }
    }

    XElement ExpandUse(XElement use, int depth)
    {
        var name = (string?)use.Attribute("widget") ?? "";
        if (findWidget(name) is not { } widget || widget.Element("Object") is not { } body || depth > DeepestNesting)
        {
            Report(use, depth > DeepestNesting ? $"The widget '{name}' uses itself." : $"There is no widget '{name}'.");
            return new XElement("Object");
        }
        var arguments = widget.Attributes().ToDictionary(x => x.Name.LocalName);
        var made = TemplateSource.Copy(body);
        SetAttribute(made, "widget", use.Attribute("widget")!);
        foreach (var attribute in use.Attributes())
        {
            var key = attribute.Name.LocalName;
            if (arguments.ContainsKey(key))
            {
                arguments[key] = attribute;
            }
            else if (ObjectAttributes.Contains(key))
            {
                if (key is "rect" or "size")
                {
                    // The user's place replaces the widget's own in full.
                    made.SetAttributeValue("rect", null);
                    made.SetAttributeValue("size", null);
                }
                SetAttribute(made, key, attribute);
            }
            else if (key != "widget")
            {
                Report(attribute, $"The widget '{name}' has no argument '{key}'. It has: {string.Join(", ", arguments.Keys)}.");
            }
        }
        Fill(made, arguments);
        foreach (var extra in use.Elements().ToList())
        {
            AddInto(made, extra, name);
        }
        ExpandBelow(made, depth + 1);
        return made;
    }

    void AddInto(XElement made, XElement extra, string widget)
    {
        var into = (string?)extra.Attribute("into");
        var place = into is null ? made : into.Split('/').Aggregate((XElement?)made,
            (at, part) => at?.Elements("Object").FirstOrDefault(x => (string?)x.Attribute("name") == part));
        if (place is null)
        {
            Report(extra, $"The widget '{widget}' has no object '{into}'.");
            return;
        }
        extra.SetAttributeValue("into", null);
        extra.Remove();
        place.Add(extra);
    }

    // An attribute that is empty after filling in is left out, so that the component keeps its own default. An element with
    // when="{argument}" goes when that is empty or "false".
    void Fill(XElement element, Dictionary<string, XAttribute> arguments)
    {
        foreach (var attribute in element.Attributes().Where(x => x.Value.Contains('{')).ToList())
        {
            var place = TemplateSource.Of(attribute);
            attribute.Value = Argument().Replace(attribute.Value, match =>
            {
                if (!arguments.TryGetValue(match.Groups[1].Value, out var argument))
                {
                    Report(attribute, $"The widget uses '{match.Value}', which is none of its arguments.");
                    return "";
                }
                // What is wrong with a value has to be mended where the value was given.
                place = TemplateSource.Of(argument);
                return argument.Value;
            });
            TemplateSource.Set(attribute, place);
            if (attribute.Value.Length == 0 && attribute.Name != "when")
            {
                attribute.Remove();
            }
        }
        foreach (var child in element.Elements().ToList())
        {
            Fill(child, arguments);
            if (child.Attribute("when") is { } when)
            {
                if (when.Value is "" or "false")
                {
                    child.Remove();
                }
                when.Remove();
            }
        }
    }

    static void SetAttribute(XElement element, string name, XAttribute from)
    {
        element.SetAttributeValue(name, from.Value);
        TemplateSource.Set(element.Attribute(name)!, TemplateSource.Of(from));
    }

    void Report(XObject where, string text) => Problems.Add(new TemplateProblem(TemplateSource.Of(where), text));

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Argument();
}
