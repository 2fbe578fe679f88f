/*
 * Fixes its percent when built and hands it out negated, so a positive table value lowers attack
 * and a negative one raises it.
 */
namespace Game;

/// <summary>Monsters hit less hard, in percent.</summary>
public sealed class AttackReductionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackModifier
{
    private readonly float m_percent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyAttack() => -m_percent;
}
