namespace Game;

/// <summary>Stands for a row whose kind nobody has written.</summary>
public sealed class EmptyBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;
}
