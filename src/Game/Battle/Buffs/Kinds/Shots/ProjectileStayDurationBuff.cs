/*
 * Hands its first value on as unscaled seconds, read through ValueAt so that an empty array does
 * not throw as floats[0] would.
 */
namespace Game;

/// <summary>What it sends out stays longer, in seconds.</summary>
public sealed class ProjectileStayDurationBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IProjectileStayDurationModifier
{
    private readonly float _stayDuration = ValueAt(floats, 0);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetProjectileStayDurationModifer() => _stayDuration;
}
