using Game;
using MessageStruct;

namespace Playthrough.Tests;

/// <summary>The game's own connection against the real server.</summary>
public sealed class LineToServerTests : IDisposable
{
    private readonly ConnectedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Logs_in_hears_pushes_and_comes_back_when_the_server_does()
    {
        _game.LogIn();
        var user = GlobalData.Instance.myUid;
        Assert.Equal(user, _game.Profile().user_id);

        S_To_C_2001? push = null;
        EventManager.addEvent<S_To_C_2001>(EventName.Msg_UserDataPush, received => push = received);
        Assert.True(_game.Server.Push(user, new S_To_C_2001 { item_flag = 5 }));
        _game.RunUntil(() => push != null);
        Assert.Equal(5, push!.Value.item_flag);

        _game.RestartServer();
        Assert.Equal(user, _game.Profile().user_id);
    }
}
