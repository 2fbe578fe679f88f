namespace Engine;

/// <summary>
/// The references of one template: #path/of/object, #path:Component or #path:Component.Method. They may point at what is read later, so
/// they are followed once everything stands.
/// </summary>
internal sealed class TemplateLinks(List<TemplateProblem> problems)
{
    private readonly record struct Link(string Path, Type Type, SceneObject From, TemplateSource Where, Action<object> Set);

    private readonly List<Link> _links = [];
    private readonly HashSet<SceneObject> _widgetTops = [];

    public static bool Takes(Type type) => AuthoredField.IsReference(type) || type == typeof(Call);

    /// <summary>Marks the top of a widget: its own references start there.</summary>
    public void AddWidget(SceneObject top) => _widgetTops.Add(top);

    /// <param name="type">What is wanted: an object, a kind of component or a <see cref="Call"/>.</param>
    public void Add(string path, Type type, SceneObject from, TemplateSource where, Action<object> set)
    {
        if (path.Length > 0)
        {
            _links.Add(new Link(path, type, from, where, set));
        }
    }

    public void Follow(SceneObject top)
    {
        foreach (var link in _links)
        {
            if (Find(link, top) is { } value)
            {
                link.Set(value);
            }
        }
        _links.Clear();
        _widgetTops.Clear();
    }

    private object? Find(Link link, SceneObject top)
    {
        if (!link.Path.StartsWith('#'))
        {
            return Report(link, $"'{link.Path}' is no reference. Write #path/of/object.");
        }
        var (path, componentName, method) = Split(link.Path[1..]);
        return FindFrom(link.From, top, path, componentName) is { } found
            ? Pick(found, componentName, method, link)
            : Report(link, $"There is no object '{path}' in this template.");
    }

    private static (string Path, string? Component, string? Method) Split(string text)
    {
        var colon = text.LastIndexOf(':');
        if (colon < 0)
        {
            return (text, null, null);
        }
        var component = text[(colon + 1)..];
        var dot = component.IndexOf('.');
        return dot < 0 ? (text[..colon], component, null) : (text[..colon], component[..dot], component[(dot + 1)..]);
    }

    private object? Pick(SceneObject found, string? componentName, string? method, Link link)
    {
        if (link.Type == typeof(SceneObject))
        {
            return found;
        }
        var component = found.Components.ToArray().FirstOrDefault(
            x => componentName is null ? link.Type.IsInstanceOfType(x) : IsA(x, componentName));
        if (component is null)
        {
            return Report(link, $"'{found.Name}' has no component {componentName ?? link.Type.Name}.");
        }
        if (link.Type != typeof(Call))
        {
            return component;
        }
        return method is not null && Call.Find(component.GetType(), method) is not null
            ? new Call(component, method)
            : Report(link, $"{component.GetType().Name} has no method '{method}' without arguments.");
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

        bool Has(SceneObject at) => at.Components.ToArray().Any(x => IsA(x, componentName!));
    }

    // A widget names the class that it knows, its user may have chosen one derived from it.
    private static bool IsA(Component component, string name)
    {
        for (var type = component.GetType(); type is not null; type = type.BaseType)
        {
            if (type.Name == name)
            {
                return true;
            }
        }
        return false;
    }

    private object? Report(Link link, string text)
    {
        problems.Add(new TemplateProblem(link.Where, text));
        return null;
    }
}
