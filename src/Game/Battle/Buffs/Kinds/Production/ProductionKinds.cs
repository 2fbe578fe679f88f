/*
 * Maps the numbers of production buffs to factories that build them from a text and a row's
 * values. Numbers in one bracket share a factory and differ only in their rows. All aim at towers
 * but the level limit, which is passive. TowerStoveAddProduceCooldownModifierBuff names 10900 as
 * its boost, so that number must stay the same in both places.
 */
using static Game.BuffTargetType;

namespace Game;

internal static class ProductionKinds
{
    public static readonly BuffFamily Table = new()
    {
        [1, 10240] = static (text, v) => new BuffAddTower(text, Tower, []),
        [10143, 10204, 10900] = static (text, v) => new ProduceItemCooldownModifierBuff(text, Tower, [v.V1]),
        [10202] = static (text, v) => new SnookerExtraProduceBuff(text, Tower, [v.V1, v.V2]),
        [10230] = static (text, v) => new GoldSummonerActivationDurationReductionBuff(text, Tower, [v.V1]),
        [10231] = static (text, v) => new GoldSummonerAddRedMineralBuff(text, Tower, [v.V1]),
        [10233] = static (text, v) => new GoldSummonerRewardBonusBuff(text, Tower, [v.V1]),
        [10234] = static (text, v) => new GoldSummonerCooldownReductionBuff(text, Tower, [v.V1]),
        [10241] = static (text, v) => new ExpSummonerKillBonusExpBuff(text, Tower, [v.V1]),
        [10282, 10285] = static (text, v) => new TowerUpgradeOnProductionPerBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [10283] = static (text, v) => new ExtraTowerUpgradeOnProductionBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [20094] = static (text, v) => new MaxTowerLevelModifierBuff(text, Passive, [v.V1]),
    };
}
