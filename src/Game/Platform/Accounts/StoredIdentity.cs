namespace Game;

/// <summary>Who played last on this computer, so that the next start needs no questions. Tokens lie in the secure storage.</summary>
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
    public static string LocalId => Storage.Preferences.GetString(LocalIdKey);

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
    public static bool HasPrevious => Storage.Preferences.GetString(PreviousLocalIdKey).Length > 0 && ReadToken(PreviousTokenKey) != 0;

    public static void Keep(string localId, int token, int uid)
    {
        Storage.Preferences.Set(LocalIdKey, localId);
        WriteToken(TokenKey, token);
        Storage.Preferences.Set(UidKey, uid);
    }

    public static void KeepPrevious()
    {
        Storage.Preferences.Set(PreviousLocalIdKey, LocalId);
        WriteToken(PreviousTokenKey, Token);
        Storage.Preferences.Set(PreviousUidKey, Uid);
    }

    public static void ForgetPrevious()
    {
        Storage.Preferences.Delete(PreviousLocalIdKey);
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

    public static void ForgetLocalId() => Storage.Preferences.Delete(LocalIdKey);

    private static int ReadToken(string key) => int.TryParse(Storage.Secrets.Get(key), out var token) ? token : 0;

    private static void WriteToken(string key, int token) => Storage.Secrets.Set(key, token.ToString());
}
