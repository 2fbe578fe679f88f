using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class StatKinds
{
    public static readonly BuffFamily Table = new()
    {
        [2] = static (text, v) => new AttackBoostBuff(text, Tower, [v.V1]).In(InGameSelection),
        [4, 20023, 30001] = static (text, v) => new AttackBoostBuff(text, Role, [v.V1]),
        [20014, 30011] = static (text, v) => new AttackBoostBuff(text, RoleAndTower, [v.V1]),
        [10902, 20038, 21001, 30005] = static (text, v) => new AttackBoostBuff(text, AllTower, [v.V1]),
        [5, 20028] = static (text, v) => new HealthBoostBuff(text, Role, [v.V1]),
        [21007] = static (text, v) => new AttackBaseBuff(text, AllTower, [v.V1]),
    };
}
