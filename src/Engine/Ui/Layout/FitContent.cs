namespace Engine;

/// <summary>Makes its object as large as what it holds: its text, its picture or its layout.</summary>
public sealed class FitContent : Component
{
    [Authored] bool _width;
    [Authored] bool _height;

    public bool Width { get => _width; set => Change(ref _width, value); }

    public bool Height { get => _height; set => Change(ref _height, value); }

    protected override void Enabled() => Box!.MarkLayout();

    void Change(ref bool field, bool value)
    {
        field = value;
        Box?.MarkLayout();
    }

    internal void Fit(Axis axis)
    {
        if (axis == Axis.Across ? _width : _height)
        {
            Box!.Resize(axis, LayoutSize.Wanted(Box, axis));
        }
    }
}
