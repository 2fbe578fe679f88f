using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Replaces each "Use" element by the widget it names. A widget file is a "Widget" element whose attributes are its arguments with
/// their defaults, around one "Object"; "{argument}" inside stands for the value, "{width-20}" for a sum with it. "Defaults" elements
/// before the object hold other defaults for some cases. What the "Use" holds itself (other attributes of objects, components,
/// objects) is added to the widget's top or, for elements with into="path", to an object inside.
/// </summary>
public sealed partial class WidgetExpander(Func<string, XElement?> findWidget)
{
    private const int DeepestNesting = 16;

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

    private void ExpandBelow(XElement element, int depth)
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

    private XElement ExpandUse(XElement use, int depth)
    {
        var name = (string?)use.Attribute("widget") ?? "";
        if (findWidget(name) is not { } widget || widget.Element("Object") is not { } body || depth > DeepestNesting)
        {
            Report((XObject?)use.Attribute("widget") ?? use, depth > DeepestNesting ? $"The widget '{name}' uses itself." : $"There is no widget '{name}'.");
            return new XElement("Object");
        }
        var arguments = widget.Attributes().ToDictionary(x => x.Name.LocalName);
        var made = TemplateSource.Copy(body);
        SetAttribute(made, "widget", use.Attribute("widget")!);
        var given = new HashSet<string>();
        foreach (var attribute in use.Attributes())
        {
            var key = attribute.Name.LocalName;
            if (arguments.ContainsKey(key))
            {
                arguments[key] = attribute;
                given.Add(key);
            }
            else if (TemplatePlacement.Attributes.Contains(key))
            {
                if (key is "rect" or "size" or "inset")
                {
                    // The user's place replaces the widget's own in full.
                    made.SetAttributeValue("rect", null);
                    made.SetAttributeValue("size", null);
                    made.SetAttributeValue("inset", null);
                }
                SetAttribute(made, key, attribute);
            }
            else if (key != "widget")
            {
                Report(attribute, $"The widget '{name}' has no argument '{key}'. It has: {string.Join(", ", arguments.Keys)}.");
            }
        }
        AddSize(made, arguments);
        AddDefaults(widget, arguments, given);
        foreach (var defaults in widget.Elements("Defaults"))
        {
            AddDefaults(defaults, arguments, given);
        }
        Fill(made, arguments);
        foreach (var extra in use.Elements().ToList())
        {
            AddInto(made, extra, name);
        }
        ExpandBelow(made, depth + 1);
        return made;
    }

    private void AddInto(XElement made, XElement extra, string widget)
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

    /// <summary>The size that the widget is given, or has by itself, serves as arguments "width" and "height".</summary>
    private void AddSize(XElement made, Dictionary<string, XAttribute> arguments)
    {
        if ((made.Attribute("rect") ?? made.Attribute("size")) is not { } place)
        {
            return;
        }
        var numbers = FillIn(place.Value, arguments, place).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (numbers.Length > 0)
        {
            arguments.TryAdd("width", Sourced("width", numbers.Length > 1 ? numbers[^2] : numbers[0], place));
            arguments.TryAdd("height", Sourced("height", numbers[^1], place));
        }
    }

    private void AddDefaults(XElement defaults, Dictionary<string, XAttribute> arguments, HashSet<string> given)
    {
        if (defaults.Attribute("when") is { } when && !IsTrue(when, arguments))
        {
            return;
        }
        foreach (var attribute in defaults.Attributes().Where(x => x.Name != "when"))
        {
            var key = attribute.Name.LocalName;
            if (!arguments.ContainsKey(key))
            {
                Report(attribute, $"The widget has no argument '{key}'.");
            }
            else if (!given.Contains(key))
            {
                arguments[key] = Sourced(key, FillIn(attribute.Value, arguments, attribute), attribute);
            }
        }
    }

