using System.Collections;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Builds the objects of a template from its text. Only "Object" elements make scene objects; every other element is a component
/// of the object around it, and its attributes set fields by name. Mistakes are collected with their lines, so that the content
/// build can show them all at once.
/// </summary>
public sealed class TemplateReader(IAssetFinder assets, World world)
{
    private readonly record struct Link(object Owner, AuthoredField? Field, IList? List, int Index, Type Type, string Path, SceneObject From, TemplateSource Where);

    private readonly List<Link> _links = [];
    private readonly HashSet<SceneObject> _widgetTops = [];

    public List<TemplateProblem> Problems { get; } = [];

    public Template? Read(string name, string text)
    {
        XElement top;
        try
        {
            top = XElement.Parse(text, LoadOptions.SetLineInfo);
        }
        catch (XmlException error)
        {
            Problems.Add(new TemplateProblem(new TemplateSource("", error.LineNumber), error.Message));
            return null;
        }
        return Read(name, top);
    }

    public Template Read(string name, XElement top)
    {
        var prototype = ReadObject(top, Template.Holder(world), name);
        foreach (var link in _links)
        {
            Resolve(link, prototype);
        }
        _links.Clear();
        _widgetTops.Clear();
        return new Template(name, prototype);
    }

    private SceneObject ReadObject(XElement element, SceneObject parent, string? name = null)
    {
        var active = (string?)element.Attribute("active") != "false";
        var made = new SceneObject(name ?? (string?)element.Attribute("name") ?? "Object", parent, active, world);
        if (element.Attribute("widget") is not null)
        {
            _widgetTops.Add(made);
        }
        Place(made, element);
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName == "Object")
            {
                ReadObject(child, made);
            }
            else
            {
                ReadComponent(child, made);
            }
        }
        return made;
    }

    // ---- placement ----

    private void Place(SceneObject made, XElement element)
    {
        var inInterface = (string?)element.Attribute("at") is null && (made.Parent!.Parent is null || made.Parent.Box is not null);
        foreach (var attribute in element.Attributes())
        {
            var text = attribute.Value;
            switch (attribute.Name.LocalName)
            {
                case "name" or "active" or "widget":
                    break;
                case "rect" or "size" or "inset" or "stick" or "shift" or "pivot" when inInterface:
                    break;
                case "at":
                    made.Position = Read<Vector2>(text, attribute);
                    break;
                case "turn":
                    made.Rotation = Read<float>(text, attribute);
                    break;
                case "scale":
                    made.Scale = text.Contains(' ') ? Read<Vector2>(text, attribute) : new Vector2(Read<float>(text, attribute));
                    break;
                case "layer":
                    made.Layer = Layers.Of(text);
                    break;
                default:
                    Report(attribute, $"An object has no attribute '{attribute.Name.LocalName}'. It has name, active, rect, size, inset, stick, shift, pivot, at, turn, scale and layer.");
                    break;
            }
        }
        if (inInterface)
        {
            PlaceBox(made, element);
        }
    }

    /// <summary>
    /// "rect" is left, top, width and height on the parent as drawn, y downwards. "stick" says which edges it keeps its distance to
    /// when the parent has another size. Without either, the object fills its parent up to its "inset".
    /// "shift" moves it from there, to the right and down.
    /// </summary>
    private void PlaceBox(SceneObject made, XElement element)
    {
        var box = (Box)made.Add(typeof(Box));
        var parent = made.Parent!.Box!.Size;
        var pivot = element.Attribute("pivot") is { } pivotAttribute ? Read<Vector2>(pivotAttribute.Value, pivotAttribute) : new Vector2(0.5f);
        var rect = new Vector4(0, 0, parent.X, parent.Y);
        var stick = (string?)element.Attribute("stick");
        if (element.Attribute("rect") is { } rectAttribute)
        {
            rect = Read<Vector4>(rectAttribute.Value, rectAttribute);
            stick ??= "left top";
        }
        else if (element.Attribute("size") is { } sizeAttribute)
        {
            var size = Read<Vector2>(sizeAttribute.Value, sizeAttribute);
            stick ??= "centre middle";
            var x = stick.Contains("left") ? 0 : stick.Contains("right") ? parent.X - size.X : (parent.X - size.X) / 2;
            var y = stick.Contains("top") ? 0 : stick.Contains("bottom") ? parent.Y - size.Y : (parent.Y - size.Y) / 2;
            rect = new Vector4(x, y, size.X, size.Y);
        }
        else if (element.Attribute("inset") is { } insetAttribute)
        {
            var inset = Read<Edges>(insetAttribute.Value, insetAttribute);
            rect = new Vector4(inset.Left, inset.Top, parent.X - inset.Left - inset.Right, parent.Y - inset.Top - inset.Bottom);
        }
        var min = Vector2.Zero;
        var max = Vector2.One;
        foreach (var word in (stick ?? "fill").Split(' ', StringSplitOptions.RemoveEmptyEntries))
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
        box.AnchorMin = min;
        box.AnchorMax = max;
        box.Pivot = pivot;
        if (element.Attribute("shift") is { } shiftAttribute)
        {
            var shift = Read<Vector2>(shiftAttribute.Value, shiftAttribute);
            rect += new Vector4(shift, 0, 0);
        }
        var place = new Vector2(rect.X, parent.Y - rect.Y - rect.W);
        var area = new Vector2(rect.Z, rect.W);
        box.ExtraSize = area - parent * (max - min);
        box.Offset = place + area * pivot - parent * (min + (max - min) * pivot);
    }

    // ---- components ----

    private void ReadComponent(XElement element, SceneObject owner)
    {
        var name = element.Name.LocalName;
        if (ComponentTypes.Find(name) is not { } type)
        {
            Report(element, $"There is no component '{name}'. A widget of this name would be written <Use widget=\"{name}\"/>.");
            return;
        }
        var component = owner.Add(type);
        ReadFields(element, component, owner);
    }

    private void ReadFields(XElement element, object target, SceneObject owner)
    {
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (name == "on" && target is Component component)
            {
                component.SwitchedOn = Read<bool>(attribute.Value, attribute);
                continue;
            }
            if (AuthoredFields.Find(target.GetType(), name) is not { } field)
            {
                var known = string.Join(", ", AuthoredFields.Of(target.GetType()).Select(x => x.Name));
                Report(attribute, $"{target.GetType().Name} has no field '{name}'. It has: {known}.");
                continue;
            }
            if (TryLink(new Link(target, field, null, 0, field.Type, attribute.Value, owner, TemplateSource.Of(attribute))))
            {
                continue;
            }
            if (Convert(attribute.Value, field.Type, attribute) is { } value)
            {
                field.Info.SetValue(target, value);
            }
        }
        foreach (var child in element.Elements())
        {
            if (AuthoredFields.Find(target.GetType(), child.Name.LocalName) is { } field && field.Element is not null)
            {
                ReadList(child, target, field, owner);
            }
            else
            {
                Report(child, $"{target.GetType().Name} has no list '{child.Name.LocalName}'.");
            }
        }
    }

    // <buttons><Item>#root/first</Item><Item>#root/second</Item></buttons>, or rows with attributes for a list of records
    private void ReadList(XElement element, object target, AuthoredField field, SceneObject owner)
    {
        var rows = element.Elements().ToList();
        var type = field.Element!;
        var list = field.Type.IsArray ? Array.CreateInstance(type, rows.Count) : (IList)Activator.CreateInstance(field.Type)!;
        for (var i = 0; i < rows.Count; i++)
        {
            var row = rows[i];
            object? value = null;
            if (AuthoredField.IsRecord(type) && type != typeof(Call))
            {
                value = Activator.CreateInstance(type)!;
                ReadFields(row, value, owner);
            }
            else if (!TryLink(new Link(target, null, list, i, type, row.Value.Trim(), owner, TemplateSource.Of(row))))
            {
                value = Convert(row.Value.Trim(), type, row);
            }
            if (field.Type.IsArray)
            {
                list[i] = value;
            }
            else
            {
                list.Add(value);
            }
        }
        field.Info.SetValue(target, list);
    }

    // ---- references into the template ----

    private bool TryLink(Link link)
    {
        if (!AuthoredField.IsReference(link.Type) && link.Type != typeof(Call))
        {
            return false;
        }
        if (link.Path.Length > 0)
        {
            _links.Add(link);
        }
        return true;
    }

    private void Resolve(Link link, SceneObject top)
    {
        if (!link.Path.StartsWith('#'))
        {
            Problems.Add(new TemplateProblem(link.Where, $"'{link.Path}' is no reference. Write #path/of/object."));
            return;
        }
        var path = link.Path[1..];
        string? componentName = null;
        string? method = null;
        var colon = path.LastIndexOf(':');
        if (colon >= 0)
        {
            componentName = path[(colon + 1)..];
            path = path[..colon];
            var dot = componentName.IndexOf('.');
            if (dot >= 0)
            {
                method = componentName[(dot + 1)..];
                componentName = componentName[..dot];
            }
        }
        if (FindFrom(link.From, top, path, componentName) is not { } found)
        {
            Problems.Add(new TemplateProblem(link.Where, $"There is no object '{path}' in this template."));
            return;
        }
        var value = Pick(found, componentName, method, link);
        if (value is null)
        {
            return;
        }
        if (link.Field is { } field)
        {
            field.Info.SetValue(link.Owner, value);
        }
        else
        {
            link.List![link.Index] = value;
        }
    }

    private object? Pick(SceneObject found, string? componentName, string? method, Link link)
    {
        if (link.Type == typeof(SceneObject))
        {
            return found;
        }
        var component = found.Components.FirstOrDefault(x => componentName is null ? link.Type.IsInstanceOfType(x) : x.GetType().Name == componentName);
        if (component is null)
        {
            Problems.Add(new TemplateProblem(link.Where, $"'{found.Name}' has no component {componentName ?? link.Type.Name}."));
            return null;
        }
        if (link.Type != typeof(Call))
        {
            return component;
        }
        if (method is null || Call.Find(component.GetType(), method) is null)
        {
            Problems.Add(new TemplateProblem(link.Where, $"{component.GetType().Name} has no method '{method}' without arguments."));
            return null;
        }
        return new Call(component, method);
    }

    // A widget's own references start at its top; what is passed in from outside is found further up. "#:Shop" means the top that has
    // the component.
    private SceneObject? FindFrom(SceneObject from, SceneObject top, string path, string? componentName)
    {
        for (var at = from; at is not null; at = at.Parent)
        {
            if (at == top)
            {
                return Find(at);
            }
            if (_widgetTops.Contains(at) && Find(at) is { } found && (path.Length > 0 || componentName is null || Has(found)))
            {
                return found;
            }
        }
        return null;

        SceneObject? Find(SceneObject at) => path.Length == 0 ? at : at.Find(path);

        bool Has(SceneObject at) => at.Components.Any(x => x.GetType().Name == componentName);
    }

    // ---- values ----

    private object? Convert(string text, Type type, XObject where)
    {
        if (TemplateValues.TryRead(text, type, out var value, out var problem))
        {
            return value;
        }
        if (problem is not null)
        {
            Report(where, problem);
            return null;
        }
        if (text.Length == 0)
        {
            return null;
        }
        var asset = assets.Find(type, text);
        if (asset is null)
        {
            Report(where, $"There is no {type.Name.ToLowerInvariant()} '{text}'.");
        }
        return asset;
    }

    private T Read<T>(string text, XObject where) where T : struct => Convert(text, typeof(T), where) is T value ? value : default;

    private void Report(XObject where, string text) => Problems.Add(new TemplateProblem(TemplateSource.Of(where), text));
}
