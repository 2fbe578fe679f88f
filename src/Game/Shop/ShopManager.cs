using MessageStruct;

namespace Game;

/// <summary>
/// Knows the shops as the server last described them, tells the screens of every change, and buys what the player wants. What was asked
/// for once is kept until the next login.
/// </summary>
public sealed partial class ShopManager
{
    private const float LoginShopPreloadTimeoutSec = 16;

    private Routine? m_preload;

    public static ShopManager Instance => GameService<ShopManager>.Get(static () => new ShopManager());

    /// <summary>The goods of the day are yesterday's.</summary>
    public bool IsNextDay { get; set; }

    public void Init()
    {
        ActivityQueueManager.Instance.RegisterActivity(ActivityQueueManager.FirstRechargeActivityId, this);
        EventManager.addEvent<int>(EventName.Msg_Buy, OnBought);
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, ClearOldShopData);
        EventManager.addEvent(EventName.System_Logout, ClearForLogout);
        EventManager.addEvent(EventName.System_On_LoginComplete, FlushPendingAdRewardSends);
    }

    /// <summary>Fetches what the hall and the shops show. A slow server does not hold the player up for long.</summary>
    public void PreloadLoginShopData(Action onComplete)
    {
        m_preload?.Stop();
        m_preload = GlobalCoroutineManager.Instance.StartGlobalCoroutine(Preload(onComplete));
    }

    public void ClearOldShopData(CustomUser profile) => ResetShopData(notifyListeners: true);

    /// <param name="notifyListeners">Open screens then ask again for what they show.</param>
    public void ResetShopData(bool notifyListeners)
    {
        m_lastDailyStoreDate = null;
        m_lastTreasureData = null;
        m_lastTravelSalesMsg = null;
        m_lastRechargeLimitData = null;
        m_lastFirstRechargeData = null;
        canGetDailyStore = canGetTreasure = canRefreshTraval = canGetRechargeLimit = canGetFirstRecharge = true;
        canOpenTreasure = canRefreshDailyStore = false;
        m_pendingFirstRechargeRefresh = false;
        if (notifyListeners)
        {
            EventManager.sendEvent(EventName.Shop_Reset);
        }
    }

    public void ClearForLogout() => ResetShopData(notifyListeners: false);

    private IEnumerator<Wait> Preload(Action onComplete)
    {
        var pending = 0;
        Func<Action<bool>, bool>[] requests =
        [
            GetDailyStoreInfo,
            GetTreasureAndPackInfo,
            onAnswer => GetTravelSalesInfo(force: false, onAnswer),
            onAnswer => GetRechargeLimitInfo(force: false, onAnswer),
            onAnswer => GetFirstRechargeInfo(force: false, onAnswer),
            GetEquityInfo,
        ];
        foreach (var request in requests)
        {
            pending++;
            if (!request(_ => pending--))
            {
                pending--;
            }
        }
        var end = World.Current.Clock.RealTime + LoginShopPreloadTimeoutSec;
        yield return Wait.Until(() => pending == 0 || World.Current.Clock.RealTime >= end);
        if (pending > 0)
        {
            ZyLog.LogWarning(LogModule.Net, $"<color=yellow>[Shop] 登录商店数据预加载超时，pending={pending}</color>");
        }
        m_preload = null;
        onComplete();
    }
}
