/*
 * Draws one offer inside a dialog: a reward cell for each of its goods that the item table knows,
 * then the currency's icon and the price.
 */
namespace Game;

/// <summary>What the player is about to buy, and for how much.</summary>
public sealed class UiShopOffer : Component
{
    [Authored] private SceneObject m_goods;
    [Authored] private SceneObject m_item;
    [Authored] private Image m_priceIcon;
    [Authored] private Label m_price;

    private Rows<ComItem>? m_row;

    public void Show(CommodityInfo offer)
    {
        // The cells' holder is made once and used again, so the last offer's cells have to go
        // first.
        m_row ??= new Rows<ComItem>(m_item, m_goods);
        m_row.Clear();
        foreach (var goods in offer.goods)
        {
            if (CsvConfigManager.GetConfig<CsvItem>(goods.tid) is { } item)
            {
                RewardCells.Show(m_row.Add(), item, goods.rarity, goods.num);
            }
        }
        // Every currency but RedDiamond gets the diamond's icon.
        m_priceIcon.Sprite = AssetBundleManager.Instance.GetItemSprite(
            offer.currency == ShopCurrency.RedDiamond ? ItemIds.RedDiamond : ItemIds.Diamond);
        // Prices are paid in whole numbers.
        m_price.Text = ((int)offer.price).ToString();
    }
}
