/*
 * Counts what a shop red point should show. GetRedPointCount picks a counter by the node's type,
 * and the counters combine config tables with the last server answers that ShopManager holds in
 * its m_last fields. Where an answer is absent they return 0 and, while the hall is shown, call
 * the matching request so that a later check can count. ResetShopData sets those fields back to
 * null, and the cycle begins again. The ad counts are also 0 while the global ad switch is off,
 * and then nothing is requested for them.
 */
using MessageStruct;

namespace Game;

// What is free in the shops. Without an answer of the server the count is 0 until it comes.
public sealed partial class ShopManager : IRedPointChecker
{
    private static bool IsAdRedPointOn => GlobalData.Instance.isAdCheckRedPoint;

    /// <summary>What is missing is fetched only where red points are seen.</summary>
    private static bool IsInHall => UiManager.Peek?.HasUi(UiConfig.UiHallMain) == true;

    /// <summary>
    /// Root serves as "no match" here: CountTravelAds compares the result with one of the three
    /// travel types, so rows of other shop types drop out.
    /// </summary>
    public static RedPointType OperaType2RedPointType(int shopType) => (ProductType)shopType switch
    {
        ProductType.Opera => RedPointType.Travel_Daily_Ad,
        ProductType.OperaWeekly => RedPointType.Travel_Weekly_Ad,
        ProductType.OperaMonthly => RedPointType.Travel_Monthly_Ad,
        _ => RedPointType.Root,
    };

    /// <param name="extra">An offer's id, or a chest's and for its keys also the number of the button.</param>
    public int GetRedPointCount(RedPointNode node, object[]? extra)
    {
        // A null or empty array leaves the id null, which the counters take as "all offers
        // together". The first element is unboxed, so it has to be a boxed int.
        int? id = extra is { Length: > 0 } ? (int)extra[0] : null;
        switch (node.m_type)
        {
            case RedPointType.Travel_Daily_Ad or RedPointType.Travel_Weekly_Ad or RedPointType.Travel_Monthly_Ad:
                return IsAdRedPointOn ? CountTravelAds(node.m_type, id) : 0;
            case RedPointType.Shop_DailyPack_Ad:
                return IsAdRedPointOn ? CountDailyAds(id) : 0;
            case RedPointType.Shop_DailyPack_Refresh:
                return IsAdRedPointOn && HasOrGetDailyStore() ? m_lastDailyStoreDate!.Value.reload_count : 0;
            case RedPointType.Shop_Treasure_Ad:
                // Each chest is held at 0 before the sum, so a negative limit takes nothing from
                // the others: limits 2 and -1 give 2.
                return IsAdRedPointOn && HasOrGetTreasure()
                    ? m_lastTreasureData!.Where(chest => id == null || chest.id == id).Sum(static chest => Math.Max(0, chest.ad_limit))
                    : 0;
            case RedPointType.Shop_Treasure_Key:
                // Keys belong to the player and are no advertisement, so the ad switch is not
                // asked.
                return HasOrGetTreasure() ? CountTreasureKeys(extra) : 0;
            case RedPointType.Activity_FirstRecharge:
                return GetFirstRechargeRewardRedPointCount();
            default:
                ZyLog.LogError(LogModule.Sys, $"[ShopManagerRedPointChecker]无法检查红点类型{node.m_type}");
                return 0;
        }
    }

    /// <summary>Gifts for the first payment that wait to be claimed.</summary>
    public int GetFirstRechargeRewardRedPointCount()
    {
        if (m_lastFirstRechargeData is not { } known)
        {
            // The discard is a conditional call: the right side runs only in the hall.
            _ = IsInHall && GetFirstRechargeInfo(force: false);
            return 0;
        }
        // A row's ID is compared as a day number. With unlock_day 3 and day 1 received, rows 2 and
        // 3 count, giving 2. A null received_days means that nothing was claimed yet.
        return known.has_recharge
            ? CsvConfigManager.GetConfig<CsvFirstRecharge>().Count(row => row.ID <= known.unlock_day && known.received_days?.Contains(row.ID) != true)
            : 0;
    }

