namespace Engine;

/// <summary>
/// Makes one figure of all pictures at and below its object: they fade together, and no other figure comes between them. Among
/// themselves they are drawn by their orders, then as they follow one another in the tree.
/// </summary>
public sealed class SpriteGroup : WorldGraphic, IFadable
{
    [Authored] private float _alpha = 1;
    private readonly List<WorldGraphic> _members = [];
    private bool _outdated = true;
    private bool _isTelling;

    public float Alpha { get => _alpha; set => _alpha = Math.Clamp(value, 0, 1); }

    public override void Draw(DrawList list, float alpha)
    {
        if (_outdated)
        {
            _outdated = false;
            _members.Clear();
            Collect(Object);
        }
        alpha *= _alpha;
        if (alpha <= 0)
        {
            return;
        }
        foreach (var member in _members)
        {
            member.Draw(list, alpha);
        }
    }

    internal void MarkMembers() => _outdated = true;

    /// <summary>Has its pictures at hand soon.</summary>
    internal void FetchMembers()
    {
        foreach (var member in _members)
        {
            Cache.Fetch(member);
        }
    }

    /// <summary>The same for where they stand, once the pictures are there.</summary>
    internal void FetchObjects()
    {
        foreach (var member in _members)
        {
            Cache.Fetch(member.Object);
        }
    }

    protected override void Enabled()
    {
        base.Enabled();
        TellMembers();
    }

    protected override void Disabled()
    {
        base.Disabled();
        // Does nothing when the whole object goes: it takes its pictures along.
        TellMembers();
    }

    internal override void ParentsChanged()
    {
        if (!_isTelling)
        {
            base.ParentsChanged();
        }
    }

    // It has joined or left what is above it already.
    private void TellMembers()
    {
        _isTelling = true;
        Object.NoteParentsChanged();
        _isTelling = false;
    }

    private void Collect(SceneObject at)
    {
        for (var i = 0; i < at.Components.Length; i++)
        {
            if (at.Components[i] is WorldGraphic { IsRunning: true } graphic and not SpriteGroup)
            {
                Insert(graphic);
            }
        }
        for (var i = 0; i < at.Children.Count; i++)
        {
            var child = at.Children[i];
            if (child.Get<SpriteGroup>() is { IsRunning: true } inner)
            {
                Insert(inner);
            }
            else
            {
                Collect(child);
            }
        }
    }

    private void Insert(WorldGraphic graphic)
    {
        var at = _members.Count;
        while (at > 0 && _members[at - 1].Order > graphic.Order)
        {
            at--;
        }
        _members.Insert(at, graphic);
    }
}
