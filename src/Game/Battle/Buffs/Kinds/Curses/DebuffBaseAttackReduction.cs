/*
 * Answers for base attack with its first value negated, so a value of 10 gives -10 points.
 */
namespace Game;

/// <summary>Takes attack points.</summary>
public sealed class DebuffBaseAttackReduction(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackBaseStat
{
    private readonly float _attackBase = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    public float AttackBase() => -_attackBase;
}
