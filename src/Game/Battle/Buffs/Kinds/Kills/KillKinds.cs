/*
 * Ties buff ids to factories for buffs that act when something is killed or dies, each call
 * building a new buff with its own counters.
 */
using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class KillKinds
{
    /// <summary>
    /// Joined flags, so that one For call names three ranks.
    /// </summary>
    private const EnemyType AllRanks = EnemyType.Normal | EnemyType.Elite | EnemyType.Boss;

    /// <summary>
    /// Ids in one key share a factory but not a buff: 10134 and 10135 both build AttackUpOnKill,
    /// each with its own kill count.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [7, 105, 30010] = static (text, v) => new ExpOrbOnDeathBuff(text, Enemy, [v.V1]).For(AllRanks),
        [10131] = static (text, v) => new ReduceAttackCooldownOnKill(text, Tower, [v.V1]),
        [10134, 10135] = static (text, v) => new AttackUpOnKill(text, Tower, [v.V1]).In(SpecialByBuffType),
        [20004] = static (text, v) => new KillToHealthPotionBuff(text, Role, [v.V1]),
        [20027] = static (text, v) => new ReviveBuff(text, Role, [v.V1]),
        [20030] = static (text, v) => new MaxHealthDamageOnDeathBuff(text, Role, [v.V1]),
        [20031] = static (text, v) => new StunOnDeathBuff(text, Role, [v.V1, v.V2]),
        [20060] = static (text, v) => new AttackUpOnKillInterval(text, Role, [v.V1, v.V2]).In(SpecialByBuffType),
        [20099] = static (text, v) => new UpgradeTowerCardOnKillMonsterBuff(text, Passive, [v.V1, v.V2, v.V3]),
    };
}
