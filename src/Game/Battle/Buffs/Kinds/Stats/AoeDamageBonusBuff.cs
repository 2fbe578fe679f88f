/*
 * Hands its first value, put through NormalizePercent, on as a burst damage bonus; ValueAt lets
 * the array be empty without an exception.
 */
namespace Game;

/// <summary>Bursts do more damage, in percent.</summary>
public sealed class AoeDamageBonusBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAoeDamageBonusModifier
{
    private readonly float _bonusPercent = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetAoeDamageBonusPercent() => _bonusPercent;
}
