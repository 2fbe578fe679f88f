using MessageStruct;

namespace Game;

// What the server says about the shops. Every answer that is kept goes to the screens as an event.
public sealed partial class ShopManager
{
    private S_To_C_1016? m_lastDailyStoreDate;
    private Deadline m_nextDay;
    private List<MsgTreasureInfo>? m_lastTreasureData;
    private S_To_C_1018? m_lastTravelSalesMsg;

    /// <summary>Seconds since the start, at any game speed.</summary>
    private double m_lastTravelSalesReceivedAt;
    private List<MsgPurchaseLimitationItem>? m_lastRechargeLimitData;

    // One request of a kind at a time. The last two also need an answer first: nobody refreshes or opens what he does not see.
    private bool canGetDailyStore = true;
    private bool canGetTreasure = true;
    private bool canRefreshTraval = true;
    private bool canGetRechargeLimit = true;
    private bool canRefreshDailyStore;
    private bool canOpenTreasure;

    /// <param name="onComplete">Hears whether it worked, if a request was needed.</param>
    /// <returns>False when the answer is known or on its way.</returns>
    public bool GetDailyStoreInfo(Action<bool>? onComplete = null)
    {
        if (m_lastDailyStoreDate != null || !canGetDailyStore)
        {
            return false;
        }
        canGetDailyStore = false;
        AskDailyStore(new C_To_S_1016 { cat = 1 }, "请求每日商店数据失败！", reply =>
        {
            canGetDailyStore = canRefreshDailyStore = true;
            onComplete?.Invoke(reply.ret == 1);
        });
        return true;
    }

    /// <summary>Tells the screens again, with the time that has passed since.</summary>
    public void CheckStoreInfo()
    {
        if (m_lastDailyStoreDate is { } goods)
        {
            EventManager.sendEvent(EventName.Shop_DailyStoreInfoChanged, goods with { cur_server_time = goods.refresh_time - m_nextDay.Left });
        }
    }

    /// <summary>False while new goods are on their way, and before the first ones are known.</summary>
    public bool CanRefreshDailyStore() => canRefreshDailyStore;

    public bool CanReloadDailyStore() => m_lastDailyStoreDate is { reload_count: > 0 };

    /// <summary>Has other goods brought, for an advertisement that was watched. So it does not matter that the shops may be read anew just now.</summary>
    public void RefreshDailyStore()
    {
        canRefreshDailyStore = false;
        if (IsNextDay)
        {
            // They come by themselves.
            AdManager.Instance.Owe(AdManager.Placement_ShopDailyRefresh);
            GetDailyStoreInfo();
            UiToast.ShowText(NewDayKey, 2);
            return;
        }
        AskDailyStore(
            new C_To_S_1016 { cat = 2 },
            "重置每日商店数据失败！",
            reply =>
            {
                canRefreshDailyStore = true;
                UiToast.ShowTrouble(reply.ret, reply.info);
            },
            new AdReward(AdManager.Placement_ShopDailyRefresh, "daily_store_refresh"));
    }

    public bool GetTreasureAndPackInfo(Action<bool>? onComplete = null)
    {
        if (m_lastTreasureData != null || !canGetTreasure)
        {
            return false;
        }
        canGetTreasure = false;
        AskTreasure(new C_To_S_1017 { cat = 1 }, "请求宝箱&礼包数据失败！", reply =>
        {
            canGetTreasure = true;
            onComplete?.Invoke(reply.ret == 1);
        });
        return true;
    }

    public void CheckTreasure()
    {
        if (m_lastTreasureData is { } chests)
        {
            EventManager.sendEvent(EventName.Shop_TreasureInfoChanged, chests);
        }
    }

    /// <summary>False while an opening is on its way, and before the chests are known.</summary>
    public bool CanOpenTreasure() => canOpenTreasure;

    public void OpenTreasure(int treasureId, int openCount, bool isAd)
    {
        if (!canOpenTreasure)
        {
            return;
        }
        canOpenTreasure = false;
        if (isAd)
        {
            AdManager.Instance.ShowRewardedAd(
                ResolveAdPlacementForTreasure(treasureId),
                () => SendOpenTreasure(treasureId, openCount, isAd: true),
                () => canOpenTreasure = true);
        }
        else
        {
            SendOpenTreasure(treasureId, openCount, isAd: false);
        }
    }

    public void SendOpenTreasure(int treasureId, int openCount, bool isAd)
    {
        C_To_S_1017 request = new() { cat = isAd ? 3 : 2, treasure_id = treasureId, count = isAd ? 1 : openCount };
        AskTreasure(
            request,
            "开启宝箱失败！",
            static reply =>
            {
                if (reply.ret == 1)
                {
                    GuideManager.Instance.NotifyGameEvent("chest_opened_once");
                }
                else
                {
                    TellNotBought(reply.info);
                }
            },
            isAd ? new AdReward(ResolveAdPlacementForTreasure(treasureId), $"treasure:{treasureId}") : null);
    }

