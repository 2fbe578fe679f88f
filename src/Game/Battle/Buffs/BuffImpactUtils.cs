using System.Numerics;

namespace Game;

public static class BuffImpactUtils
{
    private const float SmallestDistance = 0.00001f;

    /// <summary>The direction of a hit, of length one; zero when a unit has no place or both have the same.</summary>
    public static Vector2 ResolveImpactDirection(UnitAttributes? attacker, UnitAttributes? target)
    {
        if (attacker?.OwnerTransform is not { } from || target?.OwnerTransform is not { } to)
        {
            return Vector2.Zero;
        }
        var way = to.WorldPosition - from.WorldPosition;
        var distance = way.Length();
        return distance > SmallestDistance ? way / distance : Vector2.Zero;
    }

    /// <summary>In cells; 0 when a unit has no place.</summary>
    public static float GetDistance(UnitAttributes attacker, UnitAttributes target) =>
        attacker.OwnerTransform is { } from && target.OwnerTransform is { } to ? Vector2.Distance(from.WorldPosition, to.WorldPosition) : 0;

    /// <summary>Never makes a hit weaker.</summary>
    public static void Strengthen(ref DamageStruct damage, float factor) =>
        damage.Amount = BigNumber.Max(damage.Amount, damage.Amount * factor);
}
