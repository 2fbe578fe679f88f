using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a sprite. One with borders keeps them while the rest is stretched. Without a sprite it is a plain rectangle.
/// </summary>
public sealed class Image : MeshGraphic, ILayoutSize, IFillable
{
    [Authored] private Sprite? _sprite;
    [Authored] private bool _keepAspect;
    [Authored] private bool _tiled;
    [Authored] private float _fill = 1;
    [Authored] private ImageFill _fillFrom;
    [Authored] private float _borderScale = 1;
    [Authored] private bool _points;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            Change(ref _sprite, value);
            value?.Texture.ReadAhead();
        }
    }

    /// <summary>Fits the picture into the rectangle instead of stretching it.</summary>
    public bool KeepAspect { get => _keepAspect; set => Change(ref _keepAspect, value); }

    /// <summary>Repeats the picture instead of stretching it.</summary>
    public bool Tiled { get => _tiled; set => Change(ref _tiled, value); }

    /// <summary>The visible part, from 0 to 1.</summary>
    public float Fill { get => _fill; set => Change(ref _fill, Math.Clamp(value, 0, 1)); }

    public ImageFill FillFrom { get => _fillFrom; set => Change(ref _fillFrom, value); }

    /// <summary>Makes the borders of the sprite, and with them its corners, smaller or larger than they were drawn.</summary>
    public float BorderScale { get => _borderScale; set => Change(ref _borderScale, value); }

    /// <summary>True for a picture that points to the left or right: to the other side where sides are swapped.</summary>
    public bool Points { get => _points; set => Change(ref _points, value); }

    public float PreferredWidth => Preferred.X;

    public float PreferredHeight => Preferred.Y;

    // A picture with borders can take any size that leaves room for them.
    private Vector2 Preferred => _sprite switch
    {
        null => Vector2.Zero,
        { HasEnds: true } bar => new Vector2((bar.Border.X + bar.Border.Z) * Box!.Size.Y / bar.Size.Y, bar.Size.Y),
        { Border: var border } when border != Vector4.Zero => new Vector2(border.X + border.Z, border.Y + border.W),
        _ => _sprite.Size,
    };

    /// <summary>Gives the object the size of the sprite.</summary>
    public void SetNativeSize()
    {
        if (_sprite is not null && Box is not null)
        {
            Box.Size = _sprite.Size;
        }
    }

    protected override void Enabled() => _sprite?.Texture.ReadAhead();

    private void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            MarkMesh();
        }
    }

    protected override void Build(Mesh mesh, Rect area)
    {
        if (_fill <= 0 || area.Width <= 0)
        {
            return;
        }
        Paint(mesh, area);
        if (Box is { IsSwapped: true } && (_points || (_fill < 1 && _fillFrom <= ImageFill.Right)))
        {
            foreach (ref var vertex in mesh.Vertices)
            {
                vertex.Position.X = 2 * area.X + area.Width - vertex.Position.X;
            }
        }
    }

    private void Paint(Mesh mesh, Rect area)
    {
        if (_sprite is not null && _keepAspect && area is { Width: > 0, Height: > 0 })
        {
            area = FitInto(area, _sprite.Size, Box!.ShownPivot);
        }
        var isCut = _fill < 1;
        if (_sprite is { HasEnds: true } && _fillFrom <= ImageFill.Right && !_tiled)
        {
            area = Shorten(area, _sprite);
            isCut = false;
        }
        var picture = new ImageMesh(mesh, _sprite, area, Colour.Packed, _borderScale);
        if (_fillFrom >= ImageFill.Clockwise && _fill < 1)
        {
            picture.AddSector(_fill, _fillFrom == ImageFill.Clockwise);
        }
        else
        {
            picture.Add(isCut ? Filled(area) : Beyond(area), _tiled);
        }
    }

    private static Rect FitInto(Rect area, Vector2 size, Vector2 pivot)
    {
        var fitted = size * Math.Min(area.Width / size.X, area.Height / size.Y);
        var corner = area.Min + (area.Size - fitted) * pivot;
        return new Rect(corner.X, corner.Y, fitted.X, fitted.Y);
    }

    // A bar ends round wherever it ends: it gets shorter instead of being cut, down to its two ends.
    private Rect Shorten(Rect area, Sprite sprite)
    {
        var ends = (sprite.Border.X + sprite.Border.Z) * area.Height / sprite.Size.Y;
        var width = Math.Max(ends, area.Width * _fill);
        return area with { X = _fillFrom == ImageFill.Right ? area.X + area.Width - width : area.X, Width = width };
    }

    // An outline may reach beyond the rectangle.
    private static Rect Beyond(Rect area) => new(area.X - area.Width, area.Y - area.Height, area.Width * 3, area.Height * 3);

    // Only the side where the filling ends is cut.
    private Rect Filled(Rect area)
    {
        var all = Beyond(area);
        return _fillFrom switch
        {
            ImageFill.Left => all with { Width = area.Width * (1 + _fill) },
            ImageFill.Right => all with { X = area.X + area.Width * (1 - _fill), Width = area.Width * (1 + _fill) },
            ImageFill.Bottom => all with { Height = area.Height * (1 + _fill) },
            ImageFill.Top => all with { Y = area.Y + area.Height * (1 - _fill), Height = area.Height * (1 + _fill) },
            _ => all,
        };
    }
}
