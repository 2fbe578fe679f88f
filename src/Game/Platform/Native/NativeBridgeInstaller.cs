namespace Game;

/// <summary>Lets the game use the services of the platform. Runs before the first scene.</summary>
public static class NativeBridgeInstaller
{
    public static void Install()
    {
        NativeBridge.EnsureExists();
        if (NativeBridge.Shell is { KnowsEdition: true })
        {
            ClientEnv.Instance = new NativeClientEnvBridge();
        }
        LoginBridge.SetImpl(new NativeLoginBridge());
        AdBridge.SetImpl(new NativeAdBridge());
        IapBridge.SetImpl(new NativeIapBridge());
        StatsBridge.SetImpl(new NativeStatsBridge());
        ZyLog.Log(LogModule.Sys, "[NativeBridge] native adapter bridges installed.", "yellow");
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset()
    {
        NativeBridge.Shell = null;
        AppsFlyerManager.Reset();
        AppsFlyerChannelEvents.Reset();
        LoginBridge.SetImpl(null);
        AdBridge.SetImpl(null);
        IapBridge.SetImpl(null);
        StatsBridge.SetImpl(null);
    }
}
