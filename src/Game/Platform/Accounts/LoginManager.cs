using MessageStruct;

namespace Game;

/// <summary>
/// The player's session: logs in as a guest, with an account or with that of another service, remembers who it was for the next
/// start, and leads back to the login screen.
/// </summary>
public sealed partial class LoginManager : Component
{
    private const int CachedSession = -1;
    private const int Guest = 0;
    private const int Account = 1;
    private const int Google = 2;
    private const int TapTap = 100;
    private const int Apple = 101;

    private const string GeneralErrorKey = "22b42771-90b5-4acb-9b68-9629545d24f5";
    private const string ConfirmKey = "b8fbcb64-5436-4bad-ac1c-4ba20a0c779f";

    private static LoginManager? instance;

    /// <summary>As whom the last request logged in. It counts once the server agrees.</summary>
    private string m_localID = "";
    private int m_lastRegType = CachedSession;

    /// <summary>A login that was asked for while there was no line.</summary>
    private Action? m_waitingLogin;

    public static LoginManager Instance => SceneService.Get(ref instance, "LoginManager");

    /// <summary>Nobody logs in with a client that is too old.</summary>
    private static bool IsUpdateForced => ChannelManager.Instance.ForceUpdate;

    /// <param name="type">-1 goes on with the session of the last player, 0 begins one as this computer's guest.</param>
    /// <param name="callback">Gets the server's reply after it was put into effect.</param>
    public void Login(int type, Action<S_To_C_1001>? callback = null)
    {
        if (IsUpdateForced)
        {
            return;
        }
        string identity = type == Guest || StoredIdentity.LocalId.Length == 0 ? Device.Id : StoredIdentity.LocalId;
        int token = StoredIdentity.Token;
        ZyLog.Log(LogModule.Tmp, $"[Login] reg_type={type}, cachedTokenPresent={token != 0}");
        bool isCached = type == CachedSession;
        GlobalData.Instance.myUid = isCached ? StoredIdentity.Uid : 0;
        MessageHead head = MakeHead(isCached ? StoredIdentity.Uid : 0, isCached ? token : 0);
        Remember(identity, type);
        StartRoutine(NextFrameSend(head, MakeRequest(identity, type, ""), callback));
    }

    public void LoginWithAcc(string account, string password, Action<S_To_C_1001>? callback = null)
    {
        if (!IsUpdateForced)
        {
            GlobalData.Instance.myUid = 0;
            LoginAs(account, Account, password, callback);
        }
    }

    /// <summary>Makes an account and then logs in with it.</summary>
    public void RegisterWithAcc(string account, string password, Action<S_To_C_1001>? callback = null)
    {
        if (IsUpdateForced)
        {
            return;
        }
        Send(MakeHead(0, 0), MakeRequest(account, Account, password, isRegister: true), reply =>
        {
            if (reply.ret == 6)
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
            if (reply.ret == 1)
            {
                Remember(account, Account);
                StartRoutine(NextFrameSend(MakeHead(0, 0), MakeRequest(account, Account, password), null));
            }
        });
    }

    /// <summary>Called with each new line. False when no login has waited for it.</summary>
    public bool TrySendWaitingLogin()
    {
        Action? login = m_waitingLogin;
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
        string? token = result.Provider == LoginProvider.TapTap ? result.AccessToken : result.IdToken;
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
        LoginWithService(openId, TapTap, accessToken, callback, "[Login] TapTap openId or AccessToken is empty, skip 1001 request.");

    public void LoginWithApple(string appleUserId, string identityToken, Action<S_To_C_1001>? callback = null) =>
        LoginWithService(
            appleUserId, Apple, identityToken, callback, "[Login] Apple userId or identityToken is empty, skip 1001 request.");

    protected override void Created()
    {
        if (!instance.IsAlive() || instance.World != World)
        {
            instance = this;
        }
        SocketManager.Instance.OnBusinessMessageTimeout += OnRequestLost;
    }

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
        if (!SocketManager.Instance.SendMsg(head, request, onReply))
        {
            m_waitingLogin = () => SocketManager.Instance.SendMsg(head, request, onReply);
        }
    }

    private void Remember(string identity, int type) => (m_localID, m_lastRegType) = (identity, type);

    private IEnumerator<Wait> NextFrameSend(MessageHead head, C_To_S_1001 request, Action<S_To_C_1001>? callback)
    {
        yield return Wait.Frame;
        if (!IsUpdateForced)
        {
            Send(head, request, reply => DispatchLoginResponse(reply, callback));
        }
    }

    private void LoginAs(string identity, int type, string code, Action<S_To_C_1001>? callback)
    {
        Remember(identity, type);
        Send(MakeHead(0, 0), MakeRequest(identity, type, code), reply => DispatchLoginResponse(reply, callback));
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
