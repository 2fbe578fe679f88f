/*
 * Maps buff ids to static lambdas that build the matching shot buff from its text and the values
 * of its row. A lambda settles what the buff class leaves open: the target type, which values go
 * in and, for 10270, the source group set through In. The buffs read their array by position, so
 * V1, V2 and V3 must stay in the order that the constructor expects.
 */
using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class ShotKinds
{
    /// <summary>
    /// 20020 ignores the values of its row and passes a fixed [1, 1]. For 10251 a V2 of 0 does not
    /// count as given, so the buff falls back to 3.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [10023, 10030, 10041, 10061, 10101, 10110, 10124, 10133, 10150, 10162, 10182, 10301, 10310] =
            static (text, v) => new ProjectileCountBuff(text, Tower, [v.V1]),
        [20006] = static (text, v) => new ProjectileCountBuff(text, Role, [v.V1]),
        [20020] = static (text, v) => new ProjectileCountWithStockBuff(text, Role, [1, 1]),
        [20008] = static (text, v) => new ProjectileCountChanceBuff(text, Role, [v.V1, v.V2]),
        [10073, 10200] = static (text, v) => new ProjectileSizeBuff(text, Tower, [v.V1]),
        [20002] = static (text, v) => new ProjectileSizeBuff(text, Role, [v.V1]),
        [10090] = static (text, v) => new ProjectileRangeBuff(text, Tower, [v.V1]),
        [10100, 10122] = static (text, v) => new ProjectilePierceChanceBuff(text, Tower, [v.V1]),
        [10250] = static (text, v) => new RicochetDamageDecayStepBuff(text, Tower, [v.V1]),
        [10251] = static (text, v) => new RicochetSecondaryLineBuff(text, Tower, [v.V1, v.V2]),
        [10253] = static (text, v) => new RicochetKillSplashBuff(text, Tower, [v.V1, v.V2]),
        [10254] = static (text, v) => new RicochetLineCountNoDecayBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [10270] = static (text, v) => new ProjectileSpeedAndAtkSpeedBuff(text, Tower, [v.V1, v.V2]).In(SpecialByBuffType),
        [10271, 10273] = static (text, v) => new ProjectileAtkBoostByDistanceBuff(text, Tower, [v.V1, v.V2]),
        [10290] = static (text, v) => new ConnectionCoefBuff(text, Tower, [v.V1]),
        [10292] = static (text, v) => new ConnectionAmplifyBuff(text, Tower, [v.V1, v.V2]),
        [10311] = static (text, v) => new ProjectileStayDurationBuff(text, Tower, [v.V1]),
    };
}
