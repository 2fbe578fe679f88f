/*
 * A hit on a living monster rolls the chance, then refreshes the poison found under RuntimeID or
 * begins one. Buffs with different ids therefore keep separate poisons on the same monster.
 */
namespace Game;

/// <summary>Hits poison: the chance in percent, the seconds, and the percent of the full health that each of them costs.</summary>
public sealed class PoisonOnAttackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _procChance = NormalizePercent(floats[0]);
    private readonly float _duration = Math.Max(floats[1], 0);
    private readonly float _damagePercentPerSec = NormalizePercent(floats[2]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (!IsLivingMonster(target) || _duration <= 0 || _damagePercentPerSec <= 0 || !RandomProc(_procChance))
        {
            return;
        }
        var debuffs = target.GetDebuffController();
        if (debuffs.FindBuffBySourceId<PoisonDebuff>(RuntimeID) is { } running)
        {
            // Begin would set the tick timer back to 0, and hits every half second would keep it
            // from ever reaching the 1 that a tick needs. Refresh leaves the timer alone and keeps
            // the stronger rate.
            running.Refresh(_damagePercentPerSec, _duration);
        }
        else
        {
            debuffs.AddBuff(debuffs.Spare<PoisonDebuff>().Begin(_damagePercentPerSec, _duration, RuntimeID, attacker));
        }
    }
}
