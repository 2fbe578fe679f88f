/*
 * Shows the price of a shop offer in one of three layouts, for money, advertisement or an item,
 * and starts the purchase on a tap. Init stores the offer and the product type, and RefreshView
 * draws from them, again whenever purchase counts change or prices are fetched. GetRemainCount
 * decides both the sold-out cover and whether a tap does anything.
 */
using System.Globalization;

namespace Game;

/// <summary>A button that says what an offer costs, whatever it is paid with, and buys it.</summary>
public sealed class UiShopPayBtn : Component
{
    [Authored] private SceneObject m_cashPay;
    [Authored] private SceneObject m_itemPay;
    [Authored] private SceneObject m_adPay;
    [Authored] private Label m_cashPrice;
    [Authored] private Label m_itemPrice;
    [Authored] private Label m_adPrice;
    [Authored] private Image m_itemIcon;

    /// <summary>Covers the price when the limit is reached.</summary>
    [Authored] private SceneObject m_soldOut;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private CsvShop? m_shopCsv;
    private ProductType m_productType;

    /// <summary>
    /// Takes the product type from the offer's own row. Without a row it becomes 0, which
    /// OnClickBuy turns down.
    /// </summary>
    public void Init(int shopId) => Init(shopId, (ProductType)(CsvConfigManager.GetConfig<CsvShop>(shopId)?.ShopType ?? 0));

    public void Init(int shopId, ProductType productType)
    {
        m_shopCsv = CsvConfigManager.GetConfig<CsvShop>(shopId);
        m_productType = productType;
        RefreshView();
    }

    protected override void Created()
    {
        ButtonEvent.Get(Object).SetWaitMessage(EventName.Msg_Buy).OnClick(OnClickBuy);
        EventManager.addEvent<List<MessageStruct.MsgPurchaseLimitationItem>>(EventName.Shop_RechargeLimitChanged, _ => RefreshView(), m_eventList);
        EventManager.addEvent(EventName.Shop_IapPricesFetched, RefreshView, m_eventList);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void RefreshView()
    {
        // A missing offer reads as currency 0, so the null checks below keep the item price and
        // the cover off for it.
        var currency = (ShopCurrency)(m_shopCsv?.CurrType ?? 0);
        m_cashPay.SetActive(currency == ShopCurrency.Money);
        m_adPay.SetActive(currency == ShopCurrency.Advertisement);
        m_itemPay.SetActive(m_shopCsv != null && currency is not (ShopCurrency.Money or ShopCurrency.Advertisement));
        m_soldOut.SetActive(m_shopCsv != null && GetRemainCount(m_shopCsv) == 0);
        if (m_shopCsv is not { } row)
        {
            return;
        }
        switch (currency)
        {
            case ShopCurrency.Advertisement:
                // With a limit of 5 and 2 bought this reads "3/5"; without a positive limit there
                // is nothing to count.
                m_adPrice.Text = row.MaxLimit <= 0 ? "" : $"{GetRemainCount(row)}/{row.MaxLimit}";
                break;
            case ShopCurrency.Money:
                PersianTmpTextInstaller.SetLocalizedPrice(m_cashPrice, IapProductManager.Instance.GetShownPrice(row.ID));
                break;
            default:
                // Up to seven significant digits, with a point as the decimal mark in any culture.
                m_itemPrice.Text = row.CommdityPrice.ToString("G7", CultureInfo.InvariantCulture);
                m_itemIcon.Sprite = AssetBundleManager.Instance.GetItemSprite(currency == ShopCurrency.RedDiamond ? ItemIds.RedDiamond : ItemIds.Diamond);
                break;
        }
    }

    /// <summary>
    /// -1 stands for no limit and is passed on, so callers need only compare with 0. Holding the
    /// result at 0 matters: 6 bought of 5 would otherwise give -1 and look unlimited. A limit of 0
    /// counts as sold out.
    /// </summary>
    private static int GetRemainCount(CsvShop row) =>
        row.MaxLimit == -1 ? -1 : Math.Max(0, row.MaxLimit - ShopManager.Instance.GetPurchaseLimitedCount(row.ID));

    /// <summary>True when something was begun, so that a second tap has to wait.</summary>
    private bool OnClickBuy()
    {
        if (m_shopCsv is not { } row || m_productType == 0 || GetRemainCount(row) == 0)
        {
            return false;
        }
        ShopManager.Instance.Buy(m_productType, row.ID, null, 0);
        return true;
    }
}
