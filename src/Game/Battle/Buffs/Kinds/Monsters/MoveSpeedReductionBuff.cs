/*
 * Hands out its percent negated as a speed modifier; AirEnemyMoveSpeedReductionBuff inherits this
 * unchanged and adds only the marker for flying monsters.
 */
namespace Game;

/// <summary>Monsters walk slower, in percent.</summary>
public class MoveSpeedReductionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IMoveSpeedModifier
{
    private readonly float m_percent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyMoveSpeed() => -m_percent;
}
