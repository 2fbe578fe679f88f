using MessageStruct;

namespace Game;

/// <summary>The profiles by account; in practice that of the player who is logged in.</summary>
public static class UserManager
{
    private static readonly Dictionary<int, UserData> m_dicUser = [];

    /// <summary>Enters the profile that came with the login. Whoever holds it from an earlier login sees the new values.</summary>
    public static void SetUserData(CustomUser msgData)
    {
        if (!m_dicUser.TryGetValue(msgData.user_id, out var user))
        {
            m_dicUser.Add(msgData.user_id, user = new UserData());
        }
        user.SetData(msgData);
        EventManager.sendEvent(EventName.User_Update_Data, msgData);
    }

    /// <summary>Asks for the whole profile, where no message tells what has become of it.</summary>
    /// <param name="then">Only when it has come.</param>
    public static void ReadAnew(Action? then = null) => Ask(reply =>
    {
        if (reply is { ret: 1, user: { } profile })
        {
            SetUserData(profile);
            then?.Invoke();
        }
    });

    /// <summary>The same for who looks at the answer himself.</summary>
    public static void Ask(Action<S_To_C_1002> answered, Action? lost = null) =>
        SocketManager.Instance.SendMsg(static () => new C_To_S_1002 { battle_id = GameManager.BattleId }, answered, lost);

    /// <summary>The player who is logged in. Null before the login and after the logout.</summary>
    public static UserData? Current => GetUserData(0);

    /// <summary>0 stands for the player who is logged in.</summary>
    public static UserData? GetUserData(int userID) => m_dicUser.GetValueOrDefault(userID == 0 ? GlobalData.Instance.myUid : userID);

    public static void ClearAllUserData() => m_dicUser.Clear();

    /// <summary>Asks the server for another name. The profile keeps the old one until the caller has seen the reply.</summary>
    public static void SendUpdateMsg1003(string newName, Action<S_To_C_1003>? callback) => SocketManager.Instance.SendMsg(
        () => new C_To_S_1003 { cat = InventoryChange.Rename, value3 = newName }, reply => callback?.Invoke(reply));
}
