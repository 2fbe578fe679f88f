using MessageStruct;

namespace Game;

// The end of a session, and the change to another account.
public sealed partial class LoginManager
{
    /// <summary>The next connection does not log in by itself.</summary>
    private bool m_suppressAutoLoginOnConnect;

    /// <summary>True from a logout to the next login, however often the line comes back meanwhile.</summary>
    public bool IsLoggedOut { get; private set; }

    /// <summary>Logs out: the login screen shows, and only the player's choice leads on.</summary>
    public void ReturnToInitialLogin() => ReturnToInitialLogin(preserveCredentials: false, reconnect: true);

    /// <param name="preserveCredentials">The next start goes on with this session all the same.</param>
    public void ReturnToInitialLogin(bool preserveCredentials, bool reconnect)
    {
        EndSession(LoginUiHelper.CurrentUiConfig);
        m_suppressAutoLoginOnConnect = IsLoggedOut = true;
        if (!preserveCredentials)
        {
            StoredIdentity.ForgetSession();
        }
        if (reconnect)
        {
            SocketManager.Instance.TryConnect();
        }
        ShowLoadingScene();
        LoginUiHelper.ShowLoginPanel();
    }

    public void ReturnToInitialLoginForUpdate() => ReturnToInitialLogin(preserveCredentials: true, reconnect: false);

    public void ReturnToInitialLoginAfterAccountRemoved()
    {
        StoredIdentity.ForgetLocalId();
        m_localID = "";
        ReturnToInitialLogin();
    }

    /// <summary>True once after a logout.</summary>
    public bool ConsumeSuppressAutoLoginOnConnect()
    {
        var suppress = m_suppressAutoLoginOnConnect;
        m_suppressAutoLoginOnConnect = false;
        return suppress;
    }

    /// <summary>Logs in as somebody who has played on this computer before.</summary>
    public void SwitchToStoredAccount(string? uuid, int token, int uid)
    {
        EndSession();
        // The line for the last logout may not stand yet.
        m_suppressAutoLoginOnConnect = IsLoggedOut = false;
        m_localID = uuid ?? "";
        StoredIdentity.Keep(m_localID, token, uid);
        var global = GlobalData.Instance;
        (global.uuid, global.token, global.myUid) = (m_localID, token, uid);
        SocketManager.Instance.TryConnect();
        ShowLoadingScene();
    }

    public bool HasCachedPreviousAccount() => StoredIdentity.HasPrevious;

    public bool IsGoogleLoggedIn() => StoredIdentity.IsGoogle;

    public void ClearCachedPreviousAccount() => StoredIdentity.ForgetPrevious();

    /// <summary>Somebody else who is logged in can come back later.</summary>
    public void LoginWithGoogle(string googleUserId, string idToken, Action<S_To_C_1001>? callback = null)
    {
        if (IsUpdateForced)
        {
            return;
        }
        CachePreviousAccountBeforeGoogle(googleUserId);
        LoginAs(googleUserId, LoginKind.Google, idToken, callback);
    }

    private static void CachePreviousAccountBeforeGoogle(string googleUserId)
    {
        if (StoredIdentity.LocalId is { Length: > 0 } known && known != googleUserId && StoredIdentity.Token != 0 && !StoredIdentity.IsGoogle)
        {
            StoredIdentity.KeepPrevious();
        }
    }

    private static bool IsSomebodyElseIn(string identity)
    {
        var current = GlobalData.Instance.uuid is { Length: > 0 } uuid ? uuid : StoredIdentity.LocalId;
        return GlobalData.Instance.myUid != 0 && current.Length > 0 && current != identity;
    }

    /// <param name="login">Goes with the new line, whenever that stands.</param>
    private void StartCleanSession(Action login)
    {
        EndSession();
        m_suppressAutoLoginOnConnect = true;
        m_waitingLogin = login;
        SocketManager.Instance.TryConnect();
        ShowLoadingScene();
    }

    private static void LeaveBattleIfNeeded()
    {
        if (GlobalData.Instance.CurScene == SceneType.Game)
        {
            if (GameManager.Peek is { EntryState: BattleEntryState.InBattle } battle)
            {
                battle.End.BreakOff();
            }
            EventManager.sendEvent(EventName.System_LeaveGame);
        }
        else
        {
            // The server's answer, for which the next battle would wait, will never come.
            GameManager.Peek?.ResetBattleEntryFlow("logged out on the way into it");
        }
    }

    /// <summary>
    /// The player goes, and all that is his: first his battle and his screens, which may still have something to tell the server, then the line
    /// with every question on it, and last what the services know of him.
    /// </summary>
    /// <param name="keep">Screens that the next player needs.</param>
    private void EndSession(params ReadOnlySpan<UiConfigStruct> keep)
    {
        LeaveBattleIfNeeded();
        // Before closing screens look like something that the player has done.
        GuideFeatureProgressRepository.Peek?.FlushSync();
        GlobalData.Instance.CurScene = SceneType.Loading;
        UiManager.Instance.CloseForLogout(keep);
        SocketManager.Instance.DisconnectForLogout();
        ClearAccountRuntimeState();
    }

    private void ClearAccountRuntimeState()
    {
        m_waitingLogin = null;
        EventManager.sendEvent(EventName.System_Logout);
        UserManager.ClearAllUserData();
        var global = GlobalData.Instance;
        (global.uuid, global.token, global.auth_token, global.myUid) = ("", 0, "", 0);
    }

    /// <summary>Back to the loading screen, without its bar.</summary>
    private static void ShowLoadingScene()
    {
        GlobalData.Instance.SetNormalSpeed();
        AudioManager.Instance?.PlayMusic(AudioClipName.LoginMusic, isLoop: true);
        LoadingManager.Instance.Init();
        LoadingManager.Instance.HideProgressAndInfo();
    }
}
