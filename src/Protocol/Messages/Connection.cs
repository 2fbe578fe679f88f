using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>Keeps the connection alive; the only message whose body goes out in the clear.</summary>
public struct C_To_S_1000 : IRequest<S_To_C_1000>;

public struct S_To_C_1000
{
    public int ret;
    public string? info;
}

/// <summary>Fetches the client configuration; sent once before the login.</summary>
public struct C_To_S_1028 : IRequest<S_To_C_1028>
{
    public string? channel_name;
    public string? client_version;

    /// <summary>The content version in use.</summary>
    public string? bundle_version;

    /// <summary>Always true.</summary>
    public bool native_env_config;
}

public struct S_To_C_1028
{
    /// <summary>1 go on, 2 the client must be updated, 3 it can be updated.</summary>
    public int ret;
    public string? info;
    [JsonConverter(typeof(NullAsDefault<ClientConfig>))]
    public ClientConfig config;

    /// <summary>A client applies each version once.</summary>
    public string? csv_patch_version;
    public List<CsvTablePatch>? csv_patches;
    [JsonConverter(typeof(NullAsDefault<ResourcesUpdateInfo>))]
    public ResourcesUpdateInfo resource_update_info;
}