    // An attribute that is empty after filling in is left out, so that the component keeps its own default. An element whose
    // condition is not met goes.
    private void Fill(XElement element, Dictionary<string, XAttribute> arguments)
    {
        foreach (var attribute in element.Attributes().Where(x => x.Value.Contains('{')).ToList())
        {
            // What is wrong with a value has to be mended where the value was given.
            var place = Arguments().Matches(attribute.Value)
                .Select(x => arguments.GetValueOrDefault(x.Groups[1].Value))
                .LastOrDefault(x => x is not null);
            attribute.Value = FillIn(attribute.Value, arguments, attribute);
            if (place is not null)
            {
                TemplateSource.Set(attribute, TemplateSource.Of(place));
            }
            if (attribute.Value.Length == 0)
            {
                attribute.Remove();
            }
        }
        // An entry of a list.
        if (!element.HasElements && element.Value.Contains('{'))
        {
            element.Value = FillIn(element.Value, arguments, element);
        }
        foreach (var child in element.Elements().ToList())
        {
            // Others, like the states of an animator, have conditions of their own.
            if (child.Attribute("when") is { } when && when.Value.Contains('{'))
            {
                if (!IsTrue(when, arguments))
                {
                    child.Remove();
                    continue;
                }
                when.Remove();
            }
            Fill(child, arguments);
        }
    }

    /// <summary>
    /// "{icon}" is true unless it is empty or "false"; the others compare: "{size}=large", "{icon}=", "{height}>=88", "{height}&lt;88".
    /// </summary>
    private bool IsTrue(XAttribute condition, Dictionary<string, XAttribute> arguments)
    {
        var parts = Comparison().Match(condition.Value);
        if (!parts.Success)
        {
            return FillIn(condition.Value, arguments, condition) is not ("" or "false");
        }
        var left = FillIn(parts.Groups[1].Value, arguments, condition);
        var right = parts.Groups[3].Value;
        return parts.Groups[2].Value switch
        {
            "=" => left == right,
            "<" => Number(left, condition) < Number(right, condition),
            _ => Number(left, condition) >= Number(right, condition),
        };
    }

    private string FillIn(string text, Dictionary<string, XAttribute> arguments, XObject where) => Arguments().Replace(text, match =>
    {
        if (!arguments.TryGetValue(match.Groups[1].Value, out var argument))
        {
            Report(where, $"The widget uses '{match.Value}', which is none of its arguments.");
            return "";
        }
        var steps = match.Groups[2].Captures;
        return steps.Count == 0 ? argument.Value : Reckon(Number(argument.Value, argument), steps).ToString("0.####", CultureInfo.InvariantCulture);
    });

    private static float Reckon(float value, CaptureCollection steps)
    {
        foreach (Capture step in steps)
        {
            var number = float.Parse(step.ValueSpan[1..], CultureInfo.InvariantCulture);
            value = step.ValueSpan[0] switch { '*' => value * number, '+' => value + number, _ => value - number };
        }
        return value;
    }

    private float Number(string text, XObject where)
    {
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
        {
            Report(where, $"'{text}' is no number.");
        }
        return number;
    }

    private static XAttribute Sourced(string name, string value, XAttribute from)
    {
        var made = new XAttribute(name, value);
        TemplateSource.Set(made, TemplateSource.Of(from));
        return made;
    }

    private static void SetAttribute(XElement element, string name, XAttribute from)
    {
        element.SetAttributeValue(name, from.Value);
        TemplateSource.Set(element.Attribute(name)!, TemplateSource.Of(from));
    }

    private void Report(XObject where, string text) => Problems.Add(new TemplateProblem(TemplateSource.Of(where), text));

    [GeneratedRegex(@"\{(\w+)([*+-]-?[0-9.]+)*\}")]
    private static partial Regex Arguments();

    [GeneratedRegex(@"^(.*?)(>=|=|<)(.*)$")]
    private static partial Regex Comparison();
}
