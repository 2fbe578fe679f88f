namespace Game;

/// <summary>The colours of rarities.</summary>
public static class ColorTools
{
    private static readonly Colour[] m_rarityTitleColor =
        [Hex("ffffff"), Hex("02e707"), Hex("23bbff"), Hex("c047ff"), Hex("ffce23"), Hex("ff4c23"), Hex("ff3dc2"), Hex("9fa1f1")];

    private static readonly Colour[] m_rarityHeroShowTitleColor = [Hex("d5e9fe"), Hex("f6bdff"), Hex("fdeb93")];

    /// <summary>White for a text that is no colour.</summary>
    public static Colour Hex(string hex) => Colour.TryParse(hex, out var colour) ? colour : Colour.White;

    public static Colour GetRarityTileColor(int rarityType) => Pick(m_rarityTitleColor, rarityType);

    public static Colour GetRarityTileColor(int rarityType, int itemType) => GetRarityTileColor(Spread(rarityType, itemType));

    public static Colour GetRarityTextColor(int rarityType) => Pick(RarityUtil.rarityColor, rarityType);

    public static Colour GetRarityTextColor(int rarityType, int itemType) => GetRarityTextColor(Spread(rarityType, itemType));

    public static Colour GetHeroShowRarityTitleColor(int rarityType) => Pick(m_rarityHeroShowTitleColor, rarityType);

    private static Colour Pick(Colour[] colours, int rarityType)
    {
        if (rarityType < 1)
        {
            return Colour.White;
        }
        return rarityType <= colours.Length ? colours[rarityType - 1] : Colour.Black;
    }

    // Towers and heroes know three rarities only and show them in the colours of 1, 4 and 5.
    private static int Spread(int rarityType, int itemType) => ((ItemType)itemType, rarityType) switch
    {
        (ItemType.Tower or ItemKind.Hero, 2) => 4,
        (ItemType.Tower or ItemKind.Hero, 3) => 5,
        _ => rarityType,
    };
}
