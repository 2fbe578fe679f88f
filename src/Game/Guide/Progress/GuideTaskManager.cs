namespace Game;

/// <summary>Knows which guides the player has seen. A guide of which he has seen anything never comes again, not even half of it.</summary>
public sealed class GuideTaskManager : Manager<GuideTaskManager>
{
    private readonly HashSet<string> m_started = [];

    public override void Init()
    {
        base.Init();
        EventManager.addEvent(EventName.System_Logout, m_started.Clear, m_eventList);
    }

    public bool HasGuideStarted(string? guideKey) => guideKey != null && m_started.Contains(guideKey);

    public void MarkGuideStarted(string? guideKey)
    {
        if (!string.IsNullOrEmpty(guideKey) && m_started.Add(guideKey))
        {
            GuideFeatureProgressRepository.Instance.MarkDirty();
        }
    }

    /// <summary>It ended before the player could see any of it, and waits for its next beginning.</summary>
    public void MarkGuideUnseen(string guideKey)
    {
        if (m_started.Remove(guideKey))
        {
            GuideFeatureProgressRepository.Instance.MarkDirty();
        }
    }

    public List<GuideTaskProgressData> ExportProgress() => [.. m_started.Select(static key => new GuideTaskProgressData(key, HasStarted: true))];

    /// <summary>Takes the place of everything known so far.</summary>
    public void ImportProgress(IEnumerable<GuideTaskProgressData>? tasks)
    {
        m_started.Clear();
        m_started.UnionWith((tasks ?? []).Where(static task => task.HasStarted).Select(static task => task.GuideKey).OfType<string>());
    }
}
