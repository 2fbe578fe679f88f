/*
 * Looks up colours by rarity, counted from 1, in one table for each use. The overloads with an
 * item type first let RarityUtil.GetFrame turn both numbers into the one that is looked up.
 */
namespace Game;

/// <summary>The colours of rarities.</summary>
public static class ColorTools
{
    /// <summary>
    /// The position decides the rarity, so new colours belong at the end.
    /// </summary>
    private static readonly Colour[] m_rarityTitleColor =
        [Hex("ffffff"), Hex("02e707"), Hex("23bbff"), Hex("c047ff"), Hex("ffce23"), Hex("ff4c23"), Hex("ff3dc2"), Hex("9fa1f1")];

    private static readonly Colour[] m_rarityHeroShowTitleColor = [Hex("d5e9fe"), Hex("f6bdff"), Hex("fdeb93")];

    /// <summary>White for a text that is no colour.</summary>
    public static Colour Hex(string hex) => Colour.TryParse(hex, out var colour) ? colour : Colour.White;

    public static Colour GetRarityTileColor(int rarityType) => Pick(m_rarityTitleColor, rarityType);

    public static Colour GetRarityTileColor(int rarityType, int itemType) => GetRarityTileColor(RarityUtil.GetFrame(rarityType, itemType));

    public static Colour GetRarityTextColor(int rarityType) => Pick(RarityUtil.rarityColor, rarityType);

    public static Colour GetRarityTextColor(int rarityType, int itemType) => GetRarityTextColor(RarityUtil.GetFrame(rarityType, itemType));

    public static Colour GetHeroShowRarityTitleColor(int rarityType) => Pick(m_rarityHeroShowTitleColor, rarityType);

    /// <summary>
    /// With the three hero colours, 1 gives the first and 3 the last, 4 gives black, and 0 or less
    /// gives white.
    /// </summary>
    private static Colour Pick(Colour[] colours, int rarityType)
    {
        if (rarityType < 1)
        {
            return Colour.White;
        }
        return rarityType <= colours.Length ? colours[rarityType - 1] : Colour.Black;
    }
}
