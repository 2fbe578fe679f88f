/*
 * Shows a chest with its level, its promises and its opening buttons, and starts the openings.
 * Init stores the chest's state and table row and draws them. RefreshOtherInfo draws what depends
 * on keys and balance, and runs again when either may have changed. It also sets the counts that
 * the two larger buttons show and later open. A tap goes through OpenTreasurePre, which opens,
 * asks to buy keys, or refuses. Level and progress change only through a new Init.
 */
using MessageStruct;

namespace Game;

/// <summary>A chest: how good it has become, what it promises, and the ways to open it.</summary>
public sealed class UiShopChestItem : Component
{
    private const string PromiseKey = "0345e59e-fa0c-45bd-a2ae-5e436dc88b15";
    private const string OpenManyKey = "922800b1-67eb-45a7-bb22-0e02ab8ca5d8";
    private const string BuyKeysKey = "fe815440-d8a5-4800-b5d5-733718ee280e";
    private const string OpeningKey = "95a82f39-5151-4c0a-9c39-a6964b77dc46";

    [Authored] private Label m_titleTmp;
    [Authored] private Label m_levelTmp;
    [Authored] private Label m_expProgressTmp;
    [Authored] private Image m_expProgressImg;
    [Authored] private Label m_minimumTmp1;
    [Authored] private Label m_minimumTmp2;
    [Authored] private Image m_chestImg;
    [Authored] private SceneObject m_key;
    [Authored] private Image m_keyIcon;
    [Authored] private Label m_keyCount;
    [Authored] private SceneObject m_open1;
    [Authored] private Image m_open1CostIcon;
    [Authored] private Label m_open1CostNum;
    [Authored] private SceneObject m_open10;
    [Authored] private Label m_open10Tmp;
    [Authored] private Image m_open10CostIcon;
    [Authored] private Label m_open10CostNum;
    [Authored] private SceneObject m_open100;
    [Authored] private Label m_open100Tmp;
    [Authored] private Image m_open100CostIcon;
    [Authored] private Label m_open100CostNum;
    [Authored] private SceneObject m_openAD;
    [Authored] private SceneObject m_info;

    /// <summary>Of the button for an advertisement, then of those for one, several and many.</summary>
    [Authored] private UiRedPoint[] m_uiRedPoints = [];

    private readonly EventManager.EventHandlerList m_eventList = [];
    private CsvTreasureChest? csvTreasure;
    private MsgTreasureInfo m_treasureInfo;

    // How many chests the two larger buttons open.
    private int btn10_num;
    private int btn100_num;

    /// <summary>
    /// Counted anew at each use and 0 without a user. Like Balance and KeyPrice it needs the table
    /// row, so it may only be read once csvTreasure is set.
    /// </summary>
    private int Keys => UserManager.Current?.GetItemCount(csvTreasure!.CostItemId) ?? 0;

    /// <summary>
    /// The first number of SupplementPrice is the item that pays when keys run short. One that is
    /// neither kind of diamond gives 0, so nothing counts as affordable.
    /// </summary>
    private int Balance => csvTreasure!.SupplementPrice![0] switch
    {
        ItemIds.Diamond => UserManager.Current?.Diamond ?? 0,
        ItemIds.RedDiamond => UserManager.Current?.RedDiamond ?? 0,
        _ => 0,
    };

    private int KeyPrice => csvTreasure!.KeyPrice(m_treasureInfo.level);

    public void Init(MsgTreasureInfo info)
    {
        m_treasureInfo = info;
        csvTreasure = CsvConfigManager.GetConfig<CsvTreasureChest>(info.id);
        // The null row also makes RefreshOtherInfo return when later events arrive for this hidden
        // cell.
        if (csvTreasure is not { } row)
        {
            ZyLog.LogError(LogModule.Sys, $"Treasure chest config not found: {info.id}");
            Object.SetActive(false);
            return;
        }
        m_titleTmp.Text = row.Title_L;
        m_chestImg.Sprite = AssetBundleManager.Instance.GetSprite(row.Icon, AssetBundleName.HallOther);
        m_levelTmp.Text = info.level.ToString();
        var need = CountForNextLevel();
        // 30 of 100 shows "30/100" and a bar at 0.3. At the highest level the need is 0, which
        // shows "30/--" and a full bar, and keeps 0 from being the divisor.
        m_expProgressTmp.Text = $"{info.exp}/{(need > 0 ? need : "--")}";
        m_expProgressImg.Fill = need > 0 ? (float)info.exp / need : 1;
        ShowPromises();
        RefreshOtherInfo();
        m_openAD.SetActive(info.ad_limit != 0);
    }

