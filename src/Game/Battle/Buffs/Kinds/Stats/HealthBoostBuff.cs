namespace Game;

/// <summary>More health, in percent of the full health.</summary>
public sealed class HealthBoostBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHealthModifier
{
    private readonly float modify = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyMaxHealth() => modify;
}
