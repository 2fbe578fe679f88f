namespace Game;

/// <summary>Each jump loses less: 5 or 0.05 is a twentieth, also when the value is missing.</summary>
public sealed class RicochetDamageDecayStepBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IRicochetDamageDecayStepModifier
{
    private const float DefaultStep = 0.05f;

    private readonly float _damageDecayStep = ValueAt(floats, 0, absent: -1) switch
    {
        < 0 => DefaultStep,
        > 1 and var percent => NormalizePercent(percent),
        var fraction => fraction,
    };

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetDamageDecayStep() => _damageDecayStep;
}
