namespace Engine;

/// <summary>
/// A named place in the scene tree with its components. Placement is two-dimensional: y runs upwards, turns are degrees
/// against the clock. Objects of the interface also have a <see cref="Box"/>, which then decides their position.
/// </summary>
public sealed partial class SceneObject
{
    private bool _activeSelf;
    private int _layer;

    public SceneObject(string name, SceneObject? parent = null, bool active = true, World? world = null)
    {
        Name = name;
        World = parent?.World ?? world ?? World.Current;
        Parent = parent;
        _activeSelf = active;
        (parent?._children ?? World.RootList).Add(this);
        _layer = parent?.Layer ?? 0;
        IsActive = active && (parent?.IsActive ?? true);
        parent?.NoteChildrenChanged();
    }

    public string Name { get; set; }

    public World World { get; }

    /// <summary>The collision layer, a number from <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => _layer;
        set
        {
            _layer = value;
            NoteCollidersMoved();
        }
    }

    /// <summary>The object's own switch.</summary>
    public bool ActiveSelf => _activeSelf;

    /// <summary>True when the object and all its parents are switched on.</summary>
    public bool IsActive { get; private set; }

    internal bool Destroyed { get; private set; }

    public void SetActive(bool active)
    {
        if (_activeSelf == active || Destroyed)
        {
            return;
        }
        _activeSelf = active;
        Parent?.NoteChildrenChanged();
        // Below something hidden nothing changes yet.
        if (IsActive || Parent?.IsActive != false)
        {
            RefreshActivity();
        }
    }

    /// <summary>
    /// Ends the object with everything below it. From this call on it counts as missing, and it is out of its parent's
    /// children and layout.
    /// </summary>
    public void Destroy()
    {
        if (Destroyed)
        {
            return;
        }
        Siblings.Remove(this);
        Parent?.NoteChildrenChanged();
        MarkDestroyed();
        Finish();
    }

    private void MarkDestroyed()
    {
        Destroyed = true;
        IsActive = false;
        foreach (var component in _components)
        {
            component.MarkDestroyed();
        }
        foreach (var child in _children)
        {
            child.MarkDestroyed();
        }
    }

    private void Finish()
    {
        foreach (var component in _components)
        {
            component.Finish();
        }
        foreach (var child in _children.ToArray())
        {
            child.Finish();
        }
    }

    /// <summary>Brings this object and everything below it in line with the switches above. Hooks may switch things again meanwhile.</summary>
    internal void RefreshActivity()
    {
        var active = _activeSelf && !Destroyed && (Parent?.IsActive ?? true);
        IsActive = active;
        for (var i = 0; i < _components.Length && IsActive == active; i++)
        {
            _components[i].RefreshState();
        }
        for (var i = 0; i < _children.Count && IsActive == active; i++)
        {
            var child = _children[i];
            if (child.IsActive != (active && child._activeSelf) || active)
            {
                child.RefreshActivity();
            }
        }
    }

    public override string ToString() => Path;
}