    protected override void Created()
    {
        ButtonEvent.Get(m_open1).OnClick(() => OpenTreasurePre(1));
        // The count is read at the tap, not when the handler is attached, so it is the one on the
        // button.
        ButtonEvent.Get(m_open10).OnClick(() => OpenTreasurePre(btn10_num));
        ButtonEvent.Get(m_open100).OnClick(() => OpenTreasurePre(btn100_num));
        ButtonEvent.Get(m_openAD).OnClick(() => ShopManager.Instance.OpenTreasure(m_treasureInfo.id, 1, isAd: true));
        ButtonEvent.Get(m_info).OnClick(() => UiManager.Instance.Show<UiShopProbabilityInfo>(
            UiConfig.UIShopProbabilityInfo, popup => popup.DisplayPoolInfo(m_treasureInfo.id, m_treasureInfo.level)));
        EventManager.addEvent(EventName.User_ItemList_Changed, RefreshOtherInfo, m_eventList);
        EventManager.addEvent(EventName.User_BaseInfo_Changed, RefreshOtherInfo, m_eventList);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    /// <summary>0 at the highest level.</summary>
    private int CountForNextLevel() => m_treasureInfo.level < GlobalData.Instance.maxTreatureLevel
        ? CsvConfigManager.GetConfig<CsvExp>(m_treasureInfo.level + 1)?.ChestCost(csvTreasure!.Type) ?? 0
        : 0;

    private void ShowPromises()
    {
        // The promises are read from the end of the list: the last group for the first, the one
        // before it for the second. With a single group both name the same rarity; an empty list
        // would fail here.
        var rarities = ChestGroup.Of(csvTreasure!.Type, CsvConfigManager.GetConfig<CsvExp>(m_treasureInfo.level)!, [])
            .ConvertAll(static group => group.Rarity);
        m_minimumTmp1.Text = Promise(m_treasureInfo.minimum_1, rarities[^1]);
        m_minimumTmp2.Text = Promise(m_treasureInfo.minimum_2, rarities.Count > 1 ? rarities[^2] : rarities[^1]);
        // The last two kinds of toys are of one rarity.
        m_minimumTmp2.Object.SetActive(csvTreasure.Type != CsvTreasureChest.Toys);
    }

    private string Promise(int openings, int rarity)
    {
        var isToy = csvTreasure!.Type == CsvTreasureChest.Toys;
        // The colour table starts at rarity 1, so rarity 1 takes entry 0. Toys have colours and
        // names of their own, looked up by the rarity itself.
        var colour = isToy ? RarityUtil.GetHeroOrTowerRarity(rarity) : RarityUtil.rarityHexadecimal[rarity - 1];
        var name = isToy ? LocalizedUtil.Instance.GetHeroRarityText(rarity) : LocalizedUtil.Instance.GetRarityText(rarity);
        return LocalizedUtil.Instance.StringHelper(
            PromiseKey, openings.ToString(), $"<b><color=#{colour}><size=24>{name}</size></color></b>");
    }

    private void RefreshOtherInfo()
    {
        if (csvTreasure is not { } row)
        {
            return;
        }
        var keys = Keys;
        m_keyIcon.Sprite = AssetBundleManager.Instance.GetItemSprite(row.CostItemId);
        m_keyCount.Text = keys.ToString();
        m_key.SetActive(keys != 0);
        SetOpenCost(m_open1CostIcon, m_open1CostNum, 1);

        // No opening goes beyond the next level: from there on the chest is a better one.
        var left = CountForNextLevel() - m_treasureInfo.exp is > 0 and var missing ? missing : int.MaxValue;
        // How many whole keys the balance buys: 950 at 300 each gives 3. A price of 0 counts as
        // none and is kept from being the divisor.
        var affordable = KeyPrice == 0 ? 0 : Balance / KeyPrice;
        ShowSeveral(row.Btn2_Range!, keys, affordable, left);
        ShowMany(row.Btn3_Range!, keys, affordable, left);
        ShowRedPoints();
    }

    private void ShowSeveral(int[] range, int keys, int affordable, int left)
    {
        // With a range of 2 to 10, 4 keys give 4 and 25 give 10. No keys but money for 6 gives 6.
        // With neither, the count rises to 2, and the button stays although a tap will find too
        // little.
        btn10_num = keys < range[0] && affordable >= range[0] ? Math.Min(affordable, range[1]) : Math.Clamp(keys, range[0], range[1]);
        btn10_num = Math.Min(btn10_num, left);
        // A count held down to 1 by the next level would only repeat the single button.
        m_open10.SetActive(btn10_num > 1);
        m_open10Tmp.Text = LocalizedUtil.Instance.StringHelper(OpenManyKey, btn10_num.ToString());
        SetOpenCost(m_open10CostIcon, m_open10CostNum, btn10_num);
    }

    private void ShowMany(int[] range, int keys, int affordable, int left)
    {
        // Keys count if they reach the range, otherwise the balance if it does. With 20 to 100, 35
        // keys give 35, and 5 keys with money for 60 give 60. If neither reaches 20 the count is
        // 20, but the button is hidden.
        btn100_num = Math.Clamp(keys < range[0] && affordable >= range[0] ? affordable : keys, range[0], range[1]);
        var isShown = keys >= range[0] || affordable >= range[0];
        if (left < btn100_num)
        {
            btn100_num = left;
            // The nearer level replaces the range as the test. With 15 left and 17 keys the button
            // shows 15, even if the range starts at 20; with 10 or fewer left it is hidden.
            isShown = left > 10 && (keys >= left || affordable >= left);
        }
        m_open100.SetActive(isShown);
        m_open100Tmp.Text = LocalizedUtil.Instance.StringHelper(OpenManyKey, btn100_num.ToString());
        SetOpenCost(m_open100CostIcon, m_open100CostNum, btn100_num);
    }

    /// <summary>Keys pay for all or for none.</summary>
    private void SetOpenCost(Image icon, Label cost, int count)
    {
        // 9 keys for 10 openings at 300 each show the currency and "x3000", not a mixture. The
        // product is worked out as a long so that it can't overflow an int.
        var hasKeys = Keys >= count;
        icon.Sprite = AssetBundleManager.Instance.GetItemSprite(hasKeys ? csvTreasure!.CostItemId : csvTreasure!.SupplementPrice![0]);
        cost.Text = $"x{(hasKeys ? count : (long)count * KeyPrice)}";
    }

    private void ShowRedPoints()
    {
        for (var i = 0; i < m_uiRedPoints.Length; i++)
        {
            // The advertisement's point is known by the chest alone, the others by chest and
            // button number, 1 to 3 for one, several and many. The same values go to the point and
            // to the check, so that both mean the same entry.
            object[] extra = i == 0 ? [m_treasureInfo.id] : [m_treasureInfo.id, i];
            m_uiRedPoints[i].SetParams(extra);
            RedPointManager.Instance.CheckRedPoint(i == 0 ? RedPointType.Shop_Treasure_Ad : RedPointType.Shop_Treasure_Key, extra);
        }
    }

    /// <summary>
    /// Keys are tried first and then the whole price from the balance, the same order as in
    /// SetOpenCost, so the tap costs what the button shows.
    /// </summary>
    private void OpenTreasurePre(int count)
    {
        if (!ShopManager.Instance.CanOpenTreasure())
        {
            UiToast.ShowText(OpeningKey);
        }
        else if (Keys >= count)
        {
            Open(count);
        }
        else if (Balance >= (long)count * KeyPrice)
        {
            AskToBuyKeys(count);
        }
        else
        {
            UiShopTips.OpenNotEnough();
        }
    }

    private void Open(int count) => ShopManager.Instance.OpenTreasure(m_treasureInfo.id, count, isAd: false);

    private void AskToBuyKeys(int count)
    {
        var row = csvTreasure!;
        // The keys are described as goods for the question: the price of all of them together, in
        // the chest's currency, and as many keys as openings.
        CommodityInfo keys = new(
            row.ID,
            row.Title_L,
            row.SupplementPrice![0] == ItemIds.RedDiamond ? ShopCurrency.RedDiamond : ShopCurrency.Diamond,
            count * KeyPrice,
            param1: 0,
            [new Item { tid = row.CostItemId, num = count }]);
        // The callback makes the same opening call as with keys in hand, for the count that was
        // asked about.
        UiShopTips.AskToBuy(keys, LocalizedUtil.Instance.StringHelper(BuyKeysKey, count.ToString()), () => Open(count));
    }
}
