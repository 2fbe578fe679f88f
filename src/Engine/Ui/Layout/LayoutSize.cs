namespace Engine;

/// <summary>Tells the layout around its object how much room to give it, in place of what its picture or text asks for.</summary>
public sealed class LayoutSize : Component
{
    [Authored] private float _width = -1;
    [Authored] private float _height = -1;
    [Authored] private float _share;
    [Authored] private bool _ignore;

    /// <summary>Below 0 leaves the decision to the picture, text or layout on the object.</summary>
    public float Width { get => _width; set => Change(ref _width, value); }

    /// <summary>Below 0 leaves the decision to the picture, text or layout on the object.</summary>
    public float Height { get => _height; set => Change(ref _height, value); }

    /// <summary>The part of the room left over that the object takes, in proportion to its neighbours.</summary>
    public float Share { get => _share; set => Change(ref _share, value); }

    /// <summary>True leaves the object where it is, as if the layout did not know it.</summary>
    public bool Ignore { get => _ignore; set => Change(ref _ignore, value); }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        Box?.MarkLayout();
    }

    /// <summary>What an object asks for along one axis; one that asks for nothing keeps the size it has.</summary>
    internal static float Wanted(Box box, Axis axis)
    {
        var wanted = -1f;
        var components = box.Object.Components;
        for (var i = 0; i < components.Length; i++)
        {
            if (!components[i].SwitchedOn)
            {
                continue;
            }
            if (components[i] is LayoutSize fixedSize && (axis == Axis.Across ? fixedSize._width : fixedSize._height) is >= 0 and var exact)
            {
                return exact;
            }
            if (components[i] is ILayoutSize size)
            {
                wanted = Math.Max(wanted, axis == Axis.Across ? size.PreferredWidth : size.PreferredHeight);
            }
        }
        return wanted >= 0 ? wanted : box.Size.Along(axis);
    }
}
