namespace Game;

/// <summary>Tells the platform's services for statistics, crashes and messages what happens in the game.</summary>
public interface IStatsBridge
{
    void Init();

    void SetCustomerUserId(string customerUserId);

    /// <summary>True when a service took the event.</summary>
    bool SendEvent(string eventName, IReadOnlyDictionary<string, string>? values);

    void SetUserProperty(string key, string value);

    void LogBreadcrumb(string message);

    void RecordError(string message, string stackTrace);

    void SetCustomKey(string key, string value);

    /// <summary>Asks the crash reporter for a crash on purpose.</summary>
    void ForceCrash();

    /// <param name="onToken">Gets the address of this device for messages, or null.</param>
    void GetPushToken(Action<string?>? onToken);
}
