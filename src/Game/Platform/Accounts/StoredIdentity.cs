namespace Game;

/// <summary>
/// Who played last on this computer, so that the next start needs no questions. Tokens lie in the secure storage, and so do identities:
/// that of a guest is all he needs to log in.
/// </summary>
internal static class StoredIdentity
{
    private const string LocalIdKey = "localID";
    private const string TokenKey = "token";
    private const string UidKey = "MyUid";
    private const string GoogleKey = "isGoogleLoggedIn";
    private const string PreviousLocalIdKey = "prevLocalID_beforeGoogle";
    private const string PreviousTokenKey = "prevToken_beforeGoogle";
    private const string PreviousUidKey = "prevUid_beforeGoogle";

    /// <summary>The device of a guest, the name of an account, or the user id of another service. Empty before the first login.</summary>
    public static string LocalId => ReadId(LocalIdKey);

    public static int Token => ReadToken(TokenKey);

    public static int Uid => Storage.Preferences.GetInt(UidKey);

    public static bool IsGoogle
    {
        get => Storage.Preferences.GetInt(GoogleKey) == 1;
        set
        {
            if (value)
            {
                Storage.Preferences.Set(GoogleKey, 1);
            }
            else
            {
                Storage.Preferences.Delete(GoogleKey);
            }
        }
    }

    /// <summary>There is an account to go back to from the Google account.</summary>
    public static bool HasPrevious => Previous is { LocalId.Length: > 0, Token: not 0 };

    public static (string LocalId, int Token, int Uid) Previous =>
        (ReadId(PreviousLocalIdKey), ReadToken(PreviousTokenKey), Storage.Preferences.GetInt(PreviousUidKey));

    public static void Keep(string localId, int token, int uid)
    {
        WriteId(LocalIdKey, localId);
        WriteToken(TokenKey, token);
        Storage.Preferences.Set(UidKey, uid);
    }

    public static void KeepPrevious()
    {
        WriteId(PreviousLocalIdKey, LocalId);
        WriteToken(PreviousTokenKey, Token);
        Storage.Preferences.Set(PreviousUidKey, Uid);
    }

    public static void ForgetPrevious()
    {
        ForgetId(PreviousLocalIdKey);
        Storage.Secrets.Delete(PreviousTokenKey);
        Storage.Preferences.Delete(PreviousUidKey);
        IsGoogle = false;
    }

    /// <summary>The next login has to prove again who it is.</summary>
    public static void ForgetSession()
    {
        Storage.Secrets.Delete(TokenKey);
        Storage.Preferences.Delete(UidKey);
    }

    public static void ForgetLocalId() => ForgetId(LocalIdKey);

    // Among the preferences it lay in earlier versions.
    private static string ReadId(string key) => Storage.Secrets.Get(key) ?? Storage.Preferences.GetString(key);

    private static void WriteId(string key, string id)
    {
        Storage.Secrets.Set(key, id);
        Storage.Preferences.Delete(key);
    }

    private static void ForgetId(string key)
    {
        Storage.Secrets.Delete(key);
        Storage.Preferences.Delete(key);
    }

    private static int ReadToken(string key) => int.TryParse(Storage.Secrets.Get(key), out var token) ? token : 0;

    private static void WriteToken(string key, int token) => Storage.Secrets.Set(key, token.ToString());
}
