using MessageStruct;

namespace Game;

/// <summary>The reward for time in the game: how long until the next one, in real time, and the claim.</summary>
public sealed class OnlineRewardManager : Manager<OnlineRewardManager>, IRedPointChecker, IActivityQueue
{
    private const int Fetch = 1;
    private const int Claim = 2;

    private readonly Countdown m_countdown;
    private Deadline m_nextReward;
    private bool m_isRequesting;

    public OnlineRewardManager() => m_countdown = new(() => CountDown, static _ => NotifyDataChanged(), CheckBadge);

    /// <summary>False until the server has answered for this player.</summary>
    public bool HasData { get; private set; }

    public IReadOnlyList<Item> RewardList { get; private set; } = [];

    /// <summary>Seconds until the reward can be claimed.</summary>
    public int CountDown => HasData ? (int)m_nextReward.Left : 0;

    public bool CanReceive => HasData && CountDown <= 0;

    public override void Init()
    {
        base.Init();
        ActivityQueueManager.Instance.RegisterActivity(ActivityQueueManager.OnlineRewardActivityId, this);
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => StartAnew(), m_eventList);
        EventManager.addEvent(EventName.System_Logout, OnLogout, m_eventList);
    }

    /// <summary>Asks the server, unless the answer is there already.</summary>
    public void RefreshData(bool force)
    {
        if (force || !HasData)
        {
            RequestServerData(Fetch, null);
        }
        else
        {
            NotifyDataChanged();
        }
    }

    /// <param name="callback">Told whether the reward was given.</param>
    public void ReceiveReward(Action<bool> callback)
    {
        if (CanReceive && !m_isRequesting)
        {
            RequestServerData(Claim, callback);
        }
        else
        {
            callback(false);
        }
    }

    public int GetRedPointCount(RedPointNode node, object[]? param)
    {
        if (node.m_type != RedPointType.OnLine_Reward)
        {
            ZyLog.LogWarning(LogModule.Sys, $"[OnlineRewardManager]:无法处理{node.m_type}类型红点的检查请求");
            return 0;
        }
        return CanReceive ? 1 : 0;
    }

    /// <summary>Before the server has answered, the window may open and wait for it.</summary>
    public bool ShouldShowActivityPop(ActivityQueueScene scene)
    {
        if (GetActivityPopOrder(scene) <= 0)
        {
            return false;
        }
        if (!HasData)
        {
            RefreshData(false);
            return true;
        }
        return CanReceive;
    }

    public int GetActivityPopOrder(ActivityQueueScene scene) =>
        ActivityQueueManager.GetActivityPopOrderFromConfig(ActivityQueueManager.OnlineRewardActivityId, scene);

    public void ShowActivityPop(Action onClosed)
    {
        UiManager.Instance.AfterHide(UiConfig.UiOnlineReward, onClosed);
        UiManager.Instance.Show<UiOnlineReward>(UiConfig.UiOnlineReward);
    }

    private static void CheckBadge() => RedPointManager.Instance.CheckRedPoint(RedPointType.OnLine_Reward);

    private static void NotifyDataChanged() => EventManager.sendEvent(EventName.UI_OnlineReward_Update);

    private void StartAnew()
    {
        ClearData();
        RequestServerData(Fetch, null);
    }

    /// <summary>A request on the way gets no answer any more.</summary>
    private void OnLogout()
    {
        m_isRequesting = false;
        ClearData();
    }

    private void RequestServerData(int cat, Action<bool>? callback)
    {
        if (m_isRequesting)
        {
            return;
        }
        m_isRequesting = true;
        SocketManager.Instance.SendMsg(() => new C_To_S_1037 { cat = cat }, reply =>
        {
            m_isRequesting = false;
            if (reply.ret == 1)
            {
                ApplyServerData(reply.count_down, reply.reward_list ?? []);
            }
            else
            {
                // A mere look that got lost with the line is no news for the player.
                if (cat == Claim || reply.info != null)
                {
                    UiToast.ShowReason(reply.info, CommonTextKeys.ClaimFailed);
                }
                NotifyDataChanged();
            }
            callback?.Invoke(reply.ret == 1);
        });
    }

    private void ApplyServerData(int countDown, List<Item> rewards)
    {
        HasData = true;
        m_nextReward = new(countDown);
        RewardList = [.. rewards];
        Watch();
    }

    private void ClearData()
    {
        HasData = false;
        RewardList = [];
        Watch();
    }

    private void Watch()
    {
        m_countdown.Start(this);
        CheckBadge();
    }
}
