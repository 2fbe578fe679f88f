namespace Game;

/// <summary>Adds to the factor on the attack.</summary>
public sealed class AttackFactorBuff : BuffBase, IAttackFactorStat
{
    private readonly float factor;

    public AttackFactorBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats) =>
        factor = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float AttackFactor() => factor;
}
