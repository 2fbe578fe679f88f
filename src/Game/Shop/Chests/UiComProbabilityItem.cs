/*
 * Draws one possible content of a chest and keeps its id and rarity, which the tap handler reads
 * when it opens the item popup.
 */
namespace Game;

/// <summary>A thing that a chest can hold. A tap tells more about it.</summary>
public sealed class UiComProbabilityItem : Component
{
    [Authored] private Image iconImg;
    [Authored] private Image itemBoxImg;
    [Authored] private SceneObject m_towerIcon;
    [Authored] private Image m_towerFragment;

    private int m_itemID;
    private int customRarity;

    public void Init(CsvItem item, int rarity)
    {
        (m_itemID, customRarity) = (item.ID, rarity);
        var isTower = item.Type == (int)ItemType.Tower;
        var isToy = isTower || item.Type == (int)ItemKind.Hero;
        iconImg.Object.SetActive(!isTower);
        // Either the model or the flat picture is on, never both, so a cell can be filled again
        // with another type.
        m_towerIcon.SetActive(isTower);
        if (isTower)
        {
            TowerModels.Show(m_towerIcon, item.ID);
        }
        else
        {
            iconImg.Sprite = AssetBundleManager.Instance.GetItemSprite(item.ID);
        }
        // Towers and heroes share the box and the fragment sign, but only towers have a model: a
        // hero gets a flat picture in a toy's box, and anything else a plain box without the sign.
        itemBoxImg.Sprite = isToy
            ? AssetBundleManager.Instance.GetProbabilityItemTowerFragmentRaritySprite(rarity)
            : AssetBundleManager.Instance.GetItemRaritySprite(rarity);
        m_towerFragment.Object.SetActive(isToy);
        m_towerFragment.Sprite = isToy ? AssetBundleManager.Instance.GetItemTowerFragmentRaritySprite(rarity) : null;
    }

    protected override void Created() => ButtonEvent.Get(Object, clickEffect: false).OnClick(() =>
        UiManager.Instance.Show<UiItemInfo>(UiConfig.UiItemInfo, info => info.ShowItem(m_itemID, 0, customRarity)));
}
