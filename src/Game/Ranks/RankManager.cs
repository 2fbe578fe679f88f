using MessageStruct;

namespace Game;

/// <summary>
/// Fetches one ranking at a time. Who leafs through them quickly sends one request, for the last one chosen. Knows when each will be
/// counted anew.
/// </summary>
public sealed class RankManager
{
    private const float RetrySeconds = 2;

    private readonly Dictionary<RankType, Deadline> m_nextCounts = [];

    /// <summary>No reply is due.</summary>
    private bool isUpdate = true;
    private Routine? m_retry;

    /// <summary>What one player has asked for does not keep the next one waiting.</summary>
    private RankManager() => EventManager.addEvent(EventName.System_Logout, () => isUpdate = true);

    public static RankManager Instance => GameService<RankManager>.Get(static () => new RankManager());

    /// <summary>Which ranking came last.</summary>
    public RankType LastResponseRankType { get; private set; }

    /// <summary>The list comes with the event <see cref="EventName.UI_RankInfoChanged"/>.</summary>
    public void GetRankInfo(RankType type)
    {
        if (isUpdate)
        {
            isUpdate = false;
            SocketManager.Instance.SendMsg(
                () => new C_To_S_1014 { cat = (int)type }, reply => OnReply(type, reply));
            return;
        }
        if (m_retry != null)
        {
            m_retry.Stop();
            ZyLog.Log(LogModule.Sys, "error!");
        }
        ZyLog.Log(LogModule.Sys, "Loading...");
        m_retry = GlobalCoroutineManager.Instance.StartGlobalCoroutine(Retry(type));
    }

    /// <summary>0 for a ranking that has not come yet.</summary>
    public long GetRemainingRefreshTime(RankType type) => m_nextCounts.GetValueOrDefault(type).Left;

    private IEnumerator<Wait> Retry(RankType type)
    {
        yield return Wait.RealSeconds(RetrySeconds);
        m_retry = null;
        isUpdate = true;
        GetRankInfo(type);
    }

    private void OnReply(RankType type, S_To_C_1014 reply)
    {
        isUpdate = true;
        if (reply.ret == 1)
        {
            LastResponseRankType = type;
            m_nextCounts[type] = new(reply.refresh_time);
            EventManager.sendEvent(EventName.UI_RankInfoChanged, reply.rank_list ?? []);
        }
        UiToast.ShowTrouble(reply.ret, reply.info);
    }
}
