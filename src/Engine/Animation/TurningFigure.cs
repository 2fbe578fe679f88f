namespace Engine;

/// <summary>
/// Shows a figure of layers where the game gives its object one picture for each direction: turned the same way, with the same
/// flash, tint, material and order. So clips can move the layers, and the rest of the game deals with a single picture.
/// </summary>
public sealed class TurningFigure : Component
{
    /// <summary>For each direction, from right against the clock: the side that is drawn, and whether it is mirrored.</summary>
    public static readonly IReadOnlyList<(int Side, bool IsMirrored)> Views =
        [(2, false), (3, false), (4, false), (3, true), (2, true), (1, true), (0, false), (1, false)];

    [Authored] private SpriteRenderer _picture = null!;
    [Authored] private SpriteGroup _figure = null!;

    [Authored] private Sprite[] _directions = [];

    private List<TurningLayer> _layers = [];
    private bool _isNoted;
    private (int Order, float Flash, Material? Material, float MaterialValue, Colour Colour) _look;
    private Sprite? _shown;

    /// <summary>The pictures that the game may give, from right against the clock.</summary>
    public IReadOnlyList<Sprite> Directions => _directions;

    protected override void Created()
    {
        _picture.Follower = this;
        _layers = _figure.Object.GetAllBelow<TurningLayer>();
        foreach (var layer in _layers)
        {
            layer.Begin();
        }
    }

    protected override void Enabled() => Follow();

    /// <summary>The picture looks different. Most of the time nothing changes for hundreds of figures, so nobody asks them.</summary>
    internal void NoteChange()
    {
        if (!_isNoted)
        {
            _isNoted = true;
            World.ChangedFigures.Add(this);
        }
    }

    internal void Follow()
    {
        _isNoted = false;
        if (!IsRunning)
        {
            return;
        }
        if (_picture.Sprite != _shown)
        {
            _shown = _picture.Sprite;
            Turn(Array.IndexOf(_directions, _shown));
        }
        if (!World.IsWatched)
        {
            return;
        }
        // Many are given the same look again.
        var look = (_picture.Order, _picture.Flash, _picture.Material, _picture.MaterialValue, _picture.Colour);
        if (look == _look)
        {
            return;
        }
        _look = look;
        _figure.Order = _picture.Order;
        foreach (var layer in _layers)
        {
            layer.LookLike(_picture);
        }
    }

    // A picture that is none of its own, such as a ghost's, stays as it is.
    private void Turn(int direction)
    {
        _picture.SwitchedOn = direction < 0;
        _figure.Object.SetActive(direction >= 0);
        if (direction < 0)
        {
            return;
        }
        var (side, isMirrored) = Views[direction];
        var scale = _figure.Object.Scale;
        _figure.Object.Scale = scale with { X = isMirrored ? -Math.Abs(scale.X) : Math.Abs(scale.X) };
        foreach (var layer in _layers)
        {
            layer.Turn(side);
        }
    }
}
