using MessageStruct;

namespace Game;

/// <summary>The profile of the player who is logged in.</summary>
public static class UserManager
{
    private static UserData? m_user;

    /// <summary>Null before the login.</summary>
    public static UserData? GetUserData(int userId) => m_user;

    public static void SetUserData(CustomUser user) => m_user = new UserData(user);

    public static void ClearAllUserData() => m_user = null;
}
