namespace MessageStruct;

/// <summary>Logs in or registers.</summary>
public struct C_To_S_1001 : IRequest<S_To_C_1001>
{
    /// <summary>Account name, the provider's user id, or the device id.</summary>
    public string? uuid;

    /// <summary>One of <see cref="LoginKind"/>.</summary>
    public int reg_type;

    /// <summary>The password or the provider's token; none for device and stored token.</summary>
    public string? code;
    public bool is_register;
    public string? channel;
    public string? client_version;
}

public struct S_To_C_1001
{
    /// <summary>One of <see cref="LoginRet"/> or <see cref="Ret"/>; any other value is a login with a notice in <c>info</c>.</summary>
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

/// <summary>What a login proves with, or by whose service.</summary>
public static class LoginKind
{
    /// <summary>The token of the last session.</summary>
    public const int StoredSession = -1;
    public const int Guest = 0;
    public const int Account = 1;
    public const int Google = 2;
    public const int TapTap = 100;
    public const int Apple = 101;
}

/// <summary>How a login ends.</summary>
public static class LoginRet
{
    public const int Refused = 0;
    public const int Success = 1;
    public const int RealNameNeeded = 2;
    public const int PlayTimeOver = 3;
    public const int ClosedHours = 4;

    /// <summary>The stored session does not hold any more.</summary>
    public const int SessionOver = 5;
    public const int ClientTooOld = 6;
    public const int NotNow = 7;
    public const int GuestTimeOver = 8;
}

/// <summary>Fetches the whole profile.</summary>
public struct C_To_S_1002 : IRequest<S_To_C_1002>
{
    /// <summary>The battle that the client is playing, or about to; empty for none. Any other one gives its entry back.</summary>
    public string? battle_id;
}

public struct S_To_C_1002
{
    public int ret;
    public string? info;
    public CustomUser? user;
    public long server_ts;
}

/// <summary>Deletes the account of the sender.</summary>
public struct C_To_S_1051 : IRequest<S_To_C_1051>;

public struct S_To_C_1051
{
    public int ret;
    public string? info;
}

/// <summary>Registers the player's real name, as the anti-addiction rules ask.</summary>
public struct C_To_S_1101 : IRequest<S_To_C_1101>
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
