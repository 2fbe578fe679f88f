namespace Game;

/// <summary>Knows which guides the player has seen. A guide of which he has seen anything never comes again, not even half of it.</summary>
public sealed class GuideTaskManager : Manager<GuideTaskManager>
{
    private readonly Dictionary<string, GuideTaskState> m_taskStates = [];
    private string m_currentGuideKey = "";

    /// <summary>Whether the player has seen anything of the guide that runs now.</summary>
    public bool HasSeenCurrent { get; private set; }

    public override void Init()
    {
        base.Init();
        EventManager.addEvent(EventName.System_Logout, ClearForLogout, m_eventList);
    }

    /// <summary>The guide that runs now, or an empty text.</summary>
    public string GetCurrentGuideKey() => m_currentGuideKey;

    /// <summary>Null without a key.</summary>
    public GuideTaskState? GetOrCreateState(string? guideKey)
    {
        if (string.IsNullOrEmpty(guideKey))
        {
            return null;
        }
        if (!m_taskStates.TryGetValue(guideKey, out var state))
        {
            m_taskStates.Add(guideKey, state = new GuideTaskState(guideKey));
        }
        return state;
    }

    public bool HasGuideStarted(string? guideKey) => GetOrCreateState(guideKey) is { HasStarted: true };

    public void MarkGuideStarted(string? guideKey)
    {
        if (GetOrCreateState(guideKey) is { HasStarted: false } state)
        {
            state.HasStarted = true;
            GuideFeatureProgressRepository.Instance.MarkDirty();
        }
    }

    /// <summary>It ended before the player could see any of it, and waits for its next beginning.</summary>
    public void MarkGuideUnseen(string? guideKey)
    {
        if (GetOrCreateState(guideKey) is { HasStarted: true } state)
        {
            state.HasStarted = false;
            GuideFeatureProgressRepository.Instance.MarkDirty();
        }
    }

    public void SetCurrentGuide(string? guideKey)
    {
        m_currentGuideKey = guideKey ?? "";
        HasSeenCurrent = false;
        EventManager.sendEvent(EventName.Guide_Task_Changed, m_currentGuideKey);
    }

    public void MarkCurrentSeen()
    {
        if (!HasSeenCurrent)
        {
            HasSeenCurrent = true;
            GuideFeatureProgressRepository.Instance.MarkDirty();
        }
    }

    public void SetCurrentStep(string? guideKey, int stepIndex)
    {
        if (GetOrCreateState(guideKey) is { } state)
        {
            state.CurrentStepIndex = Math.Max(0, stepIndex);
        }
    }

    public void MarkGuideFinished(string? guideKey)
    {
        if (GetOrCreateState(guideKey) is not { } state)
        {
            return;
        }
        state.CurrentStepIndex = 0;
        if (m_currentGuideKey == state.GuideKey)
        {
            m_currentGuideKey = "";
        }
        EventManager.sendEvent(EventName.Guide_Group_Finish, state.GuideKey);
        EventManager.sendEvent(EventName.Guide_Task_Changed, state.GuideKey);
        GuideFeatureProgressRepository.Instance.MarkDirty();
    }

    /// <summary>The program may end at any moment: a guide of which nobody has seen anything yet begins again in the next run.</summary>
    public List<GuideTaskProgressData> ExportProgress() =>
    [
        .. m_taskStates.Values.Select(state =>
            new GuideTaskProgressData(state.GuideKey, state.HasStarted && (HasSeenCurrent || state.GuideKey != m_currentGuideKey))),
    ];

    /// <summary>Takes the place of everything known so far.</summary>
    public void ImportProgress(IEnumerable<GuideTaskProgressData>? tasks)
    {
        m_taskStates.Clear();
        (m_currentGuideKey, HasSeenCurrent) = ("", false);
        foreach (var task in tasks ?? [])
        {
            if (GetOrCreateState(task.GuideKey) is { } state)
            {
                state.HasStarted = task.HasStarted;
            }
        }
    }

    private void ClearForLogout()
    {
        ImportProgress(null);
        EventManager.sendEvent(EventName.Guide_Task_Changed, "");
    }
}
