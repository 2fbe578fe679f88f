namespace Game;

/// <summary>A finer group that counts in place of the source group.</summary>
public enum ModifierBucketKeyType
{
    None = 0,
    DynamicPerTowerNearbyBuff = 1,
    AttackBoostOnTowerUpgrade = 2,
    AttackBoostOnTowerBuild = 3,
    AttackBoostOnTowerDiversity = 4,
    Aura1 = 100,
    Aura2 = 101,
    Aura3 = 102,
    TowerArrowSpeed = 103,
    BoostOnSpecialHero = 104,
    TowerAdjacent = 105,
    TowerSameCross = 106,
    GeminiSpecialMechanic = 107,
    HeroIceSpecialMechanic = 108,
}
