/*
 * Keeps the season pass in step with the server. Progress is worked out locally from the badge
 * count and the reward table, while the states of the reached levels come from the server and are
 * held by the current user. Requests of the pass go through Ask, which stores the returned list.
 * The baseline m_curTotalPoint, set from the profile and cleared at logout, lets WatchPoints
 * notice a changed badge count and fetch again when the two level counts differ. Init has to run
 * first, or none of these events is heard.
 */
using MessageStruct;

namespace Game;

/// <summary>The season pass: how far the player's badges lead, and what the server hands out for it.</summary>
public sealed class SeasonPassManager : IRedPointChecker
{
    /// <summary>
    /// Values of cat, by which the server tells the C_To_S_1029 requests apart, so they have to
    /// match what it expects.
    /// </summary>
    private const int Fetch = 1;
    private const int Receive = 2;
    private const int ReceiveAll = 3;
    private const int Unlock = 4;
    private const int ReceiveSpecial = 5;

    private const string LoadFailedKey = "93f71552-df3d-47f3-9b19-c3ec532bd660";
    private const string ReceiveAllFailedKey = "f73a2353-64e4-4b72-89c1-f404837d188b";
    private const string UnlockFailedKey = "e5d76189-c758-4577-9c46-99f08e3678d3";
    private const string ReceiveSpecialFailedKey = "a1108a1e-242e-40a8-b34d-6078998d104e";

    /// <summary>The row of level n has this number more.</summary>
    private const int FirstLevelId = 1001;

    public readonly int seasonPassPointID = ItemIds.SeasonBadge;

    /// <summary>The badges that came with the profile.</summary>
    private int m_curTotalPoint;

    public static SeasonPassManager Instance => GameService<SeasonPassManager>.Get(static () => new SeasonPassManager());

    private static List<MsgSeasonPassItem> ReachedLevels => UserManager.Current?.SeasonPassItems ?? [];

    public void Init()
    {
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, ClearOldSeasonPassData);
        EventManager.addEvent(EventName.System_Logout, ClearForLogout);
        EventManager.addEvent(EventName.User_ItemList_Changed, WatchPoints);
    }

    public void GetSeasonPassRewardData() => Ask(new C_To_S_1029 { cat = Fetch }, LoadFailedKey);

    public void ReceivePassReward(int rewardId, bool isNormal)
    {
        // An id that is not among the reached levels gives an entry whose states are 0, Lock, so
        // no request is sent for it.
        var level = ReachedLevels.Find(level => level.id == rewardId);
        if ((isNormal ? level.normal_state : level.advanced_state) == (int)SeasonRewardState.CanReceive)
        {
            Ask(new C_To_S_1029 { cat = Receive, item_id = rewardId, is_normal = isNormal }, CommonTextKeys.ClaimFailed);
        }
    }

    public void ReceiveAllPassReward()
    {
        if (HasReceivablePassReward())
        {
            Ask(new C_To_S_1029 { cat = ReceiveAll }, ReceiveAllFailedKey);
        }
    }

    /// <summary>Buys the badges that are still missing.</summary>
    public void UnlockToNextLevel() => Ask(new C_To_S_1029 { cat = Unlock }, UnlockFailedKey);

    public void ReceiveSpecialPassReward(int rewardId) =>
        Ask(new C_To_S_1029 { cat = ReceiveSpecial, item_id = rewardId }, ReceiveSpecialFailedKey);

    /// <summary>The levels that are complete, and the badges for the next one.</summary>
    /// <param name="tryReBuild">Asks the server again when it has counted differently.</param>
    public (int level, int point) GetCurrentLevelAndPoint(bool tryReBuild)
    {
        var reached = CsvSeasonPassReward.Reached(CsvConfigManager.GetConfig<CsvSeasonPassReward>(), CountPoints());
        // The local level follows from the badges held, the other number from the server's last
        // list. With badges for 4 levels and 3 entries in the list, the list is fetched again; the
        // local result is returned without waiting for the reply.
        if (tryReBuild && reached.Level != ReachedLevels.Count)
        {
            GetSeasonPassRewardData();
        }
        return reached;
    }

    /// <summary>Null when all levels are complete.</summary>
    public CsvSeasonPassReward? GetNextLevel() =>
        CsvConfigManager.GetConfig<CsvSeasonPassReward>(FirstLevelId + GetCurrentLevelAndPoint(false).level);

    /// <summary>
    /// If the next level takes 50 badges and 20 are collected towards it, 30 are missing.
    /// </summary>
    public int GetNextLevelNeedPoint() => GetNextLevel() is { } next ? next.Point - GetCurrentLevelAndPoint(false).point : 0;

    /// <summary>
    /// UnlockCost starts with the item to pay with and its price for one badge: at a price of 2
    /// with 30 badges missing, the cost is 60. An item id of 0 means that there is nothing to buy,
    /// and the season window then hides its unlock button.
    /// </summary>
    public (int itemId, int amount) GetNextLevelNeedCost() =>
        GetNextLevel() is { UnlockCost: [var itemId, var price, ..] } ? (itemId, price * GetNextLevelNeedPoint()) : (0, 0);

    public bool HasReceivablePassReward() => ReachedLevels.Exists(CanReceive);

    public int GetRedPointCount(RedPointNode node, object[]? param)
    {
        if (node.m_type == RedPointType.SeasonPass_CanReceive)
        {
            return HasReceivablePassReward() ? 1 : 0;
        }
        ZyLog.LogWarning(LogModule.Tmp, $"[SeasonPassRedPointChecker]:无法处理{node.m_type}类型红点的检查请求");
        return 0;
    }

    /// <summary>Something of a level waits to be claimed.</summary>
    public static bool CanReceive(MsgSeasonPassItem level) =>
        level.normal_state == (int)SeasonRewardState.CanReceive || level.advanced_state == (int)SeasonRewardState.CanReceive;

    private static void Ask(C_To_S_1029 request, string failedKey) => SocketManager.Instance.SendMsg(
        () => request,
        reply =>
        {
            if (reply.ret != 1)
            {
                UiToast.ShowRefusal(reply.ret, reply.info, failedKey);
                return;
            }
            // GetRedPointCount reads this list, so it is stored before the red point is checked.
            UserManager.Current?.SetSeasonPassItemList(reply.pass_item_list);
            RedPointManager.Instance.CheckRedPoint(RedPointType.SeasonPass_CanReceive);
            // Replies to claims and unlocks do not pass on end_time, so the date on display stays
            // as the last fetch set it.
            if (request.cat == Fetch)
            {
                EventManager.sendEvent(EventName.UI_SeasonPass_Time_Updata, reply.end_time);
            }
        });

    private int CountPoints() => UserManager.Current?.GetItemCount(seasonPassPointID) ?? 0;

    private void ClearOldSeasonPassData(CustomUser userdata) =>
        m_curTotalPoint = userdata.item?.Find(item => item.tid == seasonPassPointID).num ?? 0;

    private void ClearForLogout() => m_curTotalPoint = 0;

    private void WatchPoints()
    {
        // The baseline is not moved here. Once the count differs from it, each later change of the
        // item list sends the event too, until the numbers match again or a new profile arrives.
        if (CountPoints() != m_curTotalPoint)
        {
            EventManager.sendEvent(EventName.UI_SeasonPass_LevelPoint_Updata);
            GetCurrentLevelAndPoint(tryReBuild: true);
        }
    }
}
