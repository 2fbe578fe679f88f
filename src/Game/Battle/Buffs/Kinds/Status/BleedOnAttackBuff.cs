namespace Game;

/// <summary>Hits make monsters take more damage from everybody: the chance and the damage in percent, and the seconds.</summary>
public sealed class BleedOnAttackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _damageIncreasePercent = floats[1];
    private readonly float _duration = Math.Max(floats[2], 0);
    private float _procChance = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (!IsLivingMonster(target) || _duration <= 0 || _damageIncreasePercent <= 0 || !RandomProc(_procChance))
        {
            return;
        }
        var debuffs = target.GetDebuffController();
        if (debuffs.FindBuffBySourceId<BleedDebuff>(RuntimeID) is { } running)
        {
            debuffs.RemoveBuff(running, triggerStunImmunity: false);
        }
        debuffs.AddBuff(debuffs.Spare<BleedDebuff>().Begin(_damageIncreasePercent, _duration, RuntimeID, attacker, ModifierSourceGroup.HeroPassive));
    }

    /// <summary>Two with the same damage and time are one with both chances.</summary>
    public override bool Merge(BuffBase other) => other is BleedOnAttackBuff same
        && (same._damageIncreasePercent, same._duration) == (_damageIncreasePercent, _duration) && Join(ref _procChance, same._procChance);
}
