namespace Game;

/// <summary>Knows which guides the player has seen. A guide that has started never comes again.</summary>
public sealed class GuideTaskManager : Manager<GuideTaskManager>
{
    private readonly HashSet<string> m_started = [];

    public override void Init()
    {
        base.Init();
        EventManager.addEvent(EventName.System_Logout, m_started.Clear, m_eventList);
    }

    public bool HasGuideStarted(string guideKey) => m_started.Contains(guideKey);

    public void MarkGuideStarted(string guideKey)
    {
        if (guideKey.Length > 0)
        {
            m_started.Add(guideKey);
        }
    }
}
