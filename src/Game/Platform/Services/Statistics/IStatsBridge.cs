namespace Game;

/// <summary>Tells the platform's services for statistics, crashes and messages what happens in the game.</summary>
public interface IStatsBridge
{
    void Init();

    void SetCustomerUserId(string customerUserId);

    /// <summary>True when a service took the event.</summary>
    bool SendEvent(string eventName, IReadOnlyDictionary<string, string>? values);
}
