namespace Game;

/// <summary>The file of events that were not sent yet, the oldest first.</summary>
public sealed class DotQueueStore
{
    public List<DotQueuedEvent> events = [];
}
