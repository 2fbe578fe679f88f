/*
 * A hit on a living monster rolls the chance and hands the stun to the target's debuff controller.
 * Unlike the burn and poison buffs, it neither looks for a running debuff nor creates one itself.
 */
namespace Game;

/// <summary>Hits stun: the chance in percent, and the seconds.</summary>
public sealed class StunOnAttackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _procChance = NormalizePercent(ValueAt(floats, 0));
    private readonly float _duration = Math.Max(ValueAt(floats, 1), 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        // The roll comes last, so it is skipped when the duration is 0.
        if (IsLivingMonster(target) && _duration > 0 && RandomProc(_procChance))
        {
            target.GetDebuffController().TryApplyStun(
                _duration, RuntimeID, attacker, StunRuleConfig.DefaultPriority, StunRuleConfig.DefaultImmunityDuration);
        }
    }
}
