/*
 * Hands out its percent with the sign kept, where MoveSpeedReductionBuff negates it, so a positive
 * table value makes monsters faster.
 */
namespace Game;

/// <summary>Monsters walk faster, in percent.</summary>
public sealed class EnemyMoveSpeedBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IMoveSpeedModifier
{
    private readonly float m_percent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyMoveSpeed() => m_percent;
}
