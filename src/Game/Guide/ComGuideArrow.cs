namespace Game;

/// <summary>The arrow of a battle that points at the field. It is only there while the guide wants it.</summary>
public sealed class ComGuideArrow : Component
{
    private readonly EventManager.EventHandlerList m_eventList = [];

    protected override void Created()
    {
        EventManager.addEvent<bool>(EventName.Guide_Visivle_Arrow, Object.SetActive, m_eventList);
        Object.SetActive(false);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();
}
