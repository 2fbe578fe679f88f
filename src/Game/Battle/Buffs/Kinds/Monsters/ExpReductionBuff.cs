namespace Game;

/// <summary>Speaks of less experience, and changes nothing.</summary>
public sealed class ExpReductionBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;
}
