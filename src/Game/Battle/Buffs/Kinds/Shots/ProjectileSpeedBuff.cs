/*
 * Puts its first value through NormalizePercent once, at construction, and hands the result on as
 * a shot speed boost from then on.
 */
namespace Game;

/// <summary>Faster shots, in percent.</summary>
public sealed class ProjectileSpeedBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IProjectileSpeedBoostModifier
{
    private readonly float _speedModifier = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetProjectileSpeedModifier() => _speedModifier;
}
