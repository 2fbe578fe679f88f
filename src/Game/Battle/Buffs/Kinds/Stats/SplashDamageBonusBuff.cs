namespace Game;

/// <summary>More damage to those around the target, in points of percent.</summary>
public sealed class SplashDamageBonusBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ISplashDamageBonusModifier
{
    private readonly float _bonusPercent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetSplashDamageBonusPercent() => _bonusPercent;
}
