/*
 * Draws one growth pack and starts its purchase. SetPack is the way in and can be called again on
 * the same card: it stores the pack, redraws texts, featured item, rewards and price, and starts
 * the countdown. The countdown updates time and buy button through ShowTime and reports its end
 * through NotifyExpired, which raises Expired for the owner to act on. RefreshPrice also runs on
 * Shop_IapPricesFetched, as prices can arrive after the card is drawn.
 */
using System.Globalization;
using MessageStruct;

namespace Game;

/// <summary>The card of one growth pack: who it is for, what is in it, and how long it can be bought.</summary>
public sealed class UiGrowthPackItem : Component
{
    private const string LeftKey = "10d9af6b-969e-4c2c-b9d7-6f4276ab9d9f";
    private const int RewardsInFullSize = 3;

    [Authored] private Label m_title;
    [Authored] private Label m_explain;
    [Authored] private Label m_price;

    /// <summary>Hidden where the price says everything.</summary>
    [Authored] private SceneObject m_priceIcon;
    [Authored] private Label m_remaining;

    /// <summary>Hidden together with the time.</summary>
    [Authored] private SceneObject m_remainingRoot;
    [Authored] private SceneObject m_buyButton;
    [Authored] private SceneObject m_rewardsRoot;
    [Authored] private SceneObject m_rewardItem;

    // By rarity.
    [Authored] private SceneObject[] m_panels = [];
    [Authored] private Image m_heroImage;
    [Authored] private SceneObject m_towerRoot;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private Rows<ComItem>? m_rewards;
    private MsgGrowthPack m_pack;
    private Countdown? m_countdown;

    /// <summary>The offer that is shown has ended.</summary>
    public event Action<MsgGrowthPack>? Expired;

    /// <summary>
    /// Looked up on each use from the present pack. Null when the shop has no such row; the price
    /// then reads "..." and the pack cannot be bought.
    /// </summary>
    private CsvShop? Shop => CsvConfigManager.GetConfig<CsvShop>(m_pack.shop_id);

    /// <summary>
    /// Gives 0 for an unknown item, which matches no panel, as those count from 1.
    /// </summary>
    public static int GetPackRarity(MsgGrowthPack pack) => CsvConfigManager.GetConfig<CsvItem>(pack.item_id)?.RarityType ?? 0;

    public void SetPack(MsgGrowthPack pack)
    {
        m_pack = pack;
        var texts = CsvConfigManager.GetConfig<CsvGrowthPack>(pack.shop_id);
        // The pack's own title comes first, then the name of the shop row, then nothing.
        m_title.Text = texts?.Title_L ?? Shop?.CommodityName_L ?? "";
        m_explain.Text = texts?.Explain_L ?? "";
        RefreshFeaturedItem();
        RefreshRewards();
        RefreshPrice();
        // Created once; its function reads m_pack each time, so a new pack only needs another
        // Start. Despite its name, remain_time is the end in Unix seconds: an end at 1000 with the
        // clock at 940 leaves 60.
        m_countdown ??= new(() => m_pack.remain_time - Clock.Utc.ToUnixTimeSeconds(), ShowTime, NotifyExpired);
        m_countdown.Start(this);
    }

    protected override void Created()
    {
        ButtonEvent.Get(m_buyButton).OnClick(Buy);
        EventManager.addEvent(EventName.Shop_IapPricesFetched, RefreshPrice, m_eventList);
    }

    /// <summary>
    /// Ends the price subscription with the card, so that no event reaches a destroyed one.
    /// </summary>
    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void Buy()
    {
        // Tested again at the click, since the button's state is only as fresh as the last
        // ShowTime.
        if (Shop != null && !GrowthPackManager.IsExpired(m_pack))
        {
            ShopManager.Instance.Buy(ProductType.GrowthPack, m_pack.shop_id, "成长礼包", m_pack.pack_id);
        }
    }

    private void RefreshFeaturedItem()
    {
        var rarity = GetPackRarity(m_pack);
        for (var i = 0; i < m_panels.Length; i++)
        {
            // Rarity 3 switches on m_panels[2] and switches the others off.
            m_panels[i].SetActive(i + 1 == rarity);
        }
        var kind = ItemKind.Of(m_pack.item_id);
        m_heroImage.Object.SetActive(kind == ItemKind.Hero);
        m_towerRoot.SetActive(kind == ItemType.Tower);
        if (kind == ItemKind.Hero)
        {
            m_heroImage.Sprite = AssetBundleManager.Instance.GetRoleBodySprite(m_pack.item_id);
        }
        else
        {
            TowerModels.Show(m_towerRoot, m_pack.item_id);
        }
    }

    /// <summary>The first thing in the pack is whatever it is offered for.</summary>
    private void RefreshRewards()
    {
        m_rewards ??= new Rows<ComItem>(m_rewardItem, m_rewardsRoot);
        m_rewards.Clear();
        var items = RewardCells.ItemsOf(Shop?.RewardId ?? 0);
        for (var i = 0; i < items.Length; i++)
        {
            // Entry 0 shows the pack's item but keeps the amount and rarity of the reward row.
            // Items without a config row are left out.
            if (CsvConfigManager.GetConfig<CsvItem>(i == 0 ? m_pack.item_id : items[i][0]) is { } item)
            {
                var cell = m_rewards.Add();
                RewardCells.Show(cell, item, items[i].ElementAtOrDefault(2), items[i][1]);
                // Up to three rewards keep their full size; four are scaled to 0.75 and six to
                // 0.5. The cast matters, as whole-number division would give 0 from four on.
                cell.Object.Scale = new System.Numerics.Vector2(Math.Min(1, (float)RewardsInFullSize / items.Length));
            }
        }
    }

    private void RefreshPrice()
    {
        // A missing shop row compares as false here, so it takes the branch without the store
        // price, with the icon hidden.
        var isMoney = Shop?.CurrType == (int)ShopCurrency.Money;
        m_priceIcon.SetActive(Shop != null && !isMoney);
        if (isMoney)
        {
            PersianTmpTextInstaller.SetLocalizedPrice(m_price, IapProductManager.Instance.GetShownPrice(m_pack.shop_id));
        }
        else
        {
            // At most two decimals and no trailing zeros: 4.50 reads "4.5" and 4 reads "4".
            m_price.Text = Shop?.CommdityPrice.ToString("0.##", CultureInfo.InvariantCulture) ?? "...";
        }
    }

    /// <summary>Offers without an end have no time left either.</summary>
    private void NotifyExpired()
    {
        // With remain_time 0 the countdown's difference is negative, yet IsExpired is false below
        // 1, so Expired is not raised.
        if (GrowthPackManager.IsExpired(m_pack))
        {
            Expired?.Invoke(m_pack);
        }
    }

    private void ShowTime(long left)
    {
        m_remainingRoot.SetActive(m_pack.remain_time > 0);
        // The time left is negative for offers without an end or past it, so it is held at 0.
        m_remaining.Text = LocalizedUtil.Instance.StringHelper(LeftKey, TimeText.LongClock(Math.Max(0, left)));
        m_buyButton.Get<Button>()!.Interactable = Shop != null && !GrowthPackManager.IsExpired(m_pack);
    }
}
