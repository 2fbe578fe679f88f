namespace Game;

/// <summary>Lets the hero walk on as a ghost when he has fallen.</summary>
public sealed class SoulStateTriggerBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;
}
