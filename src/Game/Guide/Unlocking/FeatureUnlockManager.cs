namespace Game;

/// <summary>
/// Opens the parts of the game one after another. What has been earned is open at once; its news waits until no reward and no guide has
/// the player's attention, and only then does its button work.
/// </summary>
public sealed partial class FeatureUnlockManager : Manager<FeatureUnlockManager>
{
    private const string LockedTextKey = "47df76ac-8e55-42e1-ba31-fc7b16686885";

    private readonly Dictionary<string, FeatureUnlockState> m_featureStates = [];

    public override void Init()
    {
        base.Init();
        EventManager.addEvent(EventName.System_Logout, ClearForLogout, m_eventList);
    }

    // ---- questions ----

    public bool IsUnlocked(string? featureKey) => GetOrCreateState(featureKey) is { IsUnlocked: true };

    public bool HasPlayedPopup(string? featureKey) => GetOrCreateState(featureKey) is { HasPlayedPopup: true };

    /// <summary>Open, and the player knows it.</summary>
    public bool IsFeatureInteractable(string? featureKey) => GetOrCreateState(featureKey) is { IsInteractable: true };

    public bool IsFeatureVisible(string? featureKey) => IsFeatureInteractable(featureKey) || GetLockedState(featureKey) != FeatureLockedState.Hidden;

    public FeatureLockedState GetLockedState(string? featureKey) =>
        GetConfig(featureKey) is { } row ? (FeatureLockedState)row.LockedState : FeatureLockedState.Locked;

    public string GetLockedText(string? featureKey) => GetConfig(featureKey)?.LockedText_L ?? "";

    public string GetFeatureName(string featureKey) => GetConfig(featureKey)?.FeatureName_L is { Length: > 0 } name ? name : featureKey;

    public CsvFeatureUnlock? GetConfig(string? featureKey) =>
        string.IsNullOrEmpty(featureKey) ? null : CsvConfigManager.GetConfig<CsvFeatureUnlock>().Find(row => row.FeatureKey == featureKey);

    /// <summary>Null without a key.</summary>
    public FeatureUnlockState? GetOrCreateState(string? featureKey)
    {
        if (string.IsNullOrEmpty(featureKey))
        {
            return null;
        }
        if (!m_featureStates.TryGetValue(featureKey, out var state))
        {
            m_featureStates.Add(featureKey, state = new FeatureUnlockState(featureKey));
        }
        return state;
    }

    /// <summary>Tells the player what opens a part of the game that he cannot enter yet.</summary>
    public void TellLocked(string featureKey)
    {
        UiToast.ShowReason(GetLockedText(featureKey), LockedTextKey);
        AudioManager.Instance?.PlaySound("notOpen");
    }

    // ---- what opens them ----

    public void NotifyGameEvent(string eventKey)
    {
        foreach (var row in CsvConfigManager.GetConfig<CsvFeatureUnlock>())
        {
            if (row.UnlockConditionType == (int)FeatureUnlockConditionType.GameEventTriggered && row.UnlockConditionValue == eventKey)
            {
                Unlock(row, silent: false);
            }
        }
    }

    /// <summary>
    /// Opens without a word or a guide what the player has earned where nobody noticed: in an earlier run, or by his level.
    /// </summary>
    public void ReconcileUnlocksByCurrentProgress()
    {
        foreach (var row in CsvConfigManager.GetConfig<CsvFeatureUnlock>())
        {
            if (IsEarned(row))
            {
                Unlock(row, silent: true);
            }
        }
    }

    public void SetPopupPlayed(string? featureKey)
    {
        if (GetOrCreateState(featureKey) is { } state)
        {
            state.HasPlayedPopup = true;
            NoteChange(state);
        }
    }

    private static bool IsEarned(CsvFeatureUnlock row) =>
        row.UnlockConditionType == (int)FeatureUnlockConditionType.GuideTaskCompleted
            ? GuideTaskManager.Instance.HasGuideStarted(row.UnlockConditionValue)
            : UserManager.Current is { } user && PassedProgress.HasReached(user, row);

    private void Unlock(CsvFeatureUnlock row, bool silent)
    {
        if (GetOrCreateState(row.FeatureKey) is not { } state)
        {
            return;
        }
        var isAnnounced = !silent && row.UnlockPopup.Length > 0;
        if (!state.IsUnlocked)
        {
            state.IsUnlocked = true;
            state.HasPlayedPopup = !isAnnounced;
            NoteChange(state);
            if (silent)
            {
                GuideTaskManager.Instance.MarkGuideStarted(GuideOf(row)?.Key);
            }
        }
        else if (!isAnnounced && !state.HasPlayedPopup && !m_pendingPresentationQueue.Contains(row.FeatureKey))
        {
            SetPopupPlayed(row.FeatureKey);
        }
        if (isAnnounced)
        {
            EnqueueOnce(m_pendingPresentationQueue, row.FeatureKey);
        }
        else if (!silent)
        {
            EnqueueOnce(m_pendingGuideStartQueue, row.FeatureKey);
        }
    }

    private static void NoteChange(FeatureUnlockState state)
    {
        EventManager.sendEvent(EventName.Feature_Unlock_Changed, state.FeatureKey, state.IsInteractable);
        GuideFeatureProgressRepository.Instance.MarkDirty();
    }

    // ---- between runs ----

    public List<FeatureUnlockProgressData> ExportProgress() =>
        [.. m_featureStates.Values.Select(static state => new FeatureUnlockProgressData(state.FeatureKey, state.IsUnlocked, state.HasPlayedPopup))];

    /// <summary>Takes the place of everything known so far. News and guides that the player has not seen yet wait again.</summary>
    public void ImportProgress(IEnumerable<FeatureUnlockProgressData>? features)
    {
        m_featureStates.Clear();
        ForgetNews();
        foreach (var feature in features ?? [])
        {
            if (GetOrCreateState(feature.FeatureKey) is not { } state)
            {
                continue;
            }
            (state.IsUnlocked, state.HasPlayedPopup) = (feature.IsUnlocked, feature.HasPlayedPopup);
            if (!state.IsUnlocked)
            {
                continue;
            }
            if (!state.HasPlayedPopup && GetConfig(state.FeatureKey) is { UnlockPopup.Length: > 0 })
            {
                EnqueueOnce(m_pendingPresentationQueue, state.FeatureKey);
                continue;
            }
            state.HasPlayedPopup = true;
            // Its guide runs once, and perhaps the last run ended before it could begin.
            EnqueueOnce(m_pendingGuideStartQueue, state.FeatureKey);
        }
    }

    public void BroadcastAllStateChanged()
    {
        foreach (var state in m_featureStates.Values.ToArray())
        {
            EventManager.sendEvent(EventName.Feature_Unlock_Changed, state.FeatureKey, state.IsInteractable);
        }
    }

    private void ClearForLogout()
    {
        var known = m_featureStates.Keys.ToArray();
        ImportProgress(null);
        foreach (var featureKey in known)
        {
            EventManager.sendEvent(EventName.Feature_Unlock_Changed, featureKey, false);
        }
    }
}
