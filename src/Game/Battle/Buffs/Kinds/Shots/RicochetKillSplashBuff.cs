namespace Game;

/// <summary>Whoever falls to a jumping shot hurts those around: how far in cells (1), and the percent of the damage (70).</summary>
public sealed class RicochetKillSplashBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IRicochetKillSplashModifier
{
    private readonly float _splashRange = floats is [> 0 and var range, ..] ? range : 1;
    private readonly float _damageMultiplier = floats is [_, > 0 and var percent, ..] ? NormalizePercent(percent) : 0.7f;

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetKillSplashRange() => _splashRange;

    public float GetKillSplashDamageMultiplier() => _damageMultiplier;
}
