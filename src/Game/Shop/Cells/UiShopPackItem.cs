/*
 * Shows a pack through the one shop offer chosen in it, and buys that offer. Init and the choice
 * popup both end in RefreshSelectedShop, which sets the offer and redraws the cell. It calls
 * OnLanguageChanged for the texts, and that calls RefreshPurchaseLimitation for the price and the
 * sold-out state. The last step also runs alone when prices are fetched, and works only once both
 * the pack and the offer are set.
 */
namespace Game;

/// <summary>A gift pack. The player chooses the tower or hero in it; each choice is an offer of its own.</summary>
public sealed class UiShopPackItem : Component, ILocalizedScript
{
    private const string SoldOutKey = "298b53f8-ece1-4c93-8b8a-368145cace3d";

    private static readonly Colour m_soldOutColour = new(0.45f, 0.45f, 0.45f, 1);

    [Authored] private Image m_box;
    [Authored] private Label m_title;
    [Authored] private SceneObject m_chooseBtn;
    [Authored] private Label m_chooseText;
    [Authored] private SceneObject m_rewardList;
    [Authored] private SceneObject m_rewardItem;
    [Authored] private SceneObject m_buyBtn;
    [Authored] private Label m_price;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private Rows<ComItem>? m_rewards;
    private CsvShopPack? selfCsv;

    /// <summary>The chosen offer.</summary>
    private CsvShop? selfShopCsv;
    private bool m_isSoldOut;

    /// <param name="selectedShopId">0 for the first choice.</param>
    public void Init(CsvShopPack row, int selectedShopId)
    {
        // The pack has to be stored first, because RefreshSelectedShop reads its rarity and its
        // texts.
        selfCsv = row;
        RefreshSelectedShop(GetValidShopId(row, selectedShopId));
    }

    /// <summary>One choice that is sold out ends the whole pack.</summary>
    public void RefreshPurchaseLimitation()
    {
        if (selfCsv is not { } pack || selfShopCsv is not { } shop)
        {
            return;
        }
        m_isSoldOut = IsPackSoldOut(pack);
        m_buyBtn.Get<Button>()!.Interactable = !m_isSoldOut;
        m_buyBtn.Get<Image>()!.Colour = m_isSoldOut ? m_soldOutColour : Colour.White;
        var price = m_isSoldOut ? "" : IapProductManager.Instance.GetShownPrice(shop.ID);
        var text = m_isSoldOut ? LocalizedUtil.Instance.StringHelper(SoldOutKey) : price;
        if (pack.LimitText_L.Length > 0)
        {
            // The text is given what is left and then the total: 1 and 1 while the pack is for
            // sale, 0 and 1 once it is sold out.
            text += "\n" + string.Format(pack.LimitText_L, m_isSoldOut ? 0 : 1, 1);
        }
        PersianTmpTextInstaller.SetLocalizedPrice(m_price, text, price);
    }

    public void OnLanguageChanged(LanguageType type)
    {
        if (selfCsv is { } pack)
        {
            m_title.Text = pack.Title_L;
            m_chooseText.Text = UiShopPackSelect.GetTitle(pack);
            RefreshPurchaseLimitation();
        }
    }

    protected override void Created()
    {
        ButtonEvent.Get(m_chooseBtn).OnClick(Choose);
        ButtonEvent.Get(m_buyBtn).OnClick(Buy);
        EventManager.addEvent(EventName.Shop_IapPricesFetched, RefreshPurchaseLimitation, m_eventList);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    /// <summary>
    /// An id that belongs to the pack is taken as it is. Any other gives way to the first offer
    /// that has a table row; if none has one, Find returns 0.
    /// </summary>
    private static int GetValidShopId(CsvShopPack pack, int shopId) => pack.ShopId!.Contains(shopId)
        ? shopId
        : Array.Find(pack.ShopId!, static id => CsvConfigManager.GetConfig<CsvShop>(id) != null);

    /// <summary>
    /// Offers with a limit of 0 or less are passed over, so they can never end the pack.
    /// </summary>
    private static bool IsPackSoldOut(CsvShopPack pack) => Array.Exists(
        pack.ShopId!,
        static id => CsvConfigManager.GetConfig<CsvShop>(id) is { MaxLimit: > 0 } shop
            && ShopManager.Instance.GetPurchaseLimitedCount(id) >= shop.MaxLimit);

    /// <summary>
    /// The choice goes straight to RefreshSelectedShop, without the check that Init makes.
    /// </summary>
    private void Choose() => UiManager.Instance.Show<UiShopPackSelect>(
        UiConfig.UiShopPackSelect, popup => popup.SetData(selfCsv!, (shopId, _) => RefreshSelectedShop(shopId)));

    private void Buy()
    {
        // Uses the state from the last refresh, so RefreshPurchaseLimitation has to run after a
        // purchase for this to take notice of it.
        if (!m_isSoldOut)
        {
            ShopManager.Instance.Buy(ProductType.ChoosePack, selfShopCsv!.ID, "商城-礼包", 0);
        }
    }

    private void RefreshSelectedShop(int shopId)
    {
        m_rewards ??= new Rows<ComItem>(m_rewardItem, m_rewardList);
        // Cleared before the offer is looked up, so no reward of the previous choice stays behind.
        m_rewards.Clear();
        selfShopCsv = CsvConfigManager.GetConfig<CsvShop>(shopId);
        if (selfShopCsv is not { } shop)
        {
            Object.SetActive(false);
            return;
        }
        m_box.Sprite = AssetBundleManager.Instance.GetShopPackItemBox(selfCsv!.Rarity);
        // No language has changed; this is the shortest way to draw the title, the choice and,
        // through it, the price.
        OnLanguageChanged(LocalizedUtil.Instance.m_CurrentLanguage);
        var items = RewardCells.ItemsOf(shop.RewardId);
        for (var i = 0; i < items.Length; i++)
        {
            // The first entry's item is replaced by the one that belongs to the choice, while its
            // count and rarity still come from the entry. The later entries are shown as they
            // stand.
            var itemId = i == 0 ? UiShopPackSelect.GetSelectItemId(shopId) : items[i][0];
            if (CsvConfigManager.GetConfig<CsvItem>(itemId) is { } item)
            {
                RewardCells.Show(m_rewards.Add(), item, items[i].ElementAtOrDefault(2), items[i][1]);
            }
        }
    }
}
