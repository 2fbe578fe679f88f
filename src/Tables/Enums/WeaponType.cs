/*
 * Numbers the weapon kinds from 0 without gaps; an unset value reads as None.
 */
namespace Tables;

/// <summary>Kinds of hero weapons.</summary>
public enum WeaponType
{
    None = 0,
    Sword = 1,
    Axe = 2,
    Staff = 3,
    Cannon = 4,
    Bow = 5,
    Spear = 6,
    Boomerang = 7,
    Pillar = 8,
    Claw = 9,
}
