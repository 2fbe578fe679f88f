/*
 * Hands on a normalized bonus to running speed, read through ValueAt, so building it from an empty
 * array does not throw.
 */
namespace Game;

/// <summary>Runs faster, in percent.</summary>
public sealed class MoveSpeedBoostBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IMoveSpeedModifier
{
    private readonly float m_speedPercent = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyMoveSpeed() => m_speedPercent;
}
