using MessageStruct;

namespace Game;

/// <summary>Logs the player in with the identity of this installation.</summary>
public sealed class LoginManager : Component
{
    private static LoginManager? instance;

    public static LoginManager Instance
    {
        get
        {
            if (!instance.IsAlive() || instance.World != World.Current)
            {
                instance = new SceneObject("LoginManager").Add<LoginManager>();
            }
            return instance;
        }
    }

    /// <summary>The player has logged out: the next connection does not log in by itself.</summary>
    private bool m_suppressAutoLoginOnConnect;

    public bool ConsumeSuppressAutoLoginOnConnect()
    {
        bool suppress = m_suppressAutoLoginOnConnect;
        m_suppressAutoLoginOnConnect = false;
        return suppress;
    }

    /// <summary>Ends the session.</summary>
    public void ReturnToInitialLogin(bool preserveCredentials, bool reconnect)
    {
        m_suppressAutoLoginOnConnect = true;
        SocketManager.Instance.DisconnectForLogout();
        EventManager.sendEvent(EventName.System_Logout);
        UserManager.ClearAllUserData();
        if (reconnect)
        {
            SocketManager.Instance.TryConnect();
        }
        GlobalData.Instance.CurScene = SceneType.Loading;
        LoadingManager.Instance.Init();
        LoadingManager.Instance.HideProgressAndInfo();
    }

    public void Login(int type, Action<S_To_C_1001>? callback)
    {
        C_To_S_1001 request = new()
        {
            uuid = Device.Id,
            reg_type = type,
            code = "",
            channel = ClientEnv.GetChannelName(),
            client_version = ClientVersionInfo.VersionName,
        };
        SocketManager.Instance.SendMsg<S_To_C_1001>(new MessageHead((int)EventName.Msg_LoginResponse), request, reply =>
        {
            if (reply.ret != 1)
            {
                ZyLog.LogError(LogModule.Net, $"1001 login failed ret={reply.ret} info={reply.info}");
                return;
            }
            (GlobalData.Instance.myUid, GlobalData.Instance.token) = (reply.user_id, reply.token);
            EnterGame();
            callback?.Invoke(reply);
        });
    }

    private static void EnterGame() =>
        SocketManager.Instance.SendMsg<S_To_C_1002>(new MessageHead((int)EventName.Msg_GetUserData), new C_To_S_1002(), reply =>
        {
            if (reply.ret != 1 || reply.user is not { } user)
            {
                ZyLog.LogError(LogModule.Net, "1002 msg error :" + reply.info);
                return;
            }
            UserManager.SetUserData(user);
            EventManager.sendEvent(EventName.System_On_LoginComplete);
        });
}
