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

    /// <summary>Makes a hit from so far away harder, never weaker.</summary>
    public static void Strengthen(ref DamageStruct damage, float factor, float distance)
    {
        var before = damage.Amount;
        damage.Amount = BigNumber.Max(before, before * factor);
        ZyLog.Log(LogModule.Battle, $"距离:{distance}  距离增伤:{factor}  基础伤害从:{before}  增长到:{damage.Amount}");
    }
}
