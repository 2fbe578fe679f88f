/*
 * Resizes an object to its content while the layout queue works upwards from the leaves, so
 * children already have their new size when Fit asks LayoutSize.Wanted about their parent. Setting
 * a property or enabling the component marks the box for that pass.
 */
namespace Engine;

/// <summary>Makes its object as large as what it holds: its text, its picture or its layout.</summary>
public sealed class FitContent : Component
{
    [Authored] private bool _width;
    [Authored] private bool _height;
    [Authored] private float _leastWidth;
    [Authored] private float _mostWidth = float.MaxValue;

    public bool Width { get => _width; set => Change(ref _width, value); }

    public bool Height { get => _height; set => Change(ref _height, value); }

    public float LeastWidth { get => _leastWidth; set => Change(ref _leastWidth, value); }

    public float MostWidth { get => _mostWidth; set => Change(ref _mostWidth, value); }

    protected override void Enabled() => Box!.MarkLayout();

    private void Change<T>(ref T field, T value)
    {
        field = value;
        Box?.MarkLayout();
    }

    internal void Fit(Axis axis)
    {
        if (axis == Axis.Across && _width)
        {
            // The upper bound is applied last and wins over the lower one: wanted 500 with bounds
            // 100 and 300 gives 300.
            Box!.Resize(axis, Math.Min(_mostWidth, Math.Max(_leastWidth, LayoutSize.Wanted(Box, axis))));
        }
        else if (axis == Axis.Down && _height)
        {
            Box!.Resize(axis, LayoutSize.Wanted(Box, axis));
        }
    }
}
