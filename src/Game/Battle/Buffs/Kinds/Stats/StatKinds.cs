/*
 * Maps buff ids to static lambdas that build the matching stat buff from its text and the values
 * of its row. One class often serves several entries that differ in who gets the buff:
 * AttackBoostBuff appears for Tower, Role, RoleAndTower and AllTower. The lambda picks the target
 * and the values, the buff's constructor then converts them, and In sets a source group where one
 * is named. A new id therefore needs the target, the values and the group checked together.
 */
using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

/// <summary>
/// The length of the array matters, since a buff falls back to its default for a slot that is not
/// there. 10020 passes one value, so FollowUpAttackBuff attacks once more; 10081 lets V2 decide,
/// and a V2 of 0 counts as given; 21017 fixes the count at 2. In the same way 10033 gets a splash
/// bonus of 1 cell, while 20012 takes it from V2.
/// </summary>
internal static class StatKinds
{
    /// <summary>
    /// Classes that look alike read V1 in different units. AttackBoostBuff normalizes a percent,
    /// while AttackBoostBuff2, AttackFactorBuff and EnemyDamageTakenBuff take the number as it is,
    /// so 0.3 is three tenths; moving an id between them changes its strength. The boss damage
    /// entries all carry BossDamage, and ids 2 and 3 carry InGameSelection.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [2] = static (text, v) => new AttackBoostBuff(text, Tower, [v.V1]).In(InGameSelection),
        [4, 20023, 30001] = static (text, v) => new AttackBoostBuff(text, Role, [v.V1]),
        [20014, 30011] = static (text, v) => new AttackBoostBuff(text, RoleAndTower, [v.V1]),
        [10902, 20038, 21001, 30005] = static (text, v) => new AttackBoostBuff(text, AllTower, [v.V1]),
        [5, 20028] = static (text, v) => new HealthBoostBuff(text, Role, [v.V1]),
        [20022] = static (text, v) => new HealthBaseBuff(text, Role, [v.V1]),
        [3] = static (text, v) => new AttackSpeedBuff(text, Tower, [v.V1]).In(InGameSelection),
        [20032, 30002] = static (text, v) => new AttackSpeedBuff(text, Role, [v.V1]),
        [20050, 30006] = static (text, v) => new AttackSpeedBuff(text, AllTower, [v.V1]),
        [10080, 10091, 10130, 10155] = static (text, v) => new CriticalChanceBuff(text, Tower, [v.V1]),
        [20016] = static (text, v) => new CriticalChanceBuff(text, Role, [v.V1]),
        [20084] = static (text, v) => new CriticalChanceBuff(text, AllTower, [v.V1]),
        [20001] = static (text, v) => new CriticalDamageBuff(text, Role, [v.V1]),
        [21006] = static (text, v) => new CriticalDamageBuff(text, AllTower, [v.V1]),
        [10103, 10151, 10303] = static (text, v) => new AttackFactorBuff(text, Tower, [v.V1]),
        [20005] = static (text, v) => new AttackFactorBuff(text, AllTower, [v.V1]),
        [10020, 10102, 10163, 10222] = static (text, v) => new FollowUpAttackBuff(text, Tower, [v.V1]),
        [10081] = static (text, v) => new FollowUpAttackBuff(text, Tower, [v.V1, v.V2]),
        [20018] = static (text, v) => new FollowUpAttackBuff(text, Role, [v.V1]),
        [21017] = static (text, v) => new FollowUpAttackBuff(text, Role, [v.V1, 2]),
        [20081] = static (text, v) => new FollowUpAttackBuff(text, AllTower, [v.V1]),
        [21007] = static (text, v) => new AttackBaseBuff(text, AllTower, [v.V1]),
        [10012] = static (text, v) => new AttackBoostBuff2(text, Tower, [v.V1]),
        [10181] = static (text, v) => new CriticalPowerBuff(text, Tower, [v.V1, v.V2]),
        [10064, 10112, 10161, 10180, 10220, 10300, 10314] = static (text, v) => new AttackRangeBonusBuff(text, Tower, [v.V1]),
        [10033, 10054, 10120] = static (text, v) => new SplashRangeBuff(text, Tower, [v.V1]),
        [20012] = static (text, v) => new SplashRangeBuff(text, Role, [v.V1, v.V2]),
        [10021, 10152] = static (text, v) => new AoeRangeBuff(text, Tower, [v.V1]),
        [10060] = static (text, v) => new AoeDamageBonusBuff(text, Tower, [v.V1]),
        [10032, 10051] = static (text, v) => new ExtraBossDamageBuff(text, Tower, [v.V1]).In(BossDamage),
        [20003] = static (text, v) => new ExtraBossDamageBuff(text, Role, [v.V1]).In(BossDamage),
        [20044] = static (text, v) => new ExtraBossDamageBuff(text, AllTower, [v.V1]).In(BossDamage),
        [21015] = static (text, v) => new ExtraBossDamageEffectBuff(text, RoleAndTower, [v.V1]).In(BossDamage),
        [21002] = static (text, v) => new HealthRecoveryBoostBuff(text, Role, [v.V1]),
        [21008] = static (text, v) => new MoveSpeedBoostBuff(text, Role, [v.V1]),
        [20024] = static (text, v) => new DodgeBuff(text, Role, [v.V1]),
        [20036] = static (text, v) => new DamageReductionBuff(text, Role, [v.V1]),
        [20037] = static (text, v) => new EnemyDamageTakenBuff(text, RoleAndTower, [v.V1]),
        [10221] = static (text, v) => new CooperativeChanceBonusBuff(text, Tower, [v.V1]),
        [10210] = static (text, v) => new SlowEffectPercentModifierBuff(text, Tower, [v.V1]),
        [10211] = static (text, v) => new SlowEffectDurationModifierBuff(text, Tower, [v.V1]),
        [10214] = static (text, v) => new SlowEffectPercentModifierOnTowerUpBuff(text, Tower, [v.V1]),
        [21010, 21016] = static (text, v) => new NoOpBuff(text, Role, [v.V1, v.V2]),
    };
}
