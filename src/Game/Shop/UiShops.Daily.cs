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
    private Routine? m_countdown;

    // The server's clock when the goods came, and ours.
    private long m_dailyStoreServerTime;
    private long m_dailyStoreRefreshTime;
    private double m_dailyStoreReceivedAt;

    /// <summary>The end of the day was noted; it counts once.</summary>
    private bool m_dailyStoreExpiryRefreshRequested;

    private long ServerTime => m_dailyStoreServerTime + (long)(Clock.RealTime - m_dailyStoreReceivedAt);

    private long SecondsLeft => m_dailyStoreRefreshTime <= 0 ? 0 : Math.Max(0, m_dailyStoreRefreshTime - ServerTime);

    private void InitDaily()
    {
        m_dailyCells = new(m_dailyItem, m_dailyRoot);
        ButtonEvent.Get(m_ad_reloadBtn).OnClick(RefreshByAd);
        EventManager.addEvent<S_To_C_1016>(EventName.Shop_DailyStoreInfoChanged, OnDailyStoreInfoChanged, m_eventList);
    }

    private static void RefreshDailyPage()
    {
        if (!ShopManager.Instance.GetDailyStoreInfo())
        {
            ShopManager.Instance.CheckStoreInfo();
        }
    }

    private static void RefreshByAd()
    {
        if (ShopManager.Instance.CanReloadDailyStore())
        {
            AdManager.Instance.ShowRewardedAd(AdManager.Placement_ShopDailyRefresh, ShopManager.Instance.RefreshDailyStore);
        }
        else
        {
            UiToast.ShowText(NoRefreshLeftKey);
        }
    }

    private void OnDailyStoreInfoChanged(S_To_C_1016 goods)
    {
        m_dailyCells.Show(goods.daily_shop_list!, static (cell, offer) => cell.Init(offer));
        m_remainCount.Text = $"x{goods.reload_count}";

        // What is told again is older than what our own clock has made of it.
        if (goods.refresh_time != m_dailyStoreRefreshTime || goods.cur_server_time >= ServerTime)
        {
            m_dailyStoreServerTime = goods.cur_server_time;
            m_dailyStoreRefreshTime = goods.refresh_time;
            m_dailyStoreReceivedAt = Clock.RealTime;
        }
        if (SecondsLeft > 0)
        {
            m_dailyStoreExpiryRefreshRequested = false;
        }
        m_countdown?.Stop();
        m_countdown = GlobalCoroutineManager.Instance.StartGlobalCoroutine(CountDown());
        RedPointManager.Instance.CheckRedPoint(RedPointType.Shop_DailyPack_Refresh);
    }

    private IEnumerator<Wait> CountDown()
    {
        while (true)
        {
            var left = SecondsLeft;
            m_remainTime.Text = $"{left / 3600:D2}:{left / 60 % 60:D2}:{left % 60:D2}";
            if (left == 0)
            {
                break;
            }
            yield return Wait.RealSeconds(1);
        }
        if (!m_dailyStoreExpiryRefreshRequested)
        {
            m_dailyStoreExpiryRefreshRequested = true;
            ShopManager.Instance.IsNextDay = true;
            ShopManager.Instance.ResetShopData(notifyListeners: true);
            ShopManager.Instance.GetDailyStoreInfo();
        }
    }
}
