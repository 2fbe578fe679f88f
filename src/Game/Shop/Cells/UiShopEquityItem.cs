/*
 * Shows one advantage with its rewards and either its price or the time left. Init draws what
 * comes from the tables, then calls RefreshPriceFromIap for what depends on the player's time left
 * and on the store's prices. That second part also runs alone when prices have been fetched. A
 * language change goes through Init by force, because the row stays the same.
 */
namespace Game;

/// <summary>A lasting advantage: what it does, or how long the player still has it.</summary>
public sealed class UiShopEquityItem : Component, ILocalizedScript
{
    private const string ExtendKey = "72e73be9-fda4-4faf-8640-d61b3f95d45e";
    private const string ForEverKey = "4fd2fca8-0957-402f-982b-5099b86abc23";
    private const string DaysKey = "ac4dbd4a-5d21-4f99-bdf5-7a6dae984a9a";

    // The offers behind the three advantages that a profile knows.
    private const int NoAds = 6001;
    private const int DoubleExp = 6002;
    private const int GameSpeedUp = 6003;

    [Authored] private Label m_title;
    [Authored] private Image m_box;
    [Authored] private SceneObject m_rewardList;
    [Authored] private SceneObject m_rewardItem;
    [Authored] private SceneObject m_buyBtn;
    [Authored] private Label m_price;
    [Authored] private Label m_infoText;
    [Authored] private SceneObject m_ownedMask;
    [Authored] private Label m_remianTime;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private Rows<ComItem>? m_rewards;
    private CsvShopEquity? selfCsv;

    /// <param name="isforce">Shows the same advantage anew.</param>
    public void Init(CsvShopEquity row, bool isforce)
    {
        // The same row returns before the time left is drawn as well, so a caller that wants to
        // see a changed time must pass isforce.
        if (!isforce && selfCsv?.ID == row.ID)
        {
            return;
        }
        selfCsv = row;
        m_title.Text = row.Title_L;
        m_infoText.Text = row.Desc_L;
        if (LocalizedUtil.Instance.GetLocalizedImageSprite(row.Icon) is { } picture)
        {
            m_box.Sprite = picture;
        }
        ShowRewards(row);
        RefreshPriceFromIap();
    }

    public void OnLanguageChanged(LanguageType type)
    {
        if (selfCsv is { } row)
        {
            Init(row, isforce: true);
        }
    }

    protected override void Created()
    {
        ButtonEvent.Get(m_buyBtn).OnClick(() => ShopManager.Instance.Buy(ProductType.Equity, selfCsv!.ShopId, "商城-权益", 0));
        // The list remembers the handler so that OnDestroyed can take it off; otherwise the event
        // would still call a destroyed cell.
        EventManager.addEvent(EventName.Shop_IapPricesFetched, RefreshPriceFromIap, m_eventList);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    /// <summary>Seconds; 0 without the advantage, -1 for ever.</summary>
    private static long GetTimeLeft(int shopId) => shopId switch
    {
        NoAds => UserManager.Current?.NoAds ?? 0,
        DoubleExp => UserManager.Current?.DoubleExp ?? 0,
        GameSpeedUp => UserManager.Current?.GameSpeedUp ?? 0,
        _ => 0,
    };

    private void ShowRewards(CsvShopEquity row)
    {
        m_rewards ??= new Rows<ComItem>(m_rewardItem, m_rewardList);
        m_rewards.Clear();
        // The rewards hang on the shop offer, not on the advantage itself. An offer without a row
        // falls back to reward id 0.
        foreach (var entry in RewardCells.ItemsOf(CsvConfigManager.GetConfig<CsvShop>(row.ShopId)?.Extra_RewardId ?? 0))
        {
            if (CsvConfigManager.GetConfig<CsvItem>(entry[0]) is not { } item)
            {
                continue;
            }
            // An entry is item id, count and perhaps a rarity. A missing third number reads as 0,
            // so the item's own rarity is the lowest possible: 3 against none gives 3, 3 against 5
            // gives 5.
            var rarity = Math.Max(entry.ElementAtOrDefault(2), item.RarityType);
            var cell = m_rewards.Add();
            cell.Init(item.ID, rarity, entry[1]);
            cell.SetText("");
            cell.SetNum(null, false, false);
            cell.SetBottonText(entry[1].ToString());
            cell.SetItemName(item.Name_L);
            cell.SetItemNameColor(ColorTools.GetRarityTextColor(rarity));
        }
    }

    private void RefreshPriceFromIap()
    {
        // Prices can arrive before the first Init, when there is no row to draw.
        if (selfCsv is not { } row)
        {
            return;
        }
        var left = GetTimeLeft(row.ShopId);
        // With 0 the description and the buy button show; above 0 the owned mask replaces the
        // description and the button offers to extend; at -1 the mask stays and the button goes.
        m_ownedMask.SetActive(left != 0);
        m_infoText.Object.SetActive(left == 0);
        m_buyBtn.SetActive(left != -1);
        if (left > 0)
        {
            m_price.Text = LocalizedUtil.Instance.StringHelper(ExtendKey);
        }
        else
        {
            PersianTmpTextInstaller.SetLocalizedPrice(m_price, IapProductManager.Instance.GetShownPrice(row.ShopId));
        }
        const int day = 24 * 60 * 60;
        // Days are rounded up, so a last second still counts as a day: 90000 seconds give (90000 +
        // 86399) / 86400 = 2, and 1 second gives 1.
        m_remianTime.Text = left == -1
            ? LocalizedUtil.Instance.StringHelper(ForEverKey)
            : $"{(left + day - 1) / day} {LocalizedUtil.Instance.StringHelper(DaysKey)}";
    }
}
