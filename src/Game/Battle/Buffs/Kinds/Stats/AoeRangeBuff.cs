/*
 * Hands its first value on as extra burst reach, unscaled.
 */
namespace Game;

/// <summary>Bursts reach farther, in cells.</summary>
public sealed class AoeRangeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAoeRangeModifier
{
    /// <summary>
    /// A negative value becomes 0, so this buff cannot shrink a burst: -2 gives 0.
    /// </summary>
    private readonly float _rangeBonus = Math.Max(ValueAt(floats, 0), 0);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetAoeRangeBonus() => _rangeBonus;
}
