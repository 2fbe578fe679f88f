using MessageStruct;

namespace Game;

/// <summary>Asks the server what it expects of this client, and puts its answer into effect.</summary>
public sealed class ChannelManager
{
    private static ChannelManager? instance;

    private S_To_C_1028? pendingClientConfig;

    public static ChannelManager Instance => instance ??= new ChannelManager();

    /// <summary>The client must be updated before it may log in.</summary>
    public bool ForceUpdate { get; private set; }

    /// <param name="onCompleted">Runs after every reply; a time-out is the socket manager's to tell.</param>
    public void FetchClientConfig(Action onCompleted)
    {
        C_To_S_1028 request = new() { channel_name = "test", client_version = "1.4.4", bundle_version = "1.4.4", native_env_config = true };
        SocketManager.Instance.SendMsg<S_To_C_1028>(new MessageHead((int)EventName.Msg_ClientConfig), request, reply =>
        {
            ForceUpdate = reply.ret == 2;
            pendingClientConfig = reply.ret is 1 or 3 ? reply : null;
            onCompleted();
        });
    }

    public void ApplyClientConfigUpdates(Action onCompleted)
    {
        if (pendingClientConfig is { } config)
        {
            pendingClientConfig = null;
            CsvConfigManager.ApplyPatches(config.csv_patch_version, config.csv_patches);
        }
        onCompleted();
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => instance = null;
}
