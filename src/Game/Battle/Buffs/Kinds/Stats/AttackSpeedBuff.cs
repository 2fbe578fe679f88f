/*
 * Hands on an attack speed boost that is normalized once, at construction, and can also act as a
 * factory for its own kind.
 */
namespace Game;

/// <summary>More attacks, in percent.</summary>
public sealed class AttackSpeedBuff : BuffBase, IAttackSpeedModifier, IBuffFactory<AttackSpeedBuff>
{
    private readonly float modify;

    /// <summary>
    /// Leaves the boost at 0; Create builds from its arguments and never looks at this instance.
    /// </summary>
    public AttackSpeedBuff()
    {
    }

    public AttackSpeedBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats) =>
        modify = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyAttackSpeed() => modify;

    public AttackSpeedBuff Create(string explain, BuffTargetType targetType, float[] floats) => new(explain, targetType, floats);
}
