namespace Game;

/// <summary>The way to the till for one offer.</summary>
public sealed class UiShopPay : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
    }

    public void PayPre(int shopId, string source, int param1)
    {
        Hide(UiActionType.Pop);
        if (CsvConfigManager.GetConfig<CsvShop>(shopId) is { } row)
        {
            ShopManager.Instance.Buy((ProductType)row.ShopType, shopId, source, param1);
        }
    }
}
