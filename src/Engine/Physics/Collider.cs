using System.Numerics;

namespace Engine;

/// <summary>
/// The area that an object takes up for those who ask <see cref="ColliderGrid"/>. It pushes nothing and reports nothing by itself.
/// </summary>
public abstract class Collider : Component
{
    [Authored] private Vector2 _offset;

    /// <summary>The place in the grid, -1 while it is not there.</summary>
    internal int Slot = -1;

    /// <summary>Others on the same object that are in the grid too.</summary>
    internal Collider? NextOnObject;

    /// <summary>True while the grid still has the old place.</summary>
    internal bool HasMoved;

    /// <summary>Whom it stands for. He says so himself, so that those who find it need not look for him.</summary>
    public Component? Owner { get; set; }

    /// <summary>From the object's position to the middle of the shape, in the object's own units.</summary>
    public Vector2 Offset
    {
        get => _offset;
        set
        {
            _offset = value;
            NoteMoved();
        }
    }

    /// <summary>The middle of the shape in the world.</summary>
    public Vector2 Centre => Vector2.Transform(_offset, Object.ToWorldFast);

    /// <summary>Where it is at this moment, for overlap questions of the object itself.</summary>
    public abstract Shape Shape { get; }

    internal void NoteMoved()
    {
        if (Slot >= 0 && !HasMoved)
        {
            HasMoved = true;
            World.Colliders.NoteMoved(this);
        }
    }

    protected override void Enabled()
    {
        World.Colliders.Add(this);
        Object.TellWhenMoved(this);
    }

    protected override void Disabled()
    {
        World.Colliders.Remove(this);
        Object.NoLongerTell(this);
    }
}
