/*
 * Feeds two stats from one buff: the first value becomes shot speed and the second attack speed.
 */
namespace Game;

/// <summary>Faster shots and more of them, both in percent.</summary>
public sealed class ProjectileSpeedAndAtkSpeedBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IProjectileSpeedBoostModifier, IAttackSpeedModifier
{
    private readonly float _projetileSpeedModifier = NormalizePercent(floats[0]);
    /// <summary>
    /// Both values are required: an array with fewer than two throws during construction.
    /// </summary>
    private readonly float _atkSpeedModifier = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetProjectileSpeedModifier() => _projetileSpeedModifier;

    public float ModifyAttackSpeed() => _atkSpeedModifier;
}