    /// <param name="force">Asks even when the answer is known.</param>
    /// <returns>False when nothing was sent; what is known went to the screens, with the time that has passed since.</returns>
    public bool GetTravelSalesInfo(bool force, Action<bool>? onComplete = null)
    {
        if (!force && m_lastTravelSalesMsg is { } known)
        {
            var elapsed = (int)(World.Current.Clock.RealTime - m_lastTravelSalesReceivedAt);
            EventManager.sendEvent(EventName.Shop_TravelSalesChanged, known with
            {
                daily_time = Math.Max(0, known.daily_time - elapsed),
                weekly_time = Math.Max(0, known.weekly_time - elapsed),
                monthly_time = Math.Max(0, known.monthly_time - elapsed),
            });
            return false;
        }
        if (!canRefreshTraval)
        {
            return false;
        }
        canRefreshTraval = false;
        SocketManager.Instance.SendMsg(static () => new C_To_S_1018(), reply =>
        {
            canRefreshTraval = true;
            if (reply is { ret: 1, travel_sales_info: not null })
            {
                m_lastTravelSalesMsg = reply;
                m_lastTravelSalesReceivedAt = World.Current.Clock.RealTime;
                EventManager.sendEvent(EventName.Shop_TravelSalesChanged, reply);
                RedPointManager.Instance.CheckRedPoint(RedPointType.HallMain_Travel);
            }
            else
            {
                ZyLog.Log(LogModule.Sys, "获取旅行商人数据失败！");
            }
            onComplete?.Invoke(reply.ret == 1);
        });
        return true;
    }

    public bool GetRechargeLimitInfo(bool force, Action<bool>? onComplete = null)
    {
        if ((!force && m_lastRechargeLimitData != null) || !canGetRechargeLimit)
        {
            return false;
        }
        canGetRechargeLimit = false;
        SocketManager.Instance.SendMsg(static () => new C_To_S_1030 { cat = 1 }, reply =>
        {
            canGetRechargeLimit = true;
            if (reply.ret == 1)
            {
                m_lastRechargeLimitData = reply.commodity_list ?? [];
                CheckRechargeLimitInfo();
            }
            else
            {
                ZyLog.Log(LogModule.Sys, "获取充值限购数据失败：" + reply.info);
            }
            onComplete?.Invoke(reply.ret == 1);
        });
        return true;
    }

    public void CheckRechargeLimitInfo()
    {
        if (m_lastRechargeLimitData is { } limits)
        {
            EventManager.sendEvent(EventName.Shop_RechargeLimitChanged, limits);
        }
    }

    /// <summary>How often a limited offer was bought.</summary>
    public int GetPurchaseLimitedCount(int shopId) => m_lastRechargeLimitData?.Find(bought => bought.id == shopId).count ?? 0;

    public int GetRechargePurchasedCount(int shopId) => GetPurchaseLimitedCount(shopId);

    /// <summary>Asks how long the lasting advantages last. They go into the profile.</summary>
    public bool GetEquityInfo(Action<bool>? onComplete = null)
    {
        SocketManager.Instance.SendMsg(static () => new C_To_S_1027(), reply =>
        {
            if (reply.ret == 1 && UserManager.Current is { } user)
            {
                user.SetNoAds(user.NoAds, reply.no_ad_time, sendEvent: false);
                user.SetDoubleExp(user.DoubleExp, reply.double_exp_time, sendEvent: false);
                user.SetGameSpeedUp(user.GameSpeedUp, reply.game_speed_up_time, sendEvent: true);
            }
            else
            {
                ZyLog.Log(LogModule.Sys, "获取权益数据失败！");
            }
            onComplete?.Invoke(reply.ret == 1);
        });
        return true;
    }

    /// <summary>Money has changed what can be bought how often.</summary>
    public void RefreshAfterCashPayment()
    {
        GetTravelSalesInfo(force: true);
        GetRechargeLimitInfo(force: true);
        SendFirstRechargeMsg(FetchFirstRecharge, 0, null, queueWhenBusy: true);
    }

    private void AskDailyStore(C_To_S_1016 request, string failure, Action<S_To_C_1016> answered, AdReward? earned = null) =>
        Ask(request, reply =>
        {
            if (reply is { ret: 1, daily_shop_list: not null })
            {
                IsNextDay = false;
                m_lastDailyStoreDate = reply;
                m_nextDay = new(reply.refresh_time - reply.cur_server_time);
                CheckStoreInfo();
                RedPointManager.Instance.CheckRedPoint(RedPointType.ComActionBar_Shop);
            }
            else
            {
                ZyLog.Log(LogModule.Sys, failure);
            }
            answered(reply);
        }, earned);

    private void AskTreasure(C_To_S_1017 request, string failure, Action<S_To_C_1017> answered, AdReward? earned = null) =>
        Ask(request, reply =>
        {
            canOpenTreasure = true;
            if (reply is { ret: 1, treasure_infos: not null })
            {
                m_lastTreasureData = reply.treasure_infos;
                CheckTreasure();
                RedPointManager.Instance.CheckRedPoint(RedPointType.ComActionBar_Shop);
            }
            else
            {
                ZyLog.Log(LogModule.Sys, failure);
            }
            answered(reply);
        }, earned);

    /// <param name="earned">For what an advertisement has paid for.</param>
    private void Ask<TReply>(IRequest<TReply> request, Action<TReply> answered, AdReward? earned)
        where TReply : struct
    {
        if (earned is { } reward)
        {
            AskForAdReward(request, answered, reward);
        }
        else
        {
            SocketManager.Instance.SendMsg(() => request, answered);
        }
    }
}
