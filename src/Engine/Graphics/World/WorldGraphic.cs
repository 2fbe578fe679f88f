namespace Engine;

/// <summary>
/// Something visible in the world. It is drawn by its layer, then by its order, then from the back to the front: what stands
/// lower on the screen covers what stands higher.
/// </summary>
public abstract class WorldGraphic : Component
{
    [Authored] private SortingLayer _sortingLayer;
    [Authored] private int _order;
    private SpriteGroup? _group;

    /// <summary>The place in the world's list, -1 while it is not there.</summary>
    internal int ListIndex = -1;

    public SortingLayer SortingLayer { get => _sortingLayer; set => _sortingLayer = value; }

    public int Order
    {
        get => _order;
        set
        {
            if (_order != value)
            {
                _order = value;
                _group?.MarkMembers();
                LookChanged();
            }
        }
    }

    /// <summary>The height in the world at which it touches the ground.</summary>
    public virtual float Feet => Object.WorldPosition.Y;

    /// <summary>Adds its quads in world units, faded by the group around it.</summary>
    public abstract void Draw(DrawList list, float alpha);

    protected virtual void LookChanged() { }

    protected override void Enabled() => Join();

    protected override void Disabled() => Leave();

    internal override void ParentsChanged()
    {
        if (IsRunning)
        {
            Leave();
            Join();
        }
    }

    private void Join()
    {
        _group = FindGroup();
        if (_group is null)
        {
            World.Graphics.Add(this);
        }
        else
        {
            _group.MarkMembers();
        }
    }

    private void Leave()
    {
        if (_group is null)
        {
            World.Graphics.Remove(this);
        }
        else
        {
            _group.MarkMembers();
        }
        _group = null;
    }

    private SpriteGroup? FindGroup()
    {
        for (var at = Object.Get<SpriteGroup>() == this ? Object.Parent : Object; at is not null; at = at.Parent)
        {
            if (at.Get<SpriteGroup>() is { IsRunning: true } found)
            {
                return found;
            }
        }
        return null;
    }
}
