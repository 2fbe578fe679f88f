namespace Game;

/// <summary>Serves where nobody counts: everything goes into the log only.</summary>
public sealed class DefaultStatsBridge : IStatsBridge
{
    public void Init() => Note("Init (stub)");

    public void SetCustomerUserId(string customerUserId) => Note("SetCustomerUserId (stub) uid=" + customerUserId);

    public bool SendEvent(string eventName, IReadOnlyDictionary<string, string>? values)
    {
        Note("SendEvent (stub) name=" + eventName);
        return false;
    }

    private static void Note(string what) => ZyLog.Log(LogModule.Sys, "[StatsBridge] " + what, "yellow");
}
