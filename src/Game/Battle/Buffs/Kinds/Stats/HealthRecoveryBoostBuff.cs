/*
 * Hands on a normalized healing bonus; ValueAt reads the first value, so an empty array does not
 * throw as floats[0] would.
 */
namespace Game;

/// <summary>Heals bring more health, in percent.</summary>
public sealed class HealthRecoveryBoostBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHealthRecoveryModifier
{
    private readonly float m_recoveryPercent = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyHealthRecovery() => m_recoveryPercent;
}
