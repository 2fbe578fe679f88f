/*
 * Turns the XML of a template into a tree of scene objects under the world's holder, and wraps its
 * top in a Template. ReadObject descends through the objects, ReadComponent adds components, and
 * ReadFields and ReadList fill their fields, calling each other for rows that are records.
 * References are only queued on the way and followed once the tree is complete, so they can point
 * at objects further down the text. Placement, links and the reader add to one Problems list,
 * which carries on from one read to the next.
 */
using System.Collections;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Builds the objects of a template from its text. Only "Object" elements make scene objects; every other element is a component
/// of the object around it, and its attributes set fields by name. With is="..." a widget lets its user choose the class. Mistakes are collected with their lines, so that the content
/// build can show them all at once.
/// </summary>
public sealed class TemplateReader
{
    private readonly IAssetFinder _assets;
    private readonly World _world;
    private readonly TemplatePlacement _placement;
    private readonly TemplateLinks _links;

    public TemplateReader(IAssetFinder assets, World world)
    {
        _assets = assets;
        _world = world;
        // Property initialisers run before this body, so the list already exists and both helpers
        // write into the same one.
        _placement = new TemplatePlacement(Problems);
        _links = new TemplateLinks(Problems);
    }

    public List<TemplateProblem> Problems { get; } = [];

    /// <summary>
    /// Gives null only when the text is not well-formed XML. Other mistakes still yield a template,
    /// so a result alone does not mean success; Problems has to be looked at too.
    /// </summary>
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
        var prototype = ReadObject(top, Template.Holder(_world), name);
        // This must wait until ReadObject has returned, since a path may lead to any object of the
        // tree. It also empties the queue, which leaves the reader ready for another template.
        _links.Follow(prototype);
        return new Template(name, prototype);
    }

    private SceneObject ReadObject(XElement element, SceneObject parent, string? name = null)
    {
        // Just the exact text "false" switches an object off; a missing attribute or any other
        // text leaves it active.
        var active = (string?)element.Attribute("active") != "false";
        var made = new SceneObject(name ?? (string?)element.Attribute("name") ?? "Object", parent, active, _world);
        if (element.Attribute("widget") is not null)
        {
            _links.AddWidget(made);
        }
        // Placing comes before the children because a child's box is reckoned from the size of its
        // parent's box.
        _placement.Place(made, element);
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

    private void ReadComponent(XElement element, SceneObject owner)
    {
        var chosen = element.Attribute("is");
        var name = chosen?.Value ?? element.Name.LocalName;
        // An unknown class drops the whole element, so its attributes and lists are not checked
        // and mistakes in them show up only once the name is right.
        if (ComponentTypes.Find(name) is not { } type)
        {
            Report((XObject?)chosen ?? element, $"There is no component '{name}'. A widget of this name would be written <Use widget=\"{name}\"/>.");
            return;
        }
        ReadFields(element, owner.Add(type), owner);
    }

    private void ReadFields(XElement element, object target, SceneObject owner)
    {
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (name == "on" && target is Component component)
            {
                // A value that can't be read converts to null, which counts as off here, besides
                // being reported.
                component.SwitchedOn = Convert(attribute.Value, typeof(bool), attribute) is true;
                continue;
            }
            // ReadComponent has already used "is" to choose the class. In a record, "is" and "on"
            // are looked up like other fields.
            if (name == "is" && target is Component)
            {
                continue;
            }
            if (AuthoredFields.Find(target.GetType(), name) is not { } field)
            {
                var known = string.Join(", ", AuthoredFields.Of(target.GetType()).Select(x => x.Name));
                Report(attribute, $"{target.GetType().Name} has no field '{name}'. It has: {known}.");
                continue;
            }
            if (TemplateLinks.Takes(field.Type))
            {
                // The setter keeps target and field until the links are followed; until then the
                // field holds its own default, and it keeps that if the path leads nowhere.
                _links.Add(attribute.Value, field.Type, owner, TemplateSource.Of(attribute), value => field.Info.SetValue(target, value));
            }
            else if (Convert(attribute.Value, field.Type, attribute) is { } value)
            {
                // Null never gets here, so a faulty value or an empty asset name leaves the
                // default that the component's class gave the field.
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
        // An array has its full length from the start and is filled by index, while other lists
        // start empty and grow by one entry for each row.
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
            else if (TemplateLinks.Takes(type))
            {
                // The setter runs after the loop, when i equals rows.Count. With two rows both
                // setters would write to index 2, so each needs its own copy of the index.
                var place = i;
                _links.Add(row.Value.Trim(), type, owner, TemplateSource.Of(row), found => list[place] = found);
            }
            else
            {
                value = Convert(row.Value.Trim(), type, row);
            }
            if (field.Type.IsArray)
            {
                list[i] = value;
            }
            else
            {
                // A reference adds null for now, which reserves its index for the setter queued
                // above.
                list.Add(value);
            }
        }
        field.Info.SetValue(target, list);
    }

    /// <summary>
    /// Tries plain values first, then assets. Null means that there is nothing to set: either a
    /// problem was reported or an asset name was empty, which is allowed and passes silently.
    /// </summary>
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
        var asset = _assets.Find(type, text);
        if (asset is null)
        {
            Report(where, $"There is no {type.Name.ToLowerInvariant()} '{text}'.");
        }
        return asset;
    }

    private void Report(XObject where, string text) => Problems.Add(new TemplateProblem(TemplateSource.Of(where), text));
}
