/*
 * Maps row ids to factories that build status buffs from a text and the row's values. Each factory
 * arranges the values in the order in which the constructor reads its floats, so a change of order
 * there must be followed here.
 */
using static Game.BuffTargetType;

namespace Game;

internal static class StatusKinds
{
    /// <summary>
    /// Slows given SharedByTowerType are keyed by the attacker's tower type. 10302 and 20011 pass
    /// three values; the absent fourth counts as 1, so their slows are keyed by RuntimeID. 10072
    /// fixes only the poison's strength, at 1 percent, while 10157 ignores its row: chance 100, 3
    /// seconds, 1 percent.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [10040, 10062, 10188] = static (text, v) => new BurnOnAttackBuff(text, Tower, [v.V1, v.V2]),
        [10043] = static (text, v) => new BurnSpreadBuff(text, Tower, [v.V1, v.V2]),
        [10011, 10050, 10074, 10156, 10223, 10313] = static (text, v) => new StunOnAttackBuff(text, Tower, [v.V1, v.V2]),
        [20007] = static (text, v) => new StunOnAttackBuff(text, Role, [v.V1, v.V2]),
        [10070, 10189, 10215, 10272, 10291] = static (text, v) => new SlowOnAttackBuff(text, Tower, [v.V1, v.V2, v.V3, SlowOnAttackBuff.SharedByTowerType]),
        // The row names the seconds first.
        [10165] = static (text, v) => new SlowOnAttackBuff(text, Tower, [v.V1, v.V3, v.V2, SlowOnAttackBuff.SharedByTowerType]),
        [10302] = static (text, v) => new SlowOnAttackBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [20011] = static (text, v) => new SlowOnAttackBuff(text, Role, [v.V1, v.V2, v.V3]),
        [10072] = static (text, v) => new PoisonOnAttackBuff(text, Tower, [v.V1, v.V2, 1]),
        [10157] = static (text, v) => new PoisonOnAttackBuff(text, Tower, [100, 3, 1]),
        [10082] = static (text, v) => new BleedOnAttackBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [20051] = static (text, v) => new BleedOnAttackBuff(text, Role, [v.V1, v.V2, v.V3]),
        [10293] = static (text, v) => new OverloadDischargeBuff(text, Tower, [v.V1, v.V2]),
        [10252] = static (text, v) => new RicochetSlowAndDamageTakenOnHitBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [10010, 10170] = static (text, v) => new SlowNearbyUnitsBuff(text, Tower, [v.V1, v.V2]),
        [10174] = static (text, v) => new ProneToInjuryNearbyUnitsBuff(text, Tower, [v.V1, v.V2]),
    };
}
