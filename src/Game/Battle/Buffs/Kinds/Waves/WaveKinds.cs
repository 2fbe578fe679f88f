/*
 * Ties the numbers of wave and game start buffs to functions that build them from a text and a row
 * of values. Each entry decides which values go on, and in which order; the constructors read them
 * by place, so an entry and its class must change together. Several numbers may share a class and
 * differ in a fixed value or in the target.
 */
using static Game.BuffTargetType;
using static Game.ModifierSourceGroup;

namespace Game;

internal static class WaveKinds
{
    /// <summary>
    /// 20085 to 20089 set a choice of Hand in the fourth place, where 20039 passes V4;
    /// TowerCardOnWaveEndBuff reads it as the card, and the kind is settled only when the card is
    /// brought. 20045 fixes the interval at 1, so its chance comes from V1, while 20015 takes the
    /// interval from V1 and the chance from V2. 20067 passes no values, since its buff asks the
    /// player's towers instead. SpecialByBuffType makes ModifierGroupKey add the class to the key,
    /// so 20090, 20091 and 20092 do not share a group.
    /// </summary>
    public static readonly BuffFamily Table = new()
    {
        [20039] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, v.V4]),
        [20085] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, Hand.CardOrTower]),
        [20086] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, Hand.AnyTower]),
        [20087] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, Hand.AnyCard]),
        [20088] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, Hand.SpadeOrPickaxe]),
        [20089] = static (text, v) => new TowerCardOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3, Hand.TowerOffer]),
        [20052] = static (text, v) => new TowerCardOnWaveEndBuffChanceModifier(text, Role, [v.V1]),
        [20071] = static (text, v) => new TowerCardOnWaveEndBuffChanceAndCardCountModifier(text, Role, [v.V1, v.V2, v.V3, v.V4]),

        [10140] = static (text, v) => new RandomCardOnWaveEndBuff(text, Tower, [v.V1, v.V2]),
        [20059] = static (text, v) => new ExtraEquippedTowerOnWaveEndBuff(text, Role, [v.V1, v.V2, v.V3]),
        [21003] = static (text, v) => new TowerCardChanceOnEveryWaveEndBuff(text, Role, TowerType.SkeletonMage, [v.V1]),
        [20093] = static (text, v) => new ReplaceCardOnWaveEndBuff(text, Role, [v.V1, v.V2]),
        [21011] = static (text, v) => new WaveEndRemoveCurseCardBuff(text, Role, [v.V1, v.V2, v.V3]),
        [20015] = static (text, v) => new PickaxeOnWaveEndBuff(text, Role, [v.V1, v.V2]),
        [20045] = static (text, v) => new PickaxeOnWaveEndBuff(text, Role, [1, v.V1]),
        [20069] = static (text, v) => new PickaxeOrShovelOnWaveEndBuff(text, Role, [v.V1, v.V2]),
        [20040] = static (text, v) => new BombPerWaveBuff(text, Role, [v.V1, v.V2]),
        [20041] = static (text, v) => new FrenzyPotionPerWaveBuff(text, Role, [v.V1, v.V2, v.V3]),
        [20090] = static (text, v) => new AttackBoostOnWaveEndBuff(text, Role, [v.V1, v.V2]).In(SpecialByBuffType),
        [20091] = static (text, v) => new CriticalBoostOnWaveEndBuff(text, Role, [v.V1, v.V2]).In(SpecialByBuffType),
        [20092] = static (text, v) => new AttackSpeedBoostOnWaveEndBuff(text, Role, [v.V1, v.V2]).In(SpecialByBuffType),
        [20062] = static (text, v) => new RandomGenerateSpecialGridOnWaveStartBuff(text, Role, [v.V1, v.V2]),

        [10142] = static (text, v) => new PickaxeAndTowerMineOnGameStart(text, Passive, [v.V1, v.V2]),
        [10173] = static (text, v) => new GetTowerOnGameStartBuff(text, Passive, [v.V1, v.V2]),
        [10280] = static (text, v) => new GetCardOnGameStartBuff(text, Passive, [v.V1, v.V2, v.V3]),
        [20054] = static (text, v) => new GetCardOnGameStartBuff(text, Role, [v.V1, v.V2, v.V3]),
        [20067] = static (text, v) => new GetEquippedTowersOnGameStartBuff(text, Role, []),
    };
}
