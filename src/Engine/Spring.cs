using System.Numerics;

namespace Engine;

/// <summary>
/// Draws a point after a target as soft as a damped spring: it starts and ends gently, and never swings past. It keeps its speed from
/// one step to the next, so a target that moves on is followed without a jerk.
/// </summary>
public struct Spring
{
    public Vector2 Velocity;

    /// <param name="seconds">About how long it takes to arrive; above 0.</param>
    /// <param name="topSpeed">In units a second.</param>
    /// <param name="step">The time that passes; nothing moves while it is 0.</param>
    public Vector2 Follow(Vector2 from, Vector2 target, float seconds, float topSpeed, float step)
    {
        if (step <= 0)
        {
            return from;
        }
        // Who is farther behind is pulled as if from the distance that the top speed allows.
        var behind = from - target;
        var longest = topSpeed * seconds;
        if (behind.LengthSquared() > longest * longest)
        {
            behind = behind.Direction() * longest;
        }
        var pull = 2 / seconds;
        var push = Velocity + pull * behind;
        var left = MathF.Exp(-pull * step);
        var place = from - behind + (behind + push * step) * left;
        Velocity = (Velocity - pull * push * step) * left;
        if (Vector2.Dot(target - from, place - target) > 0)
        {
            Velocity = Vector2.Zero;
            return target;
        }
        return place;
    }
}
