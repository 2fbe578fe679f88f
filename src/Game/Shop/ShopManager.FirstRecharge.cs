/*
 * Keeps the server's last good answer about the first payment and derives from it what the button,
 * the red point and the automatic popup need. SendFirstRechargeMsg is the one way to the server,
 * for fetching and for claiming; canGetFirstRecharge lets a single request run at a time, and a
 * fetch that comes too early can be remembered and sent afterwards. The popup queue asks
 * ShouldShowActivityPop first and then calls ShowActivityPop, which stores the time from which the
 * next cooldown is counted.
 */
using System.Globalization;
using MessageStruct;

namespace Game;

// The gifts for a first payment, and the window that tells of them.
public sealed partial class ShopManager : IActivityQueue
{
    private const int FetchFirstRecharge = 1;
    private const int ClaimFirstRecharge = 2;
    private const int FirstRechargePopupCooldownHours = 8;
    private const string FirstRechargePopupLastShownKeyPrefix = "Shop_FirstRechargePopup_LastShown_";

    /// <summary>
    /// Null until a first answer with ret 1. A failed answer leaves the older data standing, and a
    /// successful claim replaces it just as a fetch does.
    /// </summary>
    private S_To_C_1033? m_lastFirstRechargeData;
    /// <summary>
    /// True while no request runs. The answer or UnlockFirstRechargeRequest sets it back.
    /// </summary>
    private bool canGetFirstRecharge = true;

    /// <summary>A request runs, and what it will bring is old already.</summary>
    private bool m_pendingFirstRechargeRefresh;

    /// <summary>The player can still get something there.</summary>
    public bool GetFirstRechargButtonState() => m_lastFirstRechargeData is { } known
        && (!known.has_recharge || CsvConfigManager.GetConfig<CsvFirstRecharge>().Count != (known.received_days?.Count ?? 0));

    /// <summary>
    /// False also while nothing is known yet, so false does not prove that the player has paid.
    /// </summary>
    public bool IsFirstCashPurchase() => m_lastFirstRechargeData is { has_recharge: false };

    /// <summary>
    /// True only when a request went out at once. With force during a running request it returns
    /// false and onComplete is not called, but a fresh fetch follows the running one.
    /// </summary>
    public bool GetFirstRechargeInfo(bool force, Action<bool>? onComplete = null) =>
        (force || m_lastFirstRechargeData == null) && SendFirstRechargeMsg(FetchFirstRecharge, 0, onComplete, force);

    /// <summary>
    /// A claim made while another request runs is dropped, not kept for later.
    /// </summary>
    public void ReceiveFirstRechargeReward(int day) => SendFirstRechargeMsg(ClaimFirstRecharge, day, null, queueWhenBusy: false);

    /// <summary>Gives up waiting for an answer.</summary>
    public void UnlockFirstRechargeRequest() => canGetFirstRecharge = true;

    public void CheckFirstRechargeInfo()
    {
        if (m_lastFirstRechargeData is { } known)
        {
            ZyLog.Log(LogModule.Sys, "首充数据变更");
            EventManager.sendEvent(EventName.Shop_FirstRechargeChanged, known);
        }
    }

    /// <param name="queueWhenBusy">Asks once more when the running request is over.</param>
    public bool SendFirstRechargeMsg(int cat, int receiveDay, Action<bool>? onComplete, bool queueWhenBusy)
    {
        if (!canGetFirstRecharge)
        {
            // The |= keeps a wish noted earlier, so a later claim or unqueued fetch cannot erase
            // it. Several wishes end in one fetch.
            m_pendingFirstRechargeRefresh |= cat == FetchFirstRecharge && queueWhenBusy;
            return false;
        }
        canGetFirstRecharge = false;
        C_To_S_1033 request = new() { cat = cat, received_day = receiveDay };
        SocketManager.Instance.SendMsg(() => request, reply =>
        {
            // Opened before anybody is told, so that a listener or onComplete may send the next
            // request from within this answer.
            canGetFirstRecharge = true;
            if (reply.ret == 1)
            {
                m_lastFirstRechargeData = reply;
                CheckFirstRechargeInfo();
                RedPointManager.Instance.CheckRedPoint(RedPointType.Activity_FirstRecharge);
            }
            else if (!string.IsNullOrEmpty(reply.info))
            {
                UiToast.ShowContent(reply.info);
            }
            onComplete?.Invoke(reply.ret == 1);
            // The event or onComplete may have started a new request meanwhile. The wish then
            // stays noted until that one is answered.
            if (m_pendingFirstRechargeRefresh && canGetFirstRecharge)
            {
                m_pendingFirstRechargeRefresh = false;
                SendFirstRechargeMsg(FetchFirstRecharge, 0, null, queueWhenBusy: true);
            }
        });
        return true;
    }

