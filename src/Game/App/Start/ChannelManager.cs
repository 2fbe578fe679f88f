using MessageStruct;

namespace Game;

/// <summary>Asks the server what it expects of this client, keeps its verdict, and puts into effect what came with it.</summary>
public sealed class ChannelManager
{
    private const string ResourceUpdateFailedKey = "954229e6-8938-49f5-b084-c0f6d7c5a2c8";

    private S_To_C_1028? pendingClientConfig;

    /// <summary>A login that asked for an update holds until the program ends, whatever later replies say.</summary>
    private bool forceUpdateFromLogin;

    private ChannelManager() => ApplyClientEnv();

    public static ChannelManager Instance => GameService<ChannelManager>.Get(static () => new ChannelManager());

    /// <summary>The client must be updated before it may log in.</summary>
    public bool ForceUpdate { get; private set; }

    /// <summary>There is a newer client, wanted or needed.</summary>
    public bool UpdateAvailable { get; private set; }

    /// <summary>What the server says about the forced update.</summary>
    public string ForceUpdateInfo { get; private set; } = "";

    /// <summary>Empty when no update is forced.</summary>
    public string ForceUpdateDownloadUrl { get; private set; } = "";

    /// <summary>New content that the game cannot go without did not arrive.</summary>
    public bool ResourceUpdateRequired { get; private set; }

    public string ResourceUpdateInfo { get; private set; } = "";

    public void ApplyClientEnv()
    {
        GlobalData.ServerIp = ClientEnv.GetConnUrl();
        LogClientEnvSnapshot("[渠道壳配置]");
    }

    public static void LogClientEnvSnapshot(string sourceTag) => ZyLog.Log(
        LogModule.Tmp2,
        $"{sourceTag} channelName={ClientEnv.GetChannelName()}, env={ClientEnv.GetEnv()}, packageName={ClientEnv.GetPackageName()}, "
        + $"showNativeLogin={ClientEnv.GetShowNativeLogin()}, showVisitorLogin={ClientEnv.GetShowVisitorLogin()}, "
        + $"connUrl={ClientEnv.GetConnUrl()}, reportUrl={ClientEnv.GetReportUrl()}",
        "green");

    public void FetchClientConfig(Action onCompleted, Action lost)
    {
        C_To_S_1028 request = new()
        {
            channel_name = ClientEnv.GetChannelName(),
            client_version = ClientVersionInfo.VersionName,
            bundle_version = ResourceVersionInfo.CurrentBundleVersion,
            native_env_config = true,
        };
        SocketManager.Instance.SendMsg(() => request, reply =>
        {
            OnClientConfig(reply);
            onCompleted();
        }, lost);
    }

    /// <summary>The reply to a login said that this client is too old.</summary>
    public void RequireForceUpdateFromLogin(string? info)
    {
        ForceUpdateInfo = info ?? "";
        forceUpdateFromLogin = true;
        ForceUpdate = true;
        UpdateAvailable = true;
        ForceUpdateDownloadUrl = ClientEnv.GetDownloadUrl();
    }

    /// <summary>Hands on the changed tables and fetches new content, each as the last reply asked. A reply counts once.</summary>
    public void ApplyClientConfigUpdates(Action? onCompleted)
    {
        if (pendingClientConfig is not { } config)
        {
            onCompleted?.Invoke();
            return;
        }
        pendingClientConfig = null;
        ResourceUpdateRequired = false;
        ResourceUpdateInfo = "";
        CsvConfigManager.ApplyPatches(config.csv_patch_version, config.csv_patches);
        AddressablesCatalogUpdater.Instance.CheckAndLoad(config.resource_update_info, result =>
        {
            if (!result.Success)
            {
                ZyLog.LogWarning(LogModule.Bundle, $"The remote catalog update failed: {result.Error}");
                if (config.resource_update_info.is_force)
                {
                    ResourceUpdateRequired = true;
                    ResourceUpdateInfo =
                        string.IsNullOrEmpty(config.info) ? LocalizedUtil.Instance.StringHelper(ResourceUpdateFailedKey) : config.info;
                }
            }
            onCompleted?.Invoke();
        });
    }

    private void OnClientConfig(in S_To_C_1028 reply)
    {
        ForceUpdate = reply.ret == 2 || forceUpdateFromLogin;
        UpdateAvailable = reply.ret == 3 || ForceUpdate;
        ForceUpdateInfo = reply.ret == 2 && !string.IsNullOrEmpty(reply.info) ? reply.info : ForceUpdate ? ForceUpdateInfo : "";
        ForceUpdateDownloadUrl = ForceUpdate ? ClientEnv.GetDownloadUrl() : "";
        pendingClientConfig = reply.ret is 1 or 3 ? reply : null;
        switch (reply.ret)
        {
            case 0:
                ApplyClientEnv();
                break;
            case 2:
                ZyLog.LogWarning(
                    LogModule.Sys,
                    $"客户端版本过低，需要更新。当前版本={ClientVersionInfo.VersionName}, 最低版本={reply.config.min_version}");
                break;
        }
    }
}
