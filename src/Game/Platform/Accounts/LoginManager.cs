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

    public void Login(int type)
    {
        C_To_S_1001 request = new() { uuid = Device.Id, reg_type = type, code = "", channel = "test", client_version = "1.4.4" };
        SocketManager.Instance.SendMsg<S_To_C_1001>(new MessageHead((int)EventName.Msg_LoginResponse), request, reply =>
        {
            if (reply.ret != 1)
            {
                ZyLog.LogError(LogModule.Net, $"1001 login failed ret={reply.ret} info={reply.info}");
                return;
            }
            (GlobalData.Instance.myUid, GlobalData.Instance.token) = (reply.user_id, reply.token);
            EnterGame();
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
