/*
 * Answers a death by trying to stun each living monster, unless the last time was too short a
 * while ago.
 */
namespace Game;

/// <summary>When the hero falls, all monsters are stunned: the seconds, and how many must lie between two times.</summary>
public sealed class StunOnDeathBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IOnDeathTrigger
{
    /// <summary>
    /// Negative input becomes 0, and a duration of 0 turns the buff off in OnDeath.
    /// </summary>
    private readonly float _stunDuration = Math.Max(floats[0], 0);
    private readonly float _interval = Math.Max(floats[1], 0);
    /// <summary>
    /// Lets the first death pass whatever the clock says; starting from 0, a death at second 5 with
    /// an interval of 30 would be refused.
    /// </summary>
    private double _lastTriggerTime = double.NegativeInfinity;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnDeath(UnitAttributes unit)
    {
        var now = World.Current.Clock.Time;
        if (_stunDuration <= 0 || now - _lastTriggerTime < _interval)
        {
            return;
        }
        _lastTriggerTime = now;
        FullSceenEffectManager.Instance.Play(FullSceenEffectType.Normal);
        MonsterManager.Instance.ForEachAliveMonster(monster => monster.GetDebuffController()?.TryApplyStun(
            _stunDuration, RuntimeID, unit, StunRuleConfig.FullScreenPriority, StunRuleConfig.DefaultImmunityDuration));
    }
}
