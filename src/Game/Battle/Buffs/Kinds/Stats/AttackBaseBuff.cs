/*
 * Hands its first value on unscaled as flat attack points, in contrast to the buffs that give a
 * percent.
 */
namespace Game;

/// <summary>Attack points.</summary>
public sealed class AttackBaseBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackBaseStat
{
    private readonly float baseValue = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float AttackBase() => baseValue;
}
