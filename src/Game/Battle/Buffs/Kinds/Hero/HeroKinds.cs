/*
 * Ties buff ids to factories for buffs that, but for one entry, target Role alone. Each factory
 * takes the text and the value record v, builds a fresh array and a new buff, and so shares no
 * state between two buffs. Entries that end in In(SpecialByBuffType) also name the source group in
 * which their bonus counts.
 */
using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class HeroKinds
{
    /// <summary>
    /// Fills slot 0 in place of a table value, so V1 moves to slot 1 there.
    /// </summary>
    private const int Melee = 1;
    private const int Ranged = 2;

    /// <summary>
    /// Constructors read values by position: MeteorStrikeIntervalBuff takes seconds from slot 0 and
    /// the percent from slot 1, so the order within an array must stay.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [20025] = static (text, v) => new MeteorStrikeIntervalBuff(text, Role, [v.V1, v.V2]),
        [20026] = static (text, v) => new FireOrbitBuff(text, Role, [v.V1, v.V2, v.V3]),
        [20029] = static (text, v) => new HealthPotionOnHitBuff(text, Role, [v.V1]),
        [20042] = static (text, v) => new PickaxeToShovelBuff(text, Role, [v.V1]),
        [20043] = static (text, v) => new ChainLightningBuff(text, Role, [v.V1, v.V2, v.V3]),
        [20055] = static (text, v) => new GetCardOnHeroResurrectionBuff(text, Role, [v.V1, v.V2, v.V3]),
        [20057] = static (text, v) => new HealthLowerAtkSpeedHigherBuff(text, Role, [v.V1]).In(SpecialByBuffType),
        [20079] = static (text, v) => new HealthLowerAtkBoostBuff(text, Role, [v.V1, v.V2]),
        [20082] = static (text, v) => new AtkBoostPerTowerCountBuff(text, Role, [v.V1, v.V2]),
        [20083] = static (text, v) => new SoulStateTriggerBuff(text, Role, []),
        [21013] = static (text, v) => new PickaxeHeldAttackBoostBuff(text, RoleAndTower, [v.V1]).In(SpecialByBuffType),
        [30003] = static (text, v) => new AttackBoostByWeaponAtkTypeBuff(text, Role, [Melee, v.V1]).In(SpecialByBuffType),
        [30004] = static (text, v) => new AttackBoostByWeaponAtkTypeBuff(text, Role, [Ranged, v.V1]).In(SpecialByBuffType),
        [40000] = static (text, v) => new HeroHealthRecoveryBuff(text, Role, [v.V1, v.V2, v.V3, v.V4]),
    };
}
