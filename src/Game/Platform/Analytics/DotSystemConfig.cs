namespace Game;

/// <summary>Where the statistics go, and how often.</summary>
public sealed class DotSystemConfig
{
    public string AppId = "skerra";
    public string Channel = ClientEnv.GetChannelName();
    public string AnalyticsPath = "/lqapi/dot";
    public int FuncId = 10020;
    public int MaxBatchCount = 20;
    public float FlushIntervalSeconds = 15;
    public int MaxQueueCount = 1000;
    public int MaxRetryDelaySeconds = 300;

    /// <summary>Signs what is sent. Empty for a server that asks for no signature.</summary>
    public string SignatureSecret = "";

    public string AppVersion => ClientVersionInfo.VersionName;

    public string BuildNumber => ClientVersionInfo.VersionCode;

    public string BundleVersion => ResourceVersionInfo.CurrentBundleVersion;
}