    public int GetActivityPopOrder(ActivityQueueScene scene) =>
        ActivityQueueManager.GetActivityPopOrderFromConfig(ActivityQueueManager.FirstRechargeActivityId, scene);

    /// <summary>Only to those who have never paid, and not too often.</summary>
    public bool ShouldShowActivityPop(ActivityQueueScene scene)
    {
        // Tested first, so that a scene without a place for this popup causes no request.
        if (GetActivityPopOrder(scene) <= 0 || GlobalData.Instance.SkipFirstStage)
        {
            return false;
        }
        if (m_lastFirstRechargeData is not { } known)
        {
            ZyLog.Log(LogModule.Sys, "[Shop] 首充自动弹窗跳过：首充数据尚未就绪，开始请求数据。");
            // The answer comes too late for this call, which says no; a later call can use it.
            // Nothing is queued, because a request already running brings the same data.
            SendFirstRechargeMsg(FetchFirstRecharge, 0, null, queueWhenBusy: false);
            return false;
        }
        if (known.has_recharge)
        {
            ZyLog.Log(LogModule.Sys, "[Shop] 首充自动弹窗跳过：玩家已充值。");
            return false;
        }
        var waits = IsFirstRechargePopupOnCooldown();
        ZyLog.Log(LogModule.Sys, $"[Shop] 首充自动弹窗判定：未充值，CD状态={(waits ? "未结束" : "已结束")}。");
        return !waits;
    }

    public void ShowActivityPop(Action onClosed)
    {
        ZyLog.Log(LogModule.Sys, "[Shop] 首充自动弹窗开始展示。");
        // Hooked up before the window is shown, so that no closing can be missed.
        UiManager.Instance.AfterHide(UiConfig.UiFirstRecharge, onClosed);
        UiManager.Instance.Show<UiFirstRecharge>(UiConfig.UiFirstRecharge, _ => MarkFirstRechargePopupShown());
    }

    /// <summary>
    /// Each user has a cooldown of his own: user 42 gets the prefix followed by 42. Without a user
    /// the number is 0.
    /// </summary>
    private static string GetFirstRechargePopupLastShownKey() => FirstRechargePopupLastShownKeyPrefix + (UserManager.Current?.UserId ?? 0);

    private static bool IsFirstRechargePopupOnCooldown()
    {
        // Text that is no whole number counts as never shown, and the popup may come.
        if (!long.TryParse(
            Storage.Preferences.GetString(GetFirstRechargePopupLastShownKey()), NumberStyles.Integer, CultureInfo.InvariantCulture, out var shown))
        {
            return false;
        }
        // Shown 3 hours ago leaves 8 - 3 = 5 hours, so it waits; after 9 hours the rest is -1, and
        // after exactly 8 it is 0, and both let it through.
        var left = TimeSpan.FromHours(FirstRechargePopupCooldownHours) - TimeSpan.FromTicks(World.Current.Clock.Utc.UtcTicks - shown);
        if (left <= TimeSpan.Zero)
        {
            return false;
        }
        ZyLog.Log(LogModule.Sys, $"[Shop] 首充自动弹窗仍在CD中：剩余{left.TotalHours:F2}小时。");
        return true;
    }

    private static void MarkFirstRechargePopupShown()
    {
        var now = World.Current.Clock.Utc;
        // UTC ticks in invariant digits, the form that IsFirstRechargePopupOnCooldown parses.
        Storage.Preferences.Set(GetFirstRechargePopupLastShownKey(), now.UtcTicks.ToString(CultureInfo.InvariantCulture));
        ZyLog.Log(LogModule.Sys, $"[Shop] 首充自动弹窗已展示，记录CD起点：{now.UtcDateTime:O}。");
    }
}
