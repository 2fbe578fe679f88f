using System.Numerics;

namespace Engine;

/// <summary>
/// An object that clips move. What somebody else does to it meanwhile counts for its rest, so that a figure can walk while its clip
/// makes it hop.
/// </summary>
/// <param name="unit">The length of one unit of the clips where the object stands.</param>
internal sealed class AnimatedPart(SceneObject target, float unit)
{
    private readonly IFadable? _group = target.Get<IFadable>();
    private readonly ITinted? _picture = target.Get<ITinted>();
    private readonly float _alpha = target.Get<IFadable>()?.Alpha ?? target.Get<ITinted>()?.Colour.A ?? 1;

    // Where it would be without the clip, what the clip adds, and the sum as it was set last.
    private Vector2 _restingPosition = target.Position;
    private Vector2 _offset;
    private Vector2 _position = target.Position;
    private float _restingTurn = target.Rotation;
    private float _turnedBy;
    private float _turn = target.Rotation;
    private Vector2 _restingScale = target.Scale;
    private Vector2 _scale = target.Scale;

    public void Show(ClipLayer layer, float time)
    {
        if (layer.X is not null || layer.Y is not null)
        {
            Move(new Vector2(layer.X?.At(time) ?? 0, layer.Y?.At(time) ?? 0) * unit);
        }
        if (layer.Turn is not null)
        {
            Turn(layer.Turn.At(time));
        }
        if (layer.ScaleX is not null || layer.ScaleY is not null)
        {
            Stretch(new Vector2(layer.ScaleX?.At(time) ?? 1, layer.ScaleY?.At(time) ?? 1));
        }
        if (layer.Alpha is not null)
        {
            Fade(layer.Alpha.At(time));
        }
    }

    /// <summary>Takes back what the layer changed.</summary>
    public void Rest(ClipLayer layer)
    {
        if (layer.X is not null || layer.Y is not null)
        {
            Move(Vector2.Zero);
        }
        if (layer.Turn is not null)
        {
            Turn(0);
        }
        if (layer.ScaleX is not null || layer.ScaleY is not null)
        {
            Stretch(Vector2.One);
        }
        if (layer.Alpha is not null)
        {
            Fade(1);
        }
    }

    private void Move(Vector2 offset)
    {
        if (target.Parent?.Box is { IsSwapped: true })
        {
            offset.X = -offset.X;
        }
        if (target.Position != _position)
        {
            _restingPosition = target.Position - _offset;
        }
        _offset = offset;
        _position = _restingPosition + offset;
        target.Position = _position;
    }

    private void Turn(float angle)
    {
        if (target.Rotation != _turn)
        {
            _restingTurn = target.Rotation - _turnedBy;
        }
        _turnedBy = angle;
        _turn = _restingTurn + angle;
        target.Rotation = _turn;
    }

    private void Stretch(Vector2 factor)
    {
        if (target.Scale != _scale)
        {
            _restingScale = target.Scale;
        }
        _scale = _restingScale * factor;
        target.Scale = _scale;
    }

    private void Fade(float factor)
    {
        if (_group is not null)
        {
            _group.Alpha = _alpha * factor;
        }
        else if (_picture is not null)
        {
            _picture.Colour = _picture.Colour.WithAlpha(_alpha * factor);
        }
    }
}
