namespace Game;

/// <summary>Where a bonus comes from. Bonuses of one group add up, groups multiply.</summary>
public enum ModifierSourceGroup
{
    None = 0,
    OutGameProgression = 1,
    InGameSelection = 2,
    HeroPassive = 3,
    AbilityTree = 4,
    TowerAura = 5,
    TowerTypeAura = 6,
    TemporaryProc = 7,
    BossDamage = 8,
    EnemyTakenDamage = 9,
    SpecialMechanic = 10,

    /// <summary>Each kind of buff is a group of its own.</summary>
    SpecialByBuffType = 11,

    Debuff = 12,
}
