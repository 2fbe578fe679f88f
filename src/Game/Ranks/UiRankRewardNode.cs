/*
 * Shows one range of places with its ground and its reward items. UiRankReward adds a node for
 * each range and calls SetData once with both ends included; the reward id is then resolved into
 * item cells.
 */
namespace Game;

/// <summary>What one range of places earns. The first three places have grounds of their own.</summary>
public sealed class UiRankRewardNode : Component
{
    [Authored] private Label m_rankRangeText;
    [Authored] private SceneObject m_rankBg1;
    [Authored] private SceneObject m_rankBg2;
    [Authored] private SceneObject m_rankBg3;
    [Authored] private SceneObject m_rankBgOther;
    [Authored] private SceneObject m_rewardContent;
    [Authored] private SceneObject m_item;

    private Rows<ComItem>? m_items;

    public void SetData(int rangeStart, int rangeEnd, int rewardId)
    {
        m_rankRangeText.Text = rangeStart == rangeEnd ? $"{rangeStart}" : $"{rangeStart}-{rangeEnd}";
        // The first three grounds need a range of exactly one place, so 2-2 lights the second,
        // while 4-10 gets the common one.
        m_rankBg1.SetActive((rangeStart, rangeEnd) == (1, 1));
        m_rankBg2.SetActive((rangeStart, rangeEnd) == (2, 2));
        m_rankBg3.SetActive((rangeStart, rangeEnd) == (3, 3));
        m_rankBgOther.SetActive(rangeEnd > 3);
        ShowItems(RewardCells.ItemsOf(rewardId));
    }

    private void ShowItems(int[][] items)
    {
        m_items ??= new(m_item, m_rewardContent);
        m_items.Show(items, static (cell, item) =>
        {
            var row = CsvConfigManager.GetConfig<CsvItem>(item[0]);
            // The third number of an item is an optional rarity and counts as 0 when absent. The
            // higher of it and the table's rarity wins: 3 here against 2 in the table gives 3.
            var rarity = Math.Max(item.ElementAtOrDefault(2), row?.RarityType ?? 0);
            cell.ShowGift(item[0], rarity, item[1], colorText: false);
        });
    }
}
