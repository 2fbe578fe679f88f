using System.Numerics;

namespace Engine;

// Its place among the others.
public sealed partial class SceneObject
{
    private readonly List<SceneObject> _children = [];

    public SceneObject? Parent { get; private set; }

    /// <summary>The children in drawing order: later ones lie on top.</summary>
    public IReadOnlyList<SceneObject> Children => _children;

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

    /// <summary>Tells all who run. The others look for what is above them when they begin.</summary>
    internal void NoteParentsChanged()
    {
        if (!IsActive)
        {
            return;
        }
        for (var i = 0; i < _components.Length; i++)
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

    /// <summary>True for the object itself and for everything below it.</summary>
    public bool IsIn(SceneObject top)
    {
        var at = this;
        while (at is not null && at != top)
        {
            at = at.Parent;
        }
        return at is not null;
    }

    /// <summary>The names from the root to this object, as log lines and test scripts write them.</summary>
    public string Path => Parent is null ? Name : Parent.Path + "/" + Name;
}
