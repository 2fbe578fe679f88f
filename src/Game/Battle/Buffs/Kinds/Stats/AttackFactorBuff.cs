namespace Game;

/// <summary>Raises the factor that the account gives towers; 0.4 is four tenths.</summary>
public sealed class AttackFactorBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackFactorStat
{
    private readonly float factor = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float AttackFactor() => factor;
}
