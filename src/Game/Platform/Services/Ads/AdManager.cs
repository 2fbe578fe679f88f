namespace Game;

/// <summary>
/// Shows advertisements that earn a reward. Each request it takes ends once, in completion or failure; one that comes while another
/// runs is dropped.
/// </summary>
public sealed class AdManager : Manager<AdManager>
{
    public const string Placement_GameRevival = "game_revival";
    public const string Placement_GameEndDoubleReceive = "game_end_double_receive";
    public const string Placement_GamingBuffRefresh = "gaming_buff_refresh";
    public const string Placement_GamingSpeedup = "game_speed_up";
    public const string Placement_StageSpecialCard = "stage_special_card_enter";
    public const string Placement_ShopDailyRefresh = "shop_daily_store_refresh";
    public const string Placement_ShopDailyAdBuy = "shop_daily_store_ad_buy";
    public const string Placement_ShopTreasureEquipment = "shop_treasure_equipment";
    public const string Placement_ShopTreasureTowerHero = "shop_treasure_tower_hero";
    public const string Placement_ShopTreasureStatue = "shop_treasure_statue";
    public const string Placement_ShopOperaDaily = "shop_opera_daily";
    public const string Placement_ShopOperaWeekly = "shop_opera_weekly";
    public const string Placement_ShopOperaMonthly = "shop_opera_monthly";
    public const string Placement_ShopPowerSupply = "shop_power_supply";
    public const string Placement_PayPickaxe = "game_pay_pickaxe";

    private const string NoAdText = "fdde21c9-0f54-4f75-9c43-c634b25d02c9";
    private const int Completed = 1;

    /// <summary>What was watched for in vain, by placement.</summary>
    private readonly HashSet<string> m_owed = [];

    private Routine? m_loadTimeout;

    /// <summary>Tells late answers to an earlier request from those to the running one.</summary>
    private int m_requestId;
    private bool m_adPending;
    private bool m_adLoaded;

    public override void Init()
    {
        base.Init();
        EventManager.addEvent(EventName.System_Logout, Forget, m_eventList);
        if (!ClientEnv.GetTestPay())
        {
            AdBridge.Instance.Init();
        }
    }

    /// <summary>One is on its way or being watched.</summary>
    public bool IsBusy => m_adPending;

    public bool IsRewardedAdReady(string placement) => ClientEnv.GetTestPay() || AdBridge.Instance.IsRewardedReady(placement);

    /// <param name="placement">What the player watches it for, for the statistics.</param>
    /// <param name="onFailed">Runs before the player is told.</param>
    public void ShowRewardedAd(string placement, Action? onCompleted, Action? onFailed = null)
    {
        if (m_adPending)
        {
            return;
        }
        if (m_owed.Remove(placement))
        {
            onCompleted?.Invoke();
            return;
        }
        DotSystem.Track("ad_exposure", placement);
        DotSystem.Track("ad_click", placement);
        if (ClientEnv.GetTestPay() || UserManager.Current is { NoAds: not 0 })
        {
            onCompleted?.Invoke();
            return;
        }
        if (!IsRewardedAdReady(placement))
        {
            Fail(placement, AdFailureReason.AdError, onFailed);
            return;
        }
        var requestId = ++m_requestId;
        m_adPending = true;
        m_adLoaded = false;
        m_loadTimeout = StartRoutine(WaitForAdLoad(requestId, placement, Math.Max(GlobalData.Instance.adLoadTimeoutSeconds, 0), onFailed));
        ShowAdLoading(requestId);
        AppsFlyerChannelEvents.AdViewTry(placement);
        AdBridge.Instance.ShowRewarded(
            placement,
            () => OnLoaded(requestId),
            network => OnOpened(requestId, placement, network),
            () =>
            {
                if (FinishRequest(requestId))
                {
                    TrackAdComplete(placement, Completed);
                    AppsFlyerChannelEvents.AdViewCompleted(placement);
                    onCompleted?.Invoke();
                }
            },
            reason =>
            {
                if (FinishRequest(requestId))
                {
                    Fail(placement, reason, onFailed);
                }
            });
    }

    /// <summary>The server did not give what was watched for. Nobody watches two advertisements for one thing, so the next try is free.</summary>
    public void Owe(string placement) => m_owed.Add(placement);

    /// <param name="result">1 for a watched advertisement, else an <see cref="AdFailureReason"/>.</param>
    public static void TrackAdComplete(string placement, int result) => DotSystem.Track("ad_complete", placement, result.ToString());

    private static void Fail(string placement, AdFailureReason reason, Action? onFailed)
    {
        TrackAdComplete(placement, (int)reason);
        onFailed?.Invoke();
        UiToast.ShowText(NoAdText);
    }

    /// <summary>What it was watched for is gone, and perhaps somebody else comes back.</summary>
    private void Forget()
    {
        m_owed.Clear();
        if (FinishRequest(m_requestId))
        {
            AdBridge.Instance.CancelRewarded();
        }
    }

    private bool IsLatest(int requestId) => m_adPending && requestId == m_requestId;

    private void OnLoaded(int requestId)
    {
        if (IsLatest(requestId))
        {
            m_adLoaded = true;
            StopLoadTimeout();
            HideAdLoading();
        }
    }

    private void OnOpened(int requestId, string placement, string? network)
    {
        if (IsLatest(requestId) && !string.IsNullOrEmpty(network))
        {
            DotSystem.Track("ad_load", placement, network);
        }
    }

    private IEnumerator<Wait> WaitForAdLoad(int requestId, string placement, float timeout, Action? onFailed)
    {
        yield return Wait.RealSeconds(timeout);
        m_loadTimeout = null;
        if (IsLatest(requestId) && !m_adLoaded)
        {
            AdBridge.Instance.CancelRewarded();
            FinishRequest(requestId);
            Fail(placement, AdFailureReason.AdError, onFailed);
        }
    }

    /// <summary>False when the request has ended before.</summary>
    private bool FinishRequest(int requestId)
    {
        if (!IsLatest(requestId))
        {
            return false;
        }
        m_adPending = false;
        m_adLoaded = false;
        StopLoadTimeout();
        HideAdLoading();
        return true;
    }

    private void StopLoadTimeout()
    {
        m_loadTimeout?.Stop();
        m_loadTimeout = null;
    }

    // The screen may have to be loaded first, and the advertisement may be quicker.
    private void ShowAdLoading(int requestId) => UiManager.Instance.Show<UiWaitFor>(UiConfig.UiAdLoading, screen =>
    {
        if (IsLatest(requestId) && !m_adLoaded)
        {
            screen.SetContent(UiWaitFor.WaitForType.Loading);
        }
        else
        {
            HideAdLoading();
        }
    });

    private static void HideAdLoading() => UiManager.Instance.HideIfOpen(UiConfig.UiAdLoading);
}
