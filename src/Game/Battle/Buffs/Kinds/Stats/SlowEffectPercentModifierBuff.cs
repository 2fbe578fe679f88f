namespace Game;

/// <summary>Its slows take a part of the speed that is left, in percent.</summary>
public sealed class SlowEffectPercentModifierBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ISlowEffectModifier
{
    private readonly float _slowPercentModifier = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float GetSlowModifier() => _slowPercentModifier;
}
