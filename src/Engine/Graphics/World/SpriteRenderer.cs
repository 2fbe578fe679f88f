using System.Numerics;

namespace Engine;

/// <summary>A picture standing in the world.</summary>
public sealed class SpriteRenderer : WorldGraphic, ITinted
{
    [Authored] private Sprite? _sprite;
    [Authored] private Colour _colour = Colour.White;
    [Authored] private Material? _material;
    private float _flash;

    // What every frame needs of the fields above.
    private uint _packed = Colour.White.Packed;
    private Rect _area;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            _sprite = value;
            _area = value?.Area ?? default;
            LookChanged();
        }
    }

    public Colour Colour
    {
        get => _colour;
        set
        {
            _colour = value;
            _packed = value.Packed;
            LookChanged();
        }
    }

    public Material? Material
    {
        get => _material;
        set
        {
            _material = value;
            LookChanged();
        }
    }

    /// <summary>How white the picture is, from 0 to 1.</summary>
    public float Flash
    {
        get => _flash;
        set
        {
            _flash = Math.Clamp(value, 0, 1);
            LookChanged();
        }
    }

    /// <summary>
    /// A number of its own for the material, <c>extra.y</c> in its shader, so that many sprites in different states share a draw call.
    /// </summary>
    public float MaterialValue
    {
        get;
        set
        {
            field = value;
            LookChanged();
        }
    } = 1;

    /// <summary>Is told when somebody has given the picture another look.</summary>
    internal TurningFigure? Follower { get; set; }

    /// <summary>The lower edge of the picture.</summary>
    public override float Feet
    {
        get
        {
            if (_sprite is null)
            {
                return base.Feet;
            }
            return Measure(out _);
        }
    }

    public override void Draw(DrawList list, float alpha)
    {
        if (_sprite is null)
        {
            return;
        }
        var corners = list.Add(_sprite.Texture, _material, 1, out var page);
        Measure(out var quad, alpha);
        quad.WriteTo(ref corners[0], page);
    }

    /// <summary>Gives the feet, too.</summary>
    internal float Measure(out SpriteQuad quad, float alpha = 1)
    {
        ref readonly var place = ref Object.ToWorldFast;
        var right = new Vector2(place.M11, place.M12);
        var up = new Vector2(place.M21, place.M22);
        var corner = new Vector2(place.M31, place.M32) + right * _area.X + up * _area.Y;
        right *= _area.Width;
        up *= _area.Height;
        var uv = _sprite!.Uv;
        quad.LowerLeft = new Vector4(corner, uv.X, uv.W);
        quad.Right = new Vector4(right, uv.Z - uv.X, 0);
        quad.Up = new Vector4(up, 0, uv.Y - uv.W);
        var colour = alpha < 1 ? _colour.WithAlpha(_colour.A * alpha).Packed : _packed;
        quad.Shared = new Vector4(_flash, MaterialValue, BitConverter.UInt32BitsToSingle(colour), 0);
        // The middle of the edge that is the lower one, also when the picture is mirrored.
        return corner.Y + right.Y / 2 + MathF.Min(up.Y, 0);
    }

    protected override void LookChanged() => Follower?.NoteChange();

    protected override void Enabled()
    {
        // Templates set the fields without asking.
        _packed = _colour.Packed;
        _area = _sprite?.Area ?? default;
        if (World.IsWatched)
        {
            _sprite?.Texture.ReadAhead();
        }
        base.Enabled();
    }
}
