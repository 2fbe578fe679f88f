/*
 * Answers a death with a full-screen effect and one hit on each living monster, sized by that
 * monster's own full health.
 */
using System.Numerics;

namespace Game;

/// <summary>When the hero falls, all monsters lose a part of their full health, in percent.</summary>
public sealed class MaxHealthDamageOnDeathBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IOnDeathTrigger
{
    private readonly float _damagePercent = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnDeath(UnitAttributes unit)
    {
        if (_damagePercent <= 0)
        {
            return;
        }
        FullSceenEffectManager.Instance.Play(FullSceenEffectType.Normal);
        // At a _damagePercent of 0.1, a monster with 500 full health is dealt 50, however little
        // it has left.
        MonsterManager.Instance.ForEachAliveMonster(monster => monster.TakeDamage(unit, new DamageStruct(
            monster.GetUnit().MaxHealthBig * _damagePercent, false, unit.Type, AbnormalState.None, Vector2.Zero)));
    }
}
