using MessageStruct;

namespace Game;

// What the server says to a login, and the way from there into the game.
public sealed partial class LoginManager
{
    private void DispatchLoginResponse(in S_To_C_1001 reply, Action<S_To_C_1001>? callback)
    {
        OnLoginMessageReceive(reply);
        if (reply.ret != 6 && !IsUpdateForced)
        {
            callback?.Invoke(reply);
        }
    }

    private void OnLoginMessageReceive(in S_To_C_1001 reply)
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
        if (reply.ret == 0)
        {
            HandleLoginFailed(reply);
            return;
        }
        LoginSuccess(reply);
        ReportRegistration(reply);
        switch (reply.ret)
        {
            case 1:
                EnterGame();
                break;
            case 2:
                UiManager.Instance?.Show<UiAddiction>(UiConfig.UiAddiction);
                break;
            case 5:
                ReturnToInitialLogin();
                break;
            default:
                // Whoever closes the notice finds a way on below it.
                OfferLoginAgain();
                ShowNotice(reply);
                break;
        }
    }

    private static void ReportRegistration(in S_To_C_1001 reply)
    {
        if (reply.is_reg && reply.ret is (1 or 2))
        {
            AppsFlyerChannelEvents.RegistrationCompleted(reply.user_id);
        }
    }

    private static void ShowNotice(in S_To_C_1001 reply)
    {
        switch (reply.ret)
        {
            case 3:
                UiAddictionTips.Show(Text("c75436a3-7bbc-4980-a4fa-95f525eef1de"));
                break;
            case 4:
                UiAddictionTips.Show(Text("42c042b2-3f02-4ee7-bbf8-b9a6e412eaff"));
                break;
            case 8:
                UiAddictionTips.Show(Text("2b44b765-d870-4bfe-8dc3-e3061a71aa40"));
                break;
            case 7:
                ShowTips(Text("eb898322-4736-4c81-a033-d68ea4419ad1"));
                break;
            default:
                ShowTips(reply.info ?? "");
                break;
        }
    }

    private void LoginSuccess(in S_To_C_1001 reply)
    {
        StoredIdentity.Keep(m_localID, reply.token, reply.user_id);
        GlobalData global = GlobalData.Instance;
        (global.uuid, global.myUid, global.token, global.auth_token) = (m_localID, reply.user_id, reply.token, reply.auth_token ?? "");
        if (reply.user_id != 0)
        {
            StatsBridge.Instance.SetCustomerUserId(reply.user_id.ToString());
        }
        if (reply.ret == 1)
        {
            StoredIdentity.IsGoogle = m_lastRegType == Google;
        }
    }

    private static void EnterGame() =>
        SocketManager.Instance.SendMsg<S_To_C_1002>(new MessageHead((int)EventName.Msg_GetUserData), new C_To_S_1002(), static reply =>
        {
            if (reply.ret != 1 || reply.user is not { } user)
            {
                ZyLog.LogError(LogModule.Net, "1002 msg error :" + reply.info);
                OfferLoginAgain();
                ShowToast(reply.info, 0.5f);
                return;
            }
            UserManager.SetUserData(user);
            EventManager.sendEvent(EventName.System_On_LoginComplete);
            DotSystem.Instance.SetUser(GlobalData.Instance.myUid.ToString());
            DotSystem.Track("client_login_success", user.user_id.ToString());
        });

    private static void HandleLoginVersionTooLow(in S_To_C_1001 reply)
    {
        ZyLog.LogWarning(LogModule.Net, "1001 requires client update: " + reply.info);
        if (MyApplication.Instance is { } application)
        {
            application.HandleLoginVersionTooLow(reply.info);
            return;
        }
        ZyLog.LogError(LogModule.Sys, "1001 ret=6: MyApplication is missing");
        ChannelManager.Instance.RequireForceUpdateFromLogin(reply.info);
        Instance.ReturnToInitialLoginForUpdate();
    }

    private void HandleLoginFailed(in S_To_C_1001 reply)
    {
        ZyLog.LogWarning(LogModule.Net, "1001 login failed ret=0 info=" + reply.info);
        ReturnToInitialLogin();
        ShowToast(reply.info, 0.8f);
    }

    /// <summary>A login that gets no answer must not leave the player before a loading screen without a button.</summary>
    private void OnRequestLost(int messageId)
    {
        if (messageId is (int)EventName.Msg_LoginResponse or (int)EventName.Msg_GetUserData)
        {
            OfferLoginAgain();
        }
    }

    private static void OfferLoginAgain()
    {
        if (GlobalData.Instance.CurScene == SceneType.Loading)
        {
            LoadingManager.Instance.HideProgressAndInfo();
            LoginUiHelper.ShowLoginPanel();
        }
    }

    private static void ShowToast(string? text, float seconds) => UiManager.Instance?.Show<UiToast>(UiConfig.UiToast, toast =>
        toast?.SetContent(string.IsNullOrEmpty(text) ? Text(GeneralErrorKey) : text, seconds, toastType: UiToast.ToastType.FAILED));

    private static void ShowTips(string text) => UiManager.Instance?.Show<UiTips>(UiConfig.UITips, tips =>
    {
        tips?.SetContent(text);
        tips?.SetButtonText(confirm: Text(ConfirmKey));
    });

    private static string Text(string key) => LocalizedUtil.Instance.StringHelper(key);
}
