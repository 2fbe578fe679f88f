/*
 * Fills a cell with one daily offer and passes its taps on. Init keeps the offer, looks up its
 * item, and draws the item part and then the price part from the two. The tap handlers are
 * attached once in Created and read the kept offer only when tapped, so a later Init gives them a
 * new offer without attaching them again.
 */
using MessageStruct;

namespace Game;

/// <summary>One of the goods of the day.</summary>
public sealed class UiDailyStoreItem : Component
{
    private const string CountKey = "5d9fba18-253b-4264-b5ec-5b901764bb51";

    [Authored] private ComItem m_comitem;

    /// <summary>Lies over the item and takes its taps.</summary>
    [Authored] private SceneObject m_rarity;
    [Authored] private Label m_count;
    [Authored] private Label m_itemLevel;
    [Authored] private Label m_itemName;
    [Authored] private SceneObject m_btnBuy;
    [Authored] private Label m_itemPrice;
    [Authored] private Image m_costImage;
    [Authored] private SceneObject m_adBtn;
    [Authored] private SceneObject m_discountTrans;
    [Authored] private Label m_discount_percent;
    [Authored] private Label m_originPrice;
    [Authored] private SceneObject m_lockMask;
    [Authored] private UiRedPoint m_redpoint;

    private MsgDailyShopItem m_csv;

    public void Init(MsgDailyShopItem offer)
    {
        m_csv = offer;
        if (CsvConfigManager.GetConfig<CsvItem>(offer.commodity.tid) is not { } item)
        {
            // Everything below needs the item's table row, so an offer without one hides the cell
            // and stops here.
            Object.SetActive(false);
            return;
        }
        ShowItem(item, offer.commodity);
        ShowPrice(offer);
        // Only a limit of exactly 0 locks the cell. A negative limit leaves it open, though it
        // shows no discount tag, since that asks for a limit above 0.
        m_lockMask.SetActive(offer.purchase_limit == 0);
        m_redpoint.SetParams(offer.id);
        RedPointManager.Instance.CheckRedPoint(RedPointType.Shop_DailyPack_Ad, offer.id);
    }

    protected override void Created()
    {
        ButtonEvent.Get(m_btnBuy).OnClick(Buy);
        // Both buttons lead to the same call, which passes the offer's id and not how it is paid
        // for.
        ButtonEvent.Get(m_adBtn).OnClick(Buy);
        ButtonEvent.Get(m_rarity, clickEffect: false).OnClick(ShowInformation);
    }

    private void Buy() => ShopManager.Instance.Buy(ProductType.DailyStore, m_csv.id, null, 0);

    private void ShowItem(CsvItem item, Item goods)
    {
        m_comitem.ShowGift(goods.tid, goods.rarity, goods.num);
        m_comitem.SetNum(null, false, false);
        m_comitem.SetText("");

        // Of other things there is one, and the number is its level.
        var isCounted = item.Type is (int)ItemType.Currency or (int)ItemType.Tower or (int)ItemKind.Hero;
        m_count.Text = LocalizedUtil.Instance.StringHelper(CountKey, isCounted ? goods.num.ToString() : "1");
        // Currency with num 500 shows a count of 500 and no level; an item outside the three types
        // with num 3 shows a count of 1 and level 3.
        m_itemLevel.Text = isCounted ? "" : LocalizedUtil.Instance.StringHelper(CommonTextKeys.Level, goods.num.ToString());
        m_itemName.Text = item.Name_L;
        // The offer's own rarity wins; 0 means that it has none, and the item's table rarity is
        // used.
        m_itemName.Colour = ColorTools.GetRarityTextColor(goods.rarity == 0 ? item.RarityType : goods.rarity, item.Type);
    }

    private void ShowPrice(MsgDailyShopItem offer)
    {
        var currency = (ShopCurrency)offer.currency_type;
        m_btnBuy.SetActive(currency != ShopCurrency.Advertisement);
        m_adBtn.SetActive(currency == ShopCurrency.Advertisement);
        m_costImage.Object.SetActive(currency != ShopCurrency.Money);
        if (currency == ShopCurrency.Money)
        {
            m_itemPrice.Text = "￥" + offer.origin_price;
        }
        else if (currency != ShopCurrency.Advertisement)
        {
            // Any currency that reaches this branch and is not the red diamond gets the diamond
            // picture.
            m_costImage.Sprite = AssetBundleManager.Instance.GetItemSprite(
                currency == ShopCurrency.RedDiamond ? ItemIds.RedDiamond : ItemIds.Diamond);
            m_itemPrice.Text = offer.discount_price.ToString();
        }
        m_discountTrans.SetActive(offer.origin_price != offer.discount_price && offer.purchase_limit > 0);
        if (offer.origin_price != offer.discount_price)
        {
            // From 200 down to 150 gives 1 - 0.75 = 0.25 and so "-25%". The cast keeps the
            // fraction in the division, and equal prices never get here.
            var off = Math.Round(1 - (offer.discount_price / (double)offer.origin_price), 2) * 100;
            m_discount_percent.Text = FontHelper.String2FNT($"-{off:0}%");
            m_originPrice.Text = offer.origin_price.ToString();
        }
    }

    private void ShowInformation() => UiManager.Instance.Show<UiItemInfo>(UiConfig.UiItemInfo, info =>
    {
        var goods = m_csv.commodity;
        // Only for currency is the amount handed to the popup; for other goods the number can be a
        // level, so just the rarity goes along.
        if (ItemKind.Of(goods.tid) == ItemType.Currency)
        {
            info.ShowItem(goods.tid, goods.num, goods.rarity);
        }
        else
        {
            info.ShowItemWithRarity(goods.tid, goods.rarity);
        }
    });
}
