/*
 * Writes a line to the log for each call and sends nothing. StatsBridge.SetImpl(null) in
 * NativeBridgeInstaller.Reset takes the native implementation away, and callers can use this one
 * through the same interface.
 */
namespace Game;

/// <summary>Serves where nobody counts: everything goes into the log only.</summary>
public sealed class DefaultStatsBridge : IStatsBridge
{
    public void Init() => Note("Init (stub)");

    public void SetCustomerUserId(string customerUserId) => Note("SetCustomerUserId (stub) uid=" + customerUserId);

    public bool SendEvent(string eventName, IReadOnlyDictionary<string, string>? values)
    {
        Note("SendEvent (stub) name=" + eventName);
        // No service took the event, and the caller must be able to tell.
        return false;
    }

    public void SetUserProperty(string key, string value) => Note($"SetUserProperty (stub) {key}={value}");

    public void LogBreadcrumb(string message) => Note("LogBreadcrumb (stub) " + message);

    /// <summary>
    /// The stack trace is left out of the log line.
    /// </summary>
    public void RecordError(string message, string stackTrace) => Note("RecordError (stub) " + message);

    public void SetCustomKey(string key, string value) => Note($"SetCustomKey (stub) {key}={value}");

    public void ForceCrash() => Note("ForceCrash (stub) ignored");

    public void GetPushToken(Action<string?>? onToken)
    {
        Note("GetPushToken (stub) -> null");
        // Answers before returning, so that whoever waits for a token can go on without one.
        onToken?.Invoke(null);
    }

    private static void Note(string what) => ZyLog.Log(LogModule.Sys, "[StatsBridge] " + what, "yellow");
}
