namespace Game;

/// <summary>Shows the windows that activities want to show in the hall, one after another and only while nothing else is going on.</summary>
public sealed class ActivityQueueManager : Manager<ActivityQueueManager>
{
    public const int OnlineRewardActivityId = 1;
    public const int FirstRechargeActivityId = 2;

    /// <summary>What the player has to see first.</summary>
    private static readonly UiConfigStruct[] m_blockingScreens =
    [
        UiConfig.UiGetReward, UiConfig.UiGetShopReward, UiConfig.UiGameReward,
        UiConfig.UiFeatureUnlock, UiConfig.UiGuideMask, UiConfig.UiWaitFor,
    ];

    private readonly Dictionary<int, IActivityQueue> m_activityHandlers = [];
    private readonly Queue<ActivityQueueItem> m_activityQueue = [];
    private bool m_isPlaying;
    private Action? m_onQueueComplete;
    private Routine? m_waitRoutine;

    // The player has gone on to something else: what still waits is dropped.
    private static bool ShouldCancelActivityQueue =>
        GlobalData.Instance.CurScene != SceneType.Hall || GameManager.Peek is { IsEnteringOrInBattle: true }
        || GuideManager.Instance.IsGuideRunning();

    internal static bool IsActivityQueueBlocked =>
        FeatureUnlockManager.Instance.IsWaitingStageEndRewardPopup
        || Array.Exists(m_blockingScreens, UiManager.Instance.IsUiValid);

    public override void Init()
    {
        base.Init();
        EventManager.addEvent(EventName.System_Logout, CancelForLogout, m_eventList);
    }

    /// <summary>A later one with the same id takes the place of the earlier.</summary>
    public void RegisterActivity(int activityId, IActivityQueue? handler)
    {
        if (activityId > 0 && handler != null)
        {
            m_activityHandlers[activityId] = handler;
        }
    }

    /// <summary>Another one that has come in the place of this handler stays.</summary>
    public void UnregisterActivity(int activityId, IActivityQueue handler)
    {
        if (m_activityHandlers.GetValueOrDefault(activityId) == handler)
        {
            m_activityHandlers.Remove(activityId);
        }
    }

    /// <param name="onComplete">Runs when there is nothing more to show, which may be at once.</param>
    /// <returns>True when this call has begun to show windows.</returns>
    public bool TryShowActivityQueue(ActivityQueueScene scene, Action? onComplete)
    {
        if (m_isPlaying)
        {
            m_onQueueComplete += onComplete;
            return false;
        }
        m_onQueueComplete = onComplete;
        if (!ShouldCancelActivityQueue)
        {
            BuildActivityQueue(scene);
        }
        if (m_activityQueue.Count == 0)
        {
            CompleteQueue();
            return false;
        }
        m_isPlaying = true;
        ShowNextActivity(scene);
        return true;
    }

    /// <summary>The place of an activity in a scene, from its table; 0 when it has none.</summary>
    public static int GetActivityPopOrderFromConfig(int activityId, ActivityQueueScene scene)
    {
        if (CsvConfigManager.GetConfig<CsvActivityQueue>(activityId) is not { PopScene: { } scenes, Order: { } orders })
        {
            return 0;
        }
        var index = Array.IndexOf(scenes, (int)scene);
        return index >= 0 && index < orders.Length ? orders[index] : 0;
    }

    /// <summary>Ends without telling those who wait for the end.</summary>
    public void CancelForLogout()
    {
        m_onQueueComplete = null;
        CompleteQueue();
    }

    private void BuildActivityQueue(ActivityQueueScene scene)
    {
        var items =
            from row in CsvConfigManager.GetConfig<CsvActivityQueue>()
            let handler = m_activityHandlers.GetValueOrDefault(row.ID)
            where handler != null && handler.ShouldShowActivityPop(scene)
            let order = handler.GetActivityPopOrder(scene)
            where order > 0
            orderby order descending, row.ID
            select new ActivityQueueItem(row.ID, order, handler);
        foreach (var item in items)
        {
            m_activityQueue.Enqueue(item);
        }
    }

    private void ShowNextActivity(ActivityQueueScene scene)
    {
        if (ShouldCancelActivityQueue)
        {
            CompleteQueue();
            return;
        }
        if (IsActivityQueueBlocked)
        {
            m_waitRoutine ??= StartRoutine(WaitUntilFree(scene));
            return;
        }
        while (m_activityQueue.TryDequeue(out var item))
        {
            if (!item.Handler.ShouldShowActivityPop(scene))
            {
                continue;
            }
            try
            {
                item.Handler.ShowActivityPop(() => ShowNextActivity(scene));
                return;
            }
            catch (Exception error)
            {
                ZyLog.LogError(LogModule.Sys, $"[ActivityQueue] show activity failed. activityId={item.ActivityId}, error={error}");
            }
        }
        CompleteQueue();
    }

    private IEnumerator<Wait> WaitUntilFree(ActivityQueueScene scene)
    {
        yield return Wait.Until(static () => ShouldCancelActivityQueue || !IsActivityQueueBlocked);
        m_waitRoutine = null;
        ShowNextActivity(scene);
    }

    private void CompleteQueue()
    {
        m_waitRoutine?.Stop();
        m_waitRoutine = null;
        m_activityQueue.Clear();
        m_isPlaying = false;
        var completed = m_onQueueComplete;
        m_onQueueComplete = null;
        completed?.Invoke();
    }

    private readonly record struct ActivityQueueItem(int ActivityId, int Order, IActivityQueue Handler);
}
