/*
 * Hands its first value on as unscaled extra seconds for slows; how strong the slow is remains
 * with the ISlowEffectModifier buffs.
 */
namespace Game;

/// <summary>Its slows last longer, in seconds.</summary>
public sealed class SlowEffectDurationModifierBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ISlowEffectDurationModifier
{
    private readonly float _slowDurationModifier = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float GetSlowDurationModifier() => _slowDurationModifier;
}
