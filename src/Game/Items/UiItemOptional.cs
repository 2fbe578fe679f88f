/*
 * Lists the rewards that a box item offers and lets the player pick one. SetData stores the box
 * and RefreshView rebuilds the cells from its Usable rewards, each cell a copy of a hidden
 * template. A tap on a cell goes to SelectReward, which moves the marks and fills the details.
 * OnClickEnsure passes the choice to UiItemOptionalEnsure, where it is confirmed. The index of a
 * cell is its place in m_rewardItems, so list and cells must change together.
 */
namespace Game;

/// <summary>Lets the player choose one of the things that a box holds.</summary>
public sealed class UiItemOptional : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeBtn;
    [Authored] private SceneObject m_ensureBtn;
    [Authored] private SceneObject m_content;

    /// <summary>Copied for each thing.</summary>
    [Authored] private ComItem m_templateComItem;

    /// <summary>The parts of the cell that show on the chosen one.</summary>
    [Authored] private SceneObject[] m_templateSelectedObjects = [];

    [Authored] private Label m_itemName;
    [Authored] private Label m_itemDesc;
    [Authored] private ComItem m_infoComItem;

    private readonly List<OptionalRewardInfo> m_rewardItems = [];
    private int m_itemId;

    /// <summary>-1 for none.</summary>
    private int m_selectedIndex = -1;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
        ButtonEvent.Get(m_ensureBtn).OnClick(OnClickEnsure);
        m_templateComItem.SetVisible(false);
        m_infoComItem.SetClickCallback(static _ => { });
    }

    /// <param name="itemId">The box.</param>
    public void SetData(int itemId)
    {
        // RefreshView reads the box from this field, so it is set first.
        m_itemId = itemId;
        RefreshView();
    }

    public void RefreshView()
    {
        ClearRewardItems();
        foreach (var rewardId in CsvConfigManager.GetConfig<CsvItem>(m_itemId)?.Usable ?? [])
        {
            if (CreateRewardInfo(rewardId) is { } reward)
            {
                AddCell(reward);
            }
        }
        // The first reward starts out chosen. With no rewards this does nothing, and the index
        // stays at -1.
        SelectReward(0);
    }

    public void ClearRewardItems()
    {
        foreach (var reward in m_rewardItems)
        {
            // The cells are copies made by AddCell and owned by this list, so they are destroyed
            // before it forgets them.
            reward.ItemObject?.Destroy();
        }
        m_rewardItems.Clear();
        m_selectedIndex = -1;
    }

    /// <summary>Null for a reward without an item that could be shown.</summary>
    public static OptionalRewardInfo? CreateRewardInfo(int rewardId)
    {
        // Only the first entry of the reward counts, and it needs at least two numbers. An entry
        // of 1001, 5, 3 gives item 1001, count 5 and rarity 3; 1001, 5 gives rarity 0; 1001 alone
        // gives null.
        if (CsvConfigManager.GetConfig<CsvReward>(rewardId)?.ItemList?.FirstOrDefault() is not [var itemId, var count, .. var more]
            || CsvConfigManager.GetConfig<CsvItem>(itemId) == null)
        {
            return null;
        }
        return new OptionalRewardInfo { RewardId = rewardId, ItemId = itemId, Count = count, Rarity = more.FirstOrDefault() };
    }

    public void SelectReward(int index)
    {
        if (index < 0 || index >= m_rewardItems.Count)
        {
            return;
        }
        m_selectedIndex = index;
        var chosen = m_rewardItems[index];
        // Compares references, so of two rewards with equal contents only the tapped one is
        // marked.
        m_rewardItems.ForEach(reward => SetSelectedObjects(reward, reward == chosen));
        UiOptionalItemHelper.ShowSimpleItemInfo(chosen.ItemId, m_itemName, m_itemDesc, m_infoComItem, chosen.Rarity);
    }

    public static void SetSelectedObjects(OptionalRewardInfo rewardInfo, bool selected)
    {
        foreach (var mark in rewardInfo.SelectedObjects ?? [])
        {
            mark?.SetActive(selected);
        }
    }

    public void OnClickEnsure()
    {
        // An index of -1 finds nothing here, so a tap without a choice has no effect.
        if (m_rewardItems.ElementAtOrDefault(m_selectedIndex) is { } chosen)
        {
            UiManager.Instance.Show<UiItemOptionalEnsure>(
                UiConfig.UiItemOptionalEnsure, question => question.SetData(m_itemId, chosen.RewardId, chosen.ItemId, chosen.Rarity));
        }
    }

    private void AddCell(OptionalRewardInfo reward)
    {
        var template = m_templateComItem.Object;
        reward.ItemObject = SceneCopy.Make(template, m_content, active: true);
        // The authored marks belong to the template. Each copy needs its own counterparts, or a
        // choice would switch the template's marks instead.
        reward.SelectedObjects = UiOptionalItemHelper.ResolveClonedObjects(template, reward.ItemObject, m_templateSelectedObjects);
        SetSelectedObjects(reward, false);
        var cell = reward.ItemObject.Get<ComItem>()!;
        // CreateRewardInfo has already turned away items without a row, so this is not null.
        var row = CsvConfigManager.GetConfig<CsvItem>(reward.ItemId)!;
        var rarity = reward.Rarity > 0 ? reward.Rarity : row.RarityType;
        cell.ShowGift(reward.ItemId, rarity, reward.Count);
        cell.SetNum(null, false, false);
        cell.SetBottonText("");
        cell.SetCenterText(ComItem.GetGiftText(reward.ItemId, reward.Count));
        // Read before the reward is added, so it is the place the reward is about to get. If the
        // second of three rewards is left out, the remaining cells get 0 and 1. The callback
        // captures this local, so each cell keeps its own number.
        var index = m_rewardItems.Count;
        cell.SetClickCallback(_ => SelectReward(index));
        m_rewardItems.Add(reward);
    }

    /// <summary>One thing on offer.</summary>
    public sealed class OptionalRewardInfo
    {
        /// <summary>The row of <see cref="CsvReward"/>.</summary>
        public int RewardId;

        public int ItemId;
        public int Count;

        /// <summary>0 for the item's usual one.</summary>
        public int Rarity;

        /// <summary>
        /// The cell made for this reward, null until AddCell has run.
        /// </summary>
        public SceneObject? ItemObject;
        public SceneObject?[]? SelectedObjects;
    }
}
