/*
 * Maps ids to factories for the buffs that depend on the tower's element; the fire attack bonus is
 * also put into the SpecialByBuffType group.
 */
using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class ElementKinds
{
    public static readonly BuffFamily Table = new()
    {
        [10184] = static (text, v) => new ElementalJudgementBuff(text, Tower, [v.V1, v.V2]),
        [10185, 10187] = static (text, v) => new ElementalistFireAttackBuff(text, Tower, [v.V1]).In(SpecialByBuffType),
        [10186] = static (text, v) => new ElementalistIceSlowBuff(text, Tower, [v.V1]),
    };
}
