/*
 * Hands its first value, normalized at construction, on as a damage reduction; it does not
 * subtract anything from a hit itself.
 */
namespace Game;

/// <summary>Takes less damage, in percent.</summary>
public sealed class DamageReductionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IDamageReductionModifier
{
    private readonly float _reductionPercent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyDamageReduction() => _reductionPercent;
}
