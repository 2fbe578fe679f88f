namespace Game;

/// <summary>Finds what a reward holds, and shows what comes with an offer: its frame, and how much of it below.</summary>
internal static class RewardCells
{
    /// <param name="rarity">The item's own rarity counts when it is higher.</param>
    public static void Show(ComItem cell, CsvItem item, int rarity, int count)
    {
        rarity = Math.Max(rarity, item.RarityType);
        cell.ShowGift(item.ID, rarity, count, colorText: false);
        cell.SetText("");
        cell.SetNum(null, false, false);
        cell.SetBottonText(ComItem.GetGiftText(item.ID, count));
        cell.SetBottomTextColor(Colour.White);
    }

    /// <summary>Each has at least an item and a count; a rarity may be missing.</summary>
    public static int[][] ItemsOf(int rewardId) =>
        Array.FindAll(CsvConfigManager.GetConfig<CsvReward>(rewardId)?.ItemList ?? [], static entry => entry.Length > 1);
}
