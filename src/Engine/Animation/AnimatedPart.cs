using System.Numerics;

namespace Engine;

/// <summary>An object that clips move, with the place it returns to.</summary>
/// <param name="unit">The length of one unit of the clips where the object stands.</param>
sealed class AnimatedPart(SceneObject target, float unit)
{
    readonly Vector2 _position = target.Position;
    readonly float _turn = target.Rotation;
    readonly Vector2 _scale = target.Scale;
    readonly IFadable? _group = target.Get<IFadable>();
    readonly ITinted? _picture = target.Get<ITinted>();
    readonly float _alpha = target.Get<IFadable>()?.Alpha ?? target.Get<ITinted>()?.Colour.A ?? 1;

    public void Show(ClipLayer layer, float time)
    {
        if (layer.X is not null || layer.Y is not null)
        {
            target.Position = _position + new Vector2(layer.X?.At(time) ?? 0, layer.Y?.At(time) ?? 0) * unit;
        }
        if (layer.Turn is not null)
        {
            target.Rotation = _turn + layer.Turn.At(time);
        }
        if (layer.ScaleX is not null || layer.ScaleY is not null)
        {
            target.Scale = _scale * new Vector2(layer.ScaleX?.At(time) ?? 1, layer.ScaleY?.At(time) ?? 1);
        }
        if (layer.Alpha is not null)
        {
            Fade(_alpha * layer.Alpha.At(time));
        }
    }

    /// <summary>Takes back what the layer changed, and leaves the rest to whoever else moves the object.</summary>
    public void Rest(ClipLayer layer)
    {
        if (layer.X is not null || layer.Y is not null)
        {
            target.Position = _position;
        }
        if (layer.Turn is not null)
        {
            target.Rotation = _turn;
        }
        if (layer.ScaleX is not null || layer.ScaleY is not null)
        {
            target.Scale = _scale;
        }
        if (layer.Alpha is not null)
        {
            Fade(_alpha);
        }
    }

    void Fade(float alpha)
    {
        if (_group is not null)
        {
            _group.Alpha = alpha;
        }
        else if (_picture is not null)
        {
            _picture.Colour = _picture.Colour.WithAlpha(alpha);
        }
    }
}
