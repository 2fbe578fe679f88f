using MessageStruct;

namespace Game;

/// <summary>
/// The player's session: logs in as a guest, with an account or with that of another service, remembers who it was for the next
/// start, and leads back to the login screen.
/// </summary>
public sealed partial class LoginManager : Component
{
    private const string ClosedHoursKey = "42c042b2-3f02-4ee7-bbf8-b9a6e412eaff";
    private const string NoLoginNowKey = "eb898322-4736-4c81-a033-d68ea4419ad1";
    private const string ConfirmKey = "b8fbcb64-5436-4bad-ac1c-4ba20a0c779f";

    private static LoginManager? instance;

    /// <summary>As whom the last request logged in. It counts once the server agrees.</summary>
    private string m_localID = "";
    private int m_lastRegType = LoginKind.StoredSession;

    /// <summary>A login that was asked for while there was no line.</summary>
    private Action? m_waitingLogin;

    public static LoginManager Instance => SceneService.Get(ref instance, "LoginManager");

    /// <summary>With this login a battle of an earlier run was settled. Its reward waits for the hall.</summary>
    public bool HasLateReward { get; private set; }

    /// <summary>Nobody logs in with a client that is too old.</summary>
    private static bool IsUpdateForced => ChannelManager.Instance.ForceUpdate;

    /// <param name="type">Goes on with the stored session of the last player, or begins one as this computer's guest.</param>
    /// <param name="callback">Gets the server's reply after it was put into effect.</param>
    public void Login(int type, Action<S_To_C_1001>? callback = null)
    {
        if (IsUpdateForced)
        {
            return;
        }
        var identity = type == LoginKind.Guest || StoredIdentity.LocalId.Length == 0 ? Device.Id : StoredIdentity.LocalId;
        var token = StoredIdentity.Token;
        ZyLog.Log(LogModule.Tmp, $"[Login] reg_type={type}, cachedTokenPresent={token != 0}");
        var isCached = type == LoginKind.StoredSession;
        GlobalData.Instance.myUid = isCached ? StoredIdentity.Uid : 0;
        var head = MakeHead(isCached ? StoredIdentity.Uid : 0, isCached ? token : 0);
        Remember(identity, type);
        GlobalCoroutineManager.Instance.StartGlobalCoroutine(NextFrameSend(head, MakeRequest(identity, type, ""), callback));
    }

    public void LoginWithAcc(string account, string password, Action<S_To_C_1001>? callback = null)
    {
        if (!IsUpdateForced)
        {
            LoginAs(account, LoginKind.Account, password, callback);
        }
    }

    /// <summary>Makes an account and then logs in with it.</summary>
    public void RegisterWithAcc(string account, string password, Action<S_To_C_1001>? callback = null)
    {
        if (IsUpdateForced)
        {
            return;
        }
        Send(MakeHead(0, 0), MakeRequest(account, LoginKind.Account, password, isRegister: true), reply =>
        {
            if (reply.ret == LoginRet.ClientTooOld)
            {
                HandleLoginVersionTooLow(reply);
                return;
            }
            if (IsUpdateForced)
            {
                return;
            }
            ReportRegistration(reply);
            callback?.Invoke(reply);
            if (reply.ret == LoginRet.Success)
            {
                Remember(account, LoginKind.Account);
                GlobalCoroutineManager.Instance.StartGlobalCoroutine(NextFrameSend(MakeHead(0, 0), MakeRequest(account, LoginKind.Account, password), null));
            }
        });
    }

    /// <summary>Called with each new line. False when no login has waited for it.</summary>
    public bool TrySendWaitingLogin()
    {
        var login = m_waitingLogin;
        m_waitingLogin = null;
        login?.Invoke();
        return login != null;
    }

    /// <summary>False when the result holds nothing to log in with.</summary>
    public bool LoginWithNativeResult(in LoginResult result, Action<S_To_C_1001>? callback = null)
    {
        if (!result.Success || string.IsNullOrWhiteSpace(result.UserId))
        {
            return false;
        }
        var token = result.Provider == LoginProvider.TapTap ? result.AccessToken : result.IdToken;
        switch (result.Provider)
        {
            case LoginProvider.Google or LoginProvider.Apple or LoginProvider.TapTap when string.IsNullOrWhiteSpace(token):
                return false;
            case LoginProvider.Google:
                LoginWithGoogle(result.UserId, token, callback);
                return true;
            case LoginProvider.Apple:
                LoginWithApple(result.UserId, token, callback);
                return true;
            case LoginProvider.TapTap:
                LoginWithTapTap(result.UserId, token, callback);
                return true;
            default:
                ZyLog.LogWarning(LogModule.Sys, $"[Login] Unsupported native provider: {result.Provider}");
                return false;
        }
    }

    public void LoginWithTapTap(string openId, string accessToken, Action<S_To_C_1001>? callback = null) =>
        LoginWithService(openId, LoginKind.TapTap, accessToken, callback, "[Login] TapTap openId or AccessToken is empty, skip 1001 request.");

    public void LoginWithApple(string appleUserId, string identityToken, Action<S_To_C_1001>? callback = null) =>
        LoginWithService(
            appleUserId, LoginKind.Apple, identityToken, callback, "[Login] Apple userId or identityToken is empty, skip 1001 request.");

    private static MessageHead MakeHead(int uid, int token) => new((int)EventName.Msg_LoginResponse) { user_id = uid, token = token };

    private static C_To_S_1001 MakeRequest(string identity, int type, string code, bool isRegister = false) => new()
    {
        uuid = identity,
        reg_type = type,
        code = code,
        is_register = isRegister,
        channel = ClientEnv.GetChannelName(),
        client_version = ClientVersionInfo.VersionName,
    };

    private void Send(MessageHead head, C_To_S_1001 request, Action<S_To_C_1001> onReply)
    {
        DotSystem.Track("client_login_request");
        Ask();

        void Ask() => SocketManager.Instance.SendMsg(() => request, onReply, OnLost, head);

        void OnLost()
        {
            OnLoginLost();
            m_waitingLogin = SocketManager.Instance.State == NetState.Connected ? null : Ask;
        }
    }

    private void Remember(string identity, int type) => (m_localID, m_lastRegType, IsLoggedOut) = (identity, type, false);

    private IEnumerator<Wait> NextFrameSend(MessageHead head, C_To_S_1001 request, Action<S_To_C_1001>? callback)
    {
        yield return Wait.Frame;
        if (!IsUpdateForced)
        {
            Send(head, request, reply => DispatchLoginResponse(reply, callback));
        }
    }

    /// <summary>The session of somebody else who is logged in ends before the new one begins.</summary>
    private void LoginAs(string identity, int type, string code, Action<S_To_C_1001>? callback)
    {
        if (IsSomebodyElseIn(identity))
        {
            StartCleanSession(Ask);
        }
        else
        {
            Ask();
        }

        void Ask()
        {
            if (!IsUpdateForced)
            {
                GlobalData.Instance.myUid = 0;
                Remember(identity, type);
                Send(MakeHead(0, 0), MakeRequest(identity, type, code), reply => DispatchLoginResponse(reply, callback));
            }
        }
    }

    private void LoginWithService(string userId, int type, string token, Action<S_To_C_1001>? callback, string incomplete)
    {
        if (IsUpdateForced)
        {
            return;
        }
        if (string.IsNullOrWhiteSpace(userId) || string.IsNullOrWhiteSpace(token))
        {
            ZyLog.LogWarning(LogModule.Sys, incomplete);
            return;
        }
        LoginAs(userId, type, token, callback);
    }
}
