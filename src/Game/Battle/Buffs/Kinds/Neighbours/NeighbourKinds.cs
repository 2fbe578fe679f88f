using static Game.BuffTargetType;

namespace Game;

internal static class NeighbourKinds
{
    public static readonly BuffFamily Table = new()
    {
        [10176, 10195, 10265] = static (text, v) => new ExtraEffectModifierOnLevelUpBuff(text, Tower, [v.V1]),
        [10177] = static (text, v) => new ExtraEffectModifierOnContinueBuildTowerBuff(text, Tower, [v.V1, v.V2]),
        [10178] = static (text, v) => new ExtraEffectModifierOnContinueBuildTowerBuff(text, Tower, [v.V1]),
    };
}
