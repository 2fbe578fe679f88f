/*
 * Maps the numbers of pill buffs to factories that build them for towers from a text and a row's
 * values. Each factory passes just as many values as its class reads, so a class that reads
 * another needs its entry here widened too.
 */
using static Game.BuffTargetType;

namespace Game;

internal static class PillKinds
{
    public static readonly BuffFamily Table = new()
    {
        [10320] = static (text, v) => new PillShieldAttackSyncBuff(text, Tower, [v.V1, v.V2, v.V3, v.V4]),
        [10321] = static (text, v) => new PillShieldDurationBonusBuff(text, Tower, [v.V1]),
        [10322] = static (text, v) => new PillShieldAmountBonusBuff(text, Tower, [v.V1]),
        [10323] = static (text, v) => new PillShieldCritBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [10324] = static (text, v) => new PillShieldRefillAndBlastBuff(text, Tower, [v.V1, v.V2, v.V3, v.V4]),
        [10325] = static (text, v) => new PillHeroShieldPeriodicBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [10326] = static (text, v) => new PillShieldDurationByHighestLevelBuff(text, Tower, [v.V1, v.V2]),
    };
}
