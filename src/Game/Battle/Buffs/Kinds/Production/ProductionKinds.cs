using static Game.BuffTargetType;

namespace Game;

internal static class ProductionKinds
{
    public static readonly BuffFamily Table = new()
    {
        [1, 10240] = static (text, v) => new BuffAddTower(text, Tower, []),
    };
}
