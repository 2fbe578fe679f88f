/*
 * Fixes its percent when built and hands it out negated, so a positive table value takes away from
 * the full health.
 */
namespace Game;

/// <summary>Monsters have less health, in percent.</summary>
public sealed class HealthReductionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHealthModifier
{
    private readonly float m_percent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyMaxHealth() => -m_percent;
}
