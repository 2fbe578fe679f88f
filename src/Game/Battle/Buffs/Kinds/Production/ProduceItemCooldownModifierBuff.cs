/*
 * Takes fixed seconds off the cooldown it is given: 5 with a value of 0.5 becomes 4.5, and a
 * negative value would lengthen it.
 */
namespace Game;

/// <summary>Makes things faster, in seconds.</summary>
public sealed class ProduceItemCooldownModifierBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ICooldownModifier
{
    private readonly float _reduceTime = ValueAt(floats, 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyCooldown(float cooldown) => cooldown - _reduceTime;
}
