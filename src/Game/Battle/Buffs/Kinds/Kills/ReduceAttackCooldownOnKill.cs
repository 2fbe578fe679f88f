/*
 * Gathers kills between two attacks into one cooldown modifier, which the next attack uses up.
 */
namespace Game;

/// <summary>Each monster it sends home makes its next attack come sooner, in percent.</summary>
public sealed class ReduceAttackCooldownOnKill(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IKillTrigger, IAttackIntervalCooldownModifier, IAttackTrigger
{
    private readonly float _attackIntervalModifier = NormalizePercent(floats[0]);
    private int _totalKills;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnKill(UnitAttributes attacker, UnitAttributes target) => _totalKills++;

    /// <summary>
    /// Grows by one step per kill: at 0.1 each, 3 kills give 0.3.
    /// </summary>
    public float ModifyAttackIntervalCooldown() => _attackIntervalModifier * _totalKills;

    public void OnAttack(UnitAttributes attacker)
    {
        ZyLog.Log(LogModule.Battle, $"time:{m_ownerTransform?.World.Clock.Time} attack cooldown {ModifyAttackIntervalCooldown()}");
        // Must follow the log line, which would otherwise show 0; the modifier now stays 0 until
        // the next kill.
        _totalKills = 0;
    }
}
