/*
 * Hands on an attack boost that is normalized once, at construction, and can also act as a factory
 * for its own kind.
 */
namespace Game;

/// <summary>More attack, in percent.</summary>
public sealed class AttackBoostBuff : BuffBase, IAttackModifier, IBuffFactory<AttackBoostBuff>
{
    private readonly float modify;

    /// <summary>
    /// Leaves the boost at 0, which does no harm to Create: it reads nothing from this instance.
    /// </summary>
    public AttackBoostBuff()
    {
    }

    public AttackBoostBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats) =>
        modify = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyAttack() => modify;

    public AttackBoostBuff Create(string explain, BuffTargetType targetType, float[] floats) => new(explain, targetType, floats);
}
