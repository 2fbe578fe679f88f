/*
 * Runs the daily page as a loop between server and clock. RefreshDailyPage asks for the goods, and
 * the Shop_DailyStoreInfoChanged event brings them to OnDailyStoreInfoChanged, which fills the
 * cells and starts the countdown. When that runs out, OnNextDay drops the old data and asks again.
 * RefreshByAd can bring other goods earlier, after an advertisement.
 */
using MessageStruct;

namespace Game;

// The goods of the day, and the time until there are others.
public sealed partial class UiShops
{
    private const string NoRefreshLeftKey = "369831ee-f72c-421e-b79f-b4d6a24bc8f3";

    [Authored] private SceneObject m_dailyRoot;
    [Authored] private SceneObject m_dailyItem;
    [Authored] private Label m_remainTime;
    [Authored] private Label m_remainCount;
    [Authored] private SceneObject m_ad_reloadBtn;

    private Rows<UiDailyStoreItem> m_dailyCells;
    private Countdown m_countdown;
    private Deadline m_nextDay;

    private void InitDaily()
    {
        m_dailyCells = new(m_dailyItem, m_dailyRoot);
        // The lambda reads m_nextDay anew at each call, so a later answer can replace the deadline
        // without a new Countdown.
        m_countdown = new(() => m_nextDay.Left, left => m_remainTime.Text = TimeText.LongClock(left), OnNextDay);
        ButtonEvent.Get(m_ad_reloadBtn).SetWaitMessage(EventName.Msg_DailyStore).OnClick(RefreshByAd);
        EventManager.addEvent<S_To_C_1016>(EventName.Shop_DailyStoreInfoChanged, OnDailyStoreInfoChanged, m_eventList);
    }

    private static void RefreshDailyPage()
    {
        if (!ShopManager.Instance.GetDailyStoreInfo())
        {
            ShopManager.Instance.CheckStoreInfo();
        }
    }

    /// <summary>True when something was begun, so that a second tap has to wait.</summary>
    private static bool RefreshByAd()
    {
        // Checked before the advertisement, so nobody watches one with no refresh left.
        if (!ShopManager.Instance.CanReloadDailyStore())
        {
            UiToast.ShowText(NoRefreshLeftKey, type: UiToast.ToastType.FAILED);
            return false;
        }
        AdManager.Instance.ShowRewardedAd(AdManager.Placement_ShopDailyRefresh, ShopManager.Instance.RefreshDailyStore);
        return true;
    }

    private void OnDailyStoreInfoChanged(S_To_C_1016 goods)
    {
        m_dailyCells.Show(goods.daily_shop_list!, static (cell, offer) => cell.Init(offer));
        m_remainCount.Text = $"x{goods.reload_count}";
        // Both times come from the server, so a wrong device clock does not distort the rest: 1000
        // minus 400 leaves 600. It is set before Start, because the countdown reads it.
        m_nextDay = new(goods.refresh_time - goods.cur_server_time);
        m_countdown.Start(this);
        // The red point counts reload_count, which this answer may have changed.
        RedPointManager.Instance.CheckRedPoint(RedPointType.Shop_DailyPack_Refresh);
    }

    private static void OnNextDay()
    {
        // The reset comes before the request because it makes canGetDailyStore true again. The
        // request is made here as well because RefreshShopOnReset asks for daily goods only while
        // the daily page is current.
        ShopManager.Instance.IsNextDay = true;
        ShopManager.Instance.ResetShopData(notifyListeners: true);
        ShopManager.Instance.GetDailyStoreInfo();
    }
}
