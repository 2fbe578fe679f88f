/*
 * Maps the number of a boost to a function that builds it from its text and its values.
 */
using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class PickKinds
{
    /// <summary>
    /// Each constructor reads its values by position, so the order in the arrays matters. The boost
    /// under 20049 brings no cards itself: the one under 20048 looks for it among the hero's buffs
    /// and lets it choose the picks.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [20048] = static (text, v) => new SelectTheSameBuffGetCard(text, Passive, [v.V1, v.V2, v.V3]),
        [20049] = static (text, v) => new SelectTheSameBuffGetCardOn369Time(text, Role, [v.V1, v.V2, v.V3]),
        [20056] = static (text, v) => new SelectTheSameBuffAtkUpgrade(text, Role, [v.V1, v.V2, v.V3]).In(SpecialByBuffType),
        [20058] = static (text, v) => new GetRandomBuffOnSelectSpecialBuff(text, Passive, [v.V1, v.V2, v.V3]),
        [20063] = static (text, v) => new GenerateSpecialGridOnObstaclesClearBuff(text, Passive, []),
        [20064] = static (text, v) => new TowerAndRoleAtkUpgradeOnSelectSpecialBuff(text, Passive, [v.V1, v.V2, v.V3]),
        [20065] = static (text, v) => new GetCardOnSelectSpecialBuff(text, Passive, [v.V1, v.V2, v.V3]),
        [20076] = static (text, v) => new MysticalArmorSpecialBuff(text, Passive, [v.V1, v.V2]),
    };
}
