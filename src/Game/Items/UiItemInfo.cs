/*
 * Fills a popup with the type, name, description, icon and count of an item from its config row.
 * The shorter ways to show an item pass defaults to the ShowItem with four parameters, which does
 * all the work.
 */
namespace Game;

/// <summary>Says what an item is.</summary>
public sealed class UiItemInfo : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeBtn;
    [Authored] private Label m_type;
    [Authored] private Label m_name;
    [Authored] private Label m_description;
    [Authored] private Label m_itemcount;
    [Authored] private ComItem m_comitem;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
        m_comitem.SetClickCallback(static _ => { });
    }

    public void ShowItem(int itemId) => ShowItem(itemId, 0, 0, false);

    public void ShowItem(int itemId, int count) => ShowItem(itemId, count, 0, true);

    public void ShowItem(int itemId, int count, int rarityType) => ShowItem(itemId, count, rarityType, true);

    public void ShowItemWithRarity(int itemId, int rarityType) => ShowItem(itemId, 0, rarityType, false);

    /// <param name="rarityType">0 for the item's usual one.</param>
    public void ShowItem(int itemId, int count, int rarityType, bool showCount)
    {
        // An unknown id leaves the popup with what it showed before.
        if (CsvConfigManager.GetConfig<CsvItem>(itemId) is not { } info)
        {
            return;
        }
        var rarity = rarityType < 1 ? info.RarityType : rarityType;
        m_type.Text = LocalizedUtil.Instance.GetItemTypeText(info.Type);
        m_name.Text = info.Name_L;
        m_description.Text = UiOptionalItemHelper.GetItemDescription(info);
        UiOptionalItemHelper.RefreshComItem(m_comitem, info, rarity);
        // A tower's rarity is first turned into its frame number, and that picks the colour of the
        // name; other items use the rarity itself.
        SetItemRarityType(info.Type == (int)ItemType.Tower ? RarityUtil.GetTowerFrame(rarity) : rarity);
        m_itemcount.Text = count.ToString();
        // A count of 5 is shown, but 1 or 0 stays hidden even when showCount is true.
        m_itemcount.Object.SetActive(showCount && count > 1);
    }

    public void SetItemRarityType(int rarityType) => m_name.Colour = ColorTools.GetRarityTextColor(rarityType);
}
