namespace Game;

/// <summary>The cards for picking the same boost again come at the third, sixth and ninth pick.</summary>
public sealed class SelectTheSameBuffGetCardOn369Time(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IConditionalModifier<SelectTheSameBuffGetCard>
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public bool IsActive(float value) => value is 3 or 6 or 9;
}
