/*
 * Keys the pools in PickupItemManager, which has none for None.
 */
namespace Game;

public enum PickupItemID
{
    HealthPotion = 0,
    ExperienceOrb = 1,
    Gold = 2,
    Loot = 3,
    None = 99,
}
