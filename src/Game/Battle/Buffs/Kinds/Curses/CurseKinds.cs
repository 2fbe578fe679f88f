using static Game.BuffTargetType;

namespace Game;

internal static class CurseKinds
{
    public static readonly BuffFamily Table = new()
    {
        // What playing them does besides is told by their cards.
        [50001, 50002, 50005, 50006, 50007, 50008, 50009, 50010, 50011, 50012, 50014] = static (text, v) => new CommonCardDebuff(text, Other, []),
    };
}
