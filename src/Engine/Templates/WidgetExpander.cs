using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Replaces each "Use" element by the widget it names. A widget file is a "Widget" element whose attributes are its arguments with
/// their defaults, around one "Object"; "{argument}" inside stands for the value. What the "Use" holds itself (other attributes of
/// objects, components, objects) is added to the widget's top or, for elements with into="path", to an object inside.
/// </summary>
public sealed partial class WidgetExpander(Func<string, XElement?> findWidget)
{
    static readonly string[] ObjectAttributes = ["name", "active", "rect", "size", "stick", "pivot", "at", "turn", "scale", "layer"];

    public List<TemplateProblem> Problems { get; } = [];

    public XElement Expand(XElement element)
    {
        if (element.Name.LocalName == "Use")
        {
            element = ExpandUse(element, 0);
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
                var made = ExpandUse(child, depth);
                child.ReplaceWith(made);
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
        if (findWidget(name) is not { } widget || widget.Element("Object") is not { } body || depth > 16)
        {
            Report(use, depth > 16 ? $"The widget '{name}' uses itself." : $"There is no widget '{name}'.");
            return new XElement("Object");
        }
        var arguments = widget.Attributes().ToDictionary(x => x.Name.LocalName, x => x.Value);
        var made = new XElement(body);
        made.SetAttributeValue("widget", name);
        foreach (var attribute in use.Attributes())
        {
            var key = attribute.Name.LocalName;
            if (arguments.ContainsKey(key))
            {
                arguments[key] = attribute.Value;
            }
            else if (ObjectAttributes.Contains(key))
            {
                if (key is "rect" or "size")
                {
                    // The user's place replaces the widget's own in full.
                    made.SetAttributeValue("rect", null);
                    made.SetAttributeValue("size", null);
                }
                made.SetAttributeValue(key, attribute.Value);
            }
            else if (key != "widget")
            {
                Report(use, $"The widget '{name}' has no argument '{key}'. It has: {string.Join(", ", arguments.Keys)}.");
            }
        }
        Fill(made, arguments, use);
        foreach (var extra in use.Elements().ToList())
        {
            var into = (string?)extra.Attribute("into");
            var place = into is null ? made : into.Split('/').Aggregate((XElement?)made,
                (at, part) => at?.Elements("Object").FirstOrDefault(x => (string?)x.Attribute("name") == part));
            if (place is null)
            {
                Report(extra, $"The widget '{name}' has no object '{into}'.");
                continue;
            }
            extra.SetAttributeValue("into", null);
            extra.Remove();
            place.Add(extra);
        }
        ExpandBelow(made, depth + 1);
        return made;
    }

    // An attribute that is empty after filling in is left out, so that the component keeps its own default. An element with
    // when="{argument}" goes when that is empty or "false".
    void Fill(XElement element, Dictionary<string, string> arguments, XElement use)
    {
        foreach (var attribute in element.Attributes().ToList())
        {
            if (!attribute.Value.Contains('{'))
            {
                continue;
            }
            attribute.Value = Argument().Replace(attribute.Value, match =>
            {
                if (arguments.TryGetValue(match.Groups[1].Value, out var value))
                {
                    return value;
                }
                Report(use, $"The widget uses '{match.Value}', which is none of its arguments.");
                return "";
            });
            if (attribute.Value.Length == 0 && attribute.Name != "when")
            {
                attribute.Remove();
            }
        }
        foreach (var child in element.Elements().ToList())
        {
            Fill(child, arguments, use);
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

    void Report(XElement where, string text) => Problems.Add(new TemplateProblem(((IXmlLineInfo)where).LineNumber, text));

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Argument();
}
