/*
 * Ties buff ids to factories for buffs that depend on where towers stand or that strengthen what a
 * tower hands to others. In the generic entries the class decides who receives, and the type
 * argument decides which buff they get, so a new pairing needs only a new entry. Such a T must
 * meet the constraints of its class, as in AdjacentTowerBuff: a BuffBase with its own factory and
 * an empty constructor. Each call builds a new buff from the text, a target and an array of
 * values.
 */
using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class NeighbourKinds
{
    /// <summary>
    /// Slots mean different things by class. For 10213, values 2 and 15 give a radius of 2 cells
    /// and a gift built from 15 alone. For 10177, values 10 and 3 add 10 points in groups of 2 or 3
    /// towers and nothing in a group of 4; 10178 passes on only the first value, so a group of 4
    /// gets the 10 too. ExtraEffectModifierOnLevelUpBuff multiplies its value by the levels above
    /// the first, so 5 at level 3 gives 10.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [20035] = static (text, v) => new TowerAttackBoostAuraBuff<AttackBoostBuff>(text, Role, [v.V1, v.V2, v.V3]),
        [20096] = static (text, v) => new TowerAttackBoostAuraBuff<CriticalChanceBuff>(text, Role, [v.V1, v.V2, v.V3]),
        [20097] = static (text, v) => new TowerAttackBoostAuraBuff<CriticalDamageBuff>(text, Role, [v.V1, v.V2, v.V3]),
        [20098] = static (text, v) => new TowerAttackBoostAuraBuff<AttackSpeedBuff>(text, Role, [v.V1, v.V2, v.V3]),
        [20078] = static (text, v) => new UpgradeAttributePerTowerNearlyBuff<AttackBoostBuff>(text, Role, [v.V1, v.V2]),
        [20072] = static (text, v) => new TowerAttributeModifierOnBuildInSpecialGrid<AttackBoostBuff>(text, Role, [v.V1]),
        [20073] = static (text, v) => new TowerAttributeModifierOnBuildInSpecialGrid<CriticalChanceBuff>(text, Role, [v.V1]),
        [20074] = static (text, v) => new TowerAttributeModifierOnBuildInSpecialGrid<CriticalDamageBuff>(text, Role, [v.V1]),

        [10260] = static (text, v) => new CrossProjectionTowerBuff<CriticalChanceBuff>(text, Tower, [v.V1]),
        [10261] = static (text, v) => new CrossProjectionTowerBuff<CriticalDamageBuff>(text, Tower, [v.V1]),
        [10262] = static (text, v) => new CrossProjectionTowerBuff<AttackBoostBuff>(text, Tower, [v.V1]),
        [10263] = static (text, v) => new CrossProjectionTowerBuff<AttackRangeBonusBuff>(text, Tower, [v.V1]),
        [10264] = static (text, v) => new CrossProjectionTowerWithExtraBuff<AttackBoostBuff>(text, Tower, [v.V1]),
        [10190] = static (text, v) => new AdjacentTowerBuff<CriticalChanceBuff>(text, Tower, [v.V1]),
        [10192] = static (text, v) => new AdjacentTowerBuff<CriticalDamageBuff>(text, Tower, [v.V1]),
        [10193] = static (text, v) => new AdjacentTowerBuff<AttackBoostBuff>(text, Tower, [v.V1]),
        [10196] = static (text, v) => new AdjacentTowerBuff<AttackSpeedBuff>(text, Tower, [v.V1]),
        [10194] = static (text, v) => new AdjacentTowerWithExtraBuff<AttackSpeedBuff>(text, Tower, [v.V1]),
        [10213] = static (text, v) => new NearbyTowerBuff<CriticalChanceBuff>(text, Tower, [v.V1, v.V2]),

        [10141] = static (text, v) => new UpgradeNearbyUnitsBuff(text, Tower, [v.V1, v.V2]),
        [10172] = static (text, v) =>
            new OddNumberAroundTower_evenNumberAroundRole_AtkModifierBuff(text, Tower, [v.V1, v.V2]).In(SpecialByBuffType),
        [10175] = static (text, v) => new OddNumberAllTower_evenNumberRole_AtkModifierBuff(text, Tower, [v.V1, v.V2]).In(SpecialByBuffType),
        [10104] = static (text, v) => new AdjacentAttackSpeedBuff(text, Tower, [v.V1]).In(SpecialByBuffType),
        [10114] = static (text, v) => new AdjacentAttackModifierBuff(text, Tower, [v.V1]),
        [10304] = static (text, v) => new RotatingBeamRowColumnCritBuff(text, Tower, [v.V1, v.V2, v.V3, v.V4]),

        [10176, 10195, 10265] = static (text, v) => new ExtraEffectModifierOnLevelUpBuff(text, Tower, [v.V1]),
        [10177] = static (text, v) => new ExtraEffectModifierOnContinueBuildTowerBuff(text, Tower, [v.V1, v.V2]),
        [10178] = static (text, v) => new ExtraEffectModifierOnContinueBuildTowerPerTowerBuff(text, Tower, [v.V1, v.V2]),
    };
}
