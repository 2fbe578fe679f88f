namespace Engine;

// What it can do, and the search for components here, above and below.
public sealed partial class SceneObject
{
    // An array, though it is seldom added to: thousands of objects are gone through, and each step on the way to a component takes time.
    private Component[] _components = [];

    public ReadOnlySpan<Component> Components => _components;

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type, nonPublic: true)!);

    private Component Add(Component component)
    {
        AttachSilently(component);
        component.RefreshState();
        return component;
    }

    /// <summary>Adds a component without running its hooks; <see cref="RefreshActivity"/> does that once a whole template stands.</summary>
    internal void AttachSilently(Component component)
    {
        _components = [.. _components, component];
        Attach(component);
    }

    /// <summary>The same for all that a new object will have. The array becomes its own.</summary>
    internal void AttachSilently(Component[] components)
    {
        _components = components;
        foreach (var component in components)
        {
            Attach(component);
        }
    }

    private void Attach(Component component)
    {
        component.Attach(this);
        if (component is Box box)
        {
            Box = Box is null ? box : throw new InvalidOperationException($"'{Path}' already has a box.");
            _placementDirty = false;
            MarkPlacement();
        }
    }

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T match)
            {
                return match;
            }
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest match on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The first match on this object or below it, depth first.</summary>
    public T? GetBelow<T>(bool withInactive = true) where T : class
    {
        if (!withInactive && !IsActive)
        {
            return null;
        }
        if (Get<T>() is { } own)
        {
            return own;
        }
        foreach (var child in _children)
        {
            if (child.GetBelow<T>(withInactive) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>All matches on this object and below it, depth first.</summary>
    public List<T> GetAllBelow<T>(bool withInactive = true) where T : class
    {
        var found = new List<T>();
        CollectBelow(found, withInactive);
        return found;
    }

    /// <summary>Like <see cref="GetAllBelow{T}"/>, into the caller's list.</summary>
    public void CollectBelow<T>(List<T> found, bool withInactive = true) where T : class
    {
        if (!withInactive && !IsActive)
        {
            return;
        }
        foreach (var component in _components)
        {
            if (component is T match)
            {
                found.Add(match);
            }
        }
        foreach (var child in _children)
        {
            child.CollectBelow(found, withInactive);
        }
    }

    public void Remove(Component component)
    {
        if (component.Destroyed || !_components.Contains(component))
        {
            return;
        }
        _components = Array.FindAll(_components, other => other != component);
        if (component == Box)
        {
            Box = null;
        }
        component.MarkDestroyed();
        component.Finish();
    }
}
