using MessageStruct;

namespace Game;

/// <summary>Tells the service that measures advertisements what the players they brought achieve. Most editions have no such service.</summary>
public static class AppsFlyerChannelEvents
{
    private const string RegistrationKeyPrefix = "af_registration_";

    /// <summary>Asked once in a run.</summary>
    private static bool? s_configured;

    /// <summary>Once for each player.</summary>
    public static void RegistrationCompleted(int userId) =>
        SendOnce<int>(userId > 0 ? RegistrationKeyPrefix + userId : null, "af_complete_registration", null);

    public static void LevelAchieved(int level)
    {
        if (level > 0)
        {
            Send("af_level_achieved", new Dictionary<string, int> { ["level"] = level });
        }
    }

    /// <summary>An advertisement was asked for.</summary>
    public static void AdViewTry(string placement) => SendAdView("af_ad_view_try", placement);

    /// <summary>It was watched to its end.</summary>
    public static void AdViewCompleted(string placement) => SendAdView("af_ad_view_completion", placement);

    /// <summary>True when the service took the event.</summary>
    public static bool Send<T>(string eventName, Dictionary<string, T>? values)
    {
        if (NativeBridge.Instance == null)
        {
            return false;
        }
        s_configured ??= NativeBridge.Call("isAppsFlyerConfigured", "") == NativeBridge.ResultAccepted;
        var json = values == null ? null : MessageJson.Write(values);
        return s_configured == true
            && NativeBridge.Call("trackAppsFlyerEvent", NativeArg.Build(eventName, json)) == NativeBridge.ResultAccepted;
    }

    /// <param name="key">Remembers that the event was taken; with null it is sent every time.</param>
    public static void SendOnce<T>(string? key, string eventName, Dictionary<string, T>? values)
    {
        if ((key == null || !Storage.Preferences.Has(key)) && Send(eventName, values) && key != null)
        {
            Storage.Preferences.Set(key, 1);
        }
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => s_configured = null;

    private static void SendAdView(string eventName, string placement)
    {
        if (!string.IsNullOrEmpty(placement))
        {
            Send(eventName, new Dictionary<string, string> { ["placement"] = placement });
        }
    }
}
