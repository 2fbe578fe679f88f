/*
 * Maps row numbers to the functions that make curse cards, each of them with the target Other.
 */
using static Game.BuffTargetType;

namespace Game;

internal static class CurseKinds
{
    /// <summary>
    /// CommonCardDebuff gets no values because it reads none: its penalty comes from a fixed row.
    /// The other classes differ from it by the tower type they set.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        // What playing them does besides is told by their cards.
        [50002, 50005, 50006, 50011, 50012, 50014] = static (text, v) => new CommonCardDebuff(text, Other, []),
        [50001] = static (text, v) => new AuraBaseAttackReductionDeCard(text, Other, [v.V1, v.V2]),
        [50007] = static (text, v) => new GroundCapOneSummonerPactDebuff(text, Other, [v.V1]),
        [50008] = static (text, v) => new AirMelleSummonerPactDebuff(text, Other, [v.V1]),
        [50009] = static (text, v) => new GroundRangedSummonerPactDebuff(text, Other, [v.V1]),
        [50010] = static (text, v) => new AirSummonerPactDebuff(text, Other, [v.V1]),
    };
}
