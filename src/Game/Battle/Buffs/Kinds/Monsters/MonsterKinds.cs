/*
 * Ties buff ids to factories for changes to monsters' health, speed and attack, and for one entry
 * on Role that changes nothing.
 */
using static Game.BuffTargetType;

namespace Game;

internal static class MonsterKinds
{
    /// <summary>
    /// Flags joined into one value; entries that mean a single rank pass that rank alone to For.
    /// </summary>
    private const EnemyType AllRanks = EnemyType.Normal | EnemyType.Elite | EnemyType.Boss;

    /// <summary>
    /// One class can serve several ids that differ only in rank: 21005 names Boss for
    /// HealthReductionBuff, while 30008 builds the same class with no call to For.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [101, 50015] = static (text, v) => new EnemyHealthBoostBuff(text, Enemy, [v.V1]).For(AllRanks),
        [102] = static (text, v) => new EnemyHealthBoostBuff(text, Enemy, [v.V1]).For(EnemyType.Elite),
        [103, 50100] = static (text, v) => new EnemyMoveSpeedBuff(text, Enemy, [v.V1]).For(AllRanks),
        [104] = static (text, v) => new ExpReductionBuff(text, Role, [v.V1]),
        [20013, 30009] = static (text, v) => new MoveSpeedReductionBuff(text, Enemy, [v.V1]),
        [21014] = static (text, v) => new AirEnemyMoveSpeedReductionBuff(text, Enemy, [v.V1]).For(AllRanks),
        [21004] = static (text, v) => new AttackReductionBuff(text, Enemy, [v.V1]).For(AllRanks),
        [30007] = static (text, v) => new AttackReductionBuff(text, Enemy, [v.V1]),
        [21005] = static (text, v) => new HealthReductionBuff(text, Enemy, [v.V1]).For(EnemyType.Boss),
        [30008] = static (text, v) => new HealthReductionBuff(text, Enemy, [v.V1]),
    };
}
