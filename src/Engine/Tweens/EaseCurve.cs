namespace Engine;

/// <summary>The curves behind <see cref="Ease"/>. Each is written once, as its "in" form; "out" and "in-out" mirror it.</summary>
public static class EaseCurve
{
    public const float UsualOvershoot = 1.70158f;

    /// <summary>The way done after a part of the time, both from 0 to 1. Back and elastic eases leave that range in between.</summary>
    public static float At(Ease ease, float time, float overshoot = UsualOvershoot)
    {
        if (time <= 0 || time >= 1)
        {
            return time <= 0 ? 0 : 1;
        }
        if (ease == Ease.Linear)
        {
            return time;
        }
        var family = (Family)(((int)ease - 1) / 3);
        return (((int)ease - 1) % 3) switch
        {
            0 => In(family, time, overshoot),
            1 => 1 - In(family, 1 - time, overshoot),
            // Each half has half the way, so the swing back needs more to look the same.
            _ when time < 0.5f => In(family, time * 2, overshoot * 1.525f) / 2,
            _ => 1 - In(family, 2 - time * 2, overshoot * 1.525f) / 2,
        };
    }

    private enum Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce }

    private static float In(Family family, float t, float overshoot) => family switch
    {
        Family.Sine => 1 - MathF.Cos(t * MathF.PI / 2),
        Family.Quad => t * t,
        Family.Cubic => t * t * t,
        Family.Quart => t * t * t * t,
        Family.Quint => t * t * t * t * t,
        Family.Expo => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
        Family.Circ => 1 - MathF.Sqrt(1 - t * t),
        Family.Elastic => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * (2 * MathF.PI) / 0.3f),
        Family.Back => t * t * ((overshoot + 1) * t - overshoot),
        _ => 1 - BounceDown(1 - t),
    };

    // Falls to the ground and jumps three times, each time lower.
    private static float BounceDown(float t)
    {
        const float gravity = 7.5625f;
        const float unit = 1 / 2.75f;
        return t switch
        {
            < unit => gravity * t * t,
            < 2 * unit => gravity * (t - 1.5f * unit) * (t - 1.5f * unit) + 0.75f,
            < 2.5f * unit => gravity * (t - 2.25f * unit) * (t - 2.25f * unit) + 0.9375f,
            _ => gravity * (t - 2.625f * unit) * (t - 2.625f * unit) + 0.984375f,
        };
    }
}
