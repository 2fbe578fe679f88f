namespace Engine;

/// <summary>What all layouts share: room at the edges, alignment, and which children take part.</summary>
public abstract class LayoutGroup : Component, ILayout, ILayoutSize
{
    [Authored] private Edges _padding;
    [Authored] private ChildAlign _align;

    public Edges Padding { get => _padding; set => Change(ref _padding, value); }

    public ChildAlign Align { get => _align; set => Change(ref _align, value); }

    public abstract float PreferredWidth { get; }

    public abstract float PreferredHeight { get; }

    public abstract void SetLayoutHorizontal();

    public abstract void SetLayoutVertical();

    protected override void Enabled() => Box!.MarkLayout();

    private protected void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Box?.MarkLayout();
        }
    }

    /// <summary>Reads the children that the layout arranges: those switched on, in their order.</summary>
    protected void CollectChildren(List<Box> found)
    {
        found.Clear();
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is { ActiveSelf: true, Box: { } box } && box.Object.Get<LayoutSize>() is not { Ignore: true, SwitchedOn: true })
            {
                found.Add(box);
            }
        }
    }
}
