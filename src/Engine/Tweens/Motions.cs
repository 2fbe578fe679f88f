using System.Numerics;

namespace Engine;

/// <summary>
/// The usual tweens. Those of place, turn and size have the object as their target; those of colour and fill have the component.
/// </summary>
public static class Motions
{
    public static Tween TweenPosition(this SceneObject target, Vector2 to, float seconds) =>
        target.World.Tweens.Value(() => target.Position, value => target.Position = value, to, seconds, target);

    public static Tween TweenX(this SceneObject target, float to, float seconds) =>
        target.World.Tweens.Value(
            () => target.Position.X, value => target.Position = target.Position with { X = value }, to, seconds, target);

    public static Tween TweenY(this SceneObject target, float to, float seconds) =>
        target.World.Tweens.Value(
            () => target.Position.Y, value => target.Position = target.Position with { Y = value }, to, seconds, target);

    public static Tween TweenWorldPosition(this SceneObject target, Vector2 to, float seconds) =>
        target.World.Tweens.Value(() => target.WorldPosition, value => target.WorldPosition = value, to, seconds, target);

    /// <summary>Moves an interface object relative to its anchors.</summary>
    public static Tween TweenOffset(this SceneObject target, Vector2 to, float seconds) =>
        target.World.Tweens.Value(() => target.Box!.Offset, value => target.Box!.Offset = value, to, seconds, target);

    public static Tween TweenOffsetX(this SceneObject target, float to, float seconds) =>
        target.World.Tweens.Value(
            () => target.Box!.Offset.X, value => target.Box!.Offset = target.Box.Offset with { X = value }, to, seconds, target);

    public static Tween TweenOffsetY(this SceneObject target, float to, float seconds) =>
        target.World.Tweens.Value(
            () => target.Box!.Offset.Y, value => target.Box!.Offset = target.Box.Offset with { Y = value }, to, seconds, target);

    /// <summary>Turns to an angle by the shorter way.</summary>
    public static Tween TweenRotation(this SceneObject target, float to, float seconds) =>
        Turn(target, () => target.Rotation, value => target.Rotation = value, to, seconds,
            static (from, to) => from + MathF.IEEERemainder(to - from, 360));

    /// <summary>Turns on by an angle, also by more than a full turn.</summary>
    public static Tween TweenTurn(this SceneObject target, float by, float seconds) =>
        Turn(target, () => target.Rotation, value => target.Rotation = value, by, seconds, static (from, by) => from + by);

    /// <summary>The same as the world sees it, however its parents turn meanwhile.</summary>
    public static Tween TweenWorldTurn(this SceneObject target, float by, float seconds) =>
        Turn(target, () => target.WorldRotation, value => target.WorldRotation = value, by, seconds, static (from, by) => from + by);

    public static Tween TweenScale(this SceneObject target, Vector2 to, float seconds) =>
        target.World.Tweens.Value(() => target.Scale, value => target.Scale = value, to, seconds, target);

    public static Tween TweenScale(this SceneObject target, float to, float seconds) => target.TweenScale(new Vector2(to), seconds);

    public static Tween TweenColour(this ITinted target, Colour to, float seconds) =>
        target.World.Tweens.Value(() => target.Colour, value => target.Colour = value, to, seconds, target);

    /// <summary>Changes the opacity and leaves the rest of the colour to others.</summary>
    public static Tween TweenAlpha(this ITinted target, float to, float seconds) =>
        target.World.Tweens.Value(
            () => target.Colour.A, value => target.Colour = target.Colour.WithAlpha(value), to, seconds, target);

    public static Tween TweenAlpha(this IFadable target, float to, float seconds) =>
        target.World.Tweens.Value(() => target.Alpha, value => target.Alpha = value, to, seconds, target);

    public static Tween TweenFill(this IFillable target, float to, float seconds) =>
        target.World.Tweens.Value(() => target.Fill, value => target.Fill = value, to, seconds, target);

    /// <summary>
    /// Swings the size out by <paramref name="strength"/> and back to rest. Vibrato is the number of swings a second, elasticity
    /// how far it swings to the other side: 0 not at all, 1 as far.
    /// </summary>
    public static Tween PunchScale(this SceneObject target, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Punch(target, () => target.Scale, value => target.Scale = value, strength, seconds, vibrato, elasticity);

    public static Tween PunchPosition(this SceneObject target, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Punch(target, () => target.Position, value => target.Position = value, strength, seconds, vibrato, elasticity);

    public static Tween PunchRotation(this SceneObject target, float strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Punch(target, () => new Vector2(target.Rotation, 0), value => target.Rotation = value.X, new Vector2(strength, 0), seconds, vibrato,
            elasticity);

    private static Tween Turn(
        SceneObject target, Func<float> read, Action<float> write, float angle, float seconds, Func<float, float, float> aim) =>
        target.World.Tweens.Add(
            new ValueTween<float>(target, read, write, angle, seconds, float.Lerp) { Aim = aim });

    private static Tween Punch(
        SceneObject target, Func<Vector2> read, Action<Vector2> write, Vector2 strength, float seconds, int vibrato, float elasticity)
    {
        var halfSwings = Math.Max(2, (int)MathF.Round(vibrato * seconds * 2));
        return target.World.Tweens.Add(
            new ValueTween<Vector2>(target, read, Write, strength, seconds, Swing))
            .With(Ease.Linear);

        // Who hops up and down may be moved aside meanwhile, as by the row that it lies in.
        void Write(Vector2 value) => write(new Vector2(strength.X == 0 ? read().X : value.X, strength.Y == 0 ? read().Y : value.Y));

        Vector2 Swing(Vector2 rest, Vector2 strength, float time)
        {
            if (time >= 1)
            {
                return rest;
            }
            var swing = MathF.Sin(time * halfSwings * MathF.PI) * (1 - time);
            return rest + strength * (swing < 0 ? swing * elasticity : swing);
        }
    }
}
