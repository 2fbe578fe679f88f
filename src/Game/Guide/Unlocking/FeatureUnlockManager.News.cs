namespace Game;

// Tells the player what has opened, one thing at a time, and lets its guide follow.
public sealed partial class FeatureUnlockManager
{
    /// <summary>While one of them is open, the player has something else to look at.</summary>
    private static readonly UiConfigStruct[] UnlockPresentationBlockingUis = [.. UiConfig.Rewards, UiConfig.UiGuideMask];

    private readonly Queue<string> m_pendingPresentationQueue = new();
    private readonly Queue<string> m_pendingGuideStartQueue = new();
    private bool m_isPresentingUnlock;

    private static bool IsBlocked =>
        GlobalData.Instance.CurScene != SceneType.Hall || GuideManager.Instance.IsGuideRunning()
        || Array.Exists(UnlockPresentationBlockingUis, UiManager.Instance.IsUiValid);

    /// <summary>The reward of a won stage is on its way. What the stage has opened is told after it.</summary>
    public bool IsWaitingStageEndRewardPopup { get; private set; }

    public void NotifyStageEndRewardClaimRequested() => IsWaitingStageEndRewardPopup = true;

    /// <summary>Changes nothing: what the stage has opened waits until the reward is closed.</summary>
    public void NotifyRewardPopupShown(string screenName)
    {
    }

    /// <summary>There was nothing to show.</summary>
    public void NotifyRewardPopupSkipped()
    {
        IsWaitingStageEndRewardPopup = false;
        TryPlayPendingUnlockPresentation();
    }

    public void NotifyRewardPopupClosed(string screenName)
    {
        if (screenName == UiConfig.UiGetReward.name || screenName == UiConfig.UiGetShopReward.name)
        {
            IsWaitingStageEndRewardPopup = false;
        }
    }

    /// <summary>Goes on with what waits, if the player is free for it.</summary>
    public void TryPlayPendingUnlockPresentation()
    {
        if (m_isPresentingUnlock || IsWaitingStageEndRewardPopup)
        {
            return;
        }
        while (!IsBlocked)
        {
            if (!m_pendingPresentationQueue.TryDequeue(out var featureKey))
            {
                StartPendingGuides();
                return;
            }
            if (!IsUnlocked(featureKey) || HasPlayedPopup(featureKey))
            {
                continue;
            }
            if (GetConfig(featureKey) is { UnlockPopup.Length: > 0 })
            {
                Present(featureKey);
                return;
            }
            SetPopupPlayed(featureKey);
            StartGuideOf(featureKey);
        }
    }

    /// <summary>The player has seen that it is open.</summary>
    public void NotifyUnlockPresentationFinished(string featureKey)
    {
        if (IsUnlocked(featureKey))
        {
            m_isPresentingUnlock = false;
            SetPopupPlayed(featureKey);
            StartGuideOf(featureKey);
            TryPlayPendingUnlockPresentation();
        }
    }

    private static void EnqueueOnce(Queue<string> queue, string featureKey)
    {
        if (!queue.Contains(featureKey))
        {
            queue.Enqueue(featureKey);
        }
    }

    private void Present(string featureKey)
    {
        m_isPresentingUnlock = true;
        UiManager.Instance.Show<UiFeatureUnlock>(UiConfig.UiFeatureUnlock, popup => popup.Play(featureKey));
    }

    private void StartPendingGuides()
    {
        while (m_pendingGuideStartQueue.TryDequeue(out var featureKey))
        {
            StartGuideOf(featureKey);
        }
    }

    private static CsvGuideGroup? GuideOf(CsvFeatureUnlock? row) =>
        CsvConfigManager.GetConfig<CsvGuideGroup>(row?.GuideGroupId ?? 0) is { TriggerType: (int)GuideTriggerType.FeatureUnlock } group ? group : null;

    private void StartGuideOf(string featureKey)
    {
        if (GuideOf(GetConfig(featureKey)) is { } group)
        {
            GuideManager.Instance.StartInHall(group);
        }
    }

    private void ForgetNews()
    {
        m_pendingPresentationQueue.Clear();
        m_pendingGuideStartQueue.Clear();
        m_isPresentingUnlock = false;
        IsWaitingStageEndRewardPopup = false;
    }
}
