/*
 * Reports a fixed number of extra projectiles from its first value, which must be there. The cast
 * drops fractions, so 2.9 gives 2.
 */
namespace Game;

/// <summary>Strikes more monsters at a time.</summary>
public class ProjectileCountBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAdditionalProjectileModifier
{
    private readonly int _additionalProjectiles = (int)floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public int GetAdditionalProjectiles() => _additionalProjectiles;
}
