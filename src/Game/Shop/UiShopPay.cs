/*
 * Shows one offer's name and price and starts its purchase. Open shows the popup and SetOffer
 * fills it and stores the payment in m_pay; the pay button runs that, and PayPre hides the popup
 * and calls ShopManager.Buy.
 */
namespace Game;

/// <summary>The way to the till for one offer, wherever the player misses it.</summary>
public sealed class UiShopPay : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnPay;
    [Authored] private Label m_name;
    [Authored] private Label m_price;

    /// <summary>
    /// Null until SetOffer has run; a tap before that does nothing.
    /// </summary>
    private Action? m_pay;

    /// <param name="source">Where the player was, for the statistics.</param>
    public static void Open(int shopId, string source) => UiManager.Instance.Show<UiShopPay>(UiConfig.UiShopPay, popup => popup.SetOffer(shopId, source));

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnPay).OnClick(() => m_pay?.Invoke());
    }

    public void PayPre(int shopId, string source, int param1)
    {
        // Hides even if the table lacks the offer, in which case nothing is bought.
        Hide(UiActionType.Pop);
        if (CsvConfigManager.GetConfig<CsvShop>(shopId) is { } row)
        {
            ShopManager.Instance.Buy((ProductType)row.ShopType, shopId, source, param1);
        }
    }

    /// <summary>
    /// Replaces m_pay as well as the texts, so the button pays for the offer that is shown.
    /// </summary>
    private void SetOffer(int shopId, string source)
    {
        m_name.Text = CsvConfigManager.GetConfig<CsvShop>(shopId)?.CommodityName_L ?? "";
        PersianTmpTextInstaller.SetLocalizedPrice(m_price, IapProductManager.Instance.GetShownPrice(shopId));
        m_pay = () => PayPre(shopId, source, 0);
    }
}