    /// <summary>Whether the keys are enough for one of the buttons that open several chests at once.</summary>
    /// <param name="button">2 for several, 3 for many.</param>
    public static bool IsTreasureKeyEnoughForDisplayCount(CsvTreasureChest row, MsgTreasureInfo chest, int keys, int button)
    {
        // The range must have exactly two entries; null or another length makes the button count
        // as not affordable.
        if (chest.id != row.ID || (button == 2 ? row.Btn2_Range : row.Btn3_Range) is not [var least, var most])
        {
            return false;
        }
        // Nobody opens more at once than the chest needs for its next level.
        var needed = chest.level < GlobalData.Instance.maxTreatureLevel
            ? (CsvConfigManager.GetConfig<CsvExp>(chest.level + 1)?.ChestCost(row.Type) ?? 0) - chest.exp
            : 0;
        // The clamp also lifts the count above the keys: 3 keys with a range of 5 to 10 give 5.
        // Both returns below therefore compare with the keys again.
        var count = Math.Clamp(keys, least, most);
        var isCapped = needed > 0 && count > needed;
        if (button == 2)
        {
            count = isCapped ? needed : count;
            // With range 2 to 9, 6 keys and 4 needed, the count drops from 6 to 4 and the answer
            // is true. With 1 needed it drops to 1, which is no multiple opening, so the answer is
            // false.
            return count <= keys && (needed <= 0 || count > 1);
        }
        // With range 10 to 50 and 30 keys, 12 needed gives true, but 8 needed gives false because
        // fewer than ten would be opened.
        return isCapped ? needed >= 10 && keys >= needed : keys >= least;
    }

    /// <summary>
    /// True guarantees that m_lastDailyStoreDate is set, which the callers' null-forgiving reads
    /// rely on.
    /// </summary>
    private bool HasOrGetDailyStore()
    {
        // Called on each check in the hall, even with data at hand; GetDailyStoreInfo decides
        // whether to ask.
        _ = IsInHall && GetDailyStoreInfo();
        return m_lastDailyStoreDate != null;
    }

    /// <summary>
    /// Gives the same guarantee for m_lastTreasureData, on which CountTreasureKeys relies too.
    /// </summary>
    private bool HasOrGetTreasure()
    {
        _ = IsInHall && GetTreasureAndPackInfo();
        return m_lastTreasureData != null;
    }

    private int CountTravelAds(RedPointType type, int? id)
    {
        if (m_lastTravelSalesMsg is not { } known)
        {
            _ = IsInHall && GetTravelSalesInfo(force: false);
            return 0;
        }
        // What is left of an offer is its limit minus the count in the answer, never below 0:
        // limit 3 with 1 used gives 2, with 5 used gives 0.
        return CsvConfigManager.GetConfig<CsvShop>()
            .Where(row => row.CurrType == (int)ShopCurrency.Advertisement && OperaType2RedPointType(row.ShopType) == type && (id == null || row.ID == id))
            .Sum(row => Math.Max(0, row.MaxLimit - known.travel_sales_info!.Find(bought => bought.id == row.ID).count));
    }

    /// <summary>
    /// Without an id only offers paid by advertisement are summed; with an id that offer is taken
    /// whatever its currency.
    /// </summary>
    private int CountDailyAds(int? id) => HasOrGetDailyStore()
        ? m_lastDailyStoreDate!.Value.daily_shop_list!
            .Where(offer => id == null ? offer.currency_type == (int)ShopCurrency.Advertisement : offer.id == id)
            .Sum(static offer => Math.Max(0, offer.purchase_limit))
        : 0;

    /// <summary>
    /// Without parameters the result is a number of keys; with an id and a button it is only 1 or
    /// 0, for whether that button can be used.
    /// </summary>
    private int CountTreasureKeys(object[]? extra)
    {
        var rows = CsvConfigManager.GetConfig<CsvTreasureChest>();
        if (extra is not { Length: > 0 })
        {
            return rows.Sum(CountKeys);
        }
        if (rows.Find(row => row.ID == (int)extra[0]) is not { } chest)
        {
            return 0;
        }
        // An id alone leaves the button at 0, which ends in the error branch, so both have to be
        // given.
        var button = extra.Length > 1 ? (int)extra[1] : 0;
        switch (button)
        {
            case 1:
                return CountKeys(chest) > 0 ? 1 : 0;
            case 2 or 3:
                // The id test at the start of the called method turns down an entry that is not
                // this chest's.
                var state = m_lastTreasureData!.Find(state => state.id == chest.ID);
                return IsTreasureKeyEnoughForDisplayCount(chest, state, CountKeys(chest), button) ? 1 : 0;
            default:
                ZyLog.LogError(LogModule.Sys, $"[ShopManagerRedPointChecker]:未知的参数{button}");
                return 0;
        }

        // Without a current user there are no keys.
        static int CountKeys(CsvTreasureChest row) => UserManager.Current?.GetItemCount(row.CostItemId) ?? 0;
    }
}
