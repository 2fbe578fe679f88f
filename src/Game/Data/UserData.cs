using MessageStruct;

namespace Game;

/// <summary>The player as the server last described him.</summary>
public sealed class UserData(CustomUser user)
{
    public int user_id => user.user_id;

    public string name => user.name ?? "";
}
