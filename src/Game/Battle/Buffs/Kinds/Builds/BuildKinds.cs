/*
 * Maps row numbers to the functions that make the buffs around building, upgrading and losing
 * towers. Each function takes the row's text and values and settles whom the buff serves and which
 * values reach its constructor; for some rows, In then sets the source group, and for two of them
 * the bucket too.
 */
using static Game.BuffTargetType;
using static Game.ModifierBucketKeyType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class BuildKinds
{
    /// <summary>
    /// The constructors read their values by position, so order and length here must match the
    /// class. Rows 30504 to 30512 put a fixed number of cells first: 30506 with a V1 of 10 hands
    /// over [6, 10], which gives 10 percent to towers of six cells. Rows 10144 and 10284 pass two
    /// values, so the highest level that counts falls back to 5 in CooldownModifierOnUpTowerBuff.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [10013, 10171, 10191] = static (text, v) => new ExtraTowerOnBuildBuff(text, Tower | GlobalUnique, [v.V1]),
        [20033] = static (text, v) => new UpgradeOnBuildBuff(text, Role, [v.V1, v.V2]),
        [20034] = static (text, v) => new ExtraTowerOnUpgradeBuff(text, AllTower, [v.V1]),
        [20053] = static (text, v) => new MeteorOnTowerBuildBuff(text, Role, [v.V1, v.V2]),
        [20075] = static (text, v) => new TowerCardOnBrokenTowerBuff(text, Role, [v.V1, v.V2, v.V3, v.V4]),
        [21009] = static (text, v) => new PickaxeChanceOnBrokenObstacleBuff(text, Role, [v.V1]),
        [10144, 10284] = static (text, v) => new CooldownModifierOnUpTowerBuff(text, Tower, [v.V1, v.V2]),
        [10281] = static (text, v) => new CurrentCooldownModifierOnBuildBuff(text, Passive, [v.V1]),
        [10232] = static (text, v) => new GoldSummonerMaxActiveCountBuff(text, Tower, [v.V1]),

        [20061] = static (text, v) => new AttackBoostOnTowerUpgradeBuff(text, Role, [v.V1]).In(SpecialByBuffType),
        [20066] = static (text, v) => new TowerDiversityAttackAndRandomBuff(text, Role, [v.V1, v.V2]).In(SpecialByBuffType, AttackBoostOnTowerDiversity),
        [20068] = static (text, v) => new RandomBuiltTowerAttackBuffOnBuild(text, Role, []),
        [20070] = static (text, v) => new AllAttackBoostOnTowerBuildBuff(text, Role, [v.V1, v.V2]).In(SpecialByBuffType, AttackBoostOnTowerBuild),
        [30504] = static (text, v) => new OccupationTowerAttackUpgradeBuff(text, AllTower, [4, v.V1]),
        [30506] = static (text, v) => new OccupationTowerAttackUpgradeBuff(text, AllTower, [6, v.V1]),
        [30508] = static (text, v) => new OccupationTowerAttackUpgradeBuff(text, AllTower, [8, v.V1]),
        [30509] = static (text, v) => new OccupationTowerAttackUpgradeBuff(text, AllTower, [9, v.V1]),
        [30512] = static (text, v) => new OccupationTowerAttackUpgradeBuff(text, AllTower, [12, v.V1]),
        [10901] = static (text, v) => new StoveMaxProduceCountBuff(text, Tower, [v.V1, v.V2]),
    };
}
