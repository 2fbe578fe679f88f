namespace Game;

/// <summary>The same, listed among the effects of its owner.</summary>
public sealed class ExtraBossDamageEffectBuff(string explain, BuffTargetType targetType, float[] floats)
    : ExtraBossDamageBuff(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;
}
