namespace Game;

/// <summary>Does nothing by itself; others ask whether it is there.</summary>
public sealed class NoOpBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;
}
