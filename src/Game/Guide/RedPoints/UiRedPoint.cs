namespace Game;

/// <summary>A badge on a button: visible while there is something to do behind it.</summary>
public sealed class UiRedPoint : Component
{
    [Authored] private RedPointType m_redpointType;

    protected override void Created()
    {
        EventManager.addEvent<RedPointType, bool, int, object[]?>(EventName.RedPoint_StateChanged, OnReceiveRedPointStateChanged);
        RedPointManager.Instance.CheckRedPoint(m_redpointType);
    }

    protected override void OnDestroyed() =>
        EventManager.removeEvent<RedPointType, bool, int, object[]?>(EventName.RedPoint_StateChanged, OnReceiveRedPointStateChanged);

    private void OnReceiveRedPointStateChanged(RedPointType type, bool isActive, int count, object[]? extra)
    {
        // With an extra the event tells of one thing behind the button, not of all.
        if (type == m_redpointType && extra == null)
        {
            Object.SetActive(isActive);
        }
    }
}
