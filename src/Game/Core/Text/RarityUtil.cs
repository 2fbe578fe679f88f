namespace Game;

/// <summary>The colours in which texts show the eight item rarities, the first at index 0.</summary>
public static class RarityUtil
{
    public static readonly string[] rarityHexadecimal =
        ["c4d6ea", "ccfaae", "b7e6ff", "f4adff", "feed9b", "ff8e88", "ff83d8", "ebe9f3"];

    public static readonly Colour[] rarityColor = Array.ConvertAll(rarityHexadecimal, Colour.Parse);

    /// <summary>Heroes and towers have three rarities, which look like the first, fourth and fifth of items.</summary>
    public static string GetHeroOrTowerRarity(int rarity) => rarityHexadecimal[rarity switch { 3 => 4, 2 => 3, _ => 0 }];
}
