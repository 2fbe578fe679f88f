/*
 * Lengthens an attack range by a fixed number of cells, and can also act as a factory for its own
 * kind.
 */
namespace Game;

/// <summary>Reaches farther, in cells.</summary>
public sealed class AttackRangeBonusBuff : BuffBase, IRangeModifier, IBuffFactory<AttackRangeBonusBuff>
{
    private readonly float _rangeBonus;

    /// <summary>
    /// Leaves the bonus at 0; Create takes its values from its arguments.
    /// </summary>
    public AttackRangeBonusBuff()
    {
    }

    public AttackRangeBonusBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats) =>
        _rangeBonus = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    /// <summary>
    /// Returns the whole new range and not just the bonus: 6 with a bonus of 1.5 gives 7.5.
    /// </summary>
    public float ModifyRange(float range) => range + _rangeBonus;

    // The picture of the hero stays off its card.
    public override Sprite? GetIcon() => TargetType == BuffTargetType.Role ? null : base.GetIcon();

    public AttackRangeBonusBuff Create(string explain, BuffTargetType targetType, float[] floats) => new(explain, targetType, floats);
}
