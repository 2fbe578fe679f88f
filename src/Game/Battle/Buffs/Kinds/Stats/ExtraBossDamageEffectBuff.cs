namespace Game;

/// <summary>More damage to elites and bosses, in percent, listed among the effects of its owner.</summary>
public sealed class ExtraBossDamageEffectBuff(string explain, BuffTargetType targetType, float[] floats)
    : ExtraBossDamageBuff(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;
}
