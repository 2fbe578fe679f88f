using MessageStruct;

namespace Game;

/// <summary>Changes letters at the server. Each answer brings the whole list, which the profile keeps.</summary>
public static class MailBox
{
    /// <param name="mailId">0 for all.</param>
    /// <param name="done">Told in any case, whether it worked.</param>
    public static void Send(MailAction action, int mailId, Action<bool>? done = null) => SocketManager.Instance.SendMsg(
        () => new C_To_S_1012 { email_id = mailId, cat = (int)action },
        reply =>
        {
            if (reply.ret == 1 && UserManager.Current is { } user)
            {
                user.SetEmailData(reply.email_list ?? []);
                RedPointManager.Instance.CheckRedPoint(RedPointType.Menu_Mail);
            }
            else if (action != MailAction.Read)
            {
                UiToast.ShowReason(reply.info, CommonTextKeys.GeneralError);
            }
            done?.Invoke(reply.ret == 1);
        });
}
