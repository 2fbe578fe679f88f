using MessageStruct;

namespace Game;

// What the server says to a login, and the way from there into the game.
public sealed partial class LoginManager
{
    private void DispatchLoginResponse(in S_To_C_1001 reply, Action<S_To_C_1001>? callback)
    {
        OnLoginMessageReceive(reply);
        if (reply.ret != LoginRet.ClientTooOld && !IsUpdateForced)
        {
            callback?.Invoke(reply);
        }
    }

    private void OnLoginMessageReceive(in S_To_C_1001 reply)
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
        if (reply.ret == Ret.ServerTrouble)
        {
            // The session still holds, and the next try goes on with it.
            OfferLoginAgain();
            UiToast.ShowReason(reply.info, CommonTextKeys.GeneralError, 0.8f);
            return;
        }
        if (reply.ret == LoginRet.Refused)
        {
            HandleLoginFailed(reply);
            return;
        }
        if (reply.ret == LoginRet.SessionOver)
        {
            // The reply names nobody. What the player has earned in his battle is kept under the number that the game still knows.
            StoredIdentity.Keep(m_localID, reply.token, reply.user_id);
            ReturnToInitialLogin();
            return;
        }
        LoginSuccess(reply);
        if (GlobalData.Instance.CurScene != SceneType.Loading && reply.ret != LoginRet.Success)
        {
            // The line was away while he played. What the server wants first, such as his name, is asked before the game and not over it.
            SwitchToStoredAccount(m_localID, reply.token, reply.user_id);
            return;
        }
        ReportRegistration(reply);
        switch (reply.ret)
        {
            case LoginRet.Success:
                EnterGame();
                break;
            case LoginRet.RealNameNeeded:
                AskForName();
                break;
            case LoginRet.GuestTimeOver:
                // The notice asks for the name, and the form waits below it.
                AskForName();
                ShowNotice(reply);
                break;
            default:
                // Whoever closes the notice finds a way on below it.
                OfferLoginAgain();
                ShowNotice(reply);
                break;
        }
    }

    private static void AskForName()
    {
        // Whoever closes the form finds the login in its place.
        LoadingManager.Instance.HideProgressAndInfo();
        UiManager.Instance.Show<UiAddiction>(UiConfig.UiAddiction);
    }

    private static void ReportRegistration(in S_To_C_1001 reply)
    {
        if (reply.is_reg && reply.ret is LoginRet.Success or LoginRet.RealNameNeeded)
        {
            AppsFlyerChannelEvents.RegistrationCompleted(reply.user_id);
        }
    }

    private static void ShowNotice(in S_To_C_1001 reply)
    {
        switch (reply.ret)
        {
            case LoginRet.PlayTimeOver:
                UiAddictionTips.Show(Text(CommonTextKeys.PlayTimeOver));
                break;
            case LoginRet.ClosedHours:
                UiAddictionTips.Show(Text(ClosedHoursKey));
                break;
            case LoginRet.GuestTimeOver:
                UiAddictionTips.Show(Text(CommonTextKeys.GuestTimeOver));
                break;
            case LoginRet.NotNow:
                UiTips.ShowNotice(Text(NoLoginNowKey), Text(ConfirmKey));
                break;
            default:
                UiTips.ShowNotice(reply.info ?? "", Text(ConfirmKey));
                break;
        }
    }

    private void LoginSuccess(in S_To_C_1001 reply)
    {
        StoredIdentity.Keep(m_localID, reply.token, reply.user_id);
        var global = GlobalData.Instance;
        (global.uuid, global.myUid, global.token, global.auth_token) = (m_localID, reply.user_id, reply.token, reply.auth_token ?? "");
        if (reply.user_id != 0)
        {
            AppsFlyerManager.SetCustomerUserId(reply.user_id.ToString());
        }
        // A stored session goes on with the same account.
        if (reply.ret == LoginRet.Success && m_lastRegType != LoginKind.StoredSession)
        {
            StoredIdentity.IsGoogle = m_lastRegType == LoginKind.Google;
        }
    }

    /// <summary>With the profile the server forgets a battle of an earlier program, so its end comes first.</summary>
    private void EnterGame() => KeptSettlement.SendFirst(
        isSettled =>
        {
            HasLateReward = isSettled;
            ReadProfile();
        },
        failed: info =>
        {
            if (GlobalData.Instance.CurScene == SceneType.Loading)
            {
                OnLoginLost();
                if (info != null)
                {
                    UiToast.ShowReason(info, CommonTextKeys.GeneralError);
                }
            }
            else if (SocketManager.Instance.State == NetState.Connected)
            {
                // The program that has played it still runs.
                ReadProfile();
            }
        });

    private static void ReadProfile() =>
        UserManager.Ask(static reply =>
        {
            if (reply.ret != 1 || reply.user is not { } user)
            {
                ZyLog.LogError(LogModule.Net, "1002 msg error :" + reply.info);
                OfferLoginAgain();
                UiToast.ShowReason(reply.info, CommonTextKeys.GeneralError);
                return;
            }
            UserManager.SetUserData(user);
            DotSystem.Instance.SetUser(GlobalData.Instance.myUid.ToString());
            DotSystem.Track("client_login_success", user.user_id.ToString());
            ShopManager.Instance.PreloadLoginShopData(static () => EventManager.sendEvent(EventName.System_On_LoginComplete));
        }, OnLoginLost);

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
        UiToast.ShowReason(reply.info, CommonTextKeys.GeneralError, 0.8f);
    }

    /// <summary>
    /// A login that gets no answer must not leave the player before a loading screen without a button. Where the line is gone too, the next
    /// one brings another login.
    /// </summary>
    private static void OnLoginLost()
    {
        if (SocketManager.Instance.State == NetState.Connected)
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

    private static string Text(string key) => LocalizedUtil.Instance.StringHelper(key);
}
