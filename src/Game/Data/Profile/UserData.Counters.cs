namespace Game;

// Counters that the server owns. A change comes with the value the server thinks was there and the new one: a difference is only
// logged, the new value always holds, and an absent one leaves the counter as it is.
public sealed partial class UserData
{
    public void SetRedDiamond(int? oldCount, int? newCount)
    {
        RedDiamond = Reconcile("红钻数据", RedDiamond, oldCount, newCount);
        EventManager.sendEvent(EventName.User_BaseInfo_Changed);
    }

    public void SetBlueDiamond(int? oldCount, int? newCount)
    {
        Diamond = Reconcile("蓝钻数据", Diamond, oldCount, newCount);
        EventManager.sendEvent(EventName.User_BaseInfo_Changed);
    }

    public void SetExp(long? oldCount, long? newCount)
    {
        var levelBefore = GetLevel();
        Exp = Reconcile("经验数据", Exp, oldCount, newCount);
        var levelNow = GetLevel();
        for (var level = levelBefore + 1; level <= levelNow; level++)
        {
            AppsFlyerChannelEvents.LevelAchieved(level);
        }
        EventManager.sendEvent(EventName.User_BaseInfo_Changed);
    }

    public void SetNoAds(long? oldCount, long? newCount, bool sendEvent)
    {
        NoAds = Reconcile("免广权益数据", NoAds, oldCount, newCount);
        Send(EventName.User_Equity_Changed, sendEvent);
    }

    public void SetDoubleExp(long? oldCount, long? newCount, bool sendEvent)
    {
        DoubleExp = Reconcile("双倍经验权益数据", DoubleExp, oldCount, newCount);
        Send(EventName.User_Equity_Changed, sendEvent);
    }

    public void SetGameSpeedUp(long? oldCount, long? newCount, bool sendEvent)
    {
        GameSpeedUp = Reconcile("游戏加速权益数据", GameSpeedUp, oldCount, newCount);
        Send(EventName.User_Equity_Changed, sendEvent);
    }

    public void SetSeasonPassAdvencedState(bool? oldValue, bool? newValue, bool sendEvent)
    {
        HasAdvencedPass = Reconcile("赛季通行证购买数据", HasAdvencedPass, oldValue, newValue, "newValue");
        Send(EventName.UI_SeasonPass_Advenced_Updata, sendEvent);
    }

    /// <summary>The account level: the last row of the table that the experience reaches, counted from 1.</summary>
    public int GetLevel() => Math.Max(1, CsvConfigManager.GetConfig<CsvExp>().FindLastIndex(row => row.Exp <= Exp) + 1);

    private static T Reconcile<T>(string what, T local, T? expected, T? received, string receivedName = "newcount")
        where T : struct, IEquatable<T>
    {
        if (expected is not { } value || !value.Equals(local))
        {
            ZyLog.LogWarning(LogModule.Sys, $"用户{what}不符！local={local},remote={expected},{receivedName}={received}");
        }
        return received ?? local;
    }
}
