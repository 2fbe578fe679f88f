/*
 * Feeds critical chance from its first value and critical damage from its second, through two
 * separate interfaces.
 */
namespace Game;

/// <summary>Likelier and harder critical hits, both in points of percent.</summary>
public sealed class CriticalPowerBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ICriticalModifier, ICriticalDamageModifier
{
    private readonly float _criticalChance = NormalizePercent(floats[0]);
    /// <summary>
    /// Required like the first value: an array of one throws here.
    /// </summary>
    private readonly float _criticalDamage = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyCrit() => _criticalChance;

    public float ModifyCritDamage() => _criticalDamage;
}
