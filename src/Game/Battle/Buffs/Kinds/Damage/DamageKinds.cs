/*
 * Maps numeric ids to factories for the buffs that act on hits, area hits and attacks. Ids listed
 * together share one factory and differ only in the text and values they are given. The factory
 * also fixes who the buff is for, and for strikes on weakened targets the state that counts.
 */
using static Game.BuffTargetType;

namespace Game;

internal static class DamageKinds
{
    /// <summary>
    /// The values must stand in the order in which the buff's constructor reads them, since they
    /// are passed by position only. 10092 ignores its values: 100 and 0.5 mean that each hit pushes
    /// back by half a cell. 20010 passes the chance alone, because ExecuteEnemyChanceBuff adds the
    /// health limit itself.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [10083, 10113, 10121, 10154, 10203] = static (text, v) => new AbnormalStrikeBuff(text, Tower, [v.V1]),
        [20017] = static (text, v) => new AbnormalStrikeBuff(text, Role, [v.V1]),
        [10052] = static (text, v) => new DebilitatedTargetStrikeBuff(text, Tower, AbnormalState.Stun, [v.V1]),
        [20021] = static (text, v) => new DebilitatedTargetStrikeBuff(text, Role, AbnormalState.Stun, [v.V1]),
        [10071, 10160] = static (text, v) => new DebilitatedTargetStrikeBuff(text, Tower, AbnormalState.Slow, [v.V1]),
        [21012] = static (text, v) => new DebilitatedTargetStrikeBuff(text, RoleAndTower, AbnormalState.Slow, [v.V1]),
        [10031, 10111, 10183] = static (text, v) => new AttackSpeedBurstBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [20009] = static (text, v) => new AttackSpeedBurstBuff(text, Role, [v.V1, v.V2, v.V3]),
        [10042] = static (text, v) => new HighHealthBonusDamageBuff(text, Tower, [v.V1, v.V2]),
        [10063] = static (text, v) => new DistanceBonusDamageBuff(text, Tower, [v.V1, v.V2]),
        [10125] = static (text, v) => new DistanceThresholdDamageBuff(text, Tower, [v.V1, v.V2]),
        [10053, 10093, 10123, 10132, 10153, 10164, 10312] = static (text, v) => new ExecuteOnLowHealthBuff(text, Tower, [v.V1, v.V2]),
        [20080] = static (text, v) => new ExecuteOnLowHealthBuff(text, Role, [v.V1, v.V2]),
        [20095] = static (text, v) => new ExecuteOnLowHealthBuff(text, RoleAndTower, [v.V1, v.V2]),
        [20010] = static (text, v) => new ExecuteEnemyChanceBuff(text, Role, [v.V1]),
        [10092] = static (text, v) => new AttackKnockbackBuff(text, Tower, [100, 0.5f]),
        [20019] = static (text, v) => new OnHitLightningBuff(text, Role, [v.V1, v.V2, v.V3]),
        [10201] = static (text, v) => new OnFirstHitLightningBuff(text, Tower, [v.V1, v.V2]),
        [10022] = static (text, v) => new OnHitCreateFireFieldBuff(text, Tower, [v.V1, v.V2]),
        [10212] = static (text, v) => new StunOnAoeAttackInRangeBuff(text, Tower, [v.V1, v.V2, v.V3]),
        [10224] = static (text, v) => new BowlingCooperativeAttackBuff(text, Tower, [v.V1, v.V2]),
    };
}
