namespace Game;

/// <summary>A badge on a button: visible while there is something to do behind it.</summary>
public sealed class UiRedPoint : Component
{
    [Authored] private RedPointType m_redpointType;

    private readonly EventManager.EventHandlerList m_eventList = [];

    protected override void Created()
    {
        EventManager.addEvent<RedPointType, bool, int, object[]?>(EventName.RedPoint_StateChanged, OnReceiveRedPointStateChanged, m_eventList);
        RedPointManager.Instance.CheckRedPoint(m_redpointType);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void OnReceiveRedPointStateChanged(RedPointType type, bool isActive, int count, object[]? extra)
    {
        // With an extra the event tells of one thing behind the button, not of all.
        if (type == m_redpointType && extra == null)
        {
            Object.SetActive(isActive);
        }
    }
}
