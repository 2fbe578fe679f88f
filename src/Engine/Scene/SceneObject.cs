using System.Numerics;

namespace Engine;

/// <summary>
/// A named place in the scene tree with its components. Placement is two-dimensional: y runs upwards, turns are degrees
/// against the clock. Objects of the interface also have a <see cref="Box"/>, which then decides their position.
/// </summary>
public sealed class SceneObject
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _activeSelf;
    private bool _placementDirty = true;
    private Vector2 _position;
    private Vector2 _scale = Vector2.One;
    private float _rotation;
    private float _sin;
    private float _cos = 1;
    private Matrix3x2 _toWorld = Matrix3x2.Identity;
    private int _layer;
    private Collider? _collider;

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

    public SceneObject? Parent { get; private set; }

    /// <summary>The children in drawing order: later ones lie on top.</summary>
    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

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

    /// <summary>The rectangle of an interface object, or null for an object of the world.</summary>
    public Box? Box { get; private set; }

    /// <summary>The object's own switch.</summary>
    public bool ActiveSelf => _activeSelf;

    /// <summary>True when the object and all its parents are switched on.</summary>
    public bool IsActive { get; private set; }

    internal bool Destroyed { get; private set; }

    /// <summary>Counts placement changes, so that others can see cheaply whether something moved.</summary>
    public int PlacementVersion { get; private set; }

    public void SetActive(bool active)
    {
        if (_activeSelf == active || Destroyed)
        {
            return;
        }
        _activeSelf = active;
        Parent?.NoteChildrenChanged();
        RefreshActivity();
    }

    // ---- placement ----

    /// <summary>Position relative to the parent. For an interface object it follows from its box.</summary>
    public Vector2 Position
    {
        get
        {
            if (Box is null)
            {
                return _position;
            }
            return Box.LocalPosition;
        }
        set
        {
            if (Box is not null)
            {
                Box.MoveTo(value);
                return;
            }
            if (_position != value)
            {
                _position = value;
                MarkPlacement();
            }
        }
    }

    /// <summary>Turn relative to the parent in degrees, against the clock.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
            {
                return;
            }
            _rotation = value;
            (_sin, _cos) = MathF.SinCos(value * (MathF.PI / 180));
            MarkPlacement();
        }
    }

    public Vector2 Scale
    {
        get => _scale;
        set
        {
            if (_scale != value)
            {
                _scale = value;
                MarkPlacement();
            }
        }
    }

    public Matrix3x2 ToWorld
    {
        get
        {
            if (_placementDirty)
            {
                UpdatePlacement();
            }
            return _toWorld;
        }
    }

    /// <summary>The same without a copy, for those who read it for thousands of objects.</summary>
    internal ref readonly Matrix3x2 ToWorldFast
    {
        get
        {
            if (_placementDirty)
            {
                UpdatePlacement();
            }
            return ref _toWorld;
        }
    }

    public Vector2 WorldPosition
    {
        get => ToWorld.Translation;
        set => Position = Parent is null ? value : Parent.ToLocal(value);
    }

    /// <summary>The turn of the object and all its parents.</summary>
    public float WorldRotation
    {
        get => _rotation + (Parent?.WorldRotation ?? 0);
        set => Rotation = value - (Parent?.WorldRotation ?? 0);
    }

    /// <summary>The product of the scales up to the root.</summary>
    public Vector2 WorldScale => Parent is null ? _scale : _scale * Parent.WorldScale;

    public Vector2 ToWorldPoint(Vector2 local) => Vector2.Transform(local, ToWorld);

    public Vector2 ToLocal(Vector2 world)
    {
        Matrix3x2.Invert(ToWorld, out var inverse);
        return Vector2.Transform(world, inverse);
    }

    internal void MarkPlacement()
    {
        PlacementVersion++;
        if (_placementDirty)
        {
            return;
        }
        _placementDirty = true;
        NoteCollidersMoved();
        for (var i = 0; i < _children.Count; i++)
        {
            _children[i].MarkPlacement();
        }
    }

    private void NoteCollidersMoved()
    {
        for (var collider = _collider; collider is not null; collider = collider.NextOnObject)
        {
            collider.NoteMoved();
        }
    }

    private void UpdatePlacement()
    {
        var position = Position;
        _toWorld = new Matrix3x2(_cos * _scale.X, _sin * _scale.X, -_sin * _scale.Y, _cos * _scale.Y, position.X, position.Y);
        if (Parent is not null)
        {
            _toWorld *= Parent.ToWorld;
        }
        _placementDirty = false;
    }

    // ---- tree ----

    /// <summary>Moves the object under another parent. Its own position, turn, scale and box keep their numbers unless told otherwise.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = false)
    {
        if (Destroyed || parent == Parent)
        {
            return;
        }
        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
            {
                throw new ArgumentException($"'{Name}' cannot be put below itself.", nameof(parent));
            }
        }
        var (place, turn, scale) = keepWorldPlace ? (WorldPosition, WorldRotation, WorldScale) : default;
        Siblings.Remove(this);
        Parent?.NoteChildrenChanged();
        Parent = parent;
        Siblings.Add(this);
        parent?.NoteChildrenChanged();
        _placementDirty = false;
        MarkPlacement();
        if (keepWorldPlace)
        {
            var above = parent?.WorldScale ?? Vector2.One;
            Scale = new Vector2(above.X == 0 ? 0 : scale.X / above.X, above.Y == 0 ? 0 : scale.Y / above.Y);
            WorldRotation = turn;
            WorldPosition = place;
        }
        RefreshActivity();
        NoteParentsChanged();
    }

    internal void NoteParentsChanged()
    {
        for (var i = 0; i < _components.Count; i++)
        {
            _components[i].ParentsChanged();
        }
        for (var i = 0; i < _children.Count; i++)
        {
            _children[i].NoteParentsChanged();
        }
    }

    private List<SceneObject> Siblings => Parent?._children ?? World.RootList;

    /// <summary>The place among the siblings; an index past the end means last.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            var from = siblings.IndexOf(this);
            var to = Math.Clamp(value, 0, siblings.Count - 1);
            if (from < 0 || from == to)
            {
                return;
            }
            siblings.RemoveAt(from);
            siblings.Insert(to, this);
            Parent?.NoteChildrenChanged();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    private void NoteChildrenChanged() => Box?.MarkLayout();

    /// <summary>A descendant by names joined with "/", inactive ones included.</summary>
    public SceneObject? Find(ReadOnlySpan<char> path)
    {
        var at = this;
        foreach (var part in path.Split('/'))
        {
            var name = path[part];
            SceneObject? next = null;
            foreach (var child in at._children)
            {
                if (name.SequenceEqual(child.Name))
                {
                    next = child;
                    break;
                }
            }
            if (next is null)
            {
                return null;
            }
            at = next;
        }
        return at;
    }

    /// <summary>The first object with this name at or below this one, depth first, inactive ones included.</summary>
    public SceneObject? FindBelow(string name)
    {
        if (Name == name)
        {
            return this;
        }
        foreach (var child in _children)
        {
            if (child.FindBelow(name) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The names from the root to this object, as log lines and test scripts write them.</summary>
    public string Path => Parent is null ? Name : Parent.Path + "/" + Name;

    // ---- components ----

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
        component.Attach(this);
        _components.Add(component);
        if (component is Collider collider)
        {
            (collider.NextOnObject, _collider) = (_collider, collider);
        }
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
        if (component.Destroyed || !_components.Remove(component))
        {
            return;
        }
        if (component == Box)
        {
            Box = null;
        }
        component.MarkDestroyed();
        component.Finish();
    }

    // ---- life ----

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
        foreach (var component in _components.ToArray())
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
        for (var i = 0; i < _components.Count && IsActive == active; i++)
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
