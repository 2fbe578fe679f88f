namespace Tables;

/// <summary>Kinds of items, read from an item's id: its thousands, below one hundred.</summary>
public enum ItemType
{
    Empty = 0,
    Currency = 1,
    PrimaryWeapon = 2,
    SecondaryWeapon = 3,
    Helmet = 4,
    Special = 5,
    Tower = 6,
    Fuel = 11,
    Statue = 12,
}
