namespace Game;

/// <summary>The game's way to the platform's statistics. Whoever has nothing to say is not passed on.</summary>
public static class AppsFlyerManager
{
    private static bool s_initialized;

    /// <summary>Once in a run.</summary>
    public static void Init()
    {
        if (!s_initialized)
        {
            s_initialized = true;
            StatsBridge.Instance.Init();
            ZyLog.Log(LogModule.Sys, "<color=cyan>[Stats]</color> Init dispatched to bridge");
        }
    }

    public static void SetCustomerUserId(string? id)
    {
        if (!string.IsNullOrEmpty(id))
        {
            StatsBridge.Instance.SetCustomerUserId(id);
        }
    }

    /// <summary>True when a service took the event.</summary>
    public static bool SendEvent(string? eventName, IReadOnlyDictionary<string, string>? values = null) =>
        !string.IsNullOrEmpty(eventName) && StatsBridge.Instance.SendEvent(eventName, values ?? new Dictionary<string, string>());

    public static void SetUserProperty(string? key, string value)
    {
        if (!string.IsNullOrEmpty(key))
        {
            StatsBridge.Instance.SetUserProperty(key, value);
        }
    }

    /// <summary>A value that stands beside each crash.</summary>
    public static void SetCustomKey(string? key, string value)
    {
        if (!string.IsNullOrEmpty(key))
        {
            StatsBridge.Instance.SetCustomKey(key, value);
        }
    }

    /// <summary>A line that stands before each crash.</summary>
    public static void LogBreadcrumb(string? message)
    {
        if (!string.IsNullOrEmpty(message))
        {
            StatsBridge.Instance.LogBreadcrumb(message);
        }
    }

    public static void RecordError(string? message, string? stackTrace)
    {
        if (!string.IsNullOrEmpty(message) || !string.IsNullOrEmpty(stackTrace))
        {
            StatsBridge.Instance.RecordError(message ?? "", stackTrace ?? "");
        }
    }

    /// <summary>Asks the crash reporter for a crash on purpose.</summary>
    public static void ForceCrash() => StatsBridge.Instance.ForceCrash();

    /// <param name="onToken">Gets the address of this device for messages, or null.</param>
    public static void GetPushToken(Action<string?>? onToken) => StatsBridge.Instance.GetPushToken(onToken ?? (static _ => { }));

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => s_initialized = false;
}
