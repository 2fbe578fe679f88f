/*
 * Draws one offer of the merchant and starts its purchase. Init keeps the row and the number
 * bought; the text for what is left, the sold-out cover and the check in Buy all derive from these
 * two. A cash price may become known only after the cell is drawn, so Created listens for fetched
 * prices and writes the label again, until OnDestroyed takes the handler away.
 */
using System.Globalization;

namespace Game;

/// <summary>One of the travelling merchant's goods.</summary>
public sealed class UiOpera : Component
{
    private const string WatchKey = "32c37d07-a3c9-4143-9c21-73cbac2039c5";
    private const string FreeKey = "24d718d0-8bbb-479d-bae1-2d5d6517c071";

    [Authored] private SceneObject m_btnBuy;

    /// <summary>By rarity.</summary>
    [Authored] private SceneObject[] m_bg = [];

    /// <summary>The button's face for an advertisement; its child "nTimes_Text" tells how often.</summary>
    [Authored] private SceneObject m_nTimesIcon;
    [Authored] private Label m_comNTime;
    [Authored] private Label m_giftName;
    [Authored] private Image m_crruIcon;
    [Authored] private Label m_btnPrice;
    [Authored] private Label m_adText;

    /// <summary>The button's face with a price.</summary>
    [Authored] private SceneObject m_look;

    /// <summary>Covers the face of the button when nothing is left.</summary>
    [Authored] private SceneObject m_soldOut;
    [Authored] private SceneObject m_giftRoot;
    [Authored] private SceneObject m_item;
    [Authored] private UiRedPoint m_redpoint;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private Rows<ComItem>? m_rewards;
    private CsvShop? selfCsv;
    private int purchasedCount;

    /// <summary>
    /// Never below 0: a limit of 3 with 5 bought gives 0. Init has to run first, because the row is
    /// read without a null check.
    /// </summary>
    private int Left => Math.Max(0, selfCsv!.MaxLimit - purchasedCount);

    /// <param name="count">How many the player has bought since the goods came.</param>
    public void Init(CsvShop row, int count)
    {
        (selfCsv, purchasedCount) = (row, count);
        m_giftName.Text = row.CommodityName_L;
        m_comNTime.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.TimesLeft, Left.ToString());
        for (var rarity = 0; rarity < m_bg.Length; rarity++)
        {
            // A rarity past the end uses the last background: with 4 of them, rarity 6 lights
            // index 3.
            m_bg[rarity].SetActive(rarity == Math.Min(row.Rarity, m_bg.Length - 1));
        }
        ShowListItem(RewardCells.ItemsOf(row.RewardId));
        SetPrice(row);
        m_soldOut.SetActive(Left == 0);
        var point = ShopManager.OperaType2RedPointType(row.ShopType);
        m_redpoint.SetRedPointType(point);
        m_redpoint.SetParams(row.ID);
        RedPointManager.Instance.CheckRedPoint(point, row.ID);
    }

    protected override void Created()
    {
        ButtonEvent.Get(m_btnBuy).OnClick(Buy);
        EventManager.addEvent(EventName.Shop_IapPricesFetched, RefreshCashPrice, m_eventList);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void Buy()
    {
        // Counts with the number given to Init, so a purchase shows here only after Init has run
        // again.
        if (Left > 0)
        {
            ShopManager.Instance.Buy(ProductType.Opera, selfCsv!.ID, "旅行商人", 0);
        }
        else
        {
            UiToast.ShowText(CommonTextKeys.SoldOut);
        }
    }

    private void ShowListItem(int[][] items)
    {
        // Made once and then emptied for each Init, so a cell that is filled again does not pile
        // up rewards.
        m_rewards ??= new Rows<ComItem>(m_item, m_giftRoot);
        m_rewards.Clear();
        foreach (var entry in items)
        {
            if (CsvConfigManager.GetConfig<CsvItem>(entry[0]) is { } item)
            {
                // An entry needs at least two numbers, the item ID first; a missing third is
                // passed as 0. An entry whose ID is not in the item table gets no cell.
                RewardCells.Show(m_rewards.Add(), item, entry.ElementAtOrDefault(2), entry[1]);
            }
        }
    }

    private void SetPrice(CsvShop row)
    {
        var currency = (ShopCurrency)row.CurrType;
        m_look.SetActive(currency != ShopCurrency.Advertisement);
        m_nTimesIcon.SetActive(currency == ShopCurrency.Advertisement);
        m_crruIcon.Object.SetActive(currency != ShopCurrency.Money);
        switch (currency)
        {
            case ShopCurrency.Advertisement:
                // With NoAds other than 0 the button offers the goods for free instead of asking
                // to watch.
                m_adText.Text = LocalizedUtil.Instance.StringHelper(UserManager.Current is { NoAds: not 0 } ? FreeKey : WatchKey);
                m_nTimesIcon.Find("nTimes_Text")!.Get<Label>()!.Text = $"{Left}/{row.MaxLimit}";
                break;
            case ShopCurrency.Money:
                RefreshCashPrice();
                break;
            default:
                m_btnPrice.Text = row.CommdityPrice.ToString(CultureInfo.InvariantCulture);
                // Whatever is neither advertisement, cash nor red diamond gets the diamond icon.
                m_crruIcon.Sprite = AssetBundleManager.Instance.GetItemSprite(currency == ShopCurrency.RedDiamond ? ItemIds.RedDiamond : ItemIds.Diamond);
                break;
        }
    }

    private void RefreshCashPrice()
    {
        // The event reaches cells of every currency, even before Init. A missing row compares as
        // unequal, so only cash offers have their label rewritten.
        if (selfCsv?.CurrType == (int)ShopCurrency.Money)
        {
            PersianTmpTextInstaller.SetLocalizedPrice(m_btnPrice, IapProductManager.Instance.GetShownPrice(selfCsv.ID));
        }
    }
}
