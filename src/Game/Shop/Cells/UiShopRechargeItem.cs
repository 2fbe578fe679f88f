/*
 * Sells one recharge offer that can change into another once its limit is used up. sourceCsv is
 * the row handed in and selfCsv the one now shown and bought. RefreshPurchaseLimitation chooses
 * between them and then draws; language and price changes only draw. After a purchase it must
 * therefore be called for the change to appear.
 */
namespace Game;

/// <summary>Rubies for money. The first time there is something on top; then the same offer goes on without it.</summary>
public sealed class UiShopRechargeItem : Component, ILocalizedScript
{
    private const string AmountKey = "c9fac95c-f2cc-45a6-a885-0a3110f66b5c";

    [Authored] private Image m_icon;
    [Authored] private Label m_desc;
    [Authored] private SceneObject m_payBtn;
    [Authored] private Label m_price;
    [Authored] private SceneObject m_extraObj;
    [Authored] private Label m_extraText;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private CsvShop? sourceCsv;

    /// <summary>What is really for sale.</summary>
    private CsvShop? selfCsv;

    public void Init(CsvShop row)
    {
        sourceCsv = row;
        RefreshPurchaseLimitation();
    }

    public void RefreshPurchaseLimitation()
    {
        if (sourceCsv is { } source)
        {
            selfCsv = GetCurrentRechargeCsv(source);
            RefreshView();
        }
    }

    public void OnLanguageChanged(LanguageType type) => RefreshView();

    protected override void Created()
    {
        ButtonEvent.Get(m_payBtn).OnClick(() => ShopManager.Instance.Buy(ProductType.Recharge, selfCsv!.ID, null, 0));
        EventManager.addEvent(EventName.Shop_IapPricesFetched, RefreshView, m_eventList);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    /// <summary>
    /// With a limit of 1 and 1 bought, the row at ID plus the offset takes over. A row without a
    /// positive limit stays, as does one with no follower in the table.
    /// </summary>
    private static CsvShop GetCurrentRechargeCsv(CsvShop row) =>
        row.MaxLimit <= 0 || ShopManager.Instance.GetPurchaseLimitedCount(row.ID) < row.MaxLimit
            ? row
            : CsvConfigManager.GetConfig<CsvShop>(row.ID + CsvShop.NormalRechargeOffset) ?? row;

    /// <summary>
    /// The count of the reward's first entry, or 0 when there is no entry or no count.
    /// </summary>
    private static int CountFirst(int rewardId) => RewardCells.ItemsOf(rewardId).FirstOrDefault()?.ElementAtOrDefault(1) ?? 0;

    private void RefreshView()
    {
        if (selfCsv is not { } row)
        {
            return;
        }
        var main = CountFirst(row.RewardId);
        var extra = CountFirst(row.Extra_RewardId);
        // The icon goes by the source row, so the picture stays the same when the offer changes.
        m_icon.Sprite = AssetBundleManager.Instance.GetShopRechargeIcon(sourceCsv!.ID);
        m_desc.Text = LocalizedUtil.Instance.StringHelper(AmountKey, (main + extra).ToString());
        PersianTmpTextInstaller.SetLocalizedPrice(m_price, IapProductManager.Instance.GetShownPrice(row.ID));
        m_extraObj.SetActive(extra != 0);
        // 60 with 30 on top shows 90 in the description and "+50%" here. A main count of 0 is left
        // out, as it would be the divisor.
        m_extraText.Text = extra == 0 || main == 0 ? "" : FontHelper.String2FNT($"+{Math.Round(extra * 100.0 / main)}%");
    }
}
