namespace Game;

/// <summary>The colours in which texts show the eight item rarities, the first at index 0.</summary>
public static class RarityUtil
{
    public static readonly string[] rarityHexadecimal =
        ["c4d6ea", "ccfaae", "b7e6ff", "f4adff", "feed9b", "ff8e88", "ff83d8", "ebe9f3"];

    public static readonly Colour[] rarityColor = Array.ConvertAll(rarityHexadecimal, Colour.Parse);

    /// <summary>Heroes and towers have three rarities, which look like the first, fourth and fifth of items.</summary>
    public static string GetHeroOrTowerRarity(int rarity) => rarityHexadecimal[rarity switch { 3 => 4, 2 => 3, _ => 0 }];

    /// <summary>The frame of an item, which also gives its colours.</summary>
    public static int GetFrame(int rarity, int itemType) => ((ItemType)itemType, rarity) switch
    {
        (ItemType.Tower or ItemKind.Hero, 2) => 4,
        (ItemType.Tower or ItemKind.Hero, 3) => 5,
        _ => rarity,
    };

    /// <summary>The frame on the face of a tower; 0 for a rarity that towers do not have.</summary>
    public static int GetTowerFrame(int rarity) => rarity is >= 1 and <= 3 ? GetFrame(rarity, (int)ItemType.Tower) : 0;
}
