using static Game.BuffTargetType;

namespace Game;

internal static class WaveKinds
{
    private const float RandomCard = -1;
    private const float RandomTower = -2;
    private const float RandomItem = -3;
    private const float PickaxeOrShovel = -4;
    private const float PlayersChoice = -5;

    public static readonly BuffFamily Table = new()
    {
        [20039] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, v.V4]),
        [20085] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, RandomCard]),
        [20086] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, RandomTower]),
        [20087] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, RandomItem]),
        [20088] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, PickaxeOrShovel]),
        [20089] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, PlayersChoice]),
        [20052] = static (text, v) => new TowerCardOnWaveEndBuffChanceModifier(text, Role, [v.V1]),
        [20071] = static (text, v) => new TowerCardOnWaveEndBuffChanceAndCardCountModifier(text, Role, [v.V1, v.V2, v.V3, v.V4]),
    };
}
