namespace MessageStruct;

/// <summary>Logs in or registers.</summary>
public struct C_To_S_1001
{
    /// <summary>Account name, the provider's user id, or the device id.</summary>
    public string? uuid;

    /// <summary>0 device, 1 account, 2 and 100 to 101 identities of other services, -1 the stored token.</summary>
    public int reg_type;

    /// <summary>The password or the provider's token; none for device and stored token.</summary>
    public string? code;
    public bool is_register;
    public string? channel;
    public string? client_version;
}

public struct S_To_C_1001
{
    public int ret;
    public string? info;

    /// <summary>Goes into the head of every later request.</summary>
    public int token;
    public int user_id;
    public string? auth_token;
    public string? uuid;

    /// <summary>This request created the account.</summary>
    public bool is_reg;
}

/// <summary>Fetches the whole profile.</summary>
public struct C_To_S_1002;

public struct S_To_C_1002
{
    public int ret;
    public string? info;
    public CustomUser? user;
    public long server_ts;
}

/// <summary>Deletes the account of the sender.</summary>
public struct C_To_S_1051;

public struct S_To_C_1051
{
    public int ret;
    public string? info;
}

/// <summary>Registers the player's real name, as the anti-addiction rules ask.</summary>
public struct C_To_S_1101
{
    public string? uuid;
    public string? id_name;
    public string? id_code;
}

public struct S_To_C_1101
{
    public int ret;
    public string? info;
}
