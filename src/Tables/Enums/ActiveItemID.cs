/*
 * Gives the cards fixed numbers, which do not run on without gaps, so a new member needs its value
 * written out.
 */
namespace Tables;

/// <summary>Cards of the battle hand that are no towers.</summary>
public enum ActiveItemID
{
    AddTower = 0,
    Shovel = 1,
    Pickaxe = 2,
    Bomb = 3,
    MadnessPotion = 4,
    FireBall = 5,
    FireBall2 = 6,
    Thugs = 7,
    Thugs2 = 8,
    Thugs3 = 9,
    /// <summary>
    /// No member has 10, so this one cannot be reached by counting on from Thugs.
    /// </summary>
    Thugs4 = 11,
    GroundCapOneSummoner = 800,
    AirUnitSummoner = 810,
    GroundRangedSummoner = 820,
    AirMeleeSummoner = 830,
    AttackReducer = 840,
    TowerDemotionDebuffCard = 50002,
    MonsterSpeedDebuffCard = 50005,
    ThornsDebuffCard = 50006,
    ResurrectionEliteDebuffCard = 50011,
    CopyCurseDebuffCard = 50012,
    DestroyTowerDebuffCard = 50014,
}
