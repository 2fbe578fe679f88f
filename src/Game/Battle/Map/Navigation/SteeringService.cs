/*
 * Turns the distance to the wall and the direction away from it into a push, strongest at the wall
 * and nothing from wallPushRange on. SampleSteering strips what would hold the walker back, lets
 * KeepToTheMiddle change the push in corridors, and limits its length last.
 */
using System.Numerics;

namespace Game;

/// <summary>Keeps walkers off the walls and in the middle of corridors.</summary>
public sealed class SteeringService(WallDistanceField wallDistanceField, SteeringSettings settings)
{
    private const float LeastLength = 0.01f;

    /// <summary>What to add to the direction somebody wants to go. It never works against him.</summary>
    public Vector2 SampleSteering(Vector2 point, Vector2 desiredDirection)
    {
        var distance = wallDistanceField.SampleDistance(point);
        // Written as a negation so that NaN leaves here as well.
        if (!(distance <= settings.wallPushRange) || settings.wallPushRange <= 0)
        {
            return Vector2.Zero;
        }
        var push = wallDistanceField.SampleNormal(point) * settings.wallPushStrength * Math.Clamp(1 - distance / settings.wallPushRange, 0, 1);
        if (push != Vector2.Zero && desiredDirection.Length() > LeastLength)
        {
            var ahead = desiredDirection.Direction();
            // Only a part against the way is taken out: with push (-0.6, 0.3) and ahead (1, 0) the
            // product is -0.6 and (0, 0.3) remains.
            push -= ahead * Math.Min(0, Vector2.Dot(push, ahead));
            push = KeepToTheMiddle(point, ahead, push);
        }
        var limit = settings.steeringMaxMagnitude;
        return limit > 0 && push.Length() > limit ? push.Direction() * limit : push;
    }

    private Vector2 KeepToTheMiddle(Vector2 point, Vector2 ahead, Vector2 push)
    {
        Vector2 aside = new(-ahead.Y, ahead.X);
        var left = wallDistanceField.SampleDistance(point + aside * settings.corridorProbeDistance);
        var right = wallDistanceField.SampleDistance(point - aside * settings.corridorProbeDistance);
        if (settings.corridorProbeDistance <= 0 || Math.Max(left, right) >= settings.corridorWidthThreshold)
        {
            return push;
        }
        // Positive leans to aside, the roomier side: left 0.9 and right 0.3 give 0.5. The 0.001
        // keeps two zeros from dividing by zero.
        var balance = Math.Clamp((left - right) / Math.Max(left + right, 0.001f), -1, 1);
        return push * settings.corridorSteeringScale + aside * balance * settings.corridorCenterStrength;
    }
}
